/*
 * Plays the world map as a player would: it loads the real map, touches signs and popups, moves
 * the clock, and reads the outcome from the saved journey, the visible parts and their areas on
 * the screen. Tests go through OpenMap, let some time pass, then press a place with AskTheWay and
 * choose to walk or run; ComeBack closes and reopens the map, so that what follows has to come
 * from the save. Manager and Point need an open map. Event places are tested on a small scene
 * built from text, and path drawing on a scene of its own.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/lists/ScrollView.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/debug/DebugSettings.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/save/tables/LocationsDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/map/MapTransferPopupController.h"
#include "game/windows/map/MapWindowController.h"
#include "game/windows/map/OpenLocationPopupController.h"
#include "game/windows/shop/OfferInfoPopupController.h"
#include "game/world/map/EventStagePoint.h"
#include "game/world/map/MapManagerUI.h"
#include "game/world/map/MapPaths.h"
#include "game/world/map/StageControls.h"
#include "game/world/map/WayHome.h"
#include "tests/game/player/Life.h"

namespace world {

using core::StageIDs;
using save::DatabaseLocation;
using save::LocationsDb;
using ui::WindowsManager;

// The game's own map, for a player without places.
class MapTest : public player::Life
{
protected:
    SceneObject* map = nullptr;

    void SetUp() override
    {
        // The flags are set first, so that the base set-up already finds them.
        hasInterface = hasPurse = true;
        Life::SetUp();
    }
    void TearDown() override
    {
        // The map goes first, while the player and the connection manager still exist. CloseMap
        // does nothing if the test has closed the map itself. The instance is reset after its
        // object is destroyed, so that the next test doesn't get the old one.
        CloseMap();
        DestroyNow(core::ConnectionManager::Instance().Object());
        core::ConnectionManager::SetInstance(nullptr);
        Life::TearDown();
    }
    // As it is opened out of a place; the news are closed.
    void OpenMap()
    {
        map = LoadObjects("/places/map");
        Manager().Show();
        Manager().Subscribe();
        // Each step closes the window on top until the map's own is reached. The limit of 9 keeps
        // a window that won't close from hanging the test.
        for (int i = 0; i < 9 && !Top<windows::MapWindowView>(); i++)
            WindowsManager::Back();
    }
    // All places that can be reached are news.
    Ref<windows::OpenLocationPopupView> OpenWithNews()
    {
        OpenMap();
        Pass(0.5, 0.02f);
        // While the manager isn't subscribed the two saved lists are emptied, so subscribing again
        // finds no place marked as told. The result is null if something other than the news is on
        // top.
        Manager().Unsubscribe();
        for (const char* places : {PP::MAP_LOCATIONS_KNOWN, PP::MAP_LOCATIONS_OPEN})
            Data().SetObject(places, std::map<int, bool>{});
        Manager().Subscribe();
        Pass(0.5, 0.02f);
        return Top<windows::OpenLocationPopupView>();
    }
    void CloseMap()
    {
        if (!map)
            return;
        Manager().Unsubscribe();
        Manager().Hide();
        WindowsManager::Unload();
        // The member is null before the objects are destroyed, so a second call returns at once.
        DestroyNow(*std::exchange(map, nullptr));
        RunFrame(0);
    }
    // The game is closed on the map, and started again so many seconds later.
    void ComeBack(float seconds)
    {
        // The time passes while there is no map. Whatever it shows afterwards was worked out from
        // the save and the clock, not counted along frame by frame.
        CloseMap();
        Continue(seconds);
        OpenMap();
    }

    BaseMapManager& Manager() { return *map->GetInChildren<BaseMapManager>(); }
    BaseStagePoint& Point(StageIDs stage)
    {
        // Searches by stage. A stage without a point throws and so fails the test, which lets
        // callers use the result without a check.
        for (const Ref<BaseStagePoint>& point : Manager().Points())
            if (point->SettingsBase().stageId == stage)
                return *point;
        throw std::runtime_error("it isn't on the map");
    }
    // Null both when no window is open and when the one on top has another view. Tests use it to
    // ask which window is on top, so a window further down doesn't count.
    template<class View> static Ref<View> Top()
    {
        Ref<ui::IWindowController> top = WindowsManager::GetCurrentWindow();
        return top ? top->GetView().Get<View>() : nullptr;
    }
    // Clicks the button itself, wherever it lies, even scrolled out of sight. The overload for a
    // pixel goes through the finger input instead and meets whatever lies at that point.
    static void Touch(const Ref<ui::SimpleButton>& button) { button->GetButton().Click(); }
    static void Touch(Vector2 pixel)
    {
        FingerDown(1, pixel);
        FingerUp(1);
    }
    // Only for places whose button opens the popup, as the view is used without a check. The
    // reference is good only as long as that window is open.
    windows::MapTransferPopupView& AskTheWay(StageIDs to)
    {
        Touch(Point(to).ControlsBase().btnCommon);
        return *Top<windows::MapTransferPopupView>();
    }
    // Current and next stage, each 3 if nothing is saved. On the walk from Home to Forest1 it is
    // (3, 5); as soon as the run there begins it is (5, 2).
    std::pair<int, int> Journey() { return {Data().GetInt(PP::STAGE_CURRENT, 3), Data().GetInt(PP::STAGE_NEXT, 3)}; }

    // The parts that can be seen of those that depend on its state.
    static std::string Seen(BaseStagePoint& point)
    {
        std::string seen;
        // The names are joined in the order of this list, so the expected texts have to keep that
        // order. A part that the place doesn't have counts as not seen.
        for (const char* part : {"btnCommon", "btnLock", "btnRun", "btnEnter", "playerObject", "playerDeath", "objectStageLevel", "btnEventLocked", "objectEventTimer"})
            if (SceneObject* object = point.ControlsBase().canvas.Object().FindPart(part); object && object->IsActive())
                seen += (seen.empty() ? "" : " ") + std::string(part);
        return seen;
    }
};

TEST_F(MapTest, AWalkGoesOnWhileTheGameIsClosedAndMayBecomeARun)
{
    OpenMap();
    EXPECT_EQ(Seen(Point(StageIDs::Home)), "btnCommon btnEnter playerObject");
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon");
    EXPECT_EQ(Seen(Point(StageIDs::Forest2)), "btnLock objectStageLevel");

    // However the question is closed, the next place answers.
    AskTheWay(StageIDs::Forest1);
    WindowsManager::Back();
    Touch(AskTheWay(StageIDs::Forest1).btnWalk);
    EXPECT_EQ(Journey(), std::pair(3, 5));
    // A minute isn't enough for this walk, so the journey is unchanged, but the place now offers
    // to run the rest.
    ComeBack(60);
    EXPECT_EQ(Journey(), std::pair(3, 5));
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon btnRun");

    // The price falls with the way already walked: the whole way costs 4, as WhoIsTiredCanOnlyWalk
    // shows, and about half of it is left here, which makes 2.
    int energy = Player().EnergyAttribute().CurrentValue();
    Touch(Point(StageIDs::Forest1).ControlsBase().btnRun);
    EXPECT_EQ(Player().EnergyAttribute().CurrentValue(), energy - 2) << "half the way";
    // The save has the player at Forest1 already while the figure is still running. That is why
    // closing the game in the middle of the run, as below, leaves him there.
    EXPECT_EQ(Journey(), std::pair(5, 2));
    Pass(1, 0.1f);
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon") << "still running";

    // Whoever closes the game while running is there. The next walk takes its whole time.
    ComeBack(1);
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon btnEnter playerObject");
    // A timer left over from the broken-off walk could end the next one too early. After 60
    // seconds the way home must therefore still be going on.
    EXPECT_FALSE(Timers().HasTimer("map_way_et"));
    Touch(AskTheWay(StageIDs::Home).btnWalk);
    Pass(60);
    EXPECT_EQ(Seen(Point(StageIDs::Home)), "btnCommon btnRun");

    // It ended long ago.
    ComeBack(1000);
    EXPECT_EQ(Journey(), std::pair(3, 2));
    EXPECT_EQ(Seen(Point(StageIDs::Home)), "btnCommon btnEnter playerObject");
}

TEST_F(MapTest, ATouchOnOnesOwnPlaceMakesItHop)
{
    OpenMap();
    const Rect& signs = *Point(StageIDs::Home).ControlsBase().canvas;
    // On the canvas y grows downwards, so a smaller value after the touch means that the sign has
    // gone up.
    const float before = signs.OnCanvas().y;
    Touch(Point(StageIDs::Home).ControlsBase().btnCommon);
    Pass(0.1, 0.02f);
    // One's own place opens no question about the way; the map's window stays on top.
    EXPECT_TRUE(Top<windows::MapWindowView>());
    EXPECT_LT(signs.OnCanvas().y, before);
}

// Whoever looks round there isn't disturbed. Not each visit has an offer.
TEST_F(MapTest, AnOfferWaitsUntilOneHasSetOut)
{
    debug::Settings().IsOfferTriggered = true;
    bool isOffered = false;
    // Even rounds walk to Forest1 and odd ones home, so there is always a way to go: the 1000
    // seconds at the start of a round end the walk of the round before. The loop stops at the
    // first offer and fails only if 20 visits bring none.
    for (int i = 0; i < 20 && !isOffered; i++)
    {
        ComeBack(1000);
        Pass(20, 0.1f);
        EXPECT_FALSE(Top<windows::OfferInfoPopupView>());
        Touch(AskTheWay(i % 2 ? StageIDs::Home : StageIDs::Forest1).btnWalk);
        Pass(2, 0.1f);
        isOffered = bool(Top<windows::OfferInfoPopupView>());
    }
    EXPECT_TRUE(isOffered);
    // The settings are reached through a global function, so the flag is put back for the tests
    // that follow.
    debug::Settings().IsOfferTriggered = false;
}

TEST_F(MapTest, AllPlacesThatAreBackAreToldAtOnce)
{
    Player().LevelAttribute().SetCurrentValue(9);
    // Reopens the map and counts the places that the save then marks as true. Each call is one
    // more visit, so the order of the calls below matters.
    auto told = [this] {
        CloseMap();
        OpenMap();
        auto places = Data().GetObject<std::map<int, bool>>(PP::MAP_LOCATIONS_OPEN);
        return std::ranges::count_if(places, [](auto place) { return place.second; });
    };
    EXPECT_EQ(told(), 1) << "new ones one by one";
    EXPECT_EQ(told(), 2);
    // With the records of both places deleted, one visit has to be enough to have two or more
    // marked. For new places it took two visits, one place each.
    for (DatabaseLocation place : {DatabaseLocation::Forest1, DatabaseLocation::Forest2})
        save::LocationsDbHelper::DeleteDataRecord(int(place));
    EXPECT_GE(told(), 2);
}

TEST_F(MapTest, OpensWithoutSignsBelowTheWindowsButtons)
{
    for (StageIDs from : {StageIDs::Home, StageIDs::Forest1, StageIDs::Forest2, StageIDs::GasStation, StageIDs::Forest3, StageIDs::Forest4, StageIDs::Settlement, StageIDs::OldMine})
    {
        // Map as the next stage means that nobody is under way: the player stands at this place
        // and the map opens there. Each start shows another part of the land, so the buttons are
        // looked up again every time.
        Data().SetInt(PP::STAGE_CURRENT, int(from));
        Data().SetInt(PP::STAGE_NEXT, int(StageIDs::Map));
        OpenMap();
        Pass(0.5, 0.02f);
        std::vector<Area> buttons;
        for (const char* button : {"btnPlayer", "btnCraft", "btnInventory"})
            buttons.push_back(FindWidget(button).area);
        for (const SeenWidget& sign : SeenWidgets())
        {
            // Only what belongs to a place's controls counts, and of that only buttons and
            // whatever has text. Bare pictures may lie below the window's buttons.
            if (sign.path.find("/controls/") == sign.path.npos || (sign.kind != "Button" && sign.text.empty()))
                continue;
            for (const Area& button : buttons)
                EXPECT_LE(Overlap(sign.area, button).width * Overlap(sign.area, button).height, 0) << sign.path << " from " << NameOf(from);
        }
        CloseMap();
    }
}

// Both corners are converted, not just the position, so the size is in screen pixels too: a box
// 100 wide that is drawn at double scale gives 200.
static Area AreaOf(const Rect& part)
{
    const Vector2 corner = part.ToScreen({}), end = part.ToScreen({part.Box().width, part.Box().height});
    return {corner.x, corner.y, end.x - corner.x, end.y - corner.y};
}
TEST_F(MapTest, NoSignIsReadThroughTheTask)
{
    OpenMap();
    Pass(0.5, 0.02f);
    const Ref<Rect> task = Part<Rect>(Top<windows::MapWindowView>()->btnPlayer.Object());
    // A reference to the notifications' own field, so assigning to it makes the player button
    // count as the task. It has to be null again at the end, as that button goes with the map's
    // window.
    Ref<Rect>& first = The<ui::NotificationManager>()._queueUI->first;
    first = task;
    int hidden = 0;
    for (int i = 0; i < 30; i++)
    {
        // Walks over a grid of 6 by 5 scroll positions from 0 to 1. For i = 8 that is column 2 and
        // row 1, hence {0.4, 0.25}.
        map->GetInChildren<ScrollView>()->SetPosition({float(i % 6) / 5, float(i / 6) / 4});
        Pass(0.1, 0.02f);
        for (const Ref<BaseStagePoint>& point : Manager().Points())
            for (const Rect* sign : point->ControlsBase().canvas->Parts())
            {
                const Area covered = Overlap(AreaOf(*task), AreaOf(*sign));
                const bool isCovered = covered.width > 0 && covered.height > 0;
                // Opacity has to be exactly 0 or 1, so the 0.1 seconds above must suffice for the
                // change. A sign that only touches the task's edge isn't covered, because its
                // overlap has no width or no height.
                EXPECT_EQ(sign->Opacity(), isCovered ? 0 : 1);
                hidden += isCovered;
            }
    }
    // Without this the test would also pass if no sign had ever come below the task.
    EXPECT_GT(hidden, 0);
    first = nullptr;
}

// On a tablet it lies at the edge of the view from the gas station.
TEST_F(MapTest, OpensWithAllOfHomeOrNone)
{
    const Vector2 before = Canvas::Screen();
    // The screen's size outlasts the map, so the old one is kept and set again once the map is
    // closed.
    Canvas::SetScreen(1024, 768);
    Data().SetInt(PP::STAGE_CURRENT, int(StageIDs::GasStation));
    Data().SetInt(PP::STAGE_NEXT, int(StageIDs::Map));
    OpenMap();
    Pass(0.5, 0.02f);
    const Rect &view = *Part<Rect>(map->GetInChildren<ScrollView>().Object()), &pin = *Part<Rect>(Point(StageIDs::Home).ControlsBase().btnCommon.Object());
    // The pin's upper left corner in the view's own units. From 0 on, the upper edge of the view
    // doesn't cut it.
    EXPECT_GE(view.FromScreen(pin.ToScreen({})).y, 0);
    CloseMap();
    Canvas::SetScreen(int(before.x), int(before.y));
}

// Near another place's sign it would read as that one's, and whoever travels looks for it where it was before.
TEST_F(MapTest, TheButtonStandsAtItsOwnPlace)
{
    Player().LevelAttribute().SetCurrentValue(50);
    ui::Localization().Initialize({});
    const Vector2 before = Canvas::Screen();
    for (Vector2 screen : {before, Vector2{1024, 768}})
        for (StageIDs from : {StageIDs::Home, StageIDs::Forest1, StageIDs::Forest2, StageIDs::GasStation, StageIDs::Forest3, StageIDs::Forest4, StageIDs::Settlement})
        {
            Canvas::SetScreen(int(screen.x), int(screen.y));
            Data().SetInt(PP::STAGE_CURRENT, int(from));
            Data().SetInt(PP::STAGE_NEXT, int(StageIDs::Map));
            OpenMap();
            Pass(0.5, 0.02f);
            // A negative inset widens the area by 25 on each side, so other places' signs have to
            // keep that distance from the button and not merely avoid touching it.
            const Area enter = AreaOf(*Part<Rect>(Point(from).ControlsBase().btnEnter.Object())), pin = AreaOf(*Part<Rect>(Point(from).ControlsBase().btnCommon.Object())), button = enter.Inside(-25);
            EXPECT_NEAR(enter.Middle().x, pin.Middle().x, 1);
            // The gap below the pin may be no larger than the pin is high, give or take a pixel.
            EXPECT_LT(enter.y - pin.Bottom(), pin.height + 1);
            for (const Ref<BaseStagePoint>& other : Manager().Points())
                for (const Rect* sign : other->ControlsBase().canvas->Parts())
                {
                    const Area covered = Overlap(button, AreaOf(*sign));
                    // Parts of the place itself may lie within the margin; only those of other
                    // places are a failure.
                    EXPECT_FALSE(other->SettingsBase().stageId != from && covered.width > 0 && covered.height > 0) << NameOf(from) << ", " << NameOf(other->SettingsBase().stageId) << " at " << screen.x;
                }
            CloseMap();
        }
    Canvas::SetScreen(int(before.x), int(before.y));
}

TEST_F(MapTest, TheViewFollowsWhoTravelsUntilAFingerMovesIt)
{
    Player().LevelAttribute().SetCurrentValue(60);
    OpenMap();
    Pass(0.5, 0.02f);
    Touch(AskTheWay(StageIDs::Marshland).btnWalk);
    ScrollView& scroll = *map->GetInChildren<ScrollView>();
    const Rect &view = *Part<Rect>(scroll.Object()), &marker = *map->GetInChildren<PlayerTransition>()->Marker();
    // Worked out anew at each call, since both the marker and the land below the view move. It
    // gives the marker's middle in the view's units.
    auto place = [&] { return view.FromScreen(marker.ToScreen({marker.Box().width / 2, marker.Box().height / 2})); };
    for (int i = 0; i < 3; i++)
    {
        Pass(20, 0.1f);
        // Checked after 20, 40 and 60 seconds: the marker has to keep at least 100 units away from
        // every edge, not just be visible.
        EXPECT_TRUE((Area{0, 0, view.Box().width, view.Box().height}.Inside(100).Contains(place()))) << place().x << ' ' << place().y;
    }
    EXPECT_FALSE(Top<windows::MapWindowView>()->labelTimeLeft->Text().empty());

    Pointer finger;
    // The drag is reported to the scroll view directly and covers no distance. Beginning it is
    // enough to end the following, so the view must stay exactly where it is for the next 10
    // seconds.
    scroll.OnBeginDrag(finger);
    Pass(0.1, 0.05f);
    scroll.OnEndDrag(finger);
    const Vector2 before = scroll.Position();
    Pass(10, 0.1f);
    EXPECT_EQ(scroll.Position().x, before.x);
}

TEST_F(MapTest, WhoTravelsCanLookWhereHeGoes)
{
    Player().LevelAttribute().SetCurrentValue(60);
    OpenMap();
    Pass(0.5, 0.02f);
    Touch(AskTheWay(StageIDs::Marshland).btnWalk);
    Pass(1, 0.1f);
    // The button has to bring the destination into view within a second, although the view would
    // otherwise be following the traveller.
    Touch(Top<windows::MapWindowView>()->btnDestination);
    Pass(1, 0.1f);
    const Rect &view = *Part<Rect>(map->GetInChildren<ScrollView>().Object()), &pin = *Part<Rect>(Point(StageIDs::Marshland).ControlsBase().btnCommon.Object());
    EXPECT_TRUE((Area{0, 0, view.Box().width, view.Box().height}.Contains(view.FromScreen(pin.ToScreen({})))));
}

TEST_F(MapTest, WhoTravelsHidesNoName)
{
    Player().LevelAttribute().SetCurrentValue(60);
    OpenMap();
    Pass(0.5, 0.02f);
    Touch(AskTheWay(StageIDs::Forest1).btnWalk);
    // All names get the same words, so that the areas measured below don't depend on any
    // translation.
    for (const Ref<BaseStagePoint>& point : Manager().Points()) point->ControlsBase().objectCommon->GetInChildren<Label>(true)->SetText("Dark Forest");
    Rect& marker = *map->GetInChildren<PlayerTransition>()->Marker();
    int moved = 0;
    // Ends when the marker disappears, or after 40 steps of 5 seconds, which is 200 seconds of
    // travel at most.
    for (int i = 0; i < 40 && marker.Object().IsActive(); i++)
    {
        Pass(5, 0.5f);
        for (const Ref<BaseStagePoint>& point : Manager().Points())
            if (const Rect& name = *Part<Rect>(*point->ControlsBase().objectCommon); name.Object().IsActive())
            {
                for (const Rect* part : marker.Parts())
                {
                    const Area covered = Overlap(AreaOf(*part), AreaOf(name));
                    // An overlap of up to one pixel in either direction is let pass as rounding.
                    EXPECT_FALSE(part->Object().IsActive() && covered.width > 1 && covered.height > 1) << name.Object().GetInParents<BaseStagePoint>().Object().Name() << " after " << i * 5;
                }
                // Compares the name's present distance from the top of its sign with its own y in
                // the layout. More than a pixel of difference means that it has made room for the
                // marker.
                moved += std::abs(AreaOf(name).y - AreaOf(*point->ControlsBase().canvas).y - name.Box().y) > 1;
            }
    }
    // At least one name must have made room, or the marker never came near any and the check above
    // proved nothing.
    EXPECT_GT(moved, 0);
}
TEST_F(MapTest, WhoArrivesSeesAllOfThePlace)
{
    Player().LevelAttribute().SetCurrentValue(60);
    OpenMap();
    for (StageIDs to : {StageIDs::StoneWastland, StageIDs::Marshland, StageIDs::Forest4, StageIDs::OldMine, StageIDs::Settlement})
    {
        // Every run starts where the one before ended. The energy is filled up each time, as the
        // runs together could cost more than the player has.
        Player().EnergyAttribute().Reset(true);
        Touch(AskTheWay(to).btnRun);
        Pass(60, 0.1f);
        EXPECT_EQ(Journey().first, int(to));
        const Rect& view = *Part<Rect>(map->GetInChildren<ScrollView>().Object());
        for (const Rect* sign : Point(to).ControlsBase().canvas->Parts())
        {
            // Both corners are taken into the view's units, so that they can be compared with its
            // box; one unit is allowed for rounding.
            const Vector2 corner = view.FromScreen(sign->ToScreen({})), end = view.FromScreen(sign->ToScreen({sign->Box().width, sign->Box().height}));
            EXPECT_TRUE(corner.x >= -1 && corner.y >= -1 && end.x <= view.Box().width + 1 && end.y <= view.Box().height + 1) << NameOf(to) << ' ' << corner.x << ' ' << corner.y;
        }
    }
}

// Also when he has looked elsewhere on his way, and the task's words would lie over the place.
TEST_F(MapTest, WhoArrivesSeesWhereHeIs)
{
    Player().LevelAttribute().SetCurrentValue(60);
    OpenMap();
    Ref<Rect>& first = The<ui::NotificationManager>()._queueUI->first;
    // The task takes up 336 by 240 units from 168 below the window's top, down to 408. It hangs
    // below the map's window and is destroyed with it, so the notifications must let go of it at
    // the end.
    first = Part<Rect>(*LoadObjectsFrom(R"({ "name": "Task", "at": "left top", "move": [0, 168], "width": 336, "height": 240, "Rect": { "_touchable": false } })", "/test", &Top<windows::MapWindowView>().Object()));
    ScrollView& scroll = *map->GetInChildren<ScrollView>();
    for (int i = 0; i < 25; i++)
    {
        // The player starts at Home, so round 0 goes to Forest2, round 1 back, and so on. No round
        // asks for the way to where he already is.
        const StageIDs to = i % 2 ? StageIDs::Home : StageIDs::Forest2;
        Player().EnergyAttribute().Reset(true);
        Touch(AskTheWay(to).btnRun);
        Pass(0.2, 0.1f);
        Pointer finger;
        scroll.OnBeginDrag(finger);
        Pass(0.1, 0.05f);
        scroll.OnEndDrag(finger);
        // The drag has ended the following; now the view is put somewhere else on a grid of 5 by
        // 5. For i = 7 that is {0.5, 0.25}. Only the arrival can bring it back to the place.
        scroll.SetPosition({float(i % 5) / 4, float(i / 5) / 4});
        Pass(60, 0.1f);
        ASSERT_EQ(Journey().first, int(to));
        // A sign below the task has opacity 0, as NoSignIsReadThroughTheTask checks. Full opacity
        // thus means that the place came to rest beside the task.
        for (const Rect* sign : Point(to).ControlsBase().canvas->Parts())
            EXPECT_EQ(sign->Opacity(), 1) << NameOf(to) << ", " << i;
    }
    first = nullptr;
}

// Even when the place lies in the middle of the screen already.
TEST_F(MapTest, AButtonShowsWhereOneIs)
{
    OpenMap();
    const Rect& signs = *Point(StageIDs::Home).ControlsBase().canvas;
    RunFrame(0.2f);                                      // it looks there first
    const float height = signs.ToScreen({}).y;
    Touch(Top<windows::MapWindowView>()->btnPlayer);
    // Two short frames catch the sign in the air, more than 10 pixels higher. A second later it
    // must be back within half a pixel, so the hop doesn't shift it for good.
    RunFrame(0.05f);
    RunFrame(0.05f);
    EXPECT_LT(signs.ToScreen({}).y, height - 10);
    for (int i = 0; i < 10; i++)
        RunFrame(0.1f);
    EXPECT_NEAR(signs.ToScreen({}).y, height, 0.5f);
}

// A place's name and picture do what its pin does. Home's sign is at the edge while home is out of sight.
TEST_F(MapTest, EveryPartOfASignCanBeTouched)
{
    OpenMap();
    Pass(0.5, 0.02f);
    const Rect& signs = *Point(StageIDs::Forest1).ControlsBase().canvas;
    // Three points down the middle of the sign, measured from its top. Each has to open the same
    // question, which is closed again before the next touch. At 420 the sign has ended and the
    // touch must open nothing.
    for (float down : {36.f, 100.f, 158.f})
    {
        Touch(signs.ToScreen({signs.Box().width / 2, down}));
        ASSERT_TRUE(Top<windows::MapTransferPopupView>()) << down;
        WindowsManager::Back();
    }
    Touch(signs.ToScreen({signs.Box().width / 2, 420}));
    EXPECT_TRUE(Top<windows::MapWindowView>()) << "there is only land";

    SceneObject& wayHome = map->GetInChildren<WayHome>().Object();
    const Rect& home = *Point(StageIDs::Home).ControlsBase().canvas;
    EXPECT_EQ(Part<Rect>(wayHome)->Opacity(), 0);
    const Vector2 before = home.ToScreen({});
    // Moves the view to a far place, so that home leaves it and the sign for the way home appears.
    // Before that the sign had to be invisible.
    dynamic_cast<MapManagerUI&>(Manager()).MoveToPosition(*Part<Rect>(Point(StageIDs::Marshland).Object()));
    Pass(0.1, 0.02f);
    ASSERT_EQ(Part<Rect>(wayHome)->Opacity(), 1);
    const Rect& sign = *Part<Rect>(wayHome);
    Touch(sign.ToScreen({36, 36}));
    Pass(0.1, 0.02f);
    // The sign leads back to the very view the map opened with, to a hundredth of a pixel, and
    // then disappears again.
    EXPECT_LT(Distance(home.ToScreen({}), before), 0.01f);
    EXPECT_EQ(sign.Opacity(), 0);
}

// Whoever compares places needn't close each card first.
TEST_F(MapTest, BesideACardTheMapStillAnswers)
{
    Player().LevelAttribute().SetCurrentValue(60);
    OpenMap();
    Pass(0.5, 0.02f);
    AskTheWay(StageIDs::Forest1);
    Pass(0.6, 0.02f);
    // The card's left edge is taken to be 120 pixels left of its title. Pins further right than
    // that aren't touched.
    const float card = FindWidget("labelTitle").area.x - 120;
    Vector2 free{297, 350};
    int others = 0;
    for (const Ref<BaseStagePoint>& point : Manager().Points())
    {
        const Rect& signs = *point->ControlsBase().canvas;
        const Vector2 pin = signs.ToScreen({signs.Box().width / 2, 36});
        // Home is left out because the player stands there and a touch would open no card. The
        // other limits keep to pins between 40 and the card across, and between 120 and 600 down.
        if (!signs.Object().IsActive() || point->SettingsBase().stageId == StageIDs::Home || pin.x < 40 || pin.x > card || pin.y < 120 || pin.y > 600)
            continue;
        Touch(pin);
        ASSERT_TRUE(Top<windows::MapTransferPopupView>()) << point->SettingsBase().nameKey;
        // The card isn't closed between touches, so its title has to change to the place touched
        // last.
        EXPECT_EQ(Top<windows::MapTransferPopupView>()->labelTitle->Key(), point->SettingsBase().nameKey);
        others++;
    }
    EXPECT_GE(others, 1);
    Touch(free);
    EXPECT_TRUE(Top<windows::MapWindowView>()) << "there is only land";
}

TEST_F(MapTest, TheNewsOfAPlaceCoversNeitherHomeNorTheWayIn)
{
    // The player stands at Forest1, stage 5, so that its enter button is there to be covered. This
    // has to be saved before the map opens.
    Data().SetInt(PP::STAGE_CURRENT, 5), Data().SetInt(PP::STAGE_NEXT, 2);
    const Ref<windows::OpenLocationPopupView> news = OpenWithNews();
    ASSERT_TRUE(news);
    auto there = [](const Rect& part) {
        const Vector2 corner = part.ToScreen({}), end = part.ToScreen({part.Box().width, part.Box().height});
        return Area{corner.x, corner.y, end.x - corner.x, end.y - corner.y};
    };
    for (const Ref<ui::SimpleButton>& button : {Point(StageIDs::Home).ControlsBase().btnCommon, Point(StageIDs::Forest1).ControlsBase().btnEnter})
    {
        ASSERT_TRUE(button.Object().IsActive());
        const Area both = Overlap(there(*Part<Rect>(button.Object())), there(*news->panel));
        // Two areas overlap only if both width and height are above 0; sharing an edge is allowed.
        EXPECT_TRUE(both.width <= 0 || both.height <= 0) << button.Object().Name();
    }
}
TEST_F(MapTest, TheNewsOfAPlaceLeavesItFree)
{
    const Ref<windows::OpenLocationPopupView> news = OpenWithNews();
    ASSERT_TRUE(news);
    EXPECT_FALSE(news->btnShow.Object().ActiveSelf()) << "one sees it there";
    const Rect& signs = *Point(StageIDs::Forest1).ControlsBase().canvas;
    auto pin = [&] { return signs.ToScreen({signs.Box().width / 2, 36}); };

    // The finger goes 200 pixels to the right in steps of 20. The pin has to follow by more than
    // 100 while the news stays open, which shows that the map can be dragged beside it.
    const Vector2 before = pin(), from{80, 300};
    FingerDown(1, from);
    for (int step = 1; step <= 10; step++)
    {
        FingerMoved(1, from + Vector2{20.f * float(step), 0});
        Pass(0.02, 0.02f);
    }
    FingerUp(1);
    EXPECT_GT(pin().x, before.x + 100);
    ASSERT_TRUE(Top<windows::OpenLocationPopupView>());
    Pass(1, 0.02f);
    // The pin's place is asked for again after the second of rest, because the land may have moved
    // on after the finger was lifted.
    Touch(pin());
    ASSERT_TRUE(Top<windows::MapTransferPopupView>());
    EXPECT_EQ(Top<windows::MapTransferPopupView>()->labelTitle->Key(), Point(StageIDs::Forest1).SettingsBase().nameKey);
}

TEST_F(MapTest, WhoIsTiredCanOnlyWalk)
{
    OpenMap();
    // One less than the run costs. The refusal takes nothing and leaves the journey as it was, but
    // puts another window on top, which has to be closed before asking again.
    Player().EnergyAttribute().SetCurrentValue(3);
    Touch(AskTheWay(StageIDs::Forest1).btnRun);
    EXPECT_FALSE(Top<windows::MapTransferPopupView>());
    EXPECT_EQ(Player().EnergyAttribute().CurrentValue(), 3);
    EXPECT_EQ(Journey(), std::pair(3, 3));
    WindowsManager::Back();
    // Exactly the price is enough and leaves 0.
    Player().EnergyAttribute().SetCurrentValue(4);
    Touch(AskTheWay(StageIDs::Forest1).btnRun);
    EXPECT_EQ(Player().EnergyAttribute().CurrentValue(), 0);
    Pass(5.5, 0.1f);
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon btnEnter playerObject");
}

TEST_F(MapTest, APlaceClosesWhileOneAsksTheWay)
{
    OpenMap();
    BaseStageSettings &home = Point(StageIDs::Home).SettingsBase(), &forest = Point(StageIDs::Forest1).SettingsBase();
    // The place closes in 90 seconds, too soon for the walk but not for the run. After 87 of them
    // only 3 are left, and the run takes too long as well.
    windows::MapTransferSettings way{.startPoint = home, .finishPoint = forest, .CloseTime = DeviceTime() + TimeSpan::FromSeconds(90)};
    WindowsManager::Open<windows::MapTransferPopupController>(way, true);
    windows::MapTransferPopupView& view = *Top<windows::MapTransferPopupView>();
    EXPECT_FALSE(view.btnWalk->Interactable());
    EXPECT_TRUE(view.btnRun->Interactable());
    Pass(87);
    EXPECT_FALSE(view.btnRun->Interactable());
}

TEST_F(MapTest, PassingPlacesComeAndGo)
{
    Player().LevelAttribute().SetCurrentValue(16);
    // Turns the saved list round, from spot and place to place and spot, and leaves out empty
    // spots. As a spot holds one place at most, two entries mean two different spots.
    auto spots = [this] {
        std::map<int, int> places;                       // place → spot
        for (auto [spot, place] : Data().GetObject<std::map<int, int>>(PP::LOCATION_ON_EVENT_POINT))
            if (place != MapPoint::EMPTY)
                places[place] = spot;
        return places;
    };
    OpenMap();
    // Good only until ComeBack, which destroys the map. After that the point has to be asked for
    // again.
    BaseStagePoint* camp = &Point(StageIDs::AbandonedCamp);
    EXPECT_EQ(Seen(*camp), "btnCommon objectEventTimer");
    EXPECT_EQ(spots().size(), 2) << "camp and cargo, each on a spot of its own";
    EXPECT_EQ(camp->SettingsBase().point.id, spots()[int(DatabaseLocation::AbandonedCamp)]);
    EXPECT_EQ(camp->CloseTime() - DeviceTime(), TimeSpan::FromHours(4));
    Rect& place = *Part<Rect>(camp->Object());
    // No time has passed on the new map yet, so the canvas is prepared by hand before the box is
    // read.
    place.Canvas()->Prepare();
    EXPECT_GT(place.Box().x, 0) << "it stands on its spot, though the map has only just come";

    ComeBack(3600 * 3);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "btnCommon objectEventTimer");
    // Forgets the spots while both places are still open. Reopening has to give each of them one
    // again, and not the same for both.
    Data().SetObject(PP::LOCATION_ON_EVENT_POINT, std::map<int, int>{});
    ComeBack(60);
    EXPECT_NE(Part<Rect>(Point(StageIDs::AbandonedCamp).Object())->Box().x, Part<Rect>(Point(StageIDs::Cargo).Object())->Box().x) << "open, though no spot was kept for them";
    // By now 5 hours and a minute have gone by since the first opening, more than the 4 the camp
    // stays. Four hours later a new one has come, and its time counts from this visit.
    ComeBack(3600 * 2);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "") << "gone";
    EXPECT_TRUE(spots().empty());
    ComeBack(3600 * 4);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "btnCommon objectEventTimer");
    EXPECT_EQ(Point(StageIDs::AbandonedCamp).CloseTime() - DeviceTime(), TimeSpan::FromHours(4)) << "the new one, though the save still tells of the last";

    // Nobody is carried away by a place that moves.
    int spot = spots()[int(DatabaseLocation::AbandonedCamp)];
    Data().SetInt(PP::STAGE_CURRENT, int(StageIDs::AbandonedCamp));
    Data().SetInt(PP::STAGE_NEXT, int(StageIDs::Map));
    // Twenty hours are far more than one stay. While the player is there the camp keeps its spot,
    // and it is locked instead of hidden.
    ComeBack(3600 * 20);
    EXPECT_EQ(spots()[int(DatabaseLocation::AbandonedCamp)], spot);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "btnLock playerObject objectEventTimer");
}

// By then nobody can go there any more.
TEST_F(MapTest, WhatLiesInAPassingPlaceComesByMailWhenItGoes)
{
    constexpr int Log = 20040, Axe = 30010;
    Player().LevelAttribute().SetCurrentValue(16);
    OpenMap();
    player::ContainerModel& things = Player().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(3, save::ContainerType::Corp);
    // Slots 0 and 2 of 3 are filled, with a stack of 7 and with an item at half its durability.
    // The empty slot between them must not turn into a third piece of mail.
    things.InstantiateItem(0, *Items().Items().at(Log), 7);
    things.InstantiateItem(2, *Items().Items().at(Axe), 1, 0.5f);
    // The stage and the container's id together tell what lies where, so both are saved before the
    // map opens again.
    Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(StageIDs::AbandonedCamp));
    Data().SetString(PP::PLAYER_CORP_UUID, things.UUID().ToText());
    ComeBack(3600 * 3);
    EXPECT_TRUE(Player().Inventory().Mail().GetItems().empty()) << "the camp is still there";

    // Now 5 hours since the camp came, past its 4. The saved stage is removed along with it, so a
    // further visit can't send the same things twice, which the last check makes sure of.
    ComeBack(3600 * 2);
    EXPECT_FALSE(Data().Has(PP::PLAYER_CORP_LOCATION));
    std::vector<player::ItemPtr> mail = Player().Inventory().Mail().GetItems();
    ASSERT_EQ(mail.size(), 2u);
    EXPECT_EQ(mail[0]->Amount(), 7);
    EXPECT_NEAR(mail[1]->DurabilityNormalized(), 0.5f, 0.01f) << "as it was";
    ComeBack(60);
    EXPECT_EQ(Player().Inventory().Mail().GetItems().size(), 2u);
}
// After one session with the device's clock a year ahead.
TEST_F(MapTest, APassingPlaceThatCameTooEarlyPassesAllTheSame)
{
    const DateTime now = DeviceTime();
    Player().LevelAttribute().SetCurrentValue(16);
    // The first visit saves times that lie a year ahead. Once the clock is back, the stay must be
    // 4 hours from the real time and not last until that far date.
    SetDeviceTime(now + TimeSpan::FromDays(365));
    OpenMap();
    SetDeviceTime(now);
    ComeBack(60);
    EXPECT_EQ(Point(StageIDs::AbandonedCamp).CloseTime() - DeviceTime(), TimeSpan::FromHours(4));
    ComeBack(3600 * 5);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "");
}

// None of the game's places is one yet.
TEST_F(MapTest, EventPlacesCloseUntilTheNextMorning)
{
    const DateTime created = DateTime::Of(2031, 4, 5, 10, 0, 0, DateTimeKind::Utc);
    // Time since the record was made, the parts seen from outside and by someone who is there, and
    // the hour after the record at which the timer ends, or 0 for none.
    struct Phase { int hours, seconds; const char *seen, *there; int closesAfter; };
    // The record is from 10:00. An OpenTimer of 3600 seconds closes the place at 11:00, 1 hour
    // after it, and a RefreshTime of 6 opens it at 6:00 the next morning, 20 hours after it. So 19
    // hours and 59 seconds is still closed, and 21 is over.
    for (const Phase& phase : {Phase{0, 10, "btnCommon objectEventTimer", "btnCommon btnEnter playerObject objectEventTimer", 1}, {2, 0, "btnLock btnEventLocked objectEventTimer", "btnCommon playerObject btnEventLocked objectEventTimer", 20},
                               {19, 59, "btnLock btnEventLocked objectEventTimer", "btnCommon playerObject btnEventLocked objectEventTimer", 20}, {21, 0, "btnCommon", "btnCommon btnEnter playerObject", 0}})
    {
        SCOPED_TRACE(phase.hours);
        StartAnew();
        // The record is made and saved before the clock is set, so the place meets it as something
        // from the past. StartAnew keeps the rounds apart.
        LocationsDb::AddRecord(int(DatabaseLocation::GasStation), 1, created);
        Save().OnLateUpdate();
        SetDeviceTime(created + TimeSpan::FromHours(phase.hours) + TimeSpan::FromSeconds(phase.seconds));
        Data().SetInt("stage_GasStation_enter_count", 2);
        Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(StageIDs::GasStation));

        SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "children": [ { "name": "station",
            "EventStagePoint": { "_controls": "controls", "_settings": ".", "objLocked": "a", "objUnlocked": "b" }, "EventStageSettings": { "stageId": "GasStation", "stageDbId": "GasStation" },
            "children": [ { "name": "a" }, { "name": "b" }, { "name": "controls", "EventStageControls": {}, "children": [ { "name": "canvas", "children": [
                { "name": "objectCommon" }, { "name": "objectLock" }, { "name": "playerObject" }, { "name": "playerDeath" }, { "name": "imageStageIcon", "Image": {} },
                { "name": "btnCommon", "like": "button" }, { "name": "btnLock", "like": "button" }, { "name": "btnRun", "like": "button" }, { "name": "btnEnter", "like": "button" }, { "name": "btnEventLocked", "like": "button" },
                { "name": "labelBtnRun", "Label": {} }, { "name": "objectStageLevel", "children": [ { "name": "labelStageLevel", "Label": {} } ] },
                { "name": "objectEventTimer", "children": [ { "name": "labelEventTimer", "Label": {} } ] } ] } ] } ] } ] })", "event");
        EventStagePoint& point = *scene.GetInChildren<EventStagePoint>();
        MapPointManager points;
        BaseStageSettings::Entry entry{.StageId = int(StageIDs::GasStation), .OpenTimer = 3600, .RefreshTime = 6};
        point.Show(points, &entry);
        // Takes out the 12 characters of the name and the space before it, since the saved stage
        // of the player's things concerns this place and the expected texts leave that part out.
        auto without = [](std::string seen) { return seen.find(" playerDeath") == seen.npos ? seen : seen.erase(seen.find(" playerDeath"), 12); };
        EXPECT_EQ(without(Seen(point)), phase.seen);
        EXPECT_EQ(point.CloseTime(), phase.closesAfter ? created + TimeSpan::FromHours(phase.closesAfter) : DateTime::Min());
        bool isOver = phase.closesAfter == 0;
        // The count of visits is kept while the place is open or locked and forgotten once the new
        // morning has come.
        EXPECT_EQ(Data().Has("stage_GasStation_enter_count"), !isOver);
        EXPECT_TRUE(Data().Has(PP::PLAYER_CORP_LOCATION)) << "what lies there waits until it opens again";
        point.SetState(MapPointState::OnStay);
        EXPECT_EQ(without(Seen(point)), phase.there);
        // The points and the entry belong to this round, so the place is hidden and its scene
        // destroyed before they end.
        point.Hide();
        DestroyNow(scene);
    }
}

TEST(MapPaths, BendUpwardsAndCanBeWalked)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Ways", "CatmullPath": { "isUi": false, "lineRendererArrows": "arrows", "lineRendererRibbon": "ribbon" }, "children": [
        { "name": "arrows", "LineRenderer": {} }, { "name": "ribbon", "LineRenderer": {} },
        { "name": "from", "Path": { "isUi": false, "PointTransform": ".", "Distance": 10 } }, { "name": "to", "position": [100, 0, 0], "Path": { "isUi": false, "PointTransform": ".", "Distance": 3 } } ] })", "ways");
    CatmullPath& way = *scene.Get<CatmullPath>();
    const Path &from = *scene.FindPart("from")->Get<Path>(), &to = *scene.FindPart("to")->Get<Path>();
    way.DrawPath(from, to);
    // The reference is kept while the way is drawn again and cleared below, so Path has to hand
    // out the same line each time and not a copy.
    const VertexSequance& line = way.Path();
    ASSERT_EQ(line.Count(), 21);
    // The places are at 0 and 100, and the line runs from 10 to 90: the larger of the two
    // distances, that of the start, holds at both ends. Of 21 points number 10 is the middle,
    // raised by 8.
    EXPECT_EQ(line.Points()[0], (Vector3{10, 0, 0}));
    EXPECT_LT(Distance(line.Points()[10], {50, 8, 0}), 0.001f);
    EXPECT_LT(Distance(line.Points()[20], {90, 0, 0}), 0.001f);
    // Shares outside 0 to 1 stay at the ends: -0.2 gives 10 and 1.3 gives 90.
    for (auto [share, x] : {std::pair{-0.2f, 10.f}, {0, 10}, {0.5f, 50}, {1, 90}, {1.3f, 90}})
        EXPECT_NEAR(line.Lerp(share).x, x, 0.01f) << share;
    way.SetWalkLineType();
    EXPECT_TRUE(scene.FindPart("arrows")->IsActive());
    EXPECT_FALSE(scene.FindPart("ribbon")->IsActive());

    way.DrawPath(from, from);                            // two places on one spot
    // The line has no length here, yet asking for its middle must give the common spot and not a
    // division by zero.
    EXPECT_EQ(line.Lerp(0.5f), (Vector3{0, 0, 0}));
    way.Clear();
    EXPECT_EQ(line.Length(), 0);
    DestroyNow(scene);
}

TEST_F(MapTest, AWayCrossesTheRiverOnABridge)
{
    OpenMap();
    const CatmullPath& way = *map->GetInChildren<CatmullPath>(true);
    auto toBridge = [&](StageIDs from, StageIDs to, Vector2 bridge) {
        float least = std::numeric_limits<float>::max();
        // The bridge counts as crossed if one of the line's points comes near it, so the smallest
        // distance decides. Only x and y are compared, in the units of the map.
        for (Vector3 point : way.GenerateLine(*Point(from).SettingsBase().pathPoint, *Point(to).SettingsBase().pathPoint, 25))
            least = std::min(least, Distance(Vector2{point.x, point.y}, bridge));
        return least;
    };
    constexpr Vector2 AtHome{1338, 1097}, AtStation{1329, 1504};
    // Below 40 the way uses the bridge, above 100 it keeps clear of it. Anything between fails
    // either check.
    constexpr float Near = 40, Far = 100;                // units
    for (StageIDs beyond : {StageIDs::Forest1, StageIDs::OldMine, StageIDs::StoneWastland})
        EXPECT_LT(toBridge(StageIDs::Home, beyond, AtHome), Near);
    EXPECT_LT(toBridge(StageIDs::StoneWastland, StageIDs::Forest3, AtHome), Near) << "a long way round";
    EXPECT_LT(toBridge(StageIDs::Settlement, StageIDs::GasStation, AtStation), Near);
    EXPECT_GT(toBridge(StageIDs::Forest3, StageIDs::Forest2, AtHome), Far) << "on this side";
}

}

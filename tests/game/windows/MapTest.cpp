/*
 * Plays the map from opening it to arriving somewhere: walks and runs, places that come, go or
 * close for a while, the signs and their layout, and what is lost in a place that vanishes. The
 * fixture loads the map, shows it and closes the windows that come up before it; tests then press
 * buttons and read the signs and the saved data. Restarts are part of most stories: the map is
 * closed, time goes by, and it is built again from what was saved. References to points or windows
 * therefore don't outlive a closing of the map.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/lists/ScrollView.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/settings/DebugSettings.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/save/tables/LocationsDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/map/EventStagePoint.h"
#include "game/windows/map/MapManagerUI.h"
#include "game/windows/map/MapPaths.h"
#include "game/windows/map/MapTransferPopupController.h"
#include "game/windows/map/MapWindowController.h"
#include "game/windows/map/OpenLocationPopupController.h"
#include "game/windows/map/StageControls.h"
#include "game/windows/shop/OfferInfoPopupController.h"
#include "tests/game/player/Life.h"

namespace windows {

using core::StageIDs;
using save::DatabaseLocation;
using save::LocationsDb;
using ui::WindowsManager;

// The game's own map, for a player without places.
class MapTest : public player::Life
{
protected:
    // Null as long as no map is open, which CloseMap relies on. Manager and Point may be used only
    // while it is set.
    SceneObject* map = nullptr;

    void SetUp() override
    {
        // Set before Life::SetUp runs, so that it finds them while it builds the world.
        hasInterface = hasPurse = true;
        Life::SetUp();
        ui::Localization().Initialize({});
    }
    void TearDown() override
    {
        // The map goes first, while the world it belongs to still exists. The connection's object
        // is destroyed and its instance cleared, so that the next test doesn't meet a pointer to a
        // dead one.
        CloseMap();
        DestroyNow(core::ConnectionManager::Instance().Object());
        core::ConnectionManager::SetInstance(nullptr);
        Life::TearDown();
    }
    // Opens the map as from a place, and closes the news.
    void OpenMap()
    {
        map = LoadObjects("/places/map");
        Manager().Show();
        Manager().Subscribe();
        // Goes back until the map's own window is on top. The limit of nine keeps a window that
        // won't close from hanging the test.
        for (int i = 0; i < 9 && !Top<MapWindowView>(); i++)
            WindowsManager::Back();
    }
    void CloseMap()
    {
        // Does nothing without a map, so it may be called twice, or by TearDown after a test that
        // never opened one. The rest undoes OpenMap in reverse, with the windows unloaded before
        // the map is destroyed. The last frame takes no time.
        if (!map)
            return;
        Manager().Unsubscribe();
        Manager().Hide();
        WindowsManager::Unload();
        DestroyNow(*std::exchange(map, nullptr));
        RunFrame(0);
    }
    // Closes the game on the map, and starts it again so many seconds later.
    void ComeBack(float seconds)
    {
        // The map must be closed before the restart and loaded after it, so that all it shows
        // comes from the save. Whatever was got from Point or Top before is gone afterwards and
        // must be asked for again.
        CloseMap();
        Continue(seconds);
        OpenMap();
    }

    BaseMapManager& Manager() { return *map->GetInChildren<BaseMapManager>(); }
    BaseStagePoint& Point(StageIDs stage)
    {
        // Throws when the stage isn't found, so a test stops here instead of going on with
        // nothing.
        for (const Ref<BaseStagePoint>& point : Manager().Points())
            if (point->SettingsBase().stageId == stage)
                return *point;
        throw std::runtime_error("it isn't on the map");
    }
    template<class View> static Ref<View> Top()
    {
        // Empty if no window is open or if the one on top is of another kind, so it also serves as
        // a question: is this view on top?
        Ref<ui::IWindowController> top = WindowsManager::GetCurrentWindow();
        return top ? top->GetView().Get<View>() : nullptr;
    }
    static void Touch(const Ref<ui::SimpleButton>& button) { button->GetButton().Click(); }
    static void Touch(Vector2 pixel)
    {
        SetTouchesOn(true);                                      // he has seen what opened
        FingerDown(1, pixel);
        FingerUp(1);
    }
    MapTransferPopupView& AskTheWay(StageIDs to)
    {
        // The popup must really open, since the view is used without asking whether it is there.
        Touch(Point(to).ControlsBase().btnCommon);
        return *Top<MapTransferPopupView>();
    }
    // The stage where the player is and the one he goes to, each 3 if nothing is saved. In the
    // tests below (3, 5) is the way from Home to Forest1, and a 2 in second place means that he
    // has no way before him.
    std::pair<int, int> Journey() { return {Data().GetInt(PP::STAGE_CURRENT, 3), Data().GetInt(PP::STAGE_NEXT, 3)}; }

    // The visible parts of a place's sign, among those that depend on its state.
    static std::string Seen(BaseStagePoint& point)
    {
        std::string seen;
        // The names come out in the order of this list, so the expected texts must keep to it. A
        // part that the sign doesn't have is passed over like a hidden one.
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

    // The next place must react, in whichever way the question was closed.
    AskTheWay(StageIDs::Forest1);
    WindowsManager::Back();
    Touch(AskTheWay(StageIDs::Forest1).btnWalk);
    EXPECT_EQ(Journey(), std::pair(3, 5));
    ComeBack(60);
    EXPECT_EQ(Journey(), std::pair(3, 5));
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon btnRun");

    int energy = Player().EnergyAttribute().CurrentValue();
    Touch(Point(StageIDs::Forest1).ControlsBase().btnRun);
    // A whole run costs 4, as WhoIsTiredCanOnlyWalk shows. With half the walk done, the rest costs
    // 2.
    EXPECT_EQ(Player().EnergyAttribute().CurrentValue(), energy - 2) << "half the way";
    // The save says he has arrived as soon as the run begins, while the sign doesn't show him
    // there yet. That is why he is found in the forest after the restart below.
    EXPECT_EQ(Journey(), std::pair(5, 2));
    Pass(1, 0.1f);
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon") << "still running";

    // If the player closes the game while he runs, he has arrived afterwards. The next walk must take its whole time.
    ComeBack(1);
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon btnEnter playerObject");
    // A timer left over from the broken-off run would shorten the next walk. So after 60 seconds
    // on the way home, btnRun must still be there.
    EXPECT_FALSE(Timers().HasTimer("map_way_et"));
    Touch(AskTheWay(StageIDs::Home).btnWalk);
    Pass(60);
    EXPECT_EQ(Seen(Point(StageIDs::Home)), "btnCommon btnRun");

    // The walk has ended long ago.
    ComeBack(1000);
    EXPECT_EQ(Journey(), std::pair(3, 2));
    EXPECT_EQ(Seen(Point(StageIDs::Home)), "btnCommon btnEnter playerObject");
}

TEST_F(MapTest, WithoutNewsThereMayBeAnOffer)
{
    // This setting outlives the test, so it is put back at the end.
    core::DebugSettings::Current().IsOfferTriggered = true;
    bool isOffered = false;
    for (int i = 0; i < 20 && !isOffered; i++)           // not each time
    {
        CloseMap();
        map = LoadObjects("/places/map");
        // The map is opened step by step here, because OpenMap would close the offer along with
        // the news.
        Manager().Show();
        Manager().Subscribe();
        isOffered = bool(Top<OfferInfoPopupView>());
        // Just one of the two must be true: either the offer is on top, or the map or the news of
        // a place is.
        EXPECT_NE(isOffered, bool(Top<MapWindowView>()) || Top<OpenLocationPopupView>());
    }
    EXPECT_TRUE(isOffered);
    core::DebugSettings::Current().IsOfferTriggered = false;
}

TEST_F(MapTest, PlacesAreAnnouncedOneByOneAndAgainOnceTheyGrewAnew)
{
    Player().LevelAttribute().SetCurrentValue(9);
    // Each call opens the map anew and so may announce another place by itself. That is why the
    // same call gives 1 and then 2.
    auto known = [this] {
        CloseMap();
        OpenMap();
        std::set<int> known;
        for (auto [place, isKnown] : Data().GetObject<std::map<int, bool>>(PP::MAP_LOCATIONS_OPEN))
            if (isKnown)
                known.insert(place);
        return known;
    };
    const std::set<int> first = known();
    EXPECT_EQ(first.size(), 1);
    EXPECT_EQ(known().size(), 2);
    // With its record deleted, the place has to be announced again. The count is still 2 at the
    // next opening, and by the one after that the place is among the known ones once more.
    player::LocationsDbHelper::DeleteDataRecord(*first.begin());
    EXPECT_EQ(known().size(), 2);
    EXPECT_TRUE(known().contains(*first.begin()));
}

static Area AreaOf(const Rect& part)
{
    // Two opposite corners are taken to the screen, so the size comes out in pixels with all
    // scaling in it, not in the part's own units.
    const Vector2 corner = part.ToScreen({}), end = part.ToScreen({part.Box().width, part.Box().height});
    return {corner.x, corner.y, end.x - corner.x, end.y - corner.y};
}
// Buttons, cards and tasks stay at the edges. The land ends where its picture does.
TEST_F(MapTest, WhatIsShownStandsInTheMiddleOrAsNearToItAsTheLandGoes)
{
    Player().LevelAttribute().SetCurrentValue(60);
    for (StageIDs from : {StageIDs::Home, StageIDs::Marshland, StageIDs::StoneWastland})
    {
        // He stands in that place with the map open before him. The map reads this when it is
        // loaded, so it must be written first.
        Data().SetInt(PP::STAGE_CURRENT, int(from));
        Data().SetInt(PP::STAGE_NEXT, int(StageIDs::Map));
        OpenMap();
        Pass(0.5, 0.02f);
        const Ref<ScrollView> scroll = map->GetInChildren<ScrollView>();
        // Works out how far the land must be scrolled to have the place in the middle, and
        // compares it with how far it is. If the view were 1280 wide and the land 2000, a place at
        // 300 would ask for -340 and get 0, and one at 1900 would ask for 1260 and get 720, where
        // the land ends.
        auto isShown = [&](StageIDs which) {
            RunFrame(0.02f);
            const Area view = AreaOf(*Part<Rect>(scroll.Object())), land = AreaOf(*scroll->Content());
            const Vector2 place = AreaOf(*Part<Rect>(Point(which).Object())).Middle() - Vector2{land.x, land.y}, middle = Vector2{view.width, view.height} / 2;
            const Vector2 corner{std::clamp(place.x - middle.x, 0.f, land.width - view.width), std::clamp(place.y - middle.y, 0.f, land.height - view.height)};
            return Distance(Vector2{view.x - land.x, view.y - land.y}, corner) < 1;
        };
        EXPECT_TRUE(isShown(from)) << NameOf(from);
        AskTheWay(StageIDs::OldMine);
        EXPECT_TRUE(isShown(StageIDs::OldMine));
        WindowsManager::Back();
        Touch(Top<MapWindowView>()->btnPlayer);
        EXPECT_TRUE(isShown(from));
        const Rect& sign = *Point(from).ControlsBase().canvas;
        const float size = AreaOf(sign).width;
        Canvas::SetScreen(2400, 720);
        RunFrame(0.02f);
        EXPECT_NEAR(AreaOf(sign).width, size, 1) << "in a wider window the land grows, but not its signs";
        // The screen's size is shared, so it goes back before the next place is tried.
        Canvas::SetScreen(1280, 720);
        CloseMap();
    }
}

// Also at the smallest zoom, wherever he stands, and with the longer names.
TEST_F(MapTest, SignsStandApart)
{
    Player().LevelAttribute().SetCurrentValue(60);
    for (ui::SystemLanguage language : ui::Localization::Controller()->GetLanguagesList())
    {
        ui::Localization::Controller()->SetLanguage(language);
        for (StageIDs from : {StageIDs::Home, StageIDs::Forest1, StageIDs::Forest2, StageIDs::GasStation, StageIDs::Forest3, StageIDs::Forest4, StageIDs::Settlement, StageIDs::OldMine, StageIDs::StoneWastland, StageIDs::Marshland})
        {
            Data().SetInt(PP::STAGE_CURRENT, int(from));
            Data().SetInt(PP::STAGE_NEXT, int(StageIDs::Map));
            OpenMap();
            Pass(0.5, 0.02f);
            const auto& points = Manager().Points();
            // Takes each pair of signs once, and compares every part of the one with every part of
            // the other. Parts that only touch have an overlap of no width or no height, and pass.
            for (size_t i = 0; i < points.size(); i++)
                for (size_t j = 0; j < i; j++)
                    for (const Rect* one : points[i]->ControlsBase().canvas->Parts())
                        for (const Rect* other : points[j]->ControlsBase().canvas->Parts())
                        {
                            const Area both = Overlap(AreaOf(*one), AreaOf(*other));
                            EXPECT_FALSE(both.width > 0 && both.height > 0) << one->Object().Path() << ", " << other->Object().Path() << " from " << NameOf(from) << ", " << NameOf(language);
                        }
            CloseMap();
        }
    }
    // The language isn't part of the map and would stay for the tests that follow.
    ui::Localization::Controller()->ResetLanguage();
}

TEST_F(MapTest, WhoIsTiredCanOnlyWalk)
{
    OpenMap();
    Player().EnergyAttribute().SetCurrentValue(3);
    Touch(AskTheWay(StageIDs::Forest1).btnRun);
    // With 3 of the 4 energy that a run costs, the question closes, but he neither pays nor sets
    // out. Back then closes what has come up instead, so that the way can be asked for again.
    EXPECT_FALSE(Top<MapTransferPopupView>());
    EXPECT_EQ(Player().EnergyAttribute().CurrentValue(), 3);
    EXPECT_EQ(Journey(), std::pair(3, 3));
    WindowsManager::Back();
    // Exactly 4 is enough, and nothing is left.
    Player().EnergyAttribute().SetCurrentValue(4);
    Touch(AskTheWay(StageIDs::Forest1).btnRun);
    EXPECT_EQ(Player().EnergyAttribute().CurrentValue(), 0);
    Pass(5.5, 0.1f);
    EXPECT_EQ(Seen(Point(StageIDs::Forest1)), "btnCommon btnEnter playerObject");
}

// Some lie so near the map's edge that it can't bring them to the middle.
TEST_F(MapTest, OneSeesThePlaceToWhichOneAsksTheWay)
{
    Player().LevelAttribute().SetCurrentValue(60);
    OpenMap();
    Pass(0.5, 0.1f);                                     // at first it shows where he is
    for (const StageIDs place : {StageIDs::Forest1, StageIDs::Marshland, StageIDs::Settlement, StageIDs::OldMine, StageIDs::StoneWastland})
    {
        const Rect& panel = *AskTheWay(place).panel;
        const Rect& pin = *Part<Rect>(Point(place).ControlsBase().btnCommon.Object());
        Pass(0.5, 0.1f);
        // The pin lies on the map's canvas and the panel on the popup's. Its left and right ends
        // go through the screen into the panel's units, where it must lie wholly on one side of
        // the panel.
        const float left = panel.FromScreen(pin.ToScreen({})).x, right = panel.FromScreen(pin.ToScreen({pin.Box().width, 0})).x;
        EXPECT_TRUE(right < 0 || left > panel.Box().width) << core::PlaceName(place) << " " << left;
        EXPECT_TRUE(pin.ToScreen({}).x > 0 && pin.ToScreen({pin.Box().width, 0}).x < Canvas::Screen().x) << core::PlaceName(place);
        WindowsManager::Back();
    }
}

TEST_F(MapTest, APlaceClosesWhileOneAsksTheWay)
{
    OpenMap();
    BaseStageSettings &home = Point(StageIDs::Home).SettingsBase(), &forest = Point(StageIDs::Forest1).SettingsBase();
    // The place closes in 90 seconds. A walk takes longer, as it is only half done after 60, so
    // just the run is offered. Once 87 seconds have passed, the 3 that are left are too few even
    // for that.
    MapTransferSettings way{.startPoint = home, .finishPoint = forest, .CloseTime = DeviceTime() + TimeSpan::FromSeconds(90)};
    WindowsManager::Open<MapTransferPopupController>(way, true);
    MapTransferPopupView& view = *Top<MapTransferPopupView>();
    EXPECT_FALSE(view.btnWalk->Interactable());
    EXPECT_TRUE(view.btnRun->Interactable());
    Pass(87);
    EXPECT_FALSE(view.btnRun->Interactable());
}

TEST_F(MapTest, PassingPlacesComeAndGo)
{
    Player().LevelAttribute().SetCurrentValue(16);
    // Turns the saved map around, from spot → place to place → spot, and leaves out the empty
    // spots.
    auto spots = [this] {
        std::map<int, int> places;                       // place → spot
        for (auto [spot, place] : Data().GetObject<std::map<int, int>>(PP::LOCATION_ON_EVENT_POINT))
            if (place != MapPoint::EMPTY)
                places[place] = spot;
        return places;
    };
    OpenMap();
    BaseStagePoint* camp = &Point(StageIDs::AbandonedCamp);
    EXPECT_EQ(Seen(*camp), "btnCommon objectEventTimer");
    EXPECT_EQ(spots().size(), 2) << "camp and cargo, each on a spot of its own";
    EXPECT_EQ(camp->SettingsBase().point.id, spots()[int(DatabaseLocation::AbandonedCamp)]);
    EXPECT_EQ(camp->CloseTime() - DeviceTime(), TimeSpan::FromHours(4));
    Rect& place = *Part<Rect>(camp->Object());
    // Lays out the canvas at once, since no frame has done it yet and the box would tell nothing.
    place.Canvas()->Prepare();
    EXPECT_GT(place.Box().x, 0) << "it stands on its spot, though the map has only just come";

    ComeBack(3600 * 3);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "btnCommon objectEventTimer");
    // The spots are lost while both places are still open. They must be given new ones that
    // differ, or they would lie on top of each other.
    Data().SetObject(PP::LOCATION_ON_EVENT_POINT, std::map<int, int>{});
    ComeBack(60);
    EXPECT_NE(Part<Rect>(Point(StageIDs::AbandonedCamp).Object())->Box().x, Part<Rect>(Point(StageIDs::Cargo).Object())->Box().x) << "open, though no spot was kept for them";
    // That makes a little over 5 hours, past the 4 that the camp stays.
    ComeBack(3600 * 2);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "") << "gone";
    EXPECT_TRUE(spots().empty());
    ComeBack(3600 * 4);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "btnCommon objectEventTimer");
    EXPECT_EQ(Point(StageIDs::AbandonedCamp).CloseTime() - DeviceTime(), TimeSpan::FromHours(4)) << "the new one, though the save still tells of the last";

    // When a place moves, the player stays where he is.
    int spot = spots()[int(DatabaseLocation::AbandonedCamp)];
    Data().SetInt(PP::STAGE_CURRENT, int(StageIDs::AbandonedCamp));
    Data().SetInt(PP::STAGE_NEXT, int(StageIDs::Map));
    ComeBack(3600 * 20);
    // The camp is long closed after 20 hours, but it keeps its spot as long as the player stands
    // there. Its sign stays too, locked and with him on it.
    EXPECT_EQ(spots()[int(DatabaseLocation::AbandonedCamp)], spot);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "btnLock playerObject objectEventTimer");

    // He walks away from where it was, which is as far after a restart.
    Data().SetObject(PP::LOCATION_ON_EVENT_POINT, std::map<int, int>{{3, int(DatabaseLocation::AbandonedCamp)}});
    ComeBack(1);
    Touch(AskTheWay(StageIDs::Home).btnWalk);
    // The whole length of the way, not what is left of it. It has to be the same after a restart,
    // though the camp may have another spot by then, or the rest of the walk would be counted
    // wrongly.
    const TimeSpan way = Timers().GetTimer("map_way_et")->LoopSpan();
    ComeBack(60);
    EXPECT_EQ(Timers().GetTimer("map_way_et")->LoopSpan(), way);
}

// By then nobody can go there any more.
TEST_F(MapTest, WhatLiesInAPassingPlaceComesByMailWhenItGoes)
{
    constexpr int Log = 20040, Axe = 30010;
    Player().LevelAttribute().SetCurrentValue(16);
    OpenMap();
    // Builds what the player left behind: a container with a gap in the middle cell. The saved
    // stage and the container's id, written below, tie it to the camp.
    player::ContainerModel& things = Player().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(3, save::ContainerType::Corp);
    things.InstantiateItem(0, *Items().Items().at(Log), 700);
    things.InstantiateItem(2, *Items().Items().at(Axe), 1, 0.5f);
    Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(StageIDs::AbandonedCamp));
    Data().SetString(PP::PLAYER_CORP_UUID, things.UUID().ToText());
    ComeBack(3600 * 3);
    EXPECT_TRUE(Player().Inventory().Mail().GetItems().empty()) << "the camp is still there";

    // 5 hours after it came, the camp is gone. The note of where the things lie goes with it, and
    // the things are in the mail.
    ComeBack(3600 * 2);
    EXPECT_FALSE(Data().Has(PP::PLAYER_CORP_LOCATION));
    std::vector<player::ItemPtr> mail = Player().Inventory().Mail().GetItems();
    ASSERT_EQ(mail.size(), 2u);
    // 700 stay together as one item, so a large stack is neither cut nor split on its way.
    EXPECT_EQ(mail[0]->Amount(), 700) << "stacks could be larger once";
    EXPECT_NEAR(mail[1]->DurabilityNormalized(), 0.5f, 0.01f) << "as it was";
    ComeBack(60);
    // Opening the map once more doesn't send them a second time.
    EXPECT_EQ(Player().Inventory().Mail().GetItems().size(), 2u);
}
// The game was played once with the device's clock a year ahead.
TEST_F(MapTest, APassingPlaceThatCameTooEarlyPassesAllTheSame)
{
    const DateTime now = DeviceTime();
    Player().LevelAttribute().SetCurrentValue(16);
    // The camp gets its beginning from a clock that is a year ahead, and then the clock goes back.
    // Counted from that beginning, it would stay open for a year and more.
    SetDeviceTime(now + TimeSpan::FromDays(365));
    OpenMap();
    SetDeviceTime(now);
    ComeBack(60);
    // The full 4 hours count from this opening, so the beginning in the future wasn't kept.
    EXPECT_EQ(Point(StageIDs::AbandonedCamp).CloseTime() - DeviceTime(), TimeSpan::FromHours(4));
    ComeBack(3600 * 5);
    EXPECT_EQ(Seen(Point(StageIDs::AbandonedCamp)), "");
}

// The game has no such places yet, so the test makes one.
TEST_F(MapTest, EventPlacesCloseUntilTheNextMorning)
{
    const DateTime created = DateTime::Of(2031, 4, 5, 10, 0, 0, DateTimeKind::Utc);
    // hours and seconds count from the creation of the record. seen is the sign while the player
    // is elsewhere, there the sign once he stands on it. closesAfter is the expected CloseTime in
    // hours from the creation, with 0 for none.
    struct Phase { int hours, seconds; const char *seen, *there; int closesAfter; };
    // Created at 10:00 and open for 3600 seconds, the place is open until 11:00, 1 hour on. Then
    // it is locked until 6:00 the next morning, 20 hours on. At 5:00:59 it is therefore still
    // locked, and at 7:00 it is open again without a timer.
    for (const Phase& phase : {Phase{0, 10, "btnCommon objectEventTimer", "btnCommon btnEnter playerObject objectEventTimer", 1}, {2, 0, "btnLock btnEventLocked objectEventTimer", "btnCommon playerObject btnEventLocked objectEventTimer", 20},
                               {19, 59, "btnLock btnEventLocked objectEventTimer", "btnCommon playerObject btnEventLocked objectEventTimer", 20}, {21, 0, "btnCommon", "btnCommon btnEnter playerObject", 0}})
    {
        SCOPED_TRACE(phase.hours);
        // Each phase needs a save of its own, since the last one removes the count of visits that
        // the others must still find.
        StartAnew();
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
        // Show gets the address of entry, so entry and points have to live until the point is
        // hidden.
        BaseStageSettings::Entry entry{.StageId = int(StageIDs::GasStation), .OpenTimer = 3600, .RefreshTime = 6};
        point.Show(points, &entry);
        // Takes playerDeath out of the text with the space before it, 12 characters in all, so
        // that the table needn't name it in every phase.
        auto without = [](std::string seen) { return seen.find(" playerDeath") == seen.npos ? seen : seen.erase(seen.find(" playerDeath"), 12); };
        EXPECT_EQ(without(Seen(point)), phase.seen);
        EXPECT_EQ(point.CloseTime(), phase.closesAfter ? created + TimeSpan::FromHours(phase.closesAfter) : DateTime::Min());
        bool isOver = phase.closesAfter == 0;
        // The count of visits is kept while the place is open or locked, and goes only when it
        // starts afresh.
        EXPECT_EQ(Data().Has("stage_GasStation_enter_count"), !isOver);
        EXPECT_TRUE(Data().Has(PP::PLAYER_CORP_LOCATION)) << "what lies there waits until it opens again";
        point.SetState(MapPointState::OnStay);
        EXPECT_EQ(without(Seen(point)), phase.there);
        point.Hide();
        DestroyNow(scene);
    }
}

// The line between two places is drawn here without a map, once over a distance and once between a
// place and itself.
TEST(MapPaths, BendUpwardsAndCanBeWalked)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Ways", "CatmullPath": { "isUi": false, "lineRendererArrows": "arrows", "lineRendererRibbon": "ribbon" }, "children": [
        { "name": "arrows", "LineRenderer": {} }, { "name": "ribbon", "LineRenderer": {} },
        { "name": "from", "Path": { "isUi": false, "PointTransform": ".", "Distance": 10 } }, { "name": "to", "position": [100, 0, 0], "Path": { "isUi": false, "PointTransform": ".", "Distance": 3 } } ] })", "ways");
    CatmullPath& way = *scene.Get<CatmullPath>();
    const Path &from = *scene.FindPart("from")->Get<Path>(), &to = *scene.FindPart("to")->Get<Path>();
    way.DrawPath(from, to);
    // A reference to the path's own line, so it shows what the later calls of DrawPath and Clear
    // make of it.
    const VertexSequance& line = way.Path();
    ASSERT_EQ(line.Count(), 21);
    // The ends keep 10 away from both places, at 10 and at 90, although the second one has a
    // Distance of 3. Over these 80 the middle rises by 8.
    EXPECT_EQ(line.Points()[0], (Vector3{10, 0, 0}));
    EXPECT_LT(Distance(line.Points()[10], {50, 8, 0}), 0.001f);
    EXPECT_LT(Distance(line.Points()[20], {90, 0, 0}), 0.001f);
    // Shares below 0 or above 1 stop at the ends, so a walker never leaves the line.
    for (auto [share, x] : {std::pair{-0.2f, 10.f}, {0, 10}, {0.5f, 50}, {1, 90}, {1.3f, 90}})
        EXPECT_NEAR(line.Lerp(share).x, x, 0.01f) << share;
    way.SetWalkLineType();
    EXPECT_TRUE(scene.FindPart("arrows")->IsActive());
    EXPECT_FALSE(scene.FindPart("ribbon")->IsActive());

    way.DrawPath(from, from);                            // two places on one spot
    // With no distance there is no direction either. The line must still give the spot itself and
    // not a value that isn't a number.
    EXPECT_EQ(line.Lerp(0.5f), (Vector3{0, 0, 0}));
    way.Clear();
    EXPECT_EQ(line.Length(), 0);
    DestroyNow(scene);
}

}

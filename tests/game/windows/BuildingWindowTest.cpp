/*
 * Plays the building window in a launched game, with touches on the screen and clicks on its
 * buttons, and judges the outcome mainly by which piece the building manager has selected and
 * where it is. Tests usually open the window with OpenWithAll, hand out exact amounts of material
 * with Give and pick a recipe with Choose. From then on they touch the ground or the controls and
 * compare AtHand with the expected place. Time has to pass between the steps, because the camera
 * moves and positions on the screen depend on it.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/picture/Camera.h"
#include "engine/window/Fingers.h"
#include "game/actors/PlayerController.h"
#include "game/building/BuildingManager.h"
#include "game/core/pools/PoolableObject.h"
#include "game/home/ElevatorInteractionBehaviour.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/things/ResourceInteractionController.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/hud/GameWindowController.h"
#include "tests/game/GameTest.h"

namespace windows {

// The static helpers look everything up in the running game, so they work only after Launch and
// Enter.
class BuildingWindow : public GameTest
{
protected:
    // Spacing of the building grid. In these tests floors lie at multiples of it, and walls and
    // doors on the lines halfway between, such as 1.5 * 2.5 = 3.75.
    static constexpr float Cell = 2.5f;

    static const player::BuildBlueprintAsset& Plan(std::string_view name)
    {
        // Recipes are found by the name of their prefab, and those without one are skipped. The
        // result is the database's own object, which lets Choose compare addresses. An unknown
        // name throws, so a misspelt one can't pass unnoticed.
        for (const auto& [id, plan] : The<player::ItemsDatabase>().BlueprintBuildings())
            if (plan->GetBuilding().Prefab() && plan->GetBuilding().Prefab()->Name() == name)
                return *plan;
        throw std::invalid_argument(std::string(name));
    }
    static building::BuildingManager& House() { return *core::Game().GetStage<home::HomeStageManagerBase>()->Buildings(); }
    // Needs a selected piece, so tests assert CurrentSelection before they rely on it.
    static Vector3 AtHand() { return House().CurrentSelection().Object().Position(); }
    static void Build(std::string_view name, Vector3 at)
    {
        // Builds through the manager, without window or finger, and tests call it without Give. A
        // failed ASSERT leaves only this helper; the calling test goes on, marked as failed.
        ASSERT_TRUE(House().SelectBlueprint(Plan(name), at)) << name;
        House().MoveCurrentSelected(at);
        EXPECT_FALSE(House().HasBlockerSelected(true)) << name << " at " << at.x << " " << at.z;
        House().PlaceCurrentPrefab(false, true);
    }
    static void Give(std::string_view name, int times)
    {
        // Adds exactly what that many pieces cost: for a part with a count of 5 and three pieces,
        // 15. Tests rely on this to run out of material at a known piece.
        for (const player::Ingredient& part : Plan(name).GetIngredients())
            core::Game().Inventory->InstantiateItem(*part.Item, times * part.Count, 1, true);
    }
    // Opens the window with all recipes. No plants are in the way.
    BuildingWindowView& OpenWithAll()
    {
        Launch();
        Enter();
        Pass(1);
        // Only finds what exists at this moment, hence after Enter and the second of waiting.
        for (const Ref<things::ResourceInteractionController>& each : FindAll<things::ResourceInteractionController>())
            each.Object().Get<core::PoolableObject>()->Release();
        // Set before the window opens, so that its list is filled for this level.
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
        ui::WindowsManager::Open<BuildingWindowController>();
        Pass(1);
        return *Top<BuildingWindowView>();
    }
    static void Close()
    {
        ui::WindowsManager::Back();
        Pass(0.5f);
    }
    static void Choose(BuildingWindowView& window, std::string_view name)
    {
        BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
        for (int i = 0; i < list.Count(); i++)
            if (&list.Data[i]->Blueprint == &Plan(name))
            {
                // Calls the row's handler directly, so the row needn't be scrolled into view. The
                // second afterwards lets the view settle before positions are read from it.
                list.Data[i]->OnClick(*list.Data[i]);
                Pass(1);
                return;
            }
        FAIL() << name;
    }
    static void Touch(Vector3 ground)
    {
        // The pixel holds only for the camera's present position, so the camera should be at rest
        // before this is called.
        const Vector3 pixel = Camera::Main()->ScreenFrom(ground);
        FingerDown(1, {pixel.x, pixel.y});
        FingerUp(1);
        Pass(1);
    }
};

TEST_F(BuildingWindow, TheListOpensAtItsTopAndWhatIsNewStaysSoUntilItIsTouched)
{
    Launch();
    Enter();
    Pass(1);
    player::NewBlueprintInspector& news = The<player::PlayerManager>().NewBlueprintInspector();
    news.AddBlueprintsByLevel(4, true, 0);                       // the first floor
    auto isNew = [&] { return news.HasId(Plan("wood-floor").GetId(), config::BlueprintTypes::Build); };
    // The first round only opens and closes the window, which must leave the recipe new. The
    // second also clicks the first row, and only that may clear the mark.
    for (int i = 0; i < 2; i++)
    {
        ui::WindowsManager::Open<BuildingWindowController>();
        Pass(1);
        // The list has cells only for rows near the visible part, so a cell for row 0 shows that
        // it stands at its top.
        EXPECT_TRUE(Top<BuildingWindowView>()->buildingReceipts->scroll->CellAt(0));
        EXPECT_TRUE(isNew());
        // Comes after the first round's checks, so the window opens first at the starting level
        // and then at 4.
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(4);
        if (i == 1)
            Top<BuildingWindowView>()->buildingReceipts->scroll->CellAt(0)->Get<Button>()->Click();
        Close();
    }
    EXPECT_FALSE(isNew());
}
TEST_F(BuildingWindow, WhoeverBuildsIsToldThatHeNoLongerGathers)
{
    Launch();
    Enter();
    Pass(1);
    The<player::PlayerManager>().Controller()->SetAutoWorkMode(true);
    Top<GameWindowView>()->btnBuild->GetButton().Click();
    Pass(1);
    const Ref<ui::NotificationUI> message = Find<ui::NotificationUI>();
    // The notification's GUID is compared with the translated text, not with the key.
    EXPECT_TRUE(message && message->GUID() == ui::Localization::Get("notify.ui.auto_harvest_stop"));
    Close();
}
// The costs fill half of a row, and must take the touch, too.
TEST_F(BuildingWindow, AllOfARowTakesTheTouch)
{
    constexpr float Long = 0.5f;                         // seconds: a resting finger asks what the thing is
    OpenWithAll();
    const Vector2 cost = TouchPoint(FindWidget("labelAllCount"));
    // Tells whether a piece is selected after the touch. The three calls below build on each
    // other: the long touch must leave nothing selected, the short one selects, and the next one
    // releases that selection.
    auto touch = [&](float seconds) {
        FingerDown(1, cost);
        Pass(seconds);
        FingerUp(1);
        Pass(0.1f);
        return bool(House().CurrentSelection());
    };
    EXPECT_FALSE(touch(Long));
    EXPECT_TRUE(touch(0.05f));
    EXPECT_FALSE(touch(0.05f)) << "a second touch lets go";
    ui::WindowsManager::Back();
    Pass(0.5f);
}
// Else he would be told that he lacks something, and not what.
TEST_F(BuildingWindow, AChosenRowComesWhollyIntoView)
{
    VirtualGrid& list = *OpenWithAll().buildingReceipts->scroll;
    int last = 0;
    // Ends at the last row that has a cell: if rows 0 to 5 have one, last is 5.
    while (list.CellAt(last + 1))
        last++;
    // Read anew at each call, since the list scrolls in between.
    auto end = [&] { return Part<Rect>(*list.CellAt(last))->OnCanvas().Bottom(); };
    const float edge = Part<Rect>(list.Object())->OnCanvas().Bottom();
    // The row must be cut off at first, or the check at the end would prove nothing. Larger values
    // lie lower on the canvas.
    ASSERT_GT(end(), edge);
    const Area row = Part<Rect>(*list.CellAt(last))->OnCanvas();
    // Near the top of the row, because its lower part is hidden. The factor turns canvas units
    // into the pixels that fingers use.
    const Vector2 finger = Vector2{row.x + row.width / 2, row.y + 20} * Canvas::PixelsPerUnit();
    // Both touches use the same pixel although the list scrolls after the first. If another row
    // came under the finger, that one would be chosen and the count wouldn't fall to 0.
    for (const int chosen : {1, 0})
    {
        FingerDown(1, finger);
        Pass(0.05f);
        FingerUp(1);
        Pass(0.1f);
        EXPECT_EQ(std::ranges::count_if(FindAll<BuildItem>(), [](const Ref<BuildItem>& each) { return each->IsSelected(); }), chosen) << "a second touch lets go";
    }
    EXPECT_LE(end(), edge);
    Close();
}

// To build a row of pieces, players tap again and again at the same place, also while the camera still moves to the next piece.
TEST_F(BuildingWindow, OneFollowsTheOtherUnderTheFinger)
{
    BuildingWindowView& window = OpenWithAll();
    // Enough for the two pieces built by finger and the last one built by the click.
    Give("wood-floor", 3);
    Choose(window, "wood-floor");
    ASSERT_TRUE(House().CurrentSelection());
    EXPECT_LT(Distance(AtHand(), actors::PlayerController::Current()->Object().Position()), 2 * Cell) << "it begins where he stands";
    // Taken once, before the loop: the button has to stay under this pixel while the pieces move
    // on. The waits in the loop are short on purpose, so that the second tap doesn't wait for the
    // camera.
    const Vector2 finger = TouchPoint(FindWidget("buildingControls/btnBuild"));
    for (int built = 0; built < 2; built++)
    {
        const Vector3 last = AtHand();
        FingerDown(1, finger);
        Pass(0.05f);
        FingerUp(1);
        Pass(0.1f);
        ASSERT_TRUE(House().CurrentSelection());
        EXPECT_NEAR(Distance(AtHand(), last), Cell, 0.01f) << "beside it";
    }
    // Uses up the last material, so no further piece may follow.
    window.buildingControls->btnBuild->GetButton().Click();
    EXPECT_FALSE(House().CurrentSelection()) << "nothing is left to pay with";
    Close();
}
TEST_F(BuildingWindow, ATouchOnANewPieceCancelsItAndElsewhereMovesItAsADragDoes)
{
    BuildingWindowView& window = OpenWithAll();
    Give("wood-floor", 1);
    Choose(window, "wood-floor");
    // Touches on free ground at (2.5, 0, -5) and (0, 0, -7.5); the piece must come to each and
    // stay selected.
    for (Vector3 there : {Vector3{Cell, 0, -2 * Cell}, {0, 0, -3 * Cell}})
    {
        Touch(there);
        ASSERT_TRUE(House().CurrentSelection());
        EXPECT_LT(Distance(AtHand(), there), 0.1f) << AtHand().x << " " << AtHand().z;
    }
    auto pixel = [](Vector3 ground) { const Vector3 at = Camera::Main()->ScreenFrom(ground); return Vector2{at.x, at.y}; };
    const Vector3 there{Cell, 0, -2 * Cell};
    // Kept from before the drag. Projecting the same ground point again afterwards gives another
    // pixel if the camera has moved.
    const Vector2 to = pixel(there);
    FingerDown(1, pixel(AtHand()));
    FingerMoved(1, to);
    Pass(0.1f);
    FingerUp(1);
    EXPECT_LT(Distance(AtHand(), there), 0.1f) << AtHand().x << " " << AtHand().z;
    EXPECT_LT(Distance(pixel(there), to), 1) << "the view stays";
    // Now the finger hits the piece itself, which cancels it instead of moving it.
    Touch(AtHand());
    EXPECT_FALSE(House().CurrentSelection());
    Close();
    // Reads the view after Close, so this relies on the view outliving its closing.
    EXPECT_EQ(window.buildingCamera->OnZoomChanged.Count(), 0) << "else each opening would add a listener";
}
// Also at the edge of the yard, where the view ends, and when one looks elsewhere.
TEST_F(BuildingWindow, ButtonsStandOffTheListAndTheEdges)
{
    // Canvas units: the buttons may not begin further left than this.
    constexpr float List = 416;
    BuildingWindowView& window = OpenWithAll();
    Choose(window, "wood-floor");
    for (Vector3 there : {Vector3{0, 0, -2 * Cell}, {4 * Cell, 0, -4 * Cell}, {4 * Cell, 0, Cell}, {-4 * Cell, 0, -3 * Cell}})
    {
        House().MoveCurrentSelected(there);
        // Right of the middle the camera looks at the piece, otherwise 5 to the left of it: for a
        // piece at (-10, 0, -7.5) it looks at (-15, 0, -7.5).
        window.buildingCamera->MoveCamera(there.x > 0 ? there : there - Vector3{2 * Cell, 0, 0});
        Pass(1);
        const Area buttons = Part<Rect>(window.buildingControls.Object())->OnCanvas();
        // The left edge of the close button is the limit on the right.
        const float right = Part<Rect>(window.btnClose.Object())->OnCanvas().x;
        EXPECT_TRUE(buttons.x >= List && buttons.y >= 0 && buttons.Right() <= right && buttons.Bottom() <= ui::UIManager::ScreenSize().y) << there.x << " " << there.z;
        // Checks the middle of the piece and both ends of its depth, 1.25 to either side, so the
        // buttons don't cover what they belong to.
        for (float edge : {-Cell / 2, 0.f, Cell / 2})
            EXPECT_FALSE(buttons.Contains(ui::UIManager::WorldToCanvasPoint(AtHand() + Vector3{0, 0, edge}))) << there.x << " " << there.z;
    }
    Close();
}
// To improve a row of pieces, players touch one after the other, also at the edge of the yard.
TEST_F(BuildingWindow, WhatLiesBesideAChosenPieceCanBeTouched)
{
    BuildingWindowView& window = OpenWithAll();
    for (Vector3 there : {Vector3{0, 0, -2 * Cell}, {4 * Cell, 0, -4 * Cell}, {-4 * Cell, 0, -4 * Cell}, {4 * Cell, 0, Cell}, {-4 * Cell, 0, Cell}})
    {
        // From the second round on, the piece touched before is still selected when this begins.
        Build("wood-floor", there);
        window.buildingCamera->MoveCamera(there);
        Pass(1);
        Touch(there);
        // An active upgrade button tells that the touch selected the piece that stands there.
        ASSERT_TRUE(House().CurrentSelection() && window.buildingControls->btnUpgrade->Object().IsActive()) << there.x << " " << there.z;
        for (Vector3 beside : {Vector3{-Cell, 0, 0}, {Cell, 0, 0}, {0, 0, -Cell}, {0, 0, Cell}})
        {
            const Vector3 at = Camera::Main()->ScreenFrom(there + beside);
            const std::vector<Rect*> under = WidgetsUnder({at.x, at.y});
            // Some widget must take the touch, and the first one under the finger must not belong
            // to the controls.
            EXPECT_TRUE(!under.empty() && !under.front()->Object().GetInParents<BuildingControls>()) << there.x << " " << there.z << " beside " << beside.x << " " << beside.z;
        }
    }
    Close();
}
// Such a touch mustn't select what is behind the button.
TEST_F(BuildingWindow, ATouchJustBelowAButtonIsForIt)
{
    constexpr float Below = 5;
    BuildingWindowView& window = OpenWithAll();
    Choose(window, "wood-floor");
    const Rect& button = *Part<Rect>(window.buildingControls->btnCancel.Object());
    // In the button's own units: for one 60 high the finger lands at 65, halfway across. ToScreen
    // makes a pixel of it.
    FingerDown(1, button.ToScreen({button.Box().width / 2, button.Box().height + Below}));
    FingerUp(1);
    Pass(1);
    // A touch that fell through to the ground would have moved the piece and left it selected.
    EXPECT_FALSE(House().CurrentSelection());
    Close();
}

// Only by confirming the places that the game offers, up to the bunker on both sides. There is a door before the lift.
TEST_F(BuildingWindow, FencesCloseRoundTheLift)
{
    BuildingWindowView& window = OpenWithAll();
    // Here y is the depth: the floors lie at (2.5, 0, 0) and (2.5, 0, 2.5).
    for (float y : {0.f, Cell})
        Build("wood-floor", {Cell, 0, y});               // the others lie there in a new home
    Build("wood-door", {0, 0, -1.5f * Cell});
    Give("wood-wall", 10);
    for (int fence = 0; fence < 10; fence++)
    {
        if (!House().CurrentSelection())                 // one side is closed
            Choose(window, "wood-wall");
        // Each offered place must be on the outline, 3.75 from the middle in x or z. The exact
        // comparison works because 3.75 has an exact float value.
        EXPECT_TRUE(std::abs(AtHand().x) == 1.5f * Cell || std::abs(AtHand().z) == 1.5f * Cell) << AtHand().x << " " << AtHand().z;
        window.buildingControls->btnBuild->GetButton().Click();
        Pass(0.1f);
    }
    // Ten walls were given and each confirmation pays for one, so nothing may be left if all ten
    // were placed.
    EXPECT_FALSE(House().ContainsResources(Plan("wood-wall")));
    Close();
}
TEST_F(BuildingWindow, NoFloorLiesInTheHill)
{
    Launch();
    Enter();
    Pass(1);
    ASSERT_TRUE(House().SelectBlueprint(Plan("wood-floor"), {0, 0, -5}));
    // The first entry names std::pair so that the type of the list can be deduced; the others
    // follow it. The flag tells whether a floor fits there.
    for (const auto& [there, fits] : {std::pair{Vector3{0, 0, -7.5f}, true}, {{5, 0, 5}, false}, {{-5, 0, 5}, false}})
    {
        House().MoveCurrentSelected(there);
        // Without this, a piece that stayed elsewhere would answer for the wrong place.
        ASSERT_LT(Distance(House().CurrentSelection().Object().Position(), there), 0.1f);
        EXPECT_EQ(House().HasBlockerSelected(true), !fits) << there.x << " " << there.z;
    }
    // No window was opened here, so the selection is dropped through the manager.
    House().CancelCurrentSelection();
}

}

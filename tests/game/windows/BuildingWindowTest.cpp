#include "game/windows/building/BuildingWindowController.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/picture/Camera.h"
#include "engine/window/Fingers.h"
#include "game/actors/PlayerController.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/ResourceInteractionController.h"
#include "game/interaction/behaviours/ElevatorInteractionBehaviour.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/windows/hud/FreeRoom.h"
#include "tests/game/GameTest.h"

namespace windows {

class BuildingWindow : public GameTest
{
protected:
    static const player::BuildBlueprintAsset& Plan(std::string_view name)
    {
        for (const auto& [id, plan] : The<player::ItemsDatabase>().BlueprintBuildings())
            if (plan->GetBuilding().Prefab() && plan->GetBuilding().Prefab()->Name() == name)
                return *plan;
        throw std::invalid_argument(std::string(name));
    }
    static void Build(std::string_view name, Vector3 at)
    {
        interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
        ASSERT_TRUE(house.SelectBlueprint(Plan(name), at)) << name;
        house.MoveCurrentSelected(at);
        house.PlaceCurrentPrefab(false, true);
    }
    // With everything that one can ever build.
    BuildingWindowView& OpenWithAll()
    {
        Launch();
        Enter();
        Pass(1);
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
        ui::WindowsManager::Open<BuildingWindowController>();
        Pass(1);
        return *Top<BuildingWindowView>();
    }
    // Where he is after he has built, when he begins there.
    static Vector3 After(Vector3 from)
    {
        actors::PlayerController& player = *actors::PlayerController::Current();
        player.Warp(from, {0, 0, 1});
        ui::WindowsManager::Open<BuildingWindowController>();
        Pass(0.5f);
        ui::WindowsManager::Back();
        Pass(0.5f);
        return player.Object().Position();
    }
};

TEST_F(BuildingWindow, WhoHasBuiltHimselfInIsLetOut)
{
    constexpr Vector3 cell{-5, 0, 0};
    Launch();
    Enter();
    Build("wood-floor", cell);
    for (Vector3 side : {Vector3{1.25f, 0, 0}, {-1.25f, 0, 0}, {0, 0, -1.25f}})
        Build("wood-wall", cell + side);
    Pass(1);
    EXPECT_LT(Distance(After(cell), cell), 0.5f) << "one side is open";
    Build("wood-wall", cell + Vector3{0, 0, 1.25f});
    Pass(1);
    const Vector3 lift = Find<interaction::ElevatorInteractionBehaviour>()->PlayerFollowTransform()->Position();
    EXPECT_LT(Distance(After(cell), lift), 0.5f);
}

TEST_F(BuildingWindow, OpensOnWhatIsNewAndElseOnWhatHeLastChose)
{
    Launch();
    Enter();
    Pass(1);
    const int door = Plan("wood-door").GetId(), floor = Plan("wood-floor").GetId();
    auto opensOn = [](int plan) {
        ui::WindowsManager::Open<BuildingWindowController>();
        Pass(1);
        BuildingScrollAdapter& list = *Top<BuildingWindowView>()->buildingReceipts->scroll;
        for (int i = 0; i < list.Count(); i++)
            if (list.Data[i]->Blueprint.GetId() == plan)
                return list.CellAt(i) && list.CellAt(i)->Get<BuildItem>()->Shown()->GetId() == plan;
        return false;
    };
    auto close = [] {
        ui::WindowsManager::Back();
        Pass(0.5f);
    };
    player::NewBlueprintInspector& news = The<player::PlayerManager>().NewBlueprintInspector();
    news.AddBlueprintsByLevel(4, true, 0);
    EXPECT_TRUE(opensOn(floor)) << "all is new to him";
    close();
    news.AddBlueprintsByLevel(6, true, 0);
    EXPECT_TRUE(opensOn(door));
    close();
    EXPECT_FALSE(news.HasId(door, config::BlueprintTypes::Build));
    EXPECT_TRUE(opensOn(floor));
    Top<BuildingWindowView>()->buildingReceipts->Choose(door);
    close();
    EXPECT_TRUE(opensOn(door));
    close();
}
TEST_F(BuildingWindow, NobodyIsAskedForADoorBeforeThereAreAny)
{
    BuildingWindowView& window = OpenWithAll();
    auto hint = [&] {
        window.buildingReceipts->Choose(Plan("wood-wall").GetId());
        return window.panelHint->GetInChildren<Label>(true)->Text();
    };
    Build("wood-floor", {2.5f, 0, -5});
    const std::string later = hint();
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(5);
    window.buildingReceipts->Deselect();
    const std::string now = hint();
    EXPECT_NE(now.find("level 6"), now.npos) << now;
    EXPECT_EQ(later.find("level"), later.npos) << later;
}

// Chairs count together, whatever they are made of: each row says of what there are so many.
TEST_F(BuildingWindow, EachRowSaysWhatIsCounted)
{
    BuildingWindowView& window = OpenWithAll();
    std::string counted;
    for (config::FilterTypes tab : {config::FilterTypes::Furniture, config::FilterTypes::Storage})
    {
        window.buildingFilters->SelectFilter(tab);
        BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
        for (int i = 0; i < list.Count(); i++)
        {
            list.Show(i);
            counted += list.CellAt(i)->Get<BuildItem>()->labelBenchCount->Text() + ", ";
        }
    }
    EXPECT_EQ(counted.find('['), counted.npos) << "a text is missing: " << counted;
    for (const char* each : {"Built 0/1", "Chairs: 0/8", "Small tables: 0/4", "Long tables: 0/2", "Cupboards: 0/2"})
        EXPECT_NE(counted.find(each), counted.npos) << each << " in " << counted;
}

// What it costs fills half of it.
TEST_F(BuildingWindow, AllOfARowTakesTheTouch)
{
    constexpr float Long = 0.5f;                         // seconds: a resting finger asks what the thing is
    OpenWithAll();
    const interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    const Vector2 cost = TouchPoint(FindWidget("labelAllCount"));
    auto touch = [&](float seconds) {
        FingerDown(1, cost);
        Pass(seconds);
        FingerUp(1);
        Pass(0.1f);
        return bool(house.CurrentSelection());
    };
    EXPECT_FALSE(touch(Long));
    EXPECT_TRUE(touch(0.05f));
    EXPECT_FALSE(touch(0.05f)) << "a second touch lets go";
    ui::WindowsManager::Back();
    Pass(0.5f);
}
TEST_F(BuildingWindow, WhatWasInViewIsNoNewsAfterwards)
{
    Launch();
    Enter();
    Pass(1);
    player::NewBlueprintInspector& news = The<player::PlayerManager>().NewBlueprintInspector();
    news.AddBlueprintsByLevel(4, true, 0);                       // the first floor
    ASSERT_TRUE(news.HasId(Plan("wood-floor").GetId(), config::BlueprintTypes::Build));
    ui::WindowsManager::Open<BuildingWindowController>();
    Pass(1);
    ui::WindowsManager::Back();
    Pass(0.5f);
    EXPECT_FALSE(news.HasId(Plan("wood-floor").GetId(), config::BlueprintTypes::Build));

    news.AddBlueprintsByLevel(4, true, 0);
    ui::WindowsManager::Open<BuildingWindowController>();
    Pass(1);
    Find<BuildingFilters>()->SelectFilter(config::FilterTypes::Unique);
    Pass(0.1f);
    EXPECT_FALSE(news.HasId(Plan("wood-floor").GetId(), config::BlueprintTypes::Build)) << "nor in another tab";
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// Without what it costs, none follows, and he goes on looking at the one he has built.
TEST_F(BuildingWindow, AnotherOneFollowsWhenItCanBePaidFor)
{
    Launch();
    Enter();
    Pass(1);
    const auto& plans = The<player::ItemsDatabase>().BlueprintBuildings();
    const player::BuildBlueprintAsset& floor = *std::ranges::find_if(plans, [](const auto& entry) { return entry.second->GetBuilding().Prefab() && entry.second->GetBuilding().Prefab()->Name() == "wood-floor"; })->second;
    for (int i = 0; i < 2; i++)
        for (const player::Ingredient& part : floor.GetIngredients())
            core::Game().Inventory->InstantiateItem(*part.Item, part.Count, 1, true);
    ui::WindowsManager::Open<BuildingWindowController>();
    Pass(1);
    BuildingWindowView& window = *Top<BuildingWindowView>();
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
    for (int i = 0; i < list.Count(); i++)
        if (&list.Data[i]->Blueprint == &floor)
            list.Data[i]->OnClick(*list.Data[i]);
    Pass(1);
    ASSERT_TRUE(house.CurrentSelection());
    int built = 0;
    Vector3 last, camera;
    for (; house.CurrentSelection() && built < 20; built++)
    {
        last = house.CurrentSelection().Object().Position();
        camera = core::Game().MainCamera().Object().Position();
        window.buildingControls->btnBuild->GetButton().Click();
        Pass(1);
        ASSERT_EQ(bool(house.CurrentSelection()), house.ContainsResources(floor));
        if (house.CurrentSelection())
        {
            EXPECT_LT(Distance(house.CurrentSelection().Object().Position(), last), 4) << "beside it";
        }
    }
    EXPECT_GE(built, 2);
    EXPECT_LT(Distance(core::Game().MainCamera().Object().Position(), camera), 0.1f);
    ui::WindowsManager::Back();
    Pass(0.5f);
}
// Whoever builds a row taps again and again at one place.
TEST_F(BuildingWindow, TheButtonStaysUnderTheFingerWhileARowIsBuilt)
{
    BuildingWindowView& window = OpenWithAll();
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    for (const auto& [name, row] : {std::pair{"wood-floor", 12}, {"wood-wall", 8}})
    {
        for (const player::Ingredient& part : Plan(name).GetIngredients())
            core::Game().Inventory->InstantiateItem(*part.Item, 20 * part.Count, 1, true);
        window.buildingReceipts->Choose(Plan(name).GetId());
        Pass(1);
        ASSERT_TRUE(house.CurrentSelection()) << name;
        const Vector2 finger = TouchPoint(FindWidget("buildingControls/btnBuild"));
        for (int built = 0; built < row && house.ContainsResources(Plan(name)); built++)
        {
            ASSERT_TRUE(house.CurrentSelection()) << "another " << name << " after " << built;
            EXPECT_LT(Distance(FindWidget("buildingControls/btnBuild").area.Middle(), finger), 1) << name << " " << built;
            FingerDown(1, finger);
            Pass(0.05f);
            FingerUp(1);
            Pass(0.6f);
        }
        house.CancelCurrentSelection();
    }
    ui::WindowsManager::Back();
    Pass(0.5f);
}
// Wherever the piece lies, and whatever is said about the next one.
TEST_F(BuildingWindow, ButtonsAndNameStayClearOfTheEdgesAndOfTheTip)
{
    constexpr Vector3 floor{2.5f, 0, -5};
    BuildingWindowView& window = OpenWithAll();
    Build("wood-floor", floor);
    for (const player::Ingredient& part : Plan("wood-wall").GetIngredients())
        core::Game().Inventory->InstantiateItem(*part.Item, 3 * part.Count, 1, true);
    window.buildingReceipts->Choose(Plan("wood-wall").GetId());
    Pass(1);
    ASSERT_TRUE(window.panelHint->ActiveSelf());
    auto show = [&](float height) {
        window.buildingCamera->Bring(floor, {Camera::Main()->Size().x * 0.66f, Camera::Main()->Size().y * height});
        Pass(0.7f);
        return Part<Rect>(window.buildingControls.Object())->OnCanvas();
    };
    float highest = 0, least = 1000;
    for (float height = 0.05f; height < 1; height += 0.02f)
    {
        const Area buttons = show(height);
        EXPECT_LE(buttons.Bottom(), Part<Rect>(*window.panelHint)->OnCanvas().y) << height;
        if (buttons.y < least)
            least = buttons.y, highest = height;
    }
    show(highest);
    window.buildingControls->btnBuild->GetButton().Click();
    window.buildingControls->Explain("window.building.tap_build");
    window.buildingControls->labelReason->SetText("one\ntwo\nthree");
    Pass(0.1f);
    EXPECT_GE(Part<Rect>(window.buildingControls.Object())->OnCanvas().y, 0);
    ui::WindowsManager::Back();
    Pass(0.5f);
}
// He steps out of the lift there.
TEST_F(BuildingWindow, AFloorStaysWhereItFitsWhenTheWayToTheLiftIsTouched)
{
    constexpr float Cell = 2.5f;
    BuildingWindowView& window = OpenWithAll();
    const interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    for (const player::Ingredient& part : Plan("wood-floor").GetIngredients())
        core::Game().Inventory->InstantiateItem(*part.Item, part.Count, 1, true);
    window.buildingReceipts->Choose(Plan("wood-floor").GetId());
    Pass(1);
    auto touch = [](Vector3 ground) {
        const Vector3 pixel = Camera::Main()->ScreenFrom(ground);
        FingerDown(1, {pixel.x, pixel.y});
        FingerUp(1);
        Pass(1);
    };
    touch({-2 * Cell, 0, 0});
    const Vector3 before = house.CurrentSelection().Object().Position();
    for (float row : {0.6f, 0.f, -1.f})
    {
        touch({0, 0, row * Cell});
        EXPECT_EQ(house.CurrentSelection().Object().Position(), before) << row;
        EXPECT_EQ(window.buildingControls->labelReason->PlainText(), "Nothing can stand there: the way to the lift stays free. It can stay where it is now") << row;
    }
    ui::WindowsManager::Back();
    Pass(0.5f);
}
// Also behind another wall, over whose top one sees it. Around the square before the lift none can stand.
TEST_F(BuildingWindow, AWallGoesToTheEdgeThatWasTouchedOrItIsSaidWhyNot)
{
    BuildingWindowView& window = OpenWithAll();
    const interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    for (Vector3 at : {Vector3{-2.5f, 0, 0}, {-2.5f, 0, -2.5f}, {-2.5f, 0, -5}}) Build("wood-floor", at);
    Build("wood-wall", {-2.5f, 0, -3.75f});
    for (const player::Ingredient& part : Plan("wood-wall").GetIngredients())
        core::Game().Inventory->InstantiateItem(*part.Item, part.Count, 1, true);
    window.buildingReceipts->Choose(Plan("wood-wall").GetId());
    Pass(1);
    auto touch = [&](Vector3 ground) {
        const Vector3 pixel = Camera::Main()->ScreenFrom(ground);
        FingerDown(1, {pixel.x, pixel.y});
        FingerUp(1);
        Pass(1);
        return house.CurrentSelection().Object().Position();
    };
    EXPECT_LT(Distance(touch({-1.45f, 0, -3.1f}), {-1.25f, 0, -2.5f}), 0.1f);
    const Vector3 before = touch({-3.7f, 0, -5});
    for (Vector3 kept : {Vector3{-1.4f, 0, 0}, {-1.1f, 0, 0}, {0, 0, -1.1f}})
    {
        EXPECT_EQ(touch(kept), before) << kept.x << " " << kept.z;
        EXPECT_EQ(window.buildingControls->labelReason->PlainText(), "No wall and no door can stand so near the lift: close one row farther out. It can stay where it is now") << kept.x << " " << kept.z;
    }
    ui::WindowsManager::Back();
    Pass(0.5f);
}
TEST_F(BuildingWindow, OfABenchOneIsEnough)
{
    BuildingWindowView& window = OpenWithAll();
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    window.buildingFilters->SelectFilter(config::FilterTypes::Machine);
    BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
    for (int i = 0; i < list.Count(); i++)
        if (const player::BuildBlueprintAsset& plan = list.Data[i]->Blueprint; plan.GetBuilding().Prefab()->Name() == "wood-bench")
        {
            for (const player::Ingredient& part : plan.GetIngredients())
                core::Game().Inventory->InstantiateItem(*part.Item, 2 * part.Count, 1, true);
            list.Data[i]->OnClick(*list.Data[i]);
            Pass(1);
            ASSERT_TRUE(house.CurrentSelection());
            window.buildingControls->btnBuild->GetButton().Click();
            EXPECT_TRUE(house.ContainsResources(plan)) << "he could pay for another one";
        }
    EXPECT_FALSE(house.CurrentSelection());
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// The view glides to the new piece, and its buttons with it.
TEST_F(BuildingWindow, WhoThinksBetterOfItCanCancelAtOnce)
{
    constexpr float Seen = 0.45f;                        // seconds
    BuildingWindowView& window = OpenWithAll();
    for (const char* name : {"bonfire", "wood-floor"})
    {
        const player::BuildBlueprintAsset& plan = Plan(name);
        window.buildingFilters->SelectFilter(plan.GetFilterType());
        window.buildingReceipts->Choose(plan.GetId());
        Pass(Seen);
        EXPECT_TRUE(Part<Rect>(window.buildingControls.Object())->IsTouchable()) << name;
    }
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// A tree gives way to the look, and its crown isn't where the finger points.
TEST_F(BuildingWindow, ATouchIsForTheGroundBehindACrown)
{
    constexpr Vector3 there{0, 0, -5};
    BuildingWindowView& window = OpenWithAll();
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    window.buildingFilters->SelectFilter(config::FilterTypes::Machine);
    BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
    list.Data[0]->OnClick(*list.Data[0]);
    Pass(1);
    ASSERT_TRUE(house.CurrentSelection());
    const Vector3 eye = Camera::Main().Object().Position(), touch = Camera::Main()->ScreenFrom(there);
    SceneObject& crown = *LoadObjectsFrom(R"({ "name": "Crown", "SphereCollider": {} })", "crown", &house.Object());
    crown.SetPosition(there + (eye - there) * 0.4f);
    Pass(0.1f);
    FingerDown(1, {touch.x, touch.y});
    FingerUp(1);
    Pass(0.1f);
    EXPECT_LT(Distance(house.CurrentSelection().Object().Position(), there), 0.1f);
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// Whoever lays floors touches one square after another.
TEST_F(BuildingWindow, ATouchLeavesTheNextSquaresFree)
{
    constexpr float Cell = 2.5f;
    BuildingWindowView& window = OpenWithAll();
    const interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
    list.Data[0]->OnClick(*list.Data[0]);
    Pass(0.1f);
    EXPECT_FALSE(Part<Rect>(window.buildingControls.Object())->IsTouchable()) << "who touches now hasn't seen the buttons";
    Pass(1);
    EXPECT_TRUE(Part<Rect>(window.buildingControls.Object())->IsTouchable());
    const Ref<Camera> camera = Camera::Main();
    const Vector3 eye = camera.Object().Position();
    for (Vector3 there : {Vector3{0, 0, -2 * Cell}, {0, 0, -3 * Cell}, {Cell, 0, -3 * Cell}, {Cell, 0, -2 * Cell}, {0, 0, -2 * Cell}})
    {
        const Vector3 touch = camera->ScreenFrom(there);
        FingerDown(1, {touch.x, touch.y});
        FingerUp(1);
        Pass(0.7f);
        const Vector3 at = house.CurrentSelection().Object().Position();
        EXPECT_LT(Distance(camera.Object().Position(), eye), 0.01f) << "the next touch would go astray";
        for (Vector3 side : {Vector3{Cell, 0, 0}, {-Cell, 0, 0}, {0, 0, Cell}, {0, 0, -Cell}})
            for (const Ref<ui::SimpleButton>& button : {window.buildingControls->btnBuild, window.buildingControls->btnCancel})
                EXPECT_FALSE(Part<Rect>(button.Object())->OnCanvas().Contains(ui::UIManager::WorldToCanvasPoint(at + side))) << at.x << " " << at.z << " to " << side.x << " " << side.z;
    }
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// Wherever it stands, and in a row also for the piece that follows.
TEST_F(BuildingWindow, NoButtonLiesOverAPieceOrWhereTheNextTouchMayGo)
{
    constexpr float Cell = 2.5f;
    BuildingWindowView& window = OpenWithAll();
    const interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    for (Vector3 at : {Vector3{-2.5f, 0, -5}, {0, 0, -5}, {2.5f, 0, -5}, {2.5f, 0, -2.5f}, {-2.5f, 0, -2.5f}})
        Build("wood-floor", at);
    auto isFree = [&] {
        const interaction::BrickBase& piece = *house.CurrentSelection();
        std::vector<Area> buttons;
        for (const Ref<ui::SimpleButton>& button : {window.buildingControls->btnBuild, window.buildingControls->btnCancel})
            buttons.push_back(Part<Rect>(button.Object())->OnCanvas());
        bool isNextFree = true;
        for (Vector3 side : {Vector3{Cell, 0, 0}, {-Cell, 0, 0}, {0, 0, Cell}, {0, 0, -Cell}})
            for (const Area& button : buttons)
                isNextFree = isNextFree && !button.Contains(ui::UIManager::WorldToCanvasPoint(piece.Object().Position() + side));
        return isNextFree && !IsCovering(WhereSeen(piece.Object().GetInChildren<Collider>()->Bounds()), buttons);
    };
    for (const char* name : {"wood-floor", "wood-wall"})
    {
        for (const player::Ingredient& part : Plan(name).GetIngredients())
            core::Game().Inventory->InstantiateItem(*part.Item, 12 * part.Count, 1, true);
        for (Vector3 from : {Vector3{-5, 0, 0}, {0, 0, -5}, {5, 0, -7.5f}})
        {
            window.buildingCamera->Bring(from, Camera::Main()->Size() * 0.6f);
            Pass(0.7f);
            window.buildingReceipts->Choose(Plan(name).GetId());
            Pass(0.7f);
            for (int built = 0; built < 4 && house.CurrentSelection(); built++)
            {
                EXPECT_TRUE(isFree()) << name << " " << built << " from " << from.x << " " << from.z;
                window.buildingControls->btnBuild->GetButton().Click();
                Pass(0.7f);
            }
            window.buildingControls->btnCancel->GetButton().Click();
        }
    }
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// It doesn't take what lies behind.
TEST_F(BuildingWindow, ATouchJustBelowAButtonIsForIt)
{
    constexpr float Below = 5;
    BuildingWindowView& window = OpenWithAll();
    const interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
    list.Data[0]->OnClick(*list.Data[0]);
    Pass(1);
    ASSERT_TRUE(house.CurrentSelection());
    const Rect& button = *Part<Rect>(window.buildingControls->btnCancel.Object());
    FingerDown(1, button.ToScreen({button.Box().width / 2, button.Box().height + Below}));
    FingerUp(1);
    Pass(1);
    EXPECT_FALSE(house.CurrentSelection());
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// Wherever he touches it.
TEST_F(BuildingWindow, WhoTouchesANewPieceKeepsIt)
{
    constexpr float Low = 0.1f, High = 1.2f;
    BuildingWindowView& window = OpenWithAll();
    const interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    auto touch = [](Vector3 at) {
        const Vector3 pixel = Camera::Main()->ScreenFrom(at);
        FingerDown(1, {pixel.x, pixel.y});
        FingerUp(1);
        Pass(1);
    };
    BuildingScrollAdapter& list = *window.buildingReceipts->scroll;
    for (int i = 0; i < list.Count(); i++)
    {
        const std::string name = list.Data[i]->Blueprint.GetBuilding().Prefab()->Name();
        if (name != "wood-floor" && name != "wood-wall")
            continue;
        list.Data[i]->OnClick(*list.Data[i]);
        Pass(1);
        ASSERT_TRUE(house.CurrentSelection()) << name;
        const Vector3 there = house.CurrentSelection().Object().Position();
        for (Vector3 part : {Vector3{0, Low, 0}, {0, Low, 1}, {0, name == "wood-wall" ? High : Low, -1}})
        {
            touch(there + house.CurrentSelection().Object().Rotation() * Vector3{part.z, part.y, 0});
            ASSERT_TRUE(house.CurrentSelection()) << name;
            EXPECT_LT(Distance(house.CurrentSelection().Object().Position(), there), 0.01f) << name;
        }
    }
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// Whatever tab is open, and though a wall would stand there, too.
TEST_F(BuildingWindow, ABrokenDoorIsBuiltUpAgainAsADoor)
{
    constexpr Vector3 there{2.5f, 0, -6.25f};
    BuildingWindowView& window = OpenWithAll();
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    Build("wood-floor", {2.5f, 0, -5});
    Build("wood-door", there);
    for (const Ref<interaction::BrickBase>& brick : house.Pool().Object().Get<core::PoolMonitor>()->GetActiveObjects<interaction::BrickBase>({core::StringPoolIdentifier("wood-door")}).Copy())
        brick->SetBroken();
    window.buildingFilters->SelectFilter(config::FilterTypes::Machine);
    const Vector3 touch = Camera::Main()->ScreenFrom(there);
    FingerDown(1, {touch.x, touch.y});
    FingerUp(1);
    Pass(1);
    ASSERT_TRUE(house.CurrentSelection());
    ASSERT_EQ(house.CurrentSelection().Object().Name(), "wood-door-ruin");
    window.buildingControls->btnBuild->GetButton().Click();
    Pass(1);
    EXPECT_EQ(house.CurrentSelection().Object().Name(), "wood-door");
    EXPECT_LT(Distance(house.CurrentSelection().Object().Position(), there), 0.1f);
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// Nobody builds a radio that he can't use.
TEST_F(BuildingWindow, WhatItsOrderTakesIsReadBefore)
{
    BuildingWindowView& window = OpenWithAll();
    for (const player::Ingredient& part : Plan("broken-radio").GetIngredients())
        core::Game().Inventory->InstantiateItem(*part.Item, part.Count, 1, true);
    window.buildingFilters->SelectFilter(config::FilterTypes::Unique);
    window.buildingReceipts->Choose(Plan("broken-radio").GetId());
    Pass(1);
    EXPECT_EQ(window.buildingControls->labelReason->PlainText(), "To repair it you then need 30 scrap and 12 leather");
    EXPECT_TRUE(window.buildingControls->panelReason->IsActive());
    ui::WindowsManager::Back();
    Pass(0.5f);
}

TEST_F(BuildingWindow, WhatCantBeDoneWithATouchIsSaid)
{
    constexpr Vector3 floor{2.5f, 0, -5}, atEdge{2.5f, 0, -6.25f};
    constexpr float High = 1;                            // metres: doors are higher than walls
    BuildingWindowView& window = OpenWithAll();
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    auto touched = [&window](Vector3 at) {
        const Vector3 pixel = Camera::Main()->ScreenFrom(at + Vector3{0, 0.5f, 0});
        FingerDown(1, {pixel.x, pixel.y});
        FingerUp(1);
        Pass(1);
        return window.buildingControls->panelReason->ActiveSelf() ? window.buildingControls->labelReason->PlainText() : "";
    };
    Build("wood-floor", floor);
    Build("wood-bench", floor);
    EXPECT_EQ(touched(floor), "");
    house.CancelCurrentSelection();
    Find<interaction::BenchInteractionController>()->Queue()->Add(*The<player::ItemsDatabase>().BlueprintItems().begin()->second, 1);
    EXPECT_EQ(touched(floor), "You can move it once you have taken out what it makes");
    house.CancelCurrentSelection();

    constexpr Vector3 empty{0, 0, -7.5f};
    Build("wood-floor", empty);
    for (const player::Ingredient& part : Plan("bonfire").GetIngredients())
        core::Game().Inventory->InstantiateItem(*part.Item, part.Count, 1, true);
    window.buildingFilters->SelectFilter(config::FilterTypes::Machine);
    window.buildingReceipts->Choose(Plan("bonfire").GetId());
    Pass(1);
    EXPECT_EQ(touched(empty), "It stands on the earth, not on a floor. It can stay where it is now");
    window.buildingFilters->SelectFilter(config::FilterTypes::Building);

    Build("wood-door", atEdge);
    touched(atEdge + Vector3{0, High, 0});
    EXPECT_EQ(window.panelHint->GetInChildren<Label>(true)->PlainText(), "It can't be moved. “Remove” takes it down\nand gives you back 5 planks and 3 scrap");
    house.CancelCurrentSelection();
    for (const player::Ingredient& part : Plan("stone-door").GetIngredients())
        core::Game().Inventory->InstantiateItem(*part.Item, part.Count, 1, true);
    window.buildingReceipts->Choose(Plan("stone-door").GetId());
    Pass(1);
    EXPECT_EQ(touched(atEdge + Vector3{0, High, 0}), "Upgrade the floor below it first");
    EXPECT_EQ(house.CurrentSelection().Object().Name(), "wood-door") << "which can become a heavy one";
    ui::WindowsManager::Back();
    Pass(0.5f);
}

// Somebody heals, or is struck, while he builds.
TEST_F(BuildingWindow, NumbersStandBesideTheButtonsOverAPiece)
{
    constexpr float Start = 130;                         // units over whom they are about
    BuildingWindowView& window = OpenWithAll();
    const Vector3 floor{2.5f, 0, -5};
    Build("wood-floor", floor);
    const Vector3 pixel = Camera::Main()->ScreenFrom(floor);
    FingerDown(1, {pixel.x, pixel.y});
    FingerUp(1);
    Pass(1);
    const Area button = Part<Rect>(window.buildingControls->btnDestroy.Object())->OnCanvas();
    const Vector2 below = (button.Middle() + Vector2{0, Start}) * Canvas::PixelsPerUnit();
    SceneObject& healed = Create("Healed");
    healed.SetPosition(Camera::Main()->WorldFromScreen({below.x, below.y, 10}));
    ui::NotificationHelper::PushHealNotify(5, &healed);
    Pass(0.5f);
    const Ref<ui::NotificationIW> number = Find<ui::NotificationIW>();
    ASSERT_TRUE(number);
    EXPECT_FALSE(IsCovering(Part<Rect>(number.Object())->OnCanvas(), {button}));
    DestroyNow(healed);
    ui::WindowsManager::Back();
    Pass(0.5f);
}

TEST_F(BuildingWindow, WhatBagsHaveNoRoomForStaysAndIsNamedBefore)
{
    constexpr Vector3 floor{2.5f, 0, -5};
    BuildingWindowView& window = OpenWithAll();
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    auto touch = [&] {
        const Vector3 pixel = Camera::Main()->ScreenFrom(floor);
        FingerDown(1, {pixel.x, pixel.y});
        FingerUp(1);
        Pass(1);
    };
    Build("wood-floor", floor);
    touch();
    ASSERT_TRUE(house.CurrentSelection());
    EXPECT_TRUE(window.buildingControls->btnDestroy->Interactable());
    house.CancelCurrentSelection();
    const player::ItemAsset& tool = *The<player::ItemsDatabase>().Items().at(30010);
    while (!core::Game().Inventory->InstantiateItem(tool, 1, 1, true)) {}
    touch();
    EXPECT_FALSE(window.buildingControls->btnDestroy->Interactable());
    const std::string said = window.buildingControls->labelReason->PlainText();
    EXPECT_TRUE(said.ends_with("To remove it, make room in your bag for 3 planks and 3 stones")) << said;
    ui::WindowsManager::Back();
    Pass(0.5f);
}

TEST_F(BuildingWindow, NoFloorLiesInTheHill)
{
    Launch();
    Enter();
    Pass(1);
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    ASSERT_TRUE(house.SelectBlueprint(Plan("wood-floor"), {0, 0, -5}));
    for (const auto& [there, fits] : {std::pair{Vector3{0, 0, -7.5f}, true}, {{5, 0, 5}, false}, {{-5, 0, 5}, false}})
    {
        house.MoveCurrentSelected(there);
        ASSERT_LT(Distance(house.CurrentSelection().Object().Position(), there), 0.1f);
        EXPECT_EQ(house.HasBlockerSelected(true), !fits) << there.x << " " << there.z;
    }
    house.CancelCurrentSelection();
}

TEST_F(BuildingWindow, NoStumpStandsInTheFire)
{
    Launch();
    Enter();
    Pass(1);
    auto all = FindAll<interaction::ResourceInteractionController>();
    std::erase_if(all, [](const auto& each) { return each.Object().Name() != "log-tree"; });
    ASSERT_FALSE(all.empty());
    const auto tree = *std::ranges::min_element(all, {}, [](const auto& each) { return Length(each.Object().Position()); });
    tree->DamageableElement()->Health().SetCurrentValue(0);
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    tree->OnDead(blow);
    Pass(6);
    ASSERT_TRUE(tree.Object().IsActive());
    Build("bonfire", tree.Object().Position());
    EXPECT_FALSE(tree && tree.Object().IsActive());
}

}

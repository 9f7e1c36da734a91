#include "engine/base/Random.h"
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/ITarget.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/config/balance/DataBase.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/interaction/ResourceInteractionController.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/interaction/things/CollectableInteractionControllers.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/CollectableManager.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/Missing.h"
#include "game/quests/kinds/OnFoot.h"
#include "game/quests/kinds/RecipeQuests.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/kinds/Spending.h"
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/quests/marks/QuestTip.h"
#include "game/quests/marks/WayMarks.h"
#include "game/quests/marks/WayPointer.h"
#include "game/run/GameEngine.h"
#include "game/ui/cells/BaseCellComponent.h"
#include "game/ui/languages/Localization.h"
#include "game/save/Whereabouts.h"
#include "game/save/tables/LocationsDb.h"
#include "game/save/watchdogs/WatchdogClientComponent.h"
#include "game/shop/Store.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/windows/bag/BoxMoves.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/hud/TaskFlag.h"
#include "game/windows/map/MapWindowController.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/map/StagePoints.h"
#include "tests/game/GameTest.h"
#include <regex>

namespace quests {

constexpr int WoodBench = 110520;

// The game's own chain, at home.
class Guide : public GameTest
{
protected:
    // Far from the next day, on which home grows again.
    void SetUp() override
    {
        GameTest::SetUp();
        SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
    }
    void TearDown() override
    {
        SetDeviceTime({});
        GameTest::TearDown();
    }
    // Those before that one are done already.
    void ComeTo(int task)
    {
        Launch();
        Player().SetString(PP::QUESTS, std::string(size_t(task), '1'));
        ExplainAll();
        Enter();
        Pass(1);
    }
    // All others are done.
    template<class... Task> void LeaveOnly(Task... tasks)
    {
        std::string done(200, '1');
        ((done[size_t(tasks)] = '0'), ...);
        Launch();
        Player().SetString(PP::QUESTS, done);
        ExplainAll();
        Enter();
    }
    // He has read why he should want each of those things.
    static void ExplainAll() { Player().SetString(PP::QUESTS_EXPLAINED, std::string(200, '1')); }
    static QuestsManager& Manager() { return *core::Game().Quests->Quests; }
    // As in a new run: nothing was told yet, or only that.
    static void AskAnew(int awaited = -1)
    {
        Player().SetInt(PP::QUEST_AWAITED, awaited);
        core::Game().CreateQuests(core::Game().Presets().PrefabPresets->QuestsManager());
        core::Game().Quests->SetQuestsActive(true);
    }
    // "fell-tree", or "fell-tree waits"
    static std::string Task() { return Manager().CurrentQuest->Behaviour().Object().Name() + (Manager().CurrentQuest->IsActive ? "" : " waits"); }
    // The one whose words are read.
    static std::string Speaker() { return Manager().Tip().Speaker ? Manager().Tip().Speaker.Object().Name() : ""; }
    // That night is the next.
    static void LeadLiftTo(int night)
    {
        player::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
        lift.LevelAttribute().SetCurrentValue(night);
        for (int won = 1; won < night; won++)
            lift.BunkerModel()->GetElement<interaction::BunkerCollectableInteractionModelElement>()->SelectNextLevel();
    }
    // The text that is read at that level.
    static std::string KeyAt(int level)
    {
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(level);
        Pass(1);
        return Manager().Tip().Object().GetInChildren<Label>()->Key();
    }
    static std::string Said() { return Manager().Tip().Object().GetInChildren<Label>()->PlainText(); }
    // The small words below.
    static std::string Aside() { return Manager().Tip().Object().GetAllInChildren<Label>(true).back()->PlainText(); }
    static void LoadLift()
    {
        const ICollectable& order = OrderOf(*The<run::GameEngine>().BunkerManager());
        for (auto [item, count] : order.GetModel().GetReceipt())
            order.GetContainer().GetContainer().InstantiateItem(*item, count);
    }
    static void BuildAt(Vector3 place, int plan)
    {
        interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
        ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(plan), place));
        house.PlaceCurrentPrefab(false, true);
        Pass(1);
    }
    // On three sides of the yard, out of the way.
    static void BuildFences()
    {
        constexpr int Fence = 109110;
        for (const Vector3 place : {Vector3{20, 0, 0}, {-20, 0, 0}, {0, 0, -20}})
            BuildAt(place, Fence);
    }
    static bool IsTold(std::string_view message)
    {
        return std::ranges::any_of(FindAll<ui::NotificationUI>(), [message](const Ref<ui::NotificationUI>& card) {
            const Ref<Label> words = card.Object().GetInChildren<Label>();
            return words && words->PlainText() == message;
        });
    }
    // It stands at home, and takes three orders.
    static SceneObject& AddBench(int machine)
    {
        SceneObject& bench = *LoadObjectsFrom(Format(R"({{ "name": "Bench", "BrickBase": {{}}, "BenchInteractionController": {{}}, "BenchWatchdogClient": {{ "_brick": ".", "_benchConfigId": {0}, "_queueSize": 3 }} }})", machine), "bench");
        bench.Get<save::WatchdogClientComponent>()->DefaultWithParams({"11111111-2222-3333-4444-555555555555"});
        return bench;
    }
    static void Give(int id, int count = 1) { The<player::PlayerManager>().Inventory().InstantiateItem(*The<player::ItemsDatabase>().Items().at(id), count, 1, true); }
    // Nothing is left of what stood here.
    static void GatherAll()
    {
        for (const Ref<interaction::ResourceInteractionController>& each : FindAll<interaction::ResourceInteractionController>())
            each->DamageableElement()->Health().SetCurrentValue(0);
    }
    static size_t Marks(const char* name)
    {
        return The<core::PoolsManager>().GetMonitor<core::DecalsPool>()->GetActiveObjects<core::Decal>({core::StringPoolIdentifier(name)}).Copy().size();
    }
    // In the building window; 0: none.
    static int FramedRecipe()
    {
        const Ref<QuestSelector> frame = Find<QuestSelector>();
        const Ref<windows::BuildItem> row = frame ? frame.Object().Parent()->Get<windows::BuildItem>() : nullptr;
        return row && row->Shown() ? row->Shown()->GetId() : 0;
    }
    // Where no news of a place lies over it.
    void LeaveForTheMap()
    {
        Engine().GetStage<world::GeneralStageManager>()->OnStageExit();
        Arrive(2);
        for (int news = 0; news < 9 && !ui::WindowsManager::IsActive<windows::MapWindowController>(); news++)
        {
            ui::GoBack();
            Pass(1);
        }
        Pass(1);
    }
    // What arrows point at.
    static std::string Pointed()
    {
        std::string names;
        for (const Ref<QuestArrow>& arrow : FindAll<QuestArrow>())
            names += (names.empty() ? "" : " ") + arrow.Object().Parent()->Name();
        return names;
    }
};

TEST_F(Guide, MarksLeadFromTreeToTree)
{
    ComeTo(1);
    EXPECT_EQ(Task(), "fell-tree waits") << "the axe lies in the chest";
    EXPECT_EQ(Marks("quest-goal") * 10 + Marks("quest-way"), 11u) << "and they lead there";
    Give(30010);
    Pass(1);
    EXPECT_EQ(Task(), "fell-tree");
    EXPECT_EQ(Marks("quest-goal") * 10 + Marks("quest-way"), 11u);

    auto& task = dynamic_cast<TrackPlayerTargetQBehaviour&>(*Manager().CurrentQuest->Behaviour());
    auto lifeOfGoal = [&]() -> interaction::IDamageableInteractionModelElement& {
        return *task.TrackingTransform()->GetInChildren<interaction::ResourceInteractionController>()->DamageableElement();
    };
    Ref<SceneObject> first = task.TrackingTransform();
    const int listeners = lifeOfGoal().OnDeadEvent.Count();
    for (int i = 0; i < 5; i++)
        task.TestStageManager();
    EXPECT_EQ(lifeOfGoal().OnDeadEvent.Count(), listeners) << "however often it looks";
    lifeOfGoal().Health().SetCurrentValue(0);
    EXPECT_TRUE(task.TrackingTransform() && task.TrackingTransform() != first);
    EXPECT_EQ(Marks("quest-goal"), 1u);

    // While one builds, nothing shows the way.
    core::Game().Quests->SetPropsVisibleCallback(+[] { return false; });
    Pass(1);
    EXPECT_EQ(Task(), "fell-tree");
    EXPECT_EQ(Marks("quest-goal"), 1u);
    EXPECT_FALSE(task.TrackingTransform()->GetInChildren<core::Decal>());
    core::Game().Quests->SetPropsVisibleCallback({});
    Pass(1);
    EXPECT_TRUE(task.TrackingTransform()->GetInChildren<core::Decal>());

    lifeOfGoal().Health().SetCurrentValue(0);
    EXPECT_EQ(Task(), "fell-tree waits") << "there were two";
    EXPECT_EQ(Marks("quest-goal") + Marks("quest-way"), 0u);
}

// Else he would fill his bags with all that is nearer.
TEST_F(Guide, WhoeverIsLeftToGatherPicksTheBerryThatIsAskedFor)
{
    constexpr int Berries = 10010;
    ComeTo(6);
    ASSERT_EQ(Task(), "berries");
    const Ref<actors::PlayerController> body = actors::PlayerController::Current();
    body->SetAutoWorkMode(true);
    Pass(0.5f);
    auto* bush = dynamic_cast<actors::IWorkTarget*>(body->Target().Get());
    ASSERT_TRUE(bush && actors::WhatItGives(*bush));
    EXPECT_EQ(actors::WhatItGives(*bush)->GetId(), Berries);
}

// He has plenty of all that grows there; then nothing grows there any more.
TEST_F(Guide, WhoeverIsLeftToGatherIsShownTheBoxesThatMayHaveTheRest)
{
    constexpr int Furnace = 33, Branch = 20010, Stone = 20020, Log = 20040;
    LeaveOnly(Furnace);
    Give(Stone, 60), Give(Log, 20), Give(Branch, 60);
    The<save::Whereabouts>().GoInto(core::StageIDs::GasStation);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    core::Game().Enemys->ReleaseAll();
    EXPECT_EQ(KeyAt(12), "quest.furnace.await");
    const Ref<actors::PlayerController> body = actors::PlayerController::Current();
    for (const bool isGathered : {false, true})
    {
        if (isGathered)
            GatherAll();
        body->SetAutoWorkMode(true);
        Pass(1);
        EXPECT_EQ(body->WhyIdle(), Format(ui::Localization::Get("notify.ui.auto_harvest_problem.boxes_have"), "Scrap"));
        const Ref<SceneObject> shown = Find<WayPointer>()->Goal();
        EXPECT_TRUE(shown && shown->Get<interaction::LootContainerInteractionController>());
        Pass(5);
        ASSERT_FALSE(Find<WayPointer>()->Goal());
    }
}

TEST_F(Guide, TheHandTakesWhatTheTaskLeadsTo)
{
    ComeTo(1);
    Give(30010);
    Pass(1);
    const Ref<SceneObject> tree = core::Game().Quests->Goal();
    ASSERT_TRUE(tree);
    const Ref<actors::PlayerController> body = actors::PlayerController::Current();
    const Vector3 way = Normalized(Vector3{-tree->Position().x, 0, -tree->Position().z}), aside = Rotation(0, 45, 0) * -way;
    body->Warp(tree->Position() + way, aside);
    const auto stones = The<core::PoolsManager>().GetPool<core::EnviropmentPool>()->Pop(core::StringPoolIdentifier("stones"), body.Object().Position() + aside * 0.6f, {});
    auto isForTree = [&](Vector3 look) {
        body->Warp(body.Object().Position(), look);
        RunFrame(0.02f);
        return body->WorkSelection()->Transform() == tree;
    };
    EXPECT_TRUE(isForTree(aside)) << "the stones lie nearer, and before him";
    EXPECT_TRUE(isForTree(way)) << "he has come there, wherever he looks";
    core::Game().Quests->SetQuestsActive(false);
    EXPECT_FALSE(isForTree(aside));
    stones->Release();
}

// From the button over the tab to the recipe, which may scroll away, and to the button that builds.
TEST_F(Guide, ArrowsLeadThroughTheBuildingWindow)
{
    ComeTo(4);
    EXPECT_EQ(Task(), "bonfire waits");
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(2);
    Give(20010, 12), Give(20020, 12);
    Pass(1);
    EXPECT_EQ(Task(), "bonfire");
    EXPECT_EQ(Pointed(), "btnBuild");
    ui::WindowsManager::Open<windows::BuildingWindowController>();
    Pass(0.2f);
    EXPECT_EQ(Pointed(), "machines");
    Ref<windows::BuildingWindowView> window = Top<windows::BuildingWindowView>();
    for (const Ref<windows::BuildFilter>& tab : window->buildingFilters->filters)
        if (tab.Object().Name() == "machines")
            tab->toggleSelected->SetOn(true);
    Pass(0.2f);

    windows::BuildingScrollAdapter& list = *window->buildingReceipts->scroll;
    EXPECT_EQ(FramedRecipe(), 109510);
    list.ScrollTo(list.Count() - 1);
    Pass(0.2f);
    EXPECT_EQ(FindAll<QuestSelector>().size() + FindAll<QuestArrow>().size(), 0u) << "another recipe stands there now";
    list.ScrollTo(0);
    Pass(0.2f);
    EXPECT_EQ(FramedRecipe(), 109510);
    Find<QuestSelector>().Object().Parent()->Get<Button>()->Click();
    Pass(0.2f);
    EXPECT_EQ(Pointed(), "btnBuild");
    EXPECT_FALSE(Find<QuestSelector>());
}

TEST_F(Guide, TheBuildingListShowsWhatStillLacksSomething)
{
    constexpr int HeavyDoor = 102, Recipe = 109320;
    LeaveOnly(HeavyDoor);
    EXPECT_EQ(KeyAt(22), "quest.stone-door.await");
    EXPECT_EQ(Pointed(), "");
    ui::WindowsManager::Open<windows::BuildingWindowController>();
    Pass(0.3f);
    EXPECT_EQ(FramedRecipe(), Recipe);
    ui::GoBack();
    Pass(0.5f);
    EXPECT_EQ(Pointed(), "");
}

// What is to do is bright for some seconds, and again when it changes or one asks; else it is pale.
TEST_F(Guide, WordsTurnPaleWhenTheyWereRead)
{
    auto isSeen = [] { return Manager().Tip().Object().IsActive() && Part<Rect>(Manager().Tip().Object())->Opacity() > 0; };
    auto isRead = [] { return Manager().Tip().Object().IsActive() && Part<Rect>(Manager().Tip().Object())->Opacity() == 1; };
    ComeTo(1);
    EXPECT_EQ(Task(), "fell-tree waits");
    EXPECT_TRUE(isRead());
    Pass(10);
    EXPECT_TRUE(isSeen() && !isRead());
    ui::WindowsManager::Open<windows::BuildingWindowController>();
    Pass(1);
    ui::GoBack();
    Pass(1);
    EXPECT_TRUE(isSeen() && !isRead()) << "he knows it";
    const Ref<ui::SimpleButton> flag = Find<windows::TaskFlag>().Object().GetInChildren<ui::SimpleButton>();
    flag.Object().Get<Button>()->Click();
    Pass(1);
    EXPECT_TRUE(isRead());
    const Vector2 words = Part<Rect>(Manager().Tip().Object())->OnCanvas().Middle();
    auto touchWords = [words] { FingerDown(1, words), Pass(0.05f), FingerUp(1), Pass(1); };
    touchWords();
    EXPECT_TRUE(isRead()) << "who asks again wants to see them";
    Pass(10);
    EXPECT_TRUE(isSeen() && !isRead());
    touchWords();
    EXPECT_TRUE(isRead());
    Give(30010);
    Pass(1);
    EXPECT_EQ(Task(), "fell-tree");
    EXPECT_TRUE(isRead()) << "this can be done now";
    Pass(10);
    EXPECT_TRUE(isSeen() && !isRead());
    Manager().CurrentQuest->Deactivate();
    Pass(1);
    EXPECT_EQ(Task(), "fell-tree");
    EXPECT_FALSE(isRead()) << "nothing new";
    core::Game().Quests->SetQuestsActive(false);
}

// Both come to another place as a window closes.
TEST_F(Guide, MessagesNeverLieOverTheWords)
{
    ComeTo(1);
    ui::WindowsManager::Open<windows::BuildingWindowController>();
    Pass(1);
    for (int i = 1; i < 4; i++)
        ui::NotificationHelper::PushInfoUI("notify.ui.radio.complete_exp", i);
    Pass(1.5f);
    ui::GoBack();
    const Rect& words = *Part<Rect>(Manager().Tip().Object());
    int seen = 0;
    for (int frame = 0; frame < 60; frame++)
    {
        Pass(1 / 60.f);
        for (const Ref<ui::NotificationUI>& message : FindAll<ui::NotificationUI>())
            if (const Rect& card = *Part<Rect>(message.Object()); card.Opacity() > 0 && words.Object().IsActive() && words.Opacity() > 0)
            {
                const Area both = Overlap(card.OnCanvas(), words.OnCanvas());
                EXPECT_EQ(both.width * both.height, 0) << "frame " << frame;
                seen++;
            }
    }
    EXPECT_GT(seen, 0);
}
TEST_F(Guide, WordsComeBackAfterAFight)
{
    auto isRead = [] { return Part<Rect>(Manager().Tip().Object())->Opacity() > 0; };
    auto fight = [](int frames) {
        for (int frame = 0; frame < frames; frame++)
        {
            The<player::PlayerManager>().IsHunted = true;
            Pass(0.05f);
        }
    };
    ComeTo(1);
    EXPECT_TRUE(isRead());
    fight(120);
    EXPECT_FALSE(isRead());
    Pass(0.5f);
    EXPECT_TRUE(isRead());
    fight(4);
    EXPECT_FALSE(isRead());
    Find<windows::TaskFlag>().Object().GetInChildren<ui::SimpleButton>().Object().Get<Button>()->Click();
    fight(4);
    EXPECT_TRUE(isRead()) << "he has asked";
}

// The chain was shorter once. Who had done all of it isn't asked for what he has, nor when he knows his way.
TEST_F(Guide, AnOlderSaveGoesOn)
{
    constexpr int Older = 14, Plank = 15, Wall = 16, Bow = 17, Arrows = 18;
    ComeTo(Older);
    EXPECT_EQ(Task(), "bench waits");
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(5);
    Give(20010, 24), Give(20020, 16), Give(20030, 12);
    Pass(1);
    EXPECT_EQ(Task(), "bench");
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(109520), {5, 0, 0}));
    house.PlaceCurrentPrefab(false, true);
    Pass(1);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Older));

    Give(30221);
    Player().SetString(PP::QUESTS, std::string(size_t(Older), '1'));
    Player().SetInt(PP::QUEST_AWAITED, -1);
    core::Game().CreateQuests(core::Game().Presets().PrefabPresets->QuestsManager());
    core::Game().Quests->SetQuestsActive(true);
    Pass(1);
    const QuestsProxy& quests = *core::Game().Quests;
    EXPECT_TRUE(quests.IsQuestComplete(Older) && quests.IsQuestComplete(Bow));
    EXPECT_FALSE(quests.IsQuestComplete(Plank) || quests.IsQuestComplete(Wall) || quests.IsQuestComplete(Arrows));
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(10);
    Manager().CurrentQuest->Deactivate();
    Pass(1);
    EXPECT_TRUE(quests.IsQuestComplete(Plank) && quests.IsQuestComplete(Wall) && quests.IsQuestComplete(Arrows));
    EXPECT_FALSE(quests.IsAllQuestsCompleted()) << "there is more to do";
}

// What lies in a box at home can be used there, too.
TEST_F(Guide, BoxesAtHomeCount)
{
    constexpr int Bench = 14;
    ComeTo(Bench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(3);
    auto& box = The<player::PlayerManager>().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(20, player::ContainerType::Storage);
    for (auto [id, count] : {std::pair(20010, 24), {20020, 16}})
        box.InstantiateItem(*The<player::ItemsDatabase>().Items().at(id), count);
    Pass(1);
    EXPECT_EQ(Task(), "bench waits") << "there is no fibre";
    Give(20030, 12);
    Pass(1);
    EXPECT_EQ(Task(), "bench");
    box.DestroyItem(1);
    Pass(1);
    EXPECT_EQ(Task(), "bench waits");
}

// Whoever hasn't heard of the first night isn't told what the lift lacks.
TEST_F(Guide, TheLiftLacksNothingBeforeItsTask)
{
    constexpr int Bonfire = 4;
    ComeTo(Bonfire);
    const std::vector<player::Ingredient> wanted = StillTaken(OrderOf(*The<run::GameEngine>().BunkerManager()));
    for (const player::Ingredient& each : wanted)
        Give(each.Item->GetId(), each.Count);
    ASSERT_FALSE(TakenFrom(wanted, wanted).empty());
    EXPECT_EQ(LackAfter(wanted), "");
}

// Each aim asks for one certain place, night or order, once it can be done, and nobody for what is behind him.
TEST_F(Guide, AimsAreMeantAsTheySay)
{
    constexpr int Aims = 54, Radio = 100143, Order = 200001;
    auto arrive = [](core::StageIDs place) {
        core::Game().Quests->PostQuestTrigger(QuestTriggerType::EnterLocation, {.Id = int(place)});
        Pass(1);
    };
    ComeTo(Aims);
    EXPECT_EQ(Task(), "see-forest-2 waits");
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    Pass(1);
    EXPECT_EQ(Task(), "see-forest-2");
    arrive(core::StageIDs::Forest1);
    EXPECT_EQ(Task(), "see-forest-2");
    arrive(core::StageIDs::Forest2);
    EXPECT_EQ(Task(), "see-gas-station");
    Manager().CurrentQuest->Deactivate();
    Player().SetInt("stage_GasStation_enter_count", 1);
    Pass(1);
    EXPECT_EQ(Task(), "win-night-5 waits") << "he has been there";

    player::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
    lift.LevelAttribute().SetCurrentValue(5);
    for (int won = 0; won < 4; won++)
        lift.BunkerModel()->GetElement<interaction::BunkerCollectableInteractionModelElement>()->SelectNextLevel();
    Pass(1);
    EXPECT_EQ(Task(), "win-night-5 waits") << "the lift asks for something";
    constexpr int Plank = 20050, Scrap = 20080, RoastMeat = 10020;
    Give(Plank, 30), Give(RoastMeat, 4);
    Pass(1);
    EXPECT_EQ(Said(), "For night 5 you still need 24 scrap. The gas station has scrap");
    const auto& items = The<player::ItemsDatabase>().Items();
    const std::vector<player::Ingredient> planks{{items.at(Plank), 30}}, scrap{{items.at(Scrap), 12}};
    EXPECT_EQ(LackAfter(planks), "20 planks") << "whoever spends them hears of it";
    EXPECT_EQ(LackAfter(scrap), "24 scrap") << "also what it lacks already";
    Give(Scrap, 34);
    EXPECT_EQ(LackAfter(scrap), "2 scrap");
    Pass(1);
    EXPECT_EQ(Task(), "win-night-5");
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::Misc, {.Text = "night_waveses_cleared"});
    EXPECT_EQ(Task(), "win-night-5") << "until the player has seen it";
    Manager().CurrentQuest->Deactivate();
    lift.LevelAttribute().SetCurrentValue(6);
    lift.HealthAttribute().SetCurrentValue(1);           // no night for now
    Pass(1);
    EXPECT_EQ(Task(), "mend-radio waits");

    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(Radio), {5, 0, 0}));
    house.PlaceCurrentPrefab(false, true);
    Pass(1);
    EXPECT_EQ(Task(), "mend-radio waits");
    Give(20070, 12);
    Pass(1);
    EXPECT_EQ(Task(), "mend-radio");
    Ref<ICollectable> order = The<CollectableManager>().GetCollectable(Order);
    order->Process();
    Pass(1);
    EXPECT_EQ(Task(), "mend-radio waits") << "it is being repaired";
    EXPECT_TRUE(Said().starts_with("For a spear you still need ")) << "meanwhile he does something else" << Said();
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->SayWhatIsMade(), "The radio is ready in 2 min");
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->Way()->Name(), "broken-radio");
    order->GetProcessTimer()->Complete(1);
    Pass(1);
    EXPECT_EQ(Task(), "mend-radio") << "somebody has to come for it";
    order->GetView().SetPoolableObject(*dynamic_cast<TrackPlayerTargetQBehaviour&>(*Manager().CurrentQuest->Behaviour()).TrackingTransform()->Get<core::PoolableObject>());
    order->Complete();
    Pass(1);
    EXPECT_EQ(Task(), "mend-radio");
    EXPECT_EQ(Said(), "The radio is repaired. Switch it on");
    Player().SetInt(PP::RADIO_LAST_MESSAGE, 0);
    Pass(1);
    EXPECT_EQ(Task(), "see-forest-3 waits");
}

TEST_F(Guide, NobodyIsAskedForWhomHeHasBroughtDown)
{
    constexpr int Boar = 83, BoarAgain = 100;
    constexpr float Long = 1000;                         // seconds
    auto bringDown = [] { core::Game().Quests->PostQuestTrigger(QuestTriggerType::EnemyKill, {.PoolId = core::StringPoolIdentifier("boar-1")}); };
    auto isAgainDone = [] { return KeyAt(14), core::Game().Quests->IsQuestComplete(BoarAgain); };
    LeaveOnly(Boar, BoarAgain, BoarAgain + 1);
    KeyAt(2);
    bringDown();
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Boar)) << "long before its level";
    RunFrame(Long);
    EXPECT_FALSE(isAgainDone());
    bringDown();
    EXPECT_TRUE(isAgainDone());
}

TEST_F(Guide, OneHuntsWhatIsAskedFor)
{
    constexpr int Boar = 83;
    auto bringDown = [](const char* creature) {
        core::Game().Quests->PostQuestTrigger(QuestTriggerType::EnemyKill, {.PoolId = core::StringPoolIdentifier(creature)});
        Pass(1);
    };
    ComeTo(Boar);
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds");
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(7);
    EXPECT_EQ(Task(), "hunt-boar waits") << "there is none";
    ASSERT_TRUE(core::Game().Enemys->Pop(core::StringPoolIdentifier("boar-2"), {12, 0, 12}, {}));
    Pass(1);
    EXPECT_EQ(Task(), "hunt-boar");
    bringDown("hare-1");
    EXPECT_EQ(Task(), "hunt-boar");
    bringDown("runner-2");
    bringDown("boar-1");
    EXPECT_EQ(Task(), "hunt-wolf waits");
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(8);
    Pass(1);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Boar + 2)) << "one has fallen already";
}

// He meets one on his way to where he was sent.
TEST_F(Guide, WhoeverFallsToSomebodySentForHimCountsAnywhere)
{
    constexpr int WasteHeavy = 133, Reward = 60;
    LeaveOnly(WasteHeavy);
    KeyAt(60);
    Pass(3);
    ASSERT_TRUE(Said().ends_with("On the map: Stone waste")) << Said();
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::EnemyKill, {.PoolId = core::StringPoolIdentifier("heavy-walker-3")});
    Pass(3);
    EXPECT_TRUE(core::Game().Quests->IsAllQuestsCompleted());
    EXPECT_TRUE(IsTold(Format(ui::Localization::Get("notify.ui.task.done"), Reward)));
}
TEST_F(Guide, WhoeverComesFromAFightIsntSentBackForIt)
{
    constexpr int WasteHeavy = 133;
    LeaveOnly(WasteHeavy);
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::EnemyKill, {.PoolId = core::StringPoolIdentifier("heavy-walker-3")});
    KeyAt(60);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(WasteHeavy));
}
// Camps come and go.
TEST_F(Guide, HuntsLeadToWhereSomeLiveNow)
{
    constexpr int Archer = 88;
    auto saysAt = [](int level) {
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(level);
        Pass(3);
        return Said();
    };
    const std::string task = "Catch an archer. Trees stop arrows, you don't. On the map: ";
    LeaveOnly(Archer);
    EXPECT_EQ(saysAt(20), task + "Old forest");
    EXPECT_EQ(saysAt(11), task + "Deserted camp");
    EXPECT_EQ(saysAt(20), task + "Deserted camp") << "he may be on his way";
    save::LocationsDb::AddRecord(int(save::DatabaseLocation::AbandonedCamp), 1, The<core::TimeManager>().Time(true) - TimeSpan::FromHours(5));
    EXPECT_EQ(saysAt(20), task + "Old forest") << "it has just gone";
    EXPECT_EQ(saysAt(11), ui::Localization::Get("quest.hunt-archer.wrong_stage"));
}
// Most creatures come by chance, but never so that somebody was sent for them in vain.
TEST_F(Guide, WhoIsSentForSomebodyFindsOne)
{
    constexpr int FromBoar = 83, LastWarrior = 118;
    auto isAnyIn = [](const world::SpawnQueue& queue) {
        const auto& all = queue[0].SubWaveArray[0].EnemyModelArray;
        const std::vector<core::IPoolIdentifier> hunted = core::Game().Quests->Hunted();
        return std::ranges::any_of(all, [&](const config::BaseEnemyModel* each) { return std::ranges::find(hunted, core::StringPoolIdentifier(each->prefabId)) != hunted.end(); });
    };
    LeaveOnly(LastWarrior);
    int hunts = 0;
    for (size_t task = FromBoar; task <= LastWarrior; task++)
    {
        std::string done(200, '1');
        done[task] = '0';
        Player().SetString(PP::QUESTS, done);
        Player().SetInt(PP::QUEST_AWAITED, -1);
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(1);
        core::Game().CreateQuests(core::Game().Presets().PrefabPresets->QuestsManager());
        core::Game().Quests->SetQuestsActive(true);
        Pass(0.1f);
        if (core::Game().Quests->IsAllQuestsCompleted() || !Task().starts_with("hunt-"))
            continue;
        KeyAt(Manager().CurrentQuest->Behaviour()->FromLevel());
        Pass(3);
        const core::StageIDs place = Manager().Tip().Speaker->GoalOnMap();
        const config::LocationSpawnModel* there = nullptr;
        for (const config::LocationSpawnModel& each : The<player::ItemsDatabase>().Source().LocationSpawns)
            if (each.localizationKey == "place." + core::PlaceName(place))
                there = &each;
        ASSERT_TRUE(there) << Task() << ": " << Said();
        for (int seed = 0; seed < 50; seed++)
        {
            SharedRandom() = Random(seed);
            EXPECT_TRUE(isAnyIn(world::SpawnQueue(there, core::Game().Quests->Hunted()))) << Said() << ", " << seed;
        }
        hunts++;
    }
    EXPECT_EQ(hunts, 22);
    const std::string said = Said();
    The<save::Whereabouts>().GoInto(Manager().Tip().Speaker->GoalOnMap());
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    EXPECT_EQ(Task(), "hunt-last-warrior") << said << "; " << Said();
}
TEST_F(Guide, WhoCanCarryNothingMoreIsToldToMakeRoom)
{
    constexpr int Bench = 14, Fibre = 20030, Branch = 20010;
    LeaveOnly(Bench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(4);
    Give(Fibre, 40);
    Pass(1);
    EXPECT_TRUE(Manager().CurrentQuest->Behaviour()->Way()->GetInChildren<interaction::ResourceInteractionController>());
    while (The<player::PlayerManager>().Inventory().GetFreeCell(*The<player::ItemsDatabase>().Items().at(Fibre), false).Container)
        Give(Fibre, 30);
    Pass(1);
    EXPECT_NE(Said().find("Your bag is full"), std::string::npos) << Said();
    EXPECT_TRUE(Manager().CurrentQuest->Behaviour()->Way()->GetInChildren<interaction::StorageInteractionController>());
    The<player::PlayerManager>().Inventory().Pockets().DestroyItem(0);
    Give(Branch);
    Pass(1);
    EXPECT_EQ(Said().find("Your bag is full"), std::string::npos) << "more branches fit in";
}

// Four in ten of those who live in the marsh are as strong as the marsh is, the others weaker.
TEST_F(Guide, OfThoseInAPlaceEachCounts)
{
    constexpr int MarshScreamer = 117;
    auto silence = [](const char* screamer) { core::Game().Quests->PostQuestTrigger(QuestTriggerType::EnemyKill, {.PoolId = core::StringPoolIdentifier(screamer)}); };
    LeaveOnly(MarshScreamer);
    silence("screamer-5");
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(46);
    Pass(1);
    EXPECT_FALSE(core::Game().Quests->IsQuestComplete(MarshScreamer)) << "it wasn't there, and nobody had asked for it";
    The<save::Whereabouts>().GoInto(core::StageIDs::Marshland);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    silence("screamer-4");
    Pass(1);                                             // when none was near, nobody had asked for it yet
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(MarshScreamer));
}

// While nothing can be done, that one speaks which the player is far enough for; others come back later.
TEST_F(Guide, WhatIsTooFarAwayLetsOthersSpeak)
{
    constexpr size_t HikingPack = 45, Fifth = 56;
    LeaveOnly(HikingPack, Fifth);
    The<run::GameEngine>().BunkerManager()->LevelAttribute().SetCurrentValue(3);
    EXPECT_EQ(KeyAt(16), "quest.night.missing") << "the third one leads to the fifth";
    EXPECT_EQ(KeyAt(19), "quest.hiking-pack.await");
}

// A soft bed would take half the cloth that the pack needs.
TEST_F(Guide, NobodyIsAskedForFurnitureOutOfThePacksParts)
{
    constexpr size_t HikingPack = 45, SoftBed = 96, Armchair = 103;
    constexpr int Pack = 60030, Plank = 20050, Cloth = 20120, Leather = 20070;
    LeaveOnly(HikingPack, SoftBed, Armchair);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(19);
    Give(Plank, 20), Give(Cloth, 12), Give(Leather, 10);
    Pass(1);
    EXPECT_EQ(Task(), "hiking-pack waits");
    Give(Pack);
    Pass(1);
    EXPECT_EQ(Task(), "soft-bed");
}

// Not even when he has gathered for it.
TEST_F(Guide, FurnitureHoldsNobodyUp)
{
    constexpr int SoftBed = 96, OldForest = 60, Log = 20040;
    LeaveOnly(SoftBed, OldForest);
    EXPECT_EQ(KeyAt(19), "quest.soft-bed.await");
    Pass(21);                                            // he has read it
    Give(Log, 6);
    Pass(1);
    EXPECT_EQ(KeyAt(19), "quest.soft-bed.await");
    KeyAt(20);
    EXPECT_EQ(Speaker(), "see-forest-4");
}

// What stands at home is read again when the game begins. A wooden wall does for a wall, not for one of stone.
TEST_F(Guide, OneOfItsKindMayBeTooLittle)
{
    constexpr int Wall = 16, Door = 20, StoneWall = 75, StoneDoor = 102;
    constexpr int WoodWallPlan = 109110, StoneWallPlan = 109120, StoneDoorPlan = 109320;
    std::string done(200, '1');
    for (int task : {Wall, Door, StoneWall, StoneDoor})
        done[size_t(task)] = '0';
    Launch();
    Player().SetString(PP::QUESTS, done);
    Enter();
    core::Game().Quests->SetQuestsActive(false);
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    auto build = [&](int plan, Vector3 at) {
        ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(plan), at));
        house.PlaceCurrentPrefab(false, true);
        Pass(1);
    };
    auto open = [&] {
        Player().SetString(PP::QUESTS, done);
        core::Game().CreateQuests(core::Game().Presets().PrefabPresets->QuestsManager());
        core::Game().Quests->SetQuestsActive(true);
        Pass(1);
        std::string left;
        for (int task : {Wall, Door, StoneWall, StoneDoor})
            left += core::Game().Quests->IsQuestComplete(task) ? '1' : '0';
        return left;
    };
    EXPECT_EQ(open(), "0000");
    build(WoodWallPlan, {-2.5f, 0, 5});
    EXPECT_EQ(open(), "1000");
    build(StoneDoorPlan, {-2.5f, 0, -5});
    EXPECT_EQ(open(), "1101") << "a heavy door is a door";
    build(StoneWallPlan, {0, 0, 5});
    EXPECT_EQ(open(), "1111");
}

// He may have found it, made it later, or have a crossbow.
TEST_F(Guide, NobodyWithoutABowNeedsArrows)
{
    constexpr int Arrows = 18, Crossbow = 30230;
    LeaveOnly(Arrows);
    SceneObject& bench = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(5);
    Give(20010, 20), Give(20020, 20);
    Pass(1);
    EXPECT_EQ(Task(), "arrows waits");
    Give(Crossbow);
    Pass(1);
    EXPECT_EQ(Task(), "arrows");
    EXPECT_NE(Said().find("At the wooden workbench"), std::string::npos) << Said();
    DestroyNow(bench);
}

// Who comes near the highest level, and has nothing of the best yet but tools.
TEST_F(Guide, SomethingIsLeftAfterTheLastNight)
{
    constexpr int SteelWall = 104, SteelAxe = 30040, AlloyPick = 30100;
    ComeTo(SteelWall);
    GatherAll();
    Give(SteelAxe);
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::CraftItem, {.Id = AlloyPick});
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(45);
    Pass(1);
    EXPECT_EQ(Task(), "steel-wall waits");
    Give(20140, 12 + 6), Give(20120, 40);
    Pass(1);
    EXPECT_EQ(Task(), "steel-wall waits") << "a bed comes later";
    Give(20020, 20), Give(20020, 4);
    Pass(1);
    ASSERT_EQ(Task(), "steel-wall");
    ui::WindowsManager::Open<windows::BuildingWindowController>();
    Pass(0.5f);
    EXPECT_TRUE(Find<QuestSelector>()) << "its row comes into view by itself";
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    Manager().CurrentQuest->Deactivate();
    Pass(1);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(SteelWall)) << "nobody comes whom it would hold up";
}

// Whoever has come to rest furnishes his house.
TEST_F(Guide, AfterTheLastNightNobodyArmsHimself)
{
    constexpr int Rifle = 109, Table = 111, HerbBed = 113;
    LeaveOnly(Rifle, Table, HerbBed);
    EXPECT_EQ(KeyAt(60), "quest.marksman-rifle.await");
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    EXPECT_EQ(KeyAt(60), "quest.herb-bed.await");
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::Build, {.Id = 110780});
    EXPECT_EQ(KeyAt(60), "quest.alloy-table.await");
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::Build, {.Id = 110810});
    Pass(1);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Rifle)) << "nobody needs one any more";
}

// What he did before the last night doesn't count for them.
TEST_F(Guide, AfterTheLastNightHeHelpsThoseWhoSeekTheSpring)
{
    constexpr int LastNight = 67, WasteHeavy = 133, Firewood = 135, SpringFlask = 136, TasteSpring = 137, Chair = 138, Log = 20040, EmptyFlask = 10120, Flask = 10121, ChairPlan = 109690, Axe = 30050;
    LeaveOnly(LastNight, WasteHeavy, Firewood, SpringFlask, TasteSpring, Chair);
    Give(Axe);
    BuildAt({5, 0, 0}, ChairPlan);
    QuestsProxy& quests = *core::Game().Quests;
    quests.PostQuestTrigger(QuestTriggerType::ResourceDead, {.Id = Log});
    quests.PostQuestTrigger(QuestTriggerType::ItemUse, {.Id = Flask});
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    EXPECT_EQ(KeyAt(60), "quest.firewood.tip");
    quests.PostQuestTrigger(QuestTriggerType::ResourceDead, {.Id = Log});
    EXPECT_GT(core::Game().Inventory->Mail().FilledCellsCount(), 0) << "Ida says thank you";
    EXPECT_EQ(KeyAt(60), "quest.spring-flask.await");
    quests.PostQuestTrigger(QuestTriggerType::CraftItem, {.Id = EmptyFlask});
    EXPECT_EQ(KeyAt(60), "quest.first") << "he has lost it";
    EXPECT_TRUE(Said().starts_with("First you need this: Empty spring flask. ")) << Said();
    Give(EmptyFlask);
    EXPECT_EQ(KeyAt(60), "quest.taste-spring.await");
    Give(Flask);
    The<player::PlayerManager>().ThirstAttribute().SetCurrentValue(0.5f);
    EXPECT_EQ(KeyAt(60), "quest.taste-spring.tip");
    quests.PostQuestTrigger(QuestTriggerType::ItemUse, {.Id = Flask});
    EXPECT_EQ(KeyAt(60), "quest.guest-chair.await") << "he has one, and needs another";
    BuildAt({7.5f, 0, 0}, ChairPlan);
    EXPECT_EQ(Task(), "hunt-waste-heavy waits");
}
TEST_F(Guide, WhenAllIsDoneTasksComeAgain)
{
    constexpr int Stew = 10060, BerryTea = 10040, Log = 20040, SteelAxe = 30040;
    LeaveOnly();
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
    Give(Stew), Give(SteelAxe);
    AskAnew();
    Pass(1);
    ASSERT_EQ(Speaker(), "stew") << "he has one, and makes another";
    EXPECT_FALSE(IsTold(ui::Localization::Get("notify.ui.tasks_done"))) << "he has known it for long";
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::CraftItem, {.Id = Stew});
    Pass(1);
    EXPECT_EQ(Speaker(), "firewood");
    EXPECT_EQ(core::Game().Inventory->Mail().FilledCellsCount(), 0) << "he made it before he read of it";
    AskAnew();
    Pass(1);
    EXPECT_EQ(Speaker(), "firewood") << "he goes on where he was";
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::ResourceDead, {.Id = Log});
    Pass(1);
    EXPECT_EQ(Speaker(), "berry-tea");
    EXPECT_GT(core::Game().Inventory->Mail().FilledCellsCount(), 0);
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::CraftItem, {.Id = BerryTea});
    Pass(1);
    EXPECT_EQ(Speaker(), "hunt-settlement-hound") << "no fight comes sooner";
}
// He was told of a screamer before.
TEST_F(Guide, AfterTheLastNightHeRestsBeforeHeFights)
{
    constexpr int LastNight = 67, MarshScreamer = 117, TallPlant = 126, Firewood = 135, Log = 20040, Axe = 30050, Plant = 110680;
    LeaveOnly(LastNight, MarshScreamer, TallPlant, Firewood);
    Give(Axe);
    KeyAt(60);
    RunFrame(25);                                        // he reads it
    Pass(1);
    ASSERT_EQ(Speaker(), "hunt-marsh-screamer");
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    EXPECT_EQ(KeyAt(60), "quest.firewood.tip");
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::ResourceDead, {.Id = Log});
    EXPECT_EQ(KeyAt(60), "quest.tall-plant.await");
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::Build, {.Id = Plant});
    Pass(1);
    EXPECT_EQ(Speaker(), "hunt-marsh-screamer");
}
// It leads to the tool that it takes before it sends him out.
TEST_F(Guide, AnErrandSaysWhichToolIsMissing)
{
    constexpr int StoneWaste = 8, SteelPick = 30090;
    LeaveOnly();
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
    Player().SetInt(PP::QUEST_ERRANDS, StoneWaste);
    AskAnew();
    Pass(1);
    ASSERT_EQ(Speaker(), "see-stone-waste");
    EXPECT_EQ(Task(), "see-stone-waste waits");
    EXPECT_TRUE(Said().starts_with("Fetch 30 alloy ore. For this you need: Steel pick")) << Said();
    Give(SteelPick);
    EXPECT_EQ(KeyAt(60), "quest.see-stone-waste.errand");
    EXPECT_EQ(Task(), "see-stone-waste");
    const player::ItemAsset& ore = *KnownFor(core::StageIDs::StoneWastland);
    auto& box = The<player::PlayerManager>().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(20, player::ContainerType::Storage);
    box.InstantiateItem(0, ore, 12);
    KeyAt(60);
    EXPECT_EQ(Said(), "Fetch 30 alloy ore. 12 lie in a chest at home. On the map: Stone waste");
}
// He has stew and tea, comes from the hounds, and has resin for years.
TEST_F(Guide, ErrandsAskForWhatHeLacks)
{
    constexpr int Stew = 10060, BerryTea = 10040, Resin = 20190, Log = 20040, Axe = 30050;
    LeaveOnly();
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
    Give(Stew, 3), Give(BerryTea, 3), Give(Resin, 60), Give(Axe);
    AskAnew();
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::EnemyKill, {.PoolId = core::StringPoolIdentifier("hound-4")});
    Pass(1);
    EXPECT_EQ(Speaker(), "firewood");
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::ResourceDead, {.Id = Log});
    Pass(1);
    EXPECT_EQ(Speaker(), "hunt-guard");
}
// In two rounds each of them has its turn, or is passed over, and none comes twice in a row.
TEST_F(Guide, ErrandsNeverEnd)
{
    constexpr int Rounds = 2, Most = 120;
    LeaveOnly();
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
    AskAnew();
    Pass(1);
    std::set<std::string> asked;
    std::vector<std::string> rounds[Rounds];
    std::string last;
    for (int i = 0; i < Most && Manager().ErrandRounds() < Rounds; i++)
    {
        const std::string task = Speaker();
        rounds[Manager().ErrandRounds()].push_back(task);
        ASSERT_NE(task, last);
        asked.insert(last = task);
        EXPECT_FALSE(Said().empty() || Said().find('{') != std::string::npos) << task << ": " << Said();
        Manager().Tip().Speaker->Model->SetCompleted(false);
        Pass(1);
    }
    EXPECT_EQ(Manager().ErrandRounds(), Rounds);
    EXPECT_GT(asked.size(), 20u);
    EXPECT_NE(rounds[0], rounds[1]) << "each round has its own order";
}
TEST_F(Guide, AHuntAfterTheLastNightIsOnlyForWhoeverIsAtIt)
{
    constexpr int Crawler = 127, Firewood = 135, Axe = 30050;
    LeaveOnly(Crawler, Firewood);
    Give(Axe);
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    Player().SetString(PP::QUESTS_SHOWED, std::string(200, '1'));
    AskAnew(Crawler);
    EXPECT_EQ(KeyAt(60), "quest.hunt");
    AskAnew();
    EXPECT_EQ(KeyAt(60), "quest.firewood.tip");
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Crawler));
}

// Whoever has gathered for a hammer gets it, whatever he finds on the way.
TEST_F(Guide, WhatHasCostWorkStaysHisTask)
{
    constexpr int IronMaul = 49, Machete = 30130, Log = 20040;
    LeaveOnly(IronMaul);
    KeyAt(22);
    RunFrame(25);                                        // he reads it
    Pass(1);
    Give(Log, 5);
    Pass(1);
    Give(Machete);
    EXPECT_EQ(KeyAt(22), "quest.iron-maul.await");
    EXPECT_EQ(KeyAt(30), "quest.iron-maul.await") << "others of that level aren't asked for one";
}

// Nobody with a better one is asked for a blade.
TEST_F(Guide, WhoHasSomethingBetterIsntAsked)
{
    constexpr int IronMaul = 49, LeatherCoat = 29, LeatherPack = 27, Machete = 30130, IronCoat = 40320, HikingPack = 60030;
    constexpr int BoneBlade = 22, BonePick = 24, Cudgel = 30110, StonePick = 30060, ScrapMaul = 30160, IronPick = 30080;
    ComeTo(BoneBlade);
    Give(Cudgel), Give(StonePick);
    Pass(1);
    const QuestsProxy& quests = *core::Game().Quests;
    EXPECT_FALSE(quests.IsQuestComplete(BoneBlade) || quests.IsQuestComplete(BonePick));
    Give(ScrapMaul), Give(IronPick);
    Pass(1);
    EXPECT_TRUE(quests.IsQuestComplete(BoneBlade) && quests.IsQuestComplete(BonePick));
    EXPECT_FALSE(quests.IsQuestComplete(IronMaul) || quests.IsQuestComplete(LeatherCoat) || quests.IsQuestComplete(LeatherPack));
    Give(Machete), Give(IronCoat), Give(HikingPack);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(16);
    Pass(1);
    EXPECT_TRUE(quests.IsQuestComplete(IronMaul)) << "it strikes slowly";
    EXPECT_TRUE(quests.IsQuestComplete(LeatherCoat) && quests.IsQuestComplete(LeatherPack));
}

// Who finds a pistol without rounds goes on with his crossbow.
TEST_F(Guide, AnEmptyGunIsNotBetter)
{
    constexpr int Crossbow = 43, Log = 20040, Pistol = 30240, Round = 80002;
    LeaveOnly(Crossbow);
    Give(Log, 13);
    EXPECT_EQ(KeyAt(20), "quest.crossbow.await");
    Give(Pistol), Give(Round, 3);
    EXPECT_EQ(KeyAt(20), "quest.crossbow.await");
    Give(Round, 30);
    Pass(1);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Crossbow));
    EXPECT_TRUE(IsTold("No longer needed: Crossbow. You have something better: Pistol"));
}

TEST_F(Guide, WhatIsNearlyBrokenIsNotBetter)
{
    constexpr int IronMaul = 49, Machete = 30130;
    ComeTo(IronMaul);
    The<player::PlayerManager>().Inventory().InstantiateItem(*The<player::ItemsDatabase>().Items().at(Machete), 1, 0.1f, true);
    Pass(1);
    EXPECT_FALSE(core::Game().Quests->IsQuestComplete(IronMaul));
    Give(Machete);
    Pass(1);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(IronMaul));
}

// The same while he is asked: he takes a finer axe from the bench, or makes his fence one of stone.
TEST_F(Guide, SomethingBetterEndsThePresentTask)
{
    constexpr int BoneAxe = 21, StoneWall = 75, FineBoneAxe = 30021;
    LeaveOnly(BoneAxe, StoneWall);
    SceneObject& bench = AddBench(WoodBench);
    Give(20040, 40), Give(20060, 8), Give(20030, 16);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    Pass(1);
    ASSERT_EQ(Task(), "bone-axe");
    Give(FineBoneAxe);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(BoneAxe));
    DestroyNow(bench);

    constexpr int Floor = 110010, Fence = 110110, Plan = -1000;
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    for (const auto& [piece, at] : {std::pair(Floor, Vector3{7.5f, 0, 0}), {Fence, {7.5f, 0, 1.25f}}})
    {
        ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(piece + Plan), at));
        house.MoveCurrentSelected(at);
        house.PlaceCurrentPrefab(false, true);
    }
    for (int piece : {Floor, Fence})
    {
        EXPECT_FALSE(core::Game().Quests->IsQuestComplete(StoneWall));
        const auto all = FindAll<interaction::BrickBase>();
        house.SetCurrentSelection(std::ranges::max(all, {}, [piece](const Ref<interaction::BrickBase>& each) { return each->Asset && each->Asset->ID() == piece ? each->DbID() : -1; }));
        ASSERT_TRUE(house.CanUpgradeSelected());
        house.UpgradeSelected();
    }
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(StoneWall));
}

// A night that can begin meanwhile, or a way to somewhere else, doesn't take it from him.
TEST_F(Guide, WhatHeWasToldStaysHisTask)
{
    constexpr size_t OldForest = 60, Fifteenth = 77;
    LeaveOnly(OldForest, Fifteenth);
    LeadLiftTo(15);
    EXPECT_EQ(KeyAt(20), "quest.see-forest-4.tip");
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::GeatherResource, {.Id = 20010, .Amount = 1});
    EXPECT_EQ(KeyAt(20), "quest.see-forest-4.tip") << "what he gathers elsewhere isn't from there";
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    EXPECT_EQ(KeyAt(20), "quest.see-forest-4.tip");
    const auto home = std::exchange(core::Game().StageManager, nullptr);
    Manager().SetVisible(false), Manager().SetVisible(true);
    Pass(1);
    core::Game().StageManager = home;
    Manager().Tip().Object().SetActive(true);            // he is nowhere, where it isn't shown
    EXPECT_EQ(Manager().Tip().Object().GetInChildren<Label>()->Key(), "quest.see-forest-4.wrong_stage");
    EXPECT_EQ(KeyAt(20), "quest.see-forest-4.tip");
    Manager().CurrentQuest->SetCompleted(false);
    EXPECT_EQ(KeyAt(20), "quest.win-night-15.tip");
}

// He was sent there while a bench worked for something else, and that is done now.
TEST_F(Guide, WhoeverHasSetOutGoesOn)
{
    constexpr int IronMaul = 49, OldForest = 60, Furnace = 110560, MaulRecipe = 103170, IronRecipe = 102110, Iron = 20110;
    LeaveOnly(IronMaul, OldForest);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    player::CraftQueue& orders = *AddBench(Furnace).Get<interaction::BenchInteractionController>()->Queue();
    for (const player::Ingredient& part : recipes.at(MaulRecipe)->GetIngredients())
        if (part.Item->GetId() != Iron)
            Give(part.Item->GetId(), part.Count);
    Player().SetString(PP::QUESTS_SHOWED, std::string(200, '1'));
    AskAnew(IronMaul);
    KeyAt(22);
    EXPECT_EQ(Task(), "iron-maul waits");
    orders.Add(*recipes.at(IronRecipe), 60);
    Pass(2);
    EXPECT_EQ(Task(), "see-forest-4");
    orders.QuickFinish();
    Engine().GetStage<world::GeneralStageManager>()->OnStageExit();
    Arrive(2);
    Pass(1);
    EXPECT_EQ(Task(), "see-forest-4");
}

// He has loaded the lift, and built an armchair while it was mended.
TEST_F(Guide, ALoadedLiftWaitsForWhatHeCameFor)
{
    constexpr size_t Armchair = 103, Fifteenth = 77;
    LeaveOnly(Armchair, Fifteenth);
    LeadLiftTo(15);
    player::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
    LoadLift();
    ASSERT_TRUE(StillTaken(OrderOf(lift)).empty());
    const int health = lift.HealthAttribute().CurrentValue();
    lift.HealthAttribute().SetCurrentValue(1);
    EXPECT_EQ(KeyAt(20), "quest.armchair.await");
    for (const player::Ingredient& part : Manager().Tip().Speaker->Spends())
        Give(part.Item->GetId(), part.Count);
    EXPECT_EQ(KeyAt(20), "quest.armchair.tip");
    Manager().SetVisible(false), Manager().SetVisible(true); // another place
    lift.HealthAttribute().SetCurrentValue(health);
    EXPECT_EQ(KeyAt(20), "quest.armchair.tip");
    Manager().CurrentQuest->SetCompleted(false);
    EXPECT_EQ(KeyAt(20), "quest.night.loaded");
}

// He has gathered for the door before he loaded the lift.
TEST_F(Guide, ALoadedLiftWaitsForWhatHasCostWork)
{
    constexpr int HeavyDoor = 102, Fifteenth = 77, Plank = 20050, Stone = 20020, Iron = 20110;
    LeaveOnly(HeavyDoor, Fifteenth);
    LeadLiftTo(11);
    BuildFences();
    Give(Plank, 10), Give(Stone, 16), Give(Iron, 30);
    Player().SetString(PP::QUESTS_SHOWED, std::string(200, '1'));
    AskAnew(HeavyDoor);
    LoadLift();
    EXPECT_EQ(KeyAt(20), "quest.stone-door.await");
    EXPECT_EQ(Aside(), "The lift is ready for night 11");
    Give(Plank, 8);
    EXPECT_EQ(KeyAt(20), "quest.stone-door.tip");
    Manager().CurrentQuest->SetCompleted(false);
    EXPECT_EQ(KeyAt(20), "quest.night.loaded");
    EXPECT_EQ(Aside(), "");
}
// When a night is won, the words from before it would be seen for a moment.
TEST_F(Guide, ATaskThatBeginsIsSaidAtOnce)
{
    constexpr int LeaveHome = 5, StartNight = 12;
    LeaveOnly(LeaveHome, StartNight);
    LoadLift();
    EXPECT_EQ(KeyAt(2), "quest.leave-home.tip");
    EXPECT_EQ(Aside(), "The lift is ready for night 1");
    Manager().SetVisible(false), Manager().SetVisible(true);
    Manager().SetQuestActive(StartNight);
    EXPECT_EQ(Task(), "start-night");
    EXPECT_EQ(Said().find("Go out"), std::string::npos) << Said();
    EXPECT_EQ(Aside(), "");
}
// Before that he may furnish his house while the lift is mended.
TEST_F(Guide, WhoHasLostTheLastNightGetsReadyForIt)
{
    constexpr int Last = 67, AlloyTable = 111, AlloyBar = 20180;
    LeaveOnly(Last, AlloyTable);
    player::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
    LeadLiftTo(38);
    LoadLift();
    lift.HealthAttribute().SetCurrentValue(1);
    EXPECT_EQ(KeyAt(60), "quest.alloy-table.await");
    EXPECT_EQ(Aside(), "The lift is ready for night 38 in 10 min");
    AskAnew();
    LeadLiftTo(39);
    LoadLift();
    lift.HealthAttribute().SetCurrentValue(1);
    Give(AlloyBar, 100);
    EXPECT_EQ(KeyAt(60), "quest.night.mending") << Said();
    lift.HealthAttribute().Reset(true);
    EXPECT_EQ(KeyAt(60), "quest.night.loaded") << Said();
}

// The lift takes bars, too: it asks for its own when the crossbow is made, also if it has all it wants meanwhile.
TEST_F(Guide, ANightWaitsForWhatOneCollects)
{
    constexpr size_t Crossbow = 43, Twentieth = 62;
    constexpr int Log = 20040, Cloth = 20120, IronBar = 20110, Scrap = 20080;
    LeaveOnly(Crossbow, Twentieth);
    LeadLiftTo(16);
    Give(Log, 24), Give(Cloth, 16), Give(IronBar, 11);
    EXPECT_EQ(KeyAt(18), "quest.crossbow.await");
    EXPECT_NE(Said().find("9 iron bars"), std::string::npos) << Said();
    Give(IronBar, 5), Give(Scrap, 30);
    EXPECT_EQ(KeyAt(18), "quest.crossbow.await");
    const ICollectable& order = OrderOf(*The<run::GameEngine>().BunkerManager());
    EXPECT_TRUE(MissingFor(order).empty());
    Manager().CurrentQuest->SetCompleted(false);
    EXPECT_EQ(KeyAt(18), "quest.night.tip");
}
// What he has together for the lift nobody asks him to spend; of more he can make a crossbow.
TEST_F(Guide, TheLiftsBarsAreNotForACrossbow)
{
    constexpr size_t Crossbow = 43, Twentieth = 62;
    constexpr int Log = 20040, Cloth = 20120, IronBar = 20110;
    LeaveOnly(Crossbow, Twentieth);
    LeadLiftTo(16);
    Give(Log, 24), Give(Cloth, 16), Give(IronBar, 20);
    EXPECT_EQ(KeyAt(18), "quest.night.missing") << "scrap: " << Said();
    AskAnew();
    Give(IronBar, 14);
    EXPECT_NE(KeyAt(18), "quest.night.missing") << Said();
}
// What lies about is found again, but here nothing is left of it.
TEST_F(Guide, TheLastStonesAreNotForArrowsWhenTheNightCanBegin)
{
    constexpr size_t Arrows = 18, Fifth = 56;
    constexpr int Branch = 20010, Stone = 20020, Bow = 30220;
    LeaveOnly(Arrows, Fifth);
    LeadLiftTo(3);
    AddBench(WoodBench);
    Give(Bow), Give(Branch, 6);
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    const std::vector<player::Ingredient> stones{{The<player::ItemsDatabase>().Items().at(Stone), 4}};
    EXPECT_FALSE(TakesFromLift(stones)) << "more lie here";
    GatherAll();
    EXPECT_TRUE(TakesFromLift(stones));
    EXPECT_EQ(KeyAt(6), "quest.night.tip") << Said();
    Give(Stone, 4);
    EXPECT_FALSE(TakesFromLift(stones));
}
// Stones and branches lie about here, but he had enough of them.
TEST_F(Guide, ATaskSaysWhatItTakesFromTheNextNight)
{
    constexpr int Spear = 70, Branch = 20010, Stone = 20020, Fibre = 20030;
    LeaveOnly(Spear);
    Give(Branch, 20), Give(Stone, 40), Give(Fibre, 8);
    EXPECT_EQ(KeyAt(3), "quest.spear.tip");
    EXPECT_EQ(Aside(), "For the lift you would then lack 10 branches") << "there are stones enough, and too little fibre anyway";
    Give(Branch, 10);
    KeyAt(3);
    EXPECT_EQ(Aside(), "");
}

TEST_F(Guide, NobodyIsSentIntoTheThirdNightWithoutAFence)
{
    constexpr size_t Wall = 16, Fifth = 56;
    LeaveOnly(Wall, Fifth);
    LeadLiftTo(3);
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    EXPECT_EQ(KeyAt(5), "quest.wall.await");
    Manager().CurrentQuest->SetCompleted(false);
    EXPECT_EQ(KeyAt(5), "quest.night.tip");
}
// Nobody sets out for the last stone while there is more to get elsewhere, or something to do at home.
TEST_F(Guide, TheLastStoneWaitsForAWorthyTrip)
{
    constexpr int Bench = 14, Plank = 15, Bow = 17, Branch = 20010, Stone = 20020, Fibre = 20030, Log = 20040, StoneAxe = 30010;
    LeaveOnly(Bench, Plank, Bow);
    GatherAll();
    Give(Branch, 40), Give(Fibre, 12), Give(Stone, 15), Give(Log, 2), Give(StoneAxe);
    EXPECT_EQ(KeyAt(3), "quest.bench.await") << "a plank only lacks the bench";
    EXPECT_EQ(KeyAt(4), "quest.bench.await") << "he was told so";
    AskAnew();
    EXPECT_EQ(KeyAt(4), "quest.bow.await") << "he can get ready for the next level: " << Said();
    EXPECT_EQ(Manager().Tip().Speaker->GoalOnMap(), core::StageIDs::Forest2) << "its logs are there";
    EXPECT_EQ(KeyAt(5), "quest.bow.await") << Said();
    Give(Stone, 1);
    EXPECT_EQ(KeyAt(5), "quest.bench.tip");
}

TEST_F(Guide, WhatHeLeavesAloneMakesWayForTheNext)
{
    constexpr int Roast = 19, BoneAxe = 21;
    constexpr float Long = 700, Reading = 25;            // seconds
    LeaveOnly(Roast, BoneAxe);
    EXPECT_EQ(KeyAt(6), "quest.roast.await");
    RunFrame(Reading);
    Pass(1);
    RunFrame(Long);
    EXPECT_EQ(KeyAt(6), "quest.bone-axe.await");
}

TEST_F(Guide, WhoeverHasWonANightGoesOnWithTheNext)
{
    constexpr int SoftBed = 96, Fifteenth = 77, Log = 20040, Cloth = 20120, Leather = 20070;
    LeaveOnly(SoftBed, Fifteenth);
    LeadLiftTo(13);
    Give(Log, 90), Give(Cloth, 20), Give(Leather, 20);
    EXPECT_EQ(KeyAt(19), "quest.night.missing");
    RunFrame(25);                                        // he reads it
    Pass(1);
    RunFrame(500);
    Pass(1);
    player::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
    lift.LevelAttribute().SetCurrentValue(14);
    lift.BunkerModel()->GetElement<interaction::BunkerCollectableInteractionModelElement>()->SelectNextLevel();
    Pass(1);
    RunFrame(300);
    EXPECT_EQ(KeyAt(19), "quest.night.missing") << Said();
}

// However long he has taken to set out.
TEST_F(Guide, WhoeverGoesWhereHeWasSentGoesOnThere)
{
    constexpr int Roast = 19, BoneAxe = 21;
    LeaveOnly(Roast, BoneAxe);
    EXPECT_EQ(KeyAt(6), "quest.roast.await");
    RunFrame(25);                                        // he reads it
    Pass(1);
    RunFrame(560);
    Pass(1);
    The<save::Whereabouts>().GoToMap();
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    ASSERT_EQ(Manager().Tip().Speaker->GoalOnMap(), core::StageIDs::Forest1) << Said();
    The<save::Whereabouts>().GoInto(core::StageIDs::Forest1);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    RunFrame(100);
    EXPECT_EQ(KeyAt(6), "quest.roast.await") << Said();
}

// Meanwhile he fells a tree.
TEST_F(Guide, WhatABenchHasMadeBringsItsTaskBack)
{
    constexpr int AlloyTable = 111, Firewood = 135, Plank = 20050, AlloyBar = 20180, Log = 20040, Axe = 30050, Planks = 102050;
    LeaveOnly(AlloyTable, Firewood);
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    SceneObject& bench = AddBench(WoodBench);
    Give(Axe), Give(AlloyBar, 10), Give(Plank, 11), Give(Log, 20);
    Player().SetString(PP::QUESTS_SHOWED, std::string(200, '1'));
    AskAnew(AlloyTable);
    EXPECT_EQ(KeyAt(60), "quest.alloy-table.await") << Said();
    Pass(21);
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(Planks), 9);
    EXPECT_EQ(KeyAt(60), "quest.firewood.tip") << Said();
    orders.QuickFinishCurrent();
    Pass(1);
    EXPECT_NE(Said().find("9 planks"), std::string::npos) << Said();
    Give(Plank, 9);
    EXPECT_EQ(KeyAt(60), "quest.alloy-table.tip") << Said();
    DestroyNow(bench);
}

// Also while the lift has all that it takes.
TEST_F(Guide, WhoeverHasTheBoardsForHisDoorIsToldToBuildIt)
{
    constexpr int HeavyDoor = 102, Fifteenth = 77, Plank = 20050, Stone = 20020, Iron = 20110, Planks = 102050;
    LeaveOnly(HeavyDoor, Fifteenth);
    LeadLiftTo(13);
    BuildFences();
    SceneObject& bench = AddBench(WoodBench);
    Player().SetString(PP::QUESTS_SHOWED, std::string(200, '1'));
    AskAnew(HeavyDoor);
    KeyAt(18);
    Give(Plank, 11), Give(Stone, 16), Give(Iron, 6);
    for (const player::Ingredient& thing : StillTaken(OrderOf(*The<run::GameEngine>().BunkerManager())))
        Give(thing.Item->GetId(), thing.Count);
    KeyAt(18);
    RunFrame(25);
    Pass(1);
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(Planks), 7);
    KeyAt(18);
    orders.QuickFinishCurrent();
    Pass(1);
    Give(Plank, 7);
    EXPECT_EQ(KeyAt(18), "quest.stone-door.tip") << Said();
    DestroyNow(bench);
}

TEST_F(Guide, WhoeverSetsOutWithAWornPickTakesAnother)
{
    constexpr int Furnace = 33, Ore = 20100, IronPick = 30080, BonePick = 30070;
    LeaveOnly(Furnace);
    SceneObject& bench = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(19);
    auto give = [](int id, float durability) { The<player::PlayerManager>().Inventory().InstantiateItem(*The<player::ItemsDatabase>().Items().at(id), 1, durability, true); };
    auto whereFrom = [Ore] { return SourceOf({{The<player::ItemsDatabase>().Items().at(Ore), 18}}).Line; };
    give(IronPick, 0.1f);
    EXPECT_EQ(whereFrom(), "The Red forest has iron ore") << "it is better than none";
    for (const auto& [id, recipe] : The<player::ItemsDatabase>().BlueprintItems())
        if (recipe->GetTarget().GetId() == BonePick)
            for (const player::Ingredient& part : recipe->GetIngredients())
                Give(part.Item->GetId(), part.Count);
    EXPECT_EQ(whereFrom(), "You soon need a new tool: Bone pick. At the wooden workbench you can make it. The Red forest has iron ore");
    give(BonePick, 1);
    EXPECT_EQ(whereFrom(), "The Red forest has iron ore");
    DestroyNow(bench);
}

// What lies behind the lift's house isn't the nearest.
TEST_F(Guide, TheWayLeadsToWhatOneReachesFirst)
{
    constexpr int Stone = 20020;
    ComeTo(1);
    Pass(1);                                             // until one can walk
    GatherAll();
    const auto lay = [](Vector3 at) { return The<core::PoolsManager>().GetPool<core::EnviropmentPool>()->Pop(core::StringPoolIdentifier("stones"), at, {}); };
    actors::PlayerController::Current()->Warp({-6, 0, 10}, {0, 0, 1});
    const auto behind = lay({7, 0, 10}), before = lay({-9, 0, -1});
    const auto nearest = [Stone] { return NearestOf({{The<player::ItemsDatabase>().Items().at(Stone), 1}})->Position().x; };
    EXPECT_FLOAT_EQ(nearest(), before.Object().Position().x);
    before->Release();
    EXPECT_FLOAT_EQ(nearest(), behind.Object().Position().x);
    behind->Release();
}

// Whoever follows an arrow isn't turned round by a few steps.
TEST_F(Guide, AnArrowTurnsToWhatIsClearlyNearer)
{
    ComeTo(1);
    const Vector3 here{-6, 0, -14};
    actors::PlayerController::Current()->Warp(here, {0, 0, 1});
    SceneObject &led = Create("led"), &other = Create("other");
    led.SetPosition(here + Vector3{5, 0, 0});
    auto nearest = [&](float away, const Ref<SceneObject>& former) {
        other.SetPosition(here - Vector3{away, 0, 0});
        return NearestOnFoot({led, other}, former)->Name();
    };
    EXPECT_EQ(nearest(4, nullptr), "other");
    EXPECT_EQ(nearest(4, led), "led");
    EXPECT_EQ(nearest(2, led), "other");
    DestroyNow(led), DestroyNow(other);
}

// Painted over a table it wouldn't be read as lying on the ground.
TEST_F(Guide, TheArrowLiesWhereOneSeesTheGround)
{
    ComeTo(1);
    core::Game().Quests->SetQuestsActive(false);         // whose arrow would lie there, too
    const Vector3 here{0, 0, -9}, way{1, 0, 0};
    const Ref<actors::PlayerController> body = actors::PlayerController::Current();
    body->Warp(here, way);
    SceneObject& goal = Create("goal");
    goal.SetPosition(here + way * 9);
    WayMarks marks;
    marks.LeadTo(goal, "quest-way", "quest-goal", true);
    auto reach = [&] {
        for (int i = 0; i < 60; i++)
            RunFrame(0.02f), marks.Follow();
        return Dot(body.Object().GetInChildren<core::DirectedDecal>()->Projector().Object().Position() - here, way);
    };
    EXPECT_NEAR(reach(), 1, 0.2f);
    SceneObject& table = *LoadObjectsFrom(R"({ "name": "Table", "layer": "solid", "BoxCollider": { "_center": [0, 0.4, 0], "_size": [1, 0.8, 1] } })", "table");
    table.SetPosition(here + way * 1.3f);
    EXPECT_GT(reach(), 2);
    marks.Release();
    DestroyNow(table), DestroyNow(goal);
}

// Where it lies he looks for it, whatever else is missing.
TEST_F(Guide, TheLastScrapIsFoundWhereItLies)
{
    constexpr int Furnace = 33, Belt = 72, Stone = 20020, Log = 20040, Scrap = 20080;
    LeaveOnly(Furnace, Belt);
    Give(Stone, 60), Give(Log, 20), Give(Scrap, 18);
    EXPECT_EQ(KeyAt(12), "quest.leather-belt.await") << Said();
    The<save::Whereabouts>().GoInto(core::StageIDs::GasStation);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    EXPECT_EQ(KeyAt(12), "quest.furnace.await") << Said();
}

TEST_F(Guide, WhoeverHasReadWhichToolHeNeedsIsToldOnlyHowToGetIt)
{
    constexpr int Furnace = 33, Coal = 20130;
    LeaveOnly(Furnace);
    const player::ItemAsset& coal = *The<player::ItemsDatabase>().Items().at(Coal);
    const std::string whole = ToolFor(coal).Line, rest = ToolFor(coal, false).Line, named = ". For this you need: Iron pick";
    EXPECT_EQ(whole, named + rest);
    EXPECT_GT(rest.size(), 2u);
}

// Bars are dearer than parts, but their ore is far from there.
TEST_F(Guide, WhatIsHereIsNamedFirst)
{
    constexpr int Rifle = 109, Parts = 20150, Alloy = 20180;
    LeaveOnly(Rifle);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
    const auto& items = The<player::ItemsDatabase>().Items();
    auto whereFrom = [&] { return SourceOf({{items.at(Alloy), 36}, {items.at(Parts), 5}}).Line; };
    EXPECT_TRUE(whereFrom().starts_with("For this you need: Steel pick")) << whereFrom();
    The<save::Whereabouts>().GoInto(core::StageIDs::Settlement);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    EXPECT_TRUE(whereFrom().starts_with("Look here for machine parts: boxes")) << whereFrom();
    for (const Ref<actors::EnemyController>& each : FindAll<actors::EnemyController>())
    {
        interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
        blow.AddElement(interaction::DamagePowerInfoElement{10000});
        each->SelfDamaegableInteractionController()->Interact(blow);
    }
    Wait([] { return !FindAll<actors::PlayerTargetEnemyCorp>().empty(); });
    const std::vector<Ref<SceneObject>> all = AllWith({{items.at(Parts), 1}});
    EXPECT_FALSE(all.empty());
    for (const Ref<SceneObject>& each : all)
        if (each->Get<actors::PlayerTargetEnemyCorp>())
        {
            const auto has = [&](const player::ItemPtr& item) { return &item->ItemAsset() == items.at(Parts); };
            EXPECT_TRUE(std::ranges::any_of(each->Get<interaction::LootContainerInteractionController>()->Container()->GetItems(), has)) << "most have leather and bones";
        }
}

// On the map he isn't sent past a place that has it, nor to another one for having walked on.
TEST_F(Guide, WhatHeStandsBeforeIsNamedFirst)
{
    constexpr int HikingPack = 45, Leather = 20070;
    LeaveOnly(HikingPack);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(20);
    auto next = [Leather] { return SourceOf({{The<player::ItemsDatabase>().Items().at(Leather), 4}}).Place; };
    The<save::Whereabouts>().GoToMap();
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    const core::StageIDs told = next();
    EXPECT_EQ(told, core::StageIDs::Forest1);
    The<save::Whereabouts>().StandBeside(core::StageIDs::Cargo);
    EXPECT_EQ(next(), core::StageIDs::Cargo) << "its boxes have some";
    The<save::Whereabouts>().Walk(core::StageIDs::Cargo, core::StageIDs::GasStation);
    EXPECT_EQ(next(), told);
}

// All boxes are empty, but who lives there has some, too.
TEST_F(Guide, WhoIsHereMayCarrySome)
{
    constexpr int Furnace = 33, Scrap = 20080;
    auto whereFrom = [Scrap] { return SourceOf({{The<player::ItemsDatabase>().Items().at(Scrap), 2}}).Line; };
    LeaveOnly(Furnace);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    The<save::Whereabouts>().GoInto(core::StageIDs::GasStation);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    EXPECT_TRUE(whereFrom().starts_with("Look here for scrap: boxes, ")) << whereFrom();
    for (const Ref<SceneObject>& each : AllWith({{The<player::ItemsDatabase>().Items().at(Scrap), 2}}))
    {
        const std::vector<player::ItemPtr> things = each->Get<interaction::LootContainerInteractionController>()->Container()->GetItems();
        EXPECT_TRUE(std::ranges::any_of(things, [](const player::ItemPtr& item) { return item->ItemAsset().GetId() == Scrap; })) << "he is led to no other box";
    }
    for (const Ref<interaction::LootContainerInteractionController>& box : FindAll<interaction::LootContainerInteractionController>())
        for (int cell = 0; cell < box->Container()->Size(); cell++)
            box->Container()->DestroyItem(cell);
    EXPECT_TRUE(whereFrom().starts_with("Look here for scrap: ") && whereFrom().find("boxes") == std::string::npos) << whereFrom();
    EXPECT_TRUE(NearestOf({{The<player::ItemsDatabase>().Items().at(Scrap), 2}}));
    core::Game().Enemys->ReleaseAll();
    EXPECT_EQ(whereFrom().find("Look here"), std::string::npos) << whereFrom();
}
// Whoever has gathered all of it isn't sent back at once, where he would find nothing.
TEST_F(Guide, AnEmptiedPlaceIsForLater)
{
    constexpr int WasteBear = 115, Ore = 20170, SteelPick = 30090;
    LeaveOnly(WasteBear);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
    Give(SteelPick);
    auto whereFrom = [Ore] { return SourceOf({{The<player::ItemsDatabase>().Items().at(Ore), 36}}); };
    auto go = [this](core::StageIDs place) {
        place == core::StageIDs::Map ? The<save::Whereabouts>().GoToMap() : The<save::Whereabouts>().GoInto(place);
        Runner()->ExitStage();
        Arrive(activated.size() + 1);
        Pass(1);
    };
    go(core::StageIDs::StoneWastland);
    go(core::StageIDs::Map);
    EXPECT_EQ(whereFrom().Line, "The stone waste has alloy ore") << "he has left it there";
    EXPECT_TRUE(SourceOf({{The<player::ItemsDatabase>().Items().at(20020), 36}}).Line.ends_with(" forest has stones")) << "nothing is here on the map";
    go(core::StageIDs::StoneWastland);
    GatherAll();
    core::Game().Enemys->ReleaseAll();
    const std::string later = "The stone waste has alloy ore, when you come back from elsewhere";
    EXPECT_EQ(whereFrom().Line, later);
    go(core::StageIDs::Map);
    EXPECT_EQ(whereFrom().Line, later);
    EXPECT_EQ(whereFrom().Place, core::StageIDs::Main);
    const QuestBehaviour& bear = *Manager().FirstIncompleteQuest->Behaviour();
    Pass(3);
    EXPECT_EQ(bear.GoalOnMap(), core::StageIDs::Main);
    Runner()->ResetCurrentScene();
    Pass(3);
    EXPECT_EQ(whereFrom().Line, "The stone waste has alloy ore") << "he has walked on";
    EXPECT_EQ(bear.GoalOnMap(), core::StageIDs::StoneWastland);
}

// He has just come from there with the bars for his rifle.
TEST_F(Guide, NobodyGoesTheSameLongWayTwiceInARow)
{
    constexpr int Rifle = 109, Table = 111, Bear = 115, WeaponBench = 110570, SteelPick = 30090;
    LeaveOnly(Rifle, Table, Bear);
    AddBench(WeaponBench);
    Give(SteelPick);
    Pass(1);
    const std::vector<player::Ingredient> parts = Manager().FirstIncompleteQuest->Behaviour()->Spends();
    for (const player::Ingredient& each : parts)
        Give(each.Item->GetId(), each.Count);
    EXPECT_EQ(KeyAt(60), "quest.at") << Said();
    Pass(25);
    auto& night = The<run::GameEngine>().BunkerManager()->LevelAttribute();
    night.SetCurrentValue(night.MaxValue());
    EXPECT_EQ(KeyAt(60), "quest.at") << "he is at it, although nobody needs it any more" << Said();
    player::SpendAtHand(parts);
    core::Game().Quests->PostQuestTrigger(QuestTriggerType::CraftItem, {.Id = 30270, .Amount = 1});
    EXPECT_EQ(KeyAt(60), "quest.hunt") << Said();
    Manager().SpentLast.clear();
    EXPECT_EQ(KeyAt(60), "quest.alloy-table.await") << Said();
}

// Nobody is asked to spend on a nicer house what the lift collects.
TEST_F(Guide, AFinerWallWaitsForTheLift)
{
    constexpr int StoneWall = 75, Iron = 20110;
    LeaveOnly(StoneWall, 0);
    LeadLiftTo(15);
    Give(20020, 40), Give(20050, 20), Give(Iron, 6);
    EXPECT_NE(KeyAt(20), "quest.stone-wall.tip") << Said();
    Give(Iron, 10);
    EXPECT_EQ(KeyAt(20), "quest.stone-wall.tip") << Said();
}

// Nobody takes down a cupboard for another one. Who builds what he is asked for after the last night gets coins, since experience is of no use to him.
TEST_F(Guide, NobodyIsAskedForMoreThanMayStand)
{
    constexpr int Locker = 121, SteelTable = 128, CupboardPlan = 109710, SteelTablePlan = 109760, Steel = 20140, Plank = 20050, Scrap = 20080, Reward = 20;
    LeaveOnly(Locker, SteelTable);
    const int had = The<shop::Store>().MoneyCount();
    auto build = [&](int plan, Vector3 place) {
        Give(Steel, 12), Give(Plank, 20), Give(Scrap, 20);
        KeyAt(60);
        BuildAt(place, plan);
    };
    build(CupboardPlan, {5, 0, 0});
    EXPECT_TRUE(Manager().IsLeft("locker")) << "there is room for one more";
    build(CupboardPlan, {5, 0, 2.5f});
    EXPECT_FALSE(Manager().IsLeft("locker"));
    EXPECT_EQ(The<shop::Store>().MoneyCount(), had);
    EXPECT_EQ(Task(), "steel-table");
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds");
    const Ref<SceneObject> wolf = core::Game().Enemys->Pop(core::StringPoolIdentifier("wolf-2"), actors::PlayerController::Current().Object().Position() + Vector3{2, 0, 0}, {});
    Pass(1);
    build(SteelTablePlan, {5, 0, -2.5f});
    EXPECT_EQ(The<shop::Store>().MoneyCount(), had + Reward);
    const std::string done = Format(ui::Localization::Get("notify.ui.task.done"), Reward);
    EXPECT_FALSE(IsTold(done)) << "nobody reads it in a fight";
    DestroyNow(*wolf);
    Pass(3);
    EXPECT_TRUE(IsTold(done));
    EXPECT_TRUE(core::Game().Quests->IsAllQuestsCompleted());
}
TEST_F(Guide, TheCoinsForTheLastTaskAreToldBeforeTheEnd)
{
    constexpr int SteelTable = 128, SteelTablePlan = 109760, Steel = 20140, Plank = 20050, Scrap = 20080, Reward = 20;
    LeaveOnly(SteelTable);
    Give(Steel, 12), Give(Plank, 20), Give(Scrap, 20);
    KeyAt(60);
    BuildAt({5, 0, 0}, SteelTablePlan);
    EXPECT_TRUE(core::Game().Quests->IsAllQuestsCompleted());
    EXPECT_TRUE(IsTold(Format(ui::Localization::Get("notify.ui.task.done"), Reward)));
}

// A heavy door can take the place of a wooden one only above a better floor.
TEST_F(Guide, WhereAFloorHoldsUpADoorThatComesFirst)
{
    constexpr int HeavyDoor = 102, DoorRecipe = 109310, StoneFloor = 110020, Stone = 20020, Plank = 20050, Iron = 20110;
    LeaveOnly(HeavyDoor);
    Give(Stone, 16), Give(Plank, 18), Give(Iron, 6);
    KeyAt(22);
    EXPECT_EQ(Task(), "stone-door waits") << "a door alone keeps nobody out";
    BuildFences();
    EXPECT_EQ(KeyAt(22), "quest.stone-door.tip") << "there is none to replace";
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(DoorRecipe), {}));
    house.PlaceCurrentPrefab(false, false);
    Manager().CurrentQuest->Deactivate();
    KeyAt(22);
    EXPECT_TRUE(Said().starts_with("For a heavy door and its floor you still need 6 planks, 20 stones and 2 iron bars")) << Said();
    Give(Stone, 20), Give(Plank, 6), Give(Iron, 2);
    EXPECT_EQ(KeyAt(22), "quest.stone-door.floor_first");
    EXPECT_EQ(SayLackOfTask({{The<player::ItemsDatabase>().Items().at(Plank), 6}}, StoneFloor), "") << "he does as he is told";
    ui::WindowsManager::Open<windows::BuildingWindowController>();
    Pass(0.3f);
    EXPECT_EQ(FramedRecipe(), 0) << "it is no new one that he is to build";
    ui::GoBack();
    Pass(0.5f);
    for (const Ref<interaction::BrickBase>& piece : FindAll<interaction::BrickBase>())
        if (piece->Asset && piece->Asset->Type() == config::BuildPlaceTypes::Floor)
        {
            house.SetCurrentSelection(piece);
            house.UpgradeSelected();
        }
    house.CancelCurrentSelection();
    EXPECT_EQ(KeyAt(22), "quest.stone-door.tip");
}

TEST_F(Guide, ToolsComeBeforeFurniture)
{
    constexpr int SteelAxe = 119, Locker = 121, Steel = 20140, Scrap = 20080;
    LeaveOnly(SteelAxe, Locker);
    LeadLiftTo(16);
    Give(Steel, 12), Give(Scrap, 20);
    EXPECT_EQ(KeyAt(41), "quest.steel-axe.await");
    Give(Steel, 16);
    AskAnew();
    EXPECT_EQ(KeyAt(41), "quest.locker.tip") << "enough is left for the axe: " << Said();
}

// Nobody spends what he has collected for his task, unless he knows it.
TEST_F(Guide, WhoeverSpendsHisTasksBarsHearsOfIt)
{
    constexpr int IronMaul = 49, IronMaulRecipe = 103170, Iron = 20110;
    LeaveOnly(IronMaul);
    Give(Iron, 20);
    KeyAt(22);
    Pass(21);                                            // he reads it
    const std::vector<player::Ingredient> spent{{The<player::ItemsDatabase>().Items().at(Iron), 6}};
    const int needed = The<player::ItemsDatabase>().BlueprintItems().at(IronMaulRecipe)->GetIngredients().front().Count;
    EXPECT_EQ(SayLackOfTask(spent), Format("You would then lack {0} iron bars for this: Iron maul", needed - 14));
    EXPECT_EQ(SayLackOfTask(spent, The<player::ItemsDatabase>().BlueprintItems().at(IronMaulRecipe)->GetTarget().GetId()), "") << "he makes it";
    EXPECT_EQ(SayLackOfTask({{The<player::ItemsDatabase>().Items().at(20020), 6}}), "") << "it takes no stones";
    LeadLiftTo(11);                                      // it wants ten, too
    const std::vector<player::Ingredient> most{{spent.front().Item, 14}};
    EXPECT_EQ(SayLack(most, 0), SayLackOfTask(most) + ", and for the lift 4 iron bars");
}

TEST_F(Guide, NobodyIsOfferedTwiceTheBarsThatATaskTakes)
{
    constexpr int IronMaul = 49, MaulRecipe = 103170, Iron = 20110;
    LeaveOnly(IronMaul);
    KeyAt(22);
    int wanted = 0;
    for (const player::Ingredient& each : core::Game().Quests->Wanted())
        wanted += each.Item->GetId() == Iron ? each.Count : 0;
    EXPECT_EQ(wanted, The<player::ItemsDatabase>().BlueprintItems().at(MaulRecipe)->GetIngredients().front().Count);
}

// The other parts are still to be spent.
TEST_F(Guide, WhileABenchMakesTheRestHeHearsOfItToo)
{
    constexpr int IronMaul = 49, Furnace = 110560, MaulRecipe = 103170, IronRecipe = 102110, Iron = 20110;
    LeaveOnly(IronMaul);
    player::CraftQueue& orders = *AddBench(Furnace).Get<interaction::BenchInteractionController>()->Queue();
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    for (const player::Ingredient& part : recipes.at(MaulRecipe)->GetIngredients())
        Give(part.Item->GetId(), part.Count - (part.Item->GetId() == Iron ? 2 : 0));
    KeyAt(22);
    Pass(21);
    orders.Add(*recipes.at(IronRecipe), 2);
    Pass(1);
    EXPECT_EQ(SayLackOfTask({{The<player::ItemsDatabase>().Items().at(Iron), 6}}), "You would then lack 6 iron bars for this: Iron maul");
}

TEST_F(Guide, WhoFellGoesOnWithWhatHeWasSentFor)
{
    constexpr int Forest4 = 60, Coal = 20130;
    LeaveOnly(Forest4, 0);
    EXPECT_EQ(KeyAt(21), "quest.see-forest-4.tip");
    Player().SetInt("stage_Forest4_enter_count", 1);
    The<save::Whereabouts>().GoInto(core::StageIDs::Forest4);
    Pass(1);
    player::ContainerModel& things = The<player::PlayerManager>().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(20, player::ContainerType::Corp);
    int count = 13;
    things.InstantiateItem(*The<player::ItemsDatabase>().Items().at(Coal), count);
    Player().SetString(PP::PLAYER_CORP_UUID, things.UUID().ToText());
    Player().SetFloat(PP::PLAYER_CORP_LOCATION, float(core::StageIDs::Forest4));
    The<save::Whereabouts>().WakeAtHome();
    auto wakeUp = [] {
        Manager().SetVisible(false), Manager().SetVisible(true);
        Pass(1);
    };
    wakeUp();
    EXPECT_FALSE(core::Game().Quests->IsQuestComplete(Forest4));
    things.DestroyItem(0);
    wakeUp();
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Forest4)) << "nothing of his is left there";
    Player().SetString(PP::PLAYER_CORP_UUID, "");
}

// Full bags only keep him from it for a while, and a missing tool from the best of it.
TEST_F(Guide, HeTakesSomeAlongAsSoonAsHeHasRoom)
{
    constexpr int Forest4 = 60, BonePick = 30070, Club = 30110;
    LeaveOnly(Forest4, 0);
    Give(BonePick);
    KeyAt(21);
    EXPECT_EQ(Said(), "See the Old forest. Under it lies coal. For coal you need: Iron pick");
    The<save::Whereabouts>().GoInto(core::StageIDs::Forest4);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    const std::string wanted = "You are here. Take 20 iron ore with you. For coal you need: Iron pick";
    EXPECT_EQ(Said(), wanted);
    player::Inventory& bags = The<player::PlayerManager>().Inventory();
    while (!bags.IsFull())
        Give(Club);
    Pass(1);
    EXPECT_EQ(Said(), "Your bag is full. Make room for this: 20 iron ore");
    The<save::Whereabouts>().GoInto(core::StageIDs::Home);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    EXPECT_EQ(Said(), "You still wanted to bring 20 iron ore. Your bag is full. First put something into a chest at home");
    bags.Pockets().DestroyItem(1);
    Pass(1);
    EXPECT_EQ(Said(), "You still wanted to bring 20 iron ore. On the map: Old forest");
    The<save::Whereabouts>().GoInto(core::StageIDs::Forest4);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    EXPECT_EQ(Said(), wanted);
}

// Stones lie at home, too.
TEST_F(Guide, PlacesAreKnownForWhatOthersLack)
{
    constexpr int Scrap = 20080, Coal = 20130;
    Launch();
    EXPECT_EQ(KnownFor(core::StageIDs::GasStation)->GetId(), Scrap);
    EXPECT_EQ(KnownFor(core::StageIDs::Forest4)->GetId(), Coal);
}

TEST_F(Guide, CoalIsForWhoeverCanUseIt)
{
    constexpr int Coal = 46;
    LeaveOnly(Coal, 0);
    Give(30080);
    EXPECT_NE(KeyAt(21), "quest.coal.wrong_stage");
    EXPECT_EQ(KeyAt(22), "quest.coal.wrong_stage");
    Give(20130);
    Pass(1);
    EXPECT_TRUE(core::Game().Quests->IsQuestComplete(Coal)) << "he has found some";
}

// It lies far from home, where the map opens.
TEST_F(Guide, TheMapOpensWithTheTasksPlaceInView)
{
    ComeTo(58);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(20);
    Pass(1);
    EXPECT_EQ(Task(), "see-forest-3");
    LeaveForTheMap();
    for (const Ref<world::BaseStagePoint>& point : FindAll<world::BaseStagePoint>())
        if (point->SettingsBase().stageId == core::StageIDs::Forest3)
        {
            const Vector2 at = Part<Rect>(point.Object())->ToScreen({});
            EXPECT_TRUE(at.x > 0 && at.x < ThisDevice().width && at.y > 0 && at.y < ThisDevice().height) << at.x << ' ' << at.y;
            return;
        }
    FAIL() << "it isn't on the map";
}

TEST_F(Guide, OnTheMapAnArrowLeadsToWhatIsMadeByHand)
{
    ComeTo(3);
    Give(20010, 12), Give(20020, 12);
    Pass(1);
    ASSERT_EQ(Task(), "make-pick");
    LeaveForTheMap();
    EXPECT_EQ(Pointed(), "btnCraft");
}

TEST_F(Guide, OnTheMapAnArrowLeadsToTheBag)
{
    constexpr int Eat = 7, Berries = 10010;
    LeaveOnly(Eat);
    The<player::PlayerManager>().HungerAttribute().SetCurrentValue(0.4f);
    Give(Berries, 10);
    Pass(1);
    ASSERT_EQ(Task(), "eat");
    LeaveForTheMap();
    EXPECT_EQ(Pointed(), "btnInventory");
}

// Who goes on playing far from home hasn't seen his house yet.
TEST_F(Guide, TheSavedHouseTellsWhichBenchesThereAre)
{
    constexpr int Bow = 17, WoodBenchPlan = 109520;
    ComeTo(Bow);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(5);
    Give(20040, 16), Give(20030, 32);
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    auto canBeMade = [] {
        const auto here = std::exchange(core::Game().StageManager, nullptr); // on the way
        core::Game().CreateQuests(core::Game().Presets().PrefabPresets->QuestsManager());
        core::Game().Quests->SetQuestsActive(true);
        Pass(1);
        const bool can = Manager().CurrentQuest->Behaviour()->ConditionsIsMet;
        core::Game().StageManager = here;
        return can;
    };
    EXPECT_FALSE(canBeMade());
    core::Game().Quests->SetQuestsActive(false);         // at home, another task speaks
    ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(WoodBenchPlan), {5, 0, 0}));
    house.PlaceCurrentPrefab(false, true);
    Pass(1);
    const auto home = std::exchange(core::Game().StageManager, nullptr);
    core::Game().Quests->SetQuestsActive(true);
    Pass(1);
    EXPECT_TRUE(Manager().CurrentQuest->Behaviour()->ConditionsIsMet) << "it was last asked before the bench was built";
    core::Game().StageManager = home;
    EXPECT_TRUE(canBeMade());

    core::Game().CreateQuests(core::Game().Presets().PrefabPresets->QuestsManager());
    core::Game().Quests->SetQuestsActive(true);
    Pass(1);
    DestroyNow(Find<interaction::BenchInteractionController>().Object());
    Pass(1);
    const auto here = std::exchange(core::Game().StageManager, nullptr);
    Pass(1);
    EXPECT_TRUE(Manager().CurrentQuest->Behaviour()->ConditionsIsMet) << "home vanishes before one is elsewhere";
    core::Game().StageManager = here;
}

// What is asked for comes into view, in whatever tab it stands.
TEST_F(Guide, ArrowsLeadToARecipeInAnotherTab)
{
    constexpr int Bow = 17, Recipe = 103220;
    ComeTo(Bow);
    SceneObject& stands = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(5);
    Give(20040, 16), Give(20030, 32);
    Pass(1);
    EXPECT_EQ(Task(), "bow");
    const config::CraftPlaceTypes bench = The<player::ItemsDatabase>().BlueprintItems().at(Recipe)->GetCraftPlace();
    ui::WindowsManager::Open<windows::CraftWindowController>(windows::CraftWindowController::Config{.CraftPlace = bench}, false);
    Pass(0.5f);
    EXPECT_EQ(Top<windows::CraftWindowView>()->GetSelectedBlueprint()->GetId(), Recipe) << "the first of its tab";
    EXPECT_EQ(Pointed(), "btnCraft");
    DestroyNow(stands);
}

// Also while something is missing for it, and although he has made other things there.
TEST_F(Guide, ABenchOpensOnWhatTheTaskWaitsFor)
{
    constexpr int Alloy = 81, AlloyId = 20180, SteelId = 20140;
    LeaveOnly(Alloy);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(45);
    const auto recipeOf = [](int id) {
        for (const auto& [key, recipe] : The<player::ItemsDatabase>().BlueprintItems())
            if (recipe->GetTarget().GetId() == id)
                return recipe;
        throw std::logic_error("nothing makes that");
    };
    for (const player::Ingredient& part : recipeOf(SteelId)->GetIngredients())
        Give(part.Item->GetId(), part.Count);
    Pass(1);
    ASSERT_EQ(Task(), "alloy waits");
    ui::WindowsManager::Open<windows::CraftWindowController>(windows::CraftWindowController::Config{.CraftPlace = config::CraftPlaceTypes::Furnace}, false);
    Top<windows::CraftWindowView>()->frameBlueprintList->Remember(*recipeOf(SteelId), false);
    ui::GoBack();
    Pass(0.5f);
    ui::WindowsManager::Open<windows::CraftWindowController>(windows::CraftWindowController::Config{.CraftPlace = config::CraftPlaceTypes::Furnace}, false);
    EXPECT_EQ(Top<windows::CraftWindowView>()->GetSelectedBlueprint(), recipeOf(AlloyId));
}

// But nobody warns of what his task asks for.
TEST_F(Guide, ABenchTellsWhatTheLiftWouldLack)
{
    constexpr int Bow = 17, BowRecipe = 103220, PlankRecipe = 102050, Log = 20040, Fibre = 20030;
    LeaveOnly(Bow);
    LeadLiftTo(3);
    SceneObject& bench = AddBench(WoodBench);
    Give(Log, 24), Give(Fibre, 40);
    KeyAt(5);
    ASSERT_EQ(Task(), "bow");
    ui::WindowsManager::Open<windows::CraftWindowController>(windows::CraftWindowController::Config{.Bench = bench.Get<interaction::BenchInteractionController>()}, false);
    Pass(0.5f);
    windows::BlueprintCraftPanel& craft = *Top<windows::CraftWindowView>()->frameBlueprintCraft;
    ASSERT_EQ(craft.GetSelectedBlueprint()->GetId(), BowRecipe);
    EXPECT_FALSE(craft.labelOwned.Object().IsActive()) << craft.labelOwned->Text();
    craft.Set(The<player::ItemsDatabase>().BlueprintItems().at(PlankRecipe));
    EXPECT_EQ(craft.labelOwned->Text(), "For the lift you would then lack 2 logs");
    DestroyNow(bench);
}

// Sawn logs no longer help the furnace.
TEST_F(Guide, WhatGoesIntoTheLiftsBarsIsMissedToo)
{
    constexpr int IronMaul = 49, Log = 20040, Iron = 20110, Plank = 20050;
    LeaveOnly(IronMaul);
    LeadLiftTo(13);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(19);
    const auto& items = The<player::ItemsDatabase>().Items();
    const std::vector<player::Ingredient> taken = StillTaken(OrderOf(*The<run::GameEngine>().BunkerManager())), logs{{items.at(Log), 18}};
    const int bars = std::ranges::find(taken, items.at(Iron), &player::Ingredient::Item)->Count;
    Give(Log, bars + 17);
    EXPECT_EQ(LackAfter(logs, Plank), "1 log");
    EXPECT_EQ(LackAfter(logs, Iron), "") << "they become bars";
    Give(Log, 1);
    EXPECT_EQ(LackAfter(logs, Plank), "");
    Give(Log, 20 - bars);
    Give(Iron, bars);
    EXPECT_EQ(LackAfter({{items.at(Log), 38}}, Plank), "") << "it has its bars";
}

// Logs for the lift's bars come on top of those that it takes itself: in the words, for whoever is left to gather, and at the furnace.
TEST_F(Guide, WhatTheLiftsBarsTakeIsCountedWithTheRest)
{
    constexpr int Fifteenth = 77, Log = 20040, Iron = 20110, Ore = 20100, Furnace = 110560;
    LeaveOnly(Fifteenth);
    LeadLiftTo(14);
    SceneObject& furnace = AddBench(Furnace);
    const auto& items = The<player::ItemsDatabase>().Items();
    int bars = 0, logs = 0;
    for (const player::Ingredient& each : StillTaken(OrderOf(*The<run::GameEngine>().BunkerManager())))
        if (each.Item->GetId() == Iron)
            bars = each.Count;
        else if (each.Item->GetId() == Log)
            logs = each.Count;
        else
            Give(each.Item->GetId(), each.Count);
    ASSERT_TRUE(bars > 0 && logs > 0);
    Give(Ore, 60), Give(Log);
    KeyAt(19);
    EXPECT_NE(Said().find(Format("{0} iron bars and {1} logs.", bars, bars + logs - 1)), std::string::npos) << Said();
    EXPECT_EQ(Said().find("more)"), std::string::npos) << Said();
    auto isLacking = [&] { return std::ranges::any_of(Manager().ToGather, [&](const player::Ingredient& each) { return each.Item->GetId() == Log; }); };
    Give(Log, logs);
    KeyAt(19);
    EXPECT_TRUE(isLacking()) << "the furnace takes some of them";
    Give(Log, bars - 1);
    KeyAt(19);
    EXPECT_FALSE(isLacking());
    auto lackAfter = [&](int made) { return SayLack({{items.at(Ore), 2 * made}, {items.at(Log), made}}, Iron); };
    EXPECT_EQ(lackAfter(bars), "");
    EXPECT_EQ(lackAfter(bars + 5), "For the lift you would then lack 5 logs");
    DestroyNow(furnace);
}

TEST_F(Guide, WhatLiesReadyLacksNothing)
{
    constexpr int HikingPack = 45, ArmourBench = 110530, Iron = 20110;
    LeaveOnly(HikingPack);
    SceneObject& bench = AddBench(ArmourBench);
    const player::CraftBlueprintAsset* recipe = nullptr;
    for (const auto& [id, each] : The<player::ItemsDatabase>().BlueprintItems())
        if (each->GetTarget().GetNameKey() == "item.hiking-pack.name")
            recipe = each;
    ASSERT_TRUE(recipe);
    for (const player::Ingredient& part : recipe->GetIngredients())
        Give(part.Item->GetId(), part.Count);
    KeyAt(20);
    ASSERT_EQ(Task(), "hiking-pack") << Said();
    const std::vector<player::Ingredient> bars{{The<player::ItemsDatabase>().Items().at(Iron), 2}};
    EXPECT_NE(SayLackOfTask(bars), "");
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*recipe, 1);
    orders.QuickFinishCurrent();
    Manager().CurrentQuest->Deactivate();
    Pass(1);
    ASSERT_EQ(Task(), "hiking-pack") << Said();
    EXPECT_EQ(SayLackOfTask(bars), "");
    DestroyNow(bench);
}

// As far as his parts go, and without what he has ordered already.
TEST_F(Guide, ABenchOffersAsManyAsTheTaskWaitsFor)
{
    constexpr int Bed = 25, Plank = 20050, PlankRecipe = 102050;
    LeaveOnly(Bed);
    SceneObject& bench = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(10);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    const player::Ingredient log = recipes.at(PlankRecipe)->GetIngredients().front();
    Give(Plank, 2), Give(log.Item->GetId(), 12 * log.Count);
    Pass(1);
    ASSERT_EQ(Task(), "bed waits");
    ui::WindowsManager::Open<windows::CraftWindowController>(windows::CraftWindowController::Config{.Bench = bench.Get<interaction::BenchInteractionController>()}, false);
    Pass(0.5f);
    windows::BlueprintCraftPanel& craft = *Top<windows::CraftWindowView>()->frameBlueprintCraft;
    ASSERT_EQ(craft.GetSelectedBlueprint()->GetId(), PlankRecipe);
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "12");
    craft.btnCraft->GetButton().Click();
    Give(log.Item->GetId(), 30 * log.Count);
    craft.Set(recipes.at(PlankRecipe));
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "6") << "of 20";
    craft.btnCraft->GetButton().Click();
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "1") << "no second touch orders them again";
    DestroyNow(bench);
}

TEST_F(Guide, WithLittleRoomComesWhatTheTaskWants)
{
    constexpr int Roast = 19, Meat = 20090, Bone = 20060, Leather = 20070, Log = 20040;
    LeaveOnly(Roast);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(5);
    player::Inventory& things = The<player::PlayerManager>().Inventory();
    const auto& items = The<player::ItemsDatabase>().Items();
    while (things.GetFreeCell(*items.at(Log), false).Container)
        Give(Log, 30);
    things.Pockets().DestroyItem(0);
    Pass(1);
    auto& box = things.TemporaryRepository().AddContainer<player::ContainerModel>(3, player::ContainerType::External);
    for (int cell = 0; int id : {Bone, Meat, Leather})
        box.InstantiateItem(cell++, *items.at(id), 2);
    windows::BoxMoves moves;
    moves.Follow(box);
    moves.TakeAll();
    EXPECT_EQ(things.Pockets()[0]->ItemAsset().GetId(), Meat) << Task();
    moves.PutAll();
    EXPECT_EQ(things.Pockets()[0]->ItemAsset().GetId(), Meat) << "far from home he wouldn't find it again";
    moves.Leave();
}

// The bench is asked for that and nothing else; by hand nobody points at a button that can't make it.
TEST_F(Guide, ArrowsLeadToTheBenchThatMakesIt)
{
    constexpr int BoneAxe = 21, Recipe = 103020;
    ComeTo(BoneAxe);
    SceneObject& stands = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(10);
    const player::CraftBlueprintAsset& recipe = *The<player::ItemsDatabase>().BlueprintItems().at(Recipe);
    for (const player::Ingredient& part : recipe.GetIngredients())
        Give(part.Item->GetId(), part.Count);
    Pass(1);
    EXPECT_EQ(Task(), "bone-axe");
    auto open = [](config::CraftPlaceTypes place) {
        ui::WindowsManager::Open<windows::CraftWindowController>(windows::CraftWindowController::Config{.CraftPlace = place}, false);
        Pass(0.5f);
        return Top<windows::CraftWindowView>();
    };
    open(config::CraftPlaceTypes::Backpack)->frameBlueprintCraft->Set(&recipe);
    Pass(0.5f);
    EXPECT_EQ(Pointed(), "");
    ui::GoBack();
    Pass(0.5f);
    EXPECT_EQ(open(recipe.GetCraftPlace())->GetSelectedBlueprint(), &recipe);
    EXPECT_EQ(Pointed(), "btnCraft");
    DestroyNow(stands);
}

// Not at what else lies there ready.
TEST_F(Guide, AnArrowPointsAtTheButtonThatTakesIt)
{
    constexpr int BoneAxe = 21, Recipe = 103020, Other = 102050;
    ComeTo(BoneAxe);
    SceneObject& bench = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(10);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    for (const player::Ingredient& part : recipes.at(Recipe)->GetIngredients())
        Give(part.Item->GetId(), part.Count);
    Pass(1);
    ASSERT_EQ(Task(), "bone-axe");
    ui::WindowsManager::Open<windows::CraftWindowController>(windows::CraftWindowController::Config{.Bench = bench.Get<interaction::BenchInteractionController>()}, false);
    windows::BlueprintQueuePanel& queue = *Top<windows::CraftWindowView>()->frameCraftQueue;
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    queue.CreateBlueprint(*recipes.at(Other), 1);
    queue.CreateBlueprint(*recipes.at(Recipe), 1);
    Pass(0.5f);
    EXPECT_EQ(Pointed(), "") << "nothing is ready";
    orders.QuickFinishCurrent();
    Pass(0.5f);
    EXPECT_TRUE(queue.TakeButton(Other));
    EXPECT_EQ(Pointed(), "");
    orders.QuickFinishCurrent();
    Pass(0.5f);
    ASSERT_EQ(Pointed(), "btnTake") << Task();
    for (const Ref<QuestArrow>& arrow : FindAll<QuestArrow>())
        EXPECT_EQ(arrow.Object().Parent(), &queue._queueItems[1]->btnTake.Object());
    DestroyNow(bench);
}

TEST_F(Guide, WhatAThingIsGoodForStandsFirstOnce)
{
    constexpr int BoneAxe = 21, Log = 20040;
    LeaveOnly(BoneAxe);
    SceneObject& bench = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    Player().SetString(PP::QUESTS_EXPLAINED, "");
    AskAnew();
    Pass(1);
    EXPECT_EQ(Said(), "Make a bone axe. Trees won't like it");
    EXPECT_TRUE(Aside().starts_with("Still needed: 12 logs, 16 fibre and 8 bones. ") || Aside().starts_with("Still needed: 12 logs, 8 bones and 16 fibre. ")) << "and where to begin: " << Aside();
    Give(Log);
    Pass(1);
    EXPECT_EQ(Said(), "Make a bone axe. Trees won't like it") << "he is still reading";
    Pass(8);
    EXPECT_TRUE(Said().starts_with("For a bone axe you still need")) << Said();
    AskAnew();
    Pass(1);
    EXPECT_TRUE(Said().starts_with("For a bone axe you still need")) << Said();
    DestroyNow(bench);
}

TEST_F(Guide, WhoeverLacksOnlyALevelReadsSoOnce)
{
    constexpr int BoneAxe = 21, Log = 20040, Bone = 20060, Fibre = 20030;
    LeaveOnly(BoneAxe);
    SceneObject& bench = AddBench(WoodBench);
    Give(Log, 12), Give(Bone, 8), Give(Fibre, 16);
    Pass(1);
    Find<windows::TaskFlag>().Object().GetInChildren<ui::SimpleButton>().Object().Get<Button>()->Click();
    Pass(1);
    EXPECT_NE(Said().find("level 6. Gathering and fighting bring experience"), std::string::npos) << Said();
    EXPECT_FALSE(IsTold("You still need level 6. Gathering and fighting bring experience"));
    EXPECT_TRUE(Find<WayPointer>()->Goal()) << "it leads to something to gather";
    DestroyNow(bench);
}

// He would look for it at home.
TEST_F(Guide, WhoeverLacksALevelHearsWhereTheRestIs)
{
    constexpr int Bonfire = 4, Branch = 20010, Stone = 20020;
    LeaveOnly(Bonfire);
    Give(Branch, 12), Give(Stone, 11);
    Pass(1);
    EXPECT_EQ(Said(), "For a bonfire you still need 1 stone and level 2. Gathering and fighting bring experience");
    GatherAll();
    Pass(1);
    EXPECT_EQ(Said(), "For a bonfire you still need 1 stone and level 2. No stones to gather here. On the map: Quiet forest");
    Manager().ShowWay();
    Pass(0.5f);
    EXPECT_GT(Part<Rect>(Find<WayPointer>().Object())->Opacity(), 0) << "it leads out";
}

// What is asked for gets less with what one has, also in boxes; and while a bench makes it, nobody asks.
TEST_F(Guide, WordsCountWhatIsMissing)
{
    constexpr int BoneAxe = 21, Recipe = 103020, Log = 20040, Bone = 20060, Fibre = 20030;
    LeaveOnly(BoneAxe);
    Pass(1);
    EXPECT_NE(Said().find("1 wooden workbench, 12 logs, 8 bones, 16 fibre and level 6"), std::string::npos) << Said();
    SceneObject& bench = AddBench(WoodBench);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    auto& box = The<player::PlayerManager>().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(20, player::ContainerType::Storage);
    box.InstantiateItem(0, *The<player::ItemsDatabase>().Items().at(Log), 11);
    Give(Fibre, 20);
    Pass(1);
    EXPECT_NE(Said().find("1 log and 8 bones."), std::string::npos) << Said();
    auto isLacking = [](int id) { return std::ranges::any_of(Manager().ToGather, [id](const player::Ingredient& each) { return each.Item->GetId() == id; }); };
    EXPECT_TRUE(isLacking(Log) && !isLacking(Fibre)) << "whoever is left to gather takes the log first";

    Give(Log);
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    const player::CraftBlueprintAsset& plank = *The<player::ItemsDatabase>().BlueprintItems().at(102050);
    for (int order = 0; order < orders.QueueMaxSize(); order++)
        orders.Add(plank, 1);
    Give(Bone, 8);
    Pass(1);
    EXPECT_EQ(Task(), "bone-axe waits");
    EXPECT_EQ(Said(), "At the wooden workbench nothing more fits in. Fetch what is done, then make this: Bone axe");
    for (const player::CraftQueue::Order& order : orders.GetAllList())
        orders.Remove(*order);
    Pass(1);
    EXPECT_EQ(Task(), "bone-axe");
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(Recipe + 1), 1); // a finer one
    Manager().CurrentQuest->Deactivate();
    Pass(1);
    EXPECT_EQ(Task(), "bone-axe waits") << "other tasks come first";
    EXPECT_EQ(Said(), "At the wooden workbench: Bone axe, in the making. Fetch what is done there");
    orders.QuickFinishCurrent();
    Pass(1);
    EXPECT_EQ(Task(), "bone-axe");
    EXPECT_EQ(Said(), "At the wooden workbench: Bone axe ready to collect");
    EXPECT_EQ(core::Game().Quests->Goal().Get(), &bench) << "the hand goes there";
    DestroyNow(bench);
}

TEST_F(Guide, WhatIsReadySaysHowGoodItIs)
{
    constexpr int Log = 20040;
    LeaveOnly(21);
    const auto& things = The<player::ItemsDatabase>().Items();
    const auto better = std::ranges::find_if(things, [](const auto& each) { return each.second->GetRarity() == player::ItemRarity::Rare && !each.second->IsStackable(); });
    ASSERT_NE(better, things.end());
    EXPECT_TRUE(SpellReady(*better->second, 1).ends_with("\u00A0II"));
    EXPECT_EQ(SpellReady(*things.at(Log), 12), "12 logs");
}

// He lacks something else: nobody fetches an axe for planks without a word.
TEST_F(Guide, AToolAtABenchSaysThatItIsForThat)
{
    constexpr int BoneAxeRecipe = 103020, Log = 20040;
    LeaveOnly(21);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    for (const player::ItemPtr& axe : core::Game().Inventory->FindItemsInAllStorages([](const player::InventoryItem& item) { return dynamic_cast<const player::ToolItemAsset*>(&item.ItemAsset()); }))
        axe->SetAmount(0);
    SceneObject& bench = AddBench(WoodBench);
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(BoneAxeRecipe), 1);
    const player::ItemAsset& log = *The<player::ItemsDatabase>().Items().at(Log);
    EXPECT_EQ(ToolFor(log).Line, ". At the wooden workbench you can soon fetch the tool for it: Bone axe");
    orders.QuickFinish();
    EXPECT_EQ(ToolFor(log).Line, ". At the wooden workbench you can fetch the tool for it: Bone axe");
    DestroyNow(bench);
}

TEST_F(Guide, WhileABenchWorksOneGetsTheRest)
{
    constexpr int PlankRecipe = 102050, Log = 20040, Plank = 20050, Bone = 20060, StoneAxe = 30010;
    LeaveOnly(21);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    Give(StoneAxe);
    SceneObject& bench = AddBench(WoodBench);
    bench.Get<interaction::BenchInteractionController>()->Queue()->Add(*The<player::ItemsDatabase>().BlueprintItems().at(PlankRecipe), 1);
    const auto& items = The<player::ItemsDatabase>().Items();
    EXPECT_EQ(AdviceOn({{items.at(Plank), 1}}).Line, ". At the wooden workbench you can soon fetch 1 plank");
    EXPECT_EQ(AdviceOn({{items.at(Plank), 1}, {items.at(Bone), 3}}).Line, ". All animals have bones, large ones the most. On the map: Quiet forest");
    Give(Log, 20);
    EXPECT_EQ(AdviceOn({{items.at(Plank), 3}}).Line, ". At the wooden workbench you can make them") << "one is ordered";
    EXPECT_EQ(SayReady({{items.at(Plank), 1}}), "");
    bench.Get<interaction::BenchInteractionController>()->Queue()->QuickFinish();
    EXPECT_EQ(SayReady({{items.at(Plank), 1}}), ". At the wooden workbench you can fetch 1 plank");
    DestroyNow(bench);

    constexpr int Furnace = 110560, IronRecipe = 102110, Steel = 20140, Coal = 20130, SteelPick = 30090;
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(60);
    Give(SteelPick);
    SceneObject& furnace = AddBench(Furnace);
    furnace.Get<interaction::BenchInteractionController>()->Queue()->Add(*The<player::ItemsDatabase>().BlueprintItems().at(IronRecipe), 68);
    EXPECT_EQ(AdviceOn({{items.at(Steel), 34}}).Line, ". The old mine has coal (34 more) for that") << "meanwhile";
    Give(Coal, 68);
    EXPECT_EQ(AdviceOn({{items.at(Steel), 34}}).Line, ". At the furnace you can soon fetch 68 iron bars");
    EXPECT_FALSE(AdviceOn({{items.at(Steel), 80}}).IsInTheMaking) << "those are too few";
    DestroyNow(furnace);
}

// He may never have seen fibre.
TEST_F(Guide, WordsTellOfAllThatHeHasNoneOf)
{
    constexpr int Bow = 17, Fibre = 20030, StoneAxe = 30010;
    LeaveOnly(Bow);
    SceneObject& bench = AddBench(WoodBench);
    Give(StoneAxe);
    KeyAt(5);
    EXPECT_EQ(Said(), "For a hunting bow you still need 16 logs and 32 fibre. A bare tree at home gives logs. Fibre comes from tall grass");
    Give(Fibre);
    KeyAt(5);
    EXPECT_EQ(Said(), "For a hunting bow you still need 16 logs and 31 fibre. A bare tree at home gives logs");
    DestroyNow(bench);
}

// Whoever lacks much in long words still reads where to go.
TEST_F(Guide, LongWordsKeepWhereToGo)
{
    constexpr int Bones = 8, Planks = 14;
    const std::string missing = Format("{0} Bretter und {1} Knochen", Planks, Bones);
    ComeTo(0);
    Manager().Tip().SetLocalizedKey({"quest.night.missing", missing + ". Ein kahler Baum zu Hause gibt ganz lange Baumstämme (noch 28) für Bretter, die du brauchst", "4"});
    EXPECT_TRUE(Said().ends_with("Ein kahler Baum zu Hause gibt ganz lange Baumstämme")) << Said();
    const std::string way = ". On the map: Dark forest";
    Manager().Tip().SetLocalizedKey({.Key = "quest.night.missing", .Changing = missing + ". Alle Tiere haben Knochen, große am meisten, und kleine auch einige" + way, .About = "4", .Place = core::StageIDs::Forest2});
    EXPECT_TRUE(Said().ends_with(missing + way)) << Said();
}

// Down to what is gathered, and only to a place that has it now.
TEST_F(Guide, WordsTellWhereThingsCanBeHadNow)
{
    constexpr int StoneAxe = 30010, Stone = 20020, Bone = 20060, Log = 20040, Plank = 20050, Scrap = 20080, Ore = 20100, Coal = 20130, Parts = 20150, Alloy = 20180, AlloyOre = 20170, SteelPick = 30090;
    LeaveOnly(21);
    EXPECT_EQ(SourceOf({{The<player::ItemsDatabase>().Items().at(Log), 9}}).Line, "The tool for it is in a chest at home: Stone axe. A bare tree at home gives logs");
    Give(StoneAxe);
    auto says = [](int level, const std::vector<std::pair<int, int>>& things) {
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(level);
        std::vector<player::Ingredient> needed;
        for (auto [id, count] : things)
            needed.push_back({The<player::ItemsDatabase>().Items().at(id), count});
        return SourceOf(needed).Line;
    };
    EXPECT_EQ(says(60, {{Alloy, 34}}), "For this you need: Steel pick. A bare tree at home gives logs (40 more) for that. The stone waste has alloy ore (102 more) and coal (102 more) for that");
    Give(SteelPick);
    EXPECT_EQ(says(60, {{Alloy, 34}}), "The stone waste has alloy ore (102 more) and coal (102 more) for that");
    EXPECT_EQ(says(9, {{Ore, 4}}), "The Red forest has iron ore, from level 12 on");
    EXPECT_EQ(says(9, {{Parts, 4}}), "The settlement has machine parts, from level 23 on") << "they can't be made for long";
    Give(Coal, 102), Give(AlloyOre, 96);
    EXPECT_EQ(says(60, {{Alloy, 34}}), "The stone waste has alloy ore (6 more) for that");
    EXPECT_EQ(says(5, {{Plank, 9}}), "A bare tree at home gives logs (18 more) for that");
    for (const Ref<interaction::ResourceInteractionController>& tree : FindAll<interaction::ResourceInteractionController>())
        tree->DamageableElement()->Health().SetCurrentValue(0);
    EXPECT_EQ(says(5, {{Plank, 9}, {Bone, 3}}), "The Dark forest has logs (18 more) to make planks");
    EXPECT_EQ(says(3, {{Plank, 9}}), "The Dark forest has logs (18 more) for that, from level 4 on");
    EXPECT_EQ(says(3, {{Plank, 9}, {Bone, 3}}), "All animals have bones, large ones the most. On the map: Quiet forest") << "that can be done now";
    EXPECT_EQ(says(3, {{Stone, 3}}), "No stones to gather here. On the map: Quiet forest");
    SetDeviceTime(DateTime::Of(2031, 4, 5, 23, 58));
    EXPECT_EQ(says(3, {{Stone, 3}}), "New stones grow here in 2 min, while you are away. On the map: Quiet forest");
    Give(Log, 18);
    EXPECT_EQ(says(5, {{Plank, 9}}), "At the wooden workbench you can make them");
    EXPECT_EQ(says(5, {{Plank, 1}}), "At the wooden workbench you can make it");
    EXPECT_EQ(SourceOf({{The<player::ItemsDatabase>().Items().at(Plank), 9}}, true).Line, "At the wooden workbench you can make 9 planks") << "not the scrap that he lacks, too";
    EXPECT_EQ(says(6, {{Scrap, 20}}), "The gas station has scrap");
    save::LocationsDb::AddRecord(int(save::DatabaseLocation::GasStation), 1, The<core::TimeManager>().Time());
    Pass(0.1f);
    EXPECT_EQ(says(6, {{Scrap, 20}}), "The Dark forest has scrap") << "he has just been there";
    auto& places = const_cast<config::MapModel&>(*The<config::RemoteConfig>().Map.Get()).Locations;
    const auto all = places;
    std::erase_if(places, [](const auto& place) { return place.StageId != int(core::StageIDs::GasStation); });
    EXPECT_EQ(says(6, {{Scrap, 20}}), "The gas station has scrap, again in 60 min");
    places = all;
}

TEST_F(Guide, WhoeverNeedsMuchLeatherGoesWhereThereIsEnough)
{
    constexpr int Leather = 20070;
    LeaveOnly(21);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(6);
    auto placeFor = [leather = The<player::ItemsDatabase>().Items().at(Leather)](int count) { return SourceOf({{leather, count}}).Place; };
    EXPECT_EQ(placeFor(20), core::StageIDs::Forest2) << "the gas station has only a little, in its boxes";
    EXPECT_EQ(placeFor(3), core::StageIDs::Forest1);
    LeaveForTheMap();
    EXPECT_EQ(placeFor(3), core::StageIDs::Forest1);
    EXPECT_EQ(placeFor(20), core::StageIDs::Forest2) << "for that, the place that he was told has too little";
}

TEST_F(Guide, WhatStillStandsHereIsNotSaidToBeGone)
{
    constexpr int Branch = 20010, Stone = 20020, Fibre = 20030;
    LeaveOnly(21);
    const auto& items = The<player::ItemsDatabase>().Items();
    for (const Ref<interaction::ResourceInteractionController>& each : FindAll<interaction::ResourceInteractionController>())
        if (each->ModelContainer()->GetElement<interaction::ItemAssetProviderInteractionModelElement>()->ItemAsset.GetId() != Fibre)
            each->DamageableElement()->Health().SetCurrentValue(0);
    EXPECT_EQ(SourceOf({{items.at(Branch), 18}, {items.at(Stone), 23}, {items.at(Fibre), 27}}).Line, "Fibre comes from tall grass");
}

// Both take planks: who collects for one isn't sent for the other.
TEST_F(Guide, WhatIsBegunGoesOnAsking)
{
    constexpr size_t WaterFilter = 28, Fifth = 56;
    LeaveOnly(WaterFilter, Fifth);
    The<run::GameEngine>().BunkerManager()->LevelAttribute().SetCurrentValue(3);
    EXPECT_EQ(KeyAt(2), "quest.night.missing");
    const std::string other = "quest.water-filter.await";
    EXPECT_EQ(KeyAt(16), other) << "nothing is gathered yet";
    EXPECT_EQ(KeyAt(2), "quest.night.missing");
    for (const auto& [item, count] : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(item->GetId());
    EXPECT_EQ(KeyAt(16), "quest.night.missing");
}

// What he has just got all for comes first, before the night that would spend it.
class Homecoming : public Guide
{
protected:
    // Whoever has all for that task comes home, and then has all for the night, too.
    static std::string KeyAfter(const char* own)
    {
        const player::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
        auto give = [](const std::vector<player::Ingredient>& things) {
            for (const player::Ingredient& thing : things)
                Give(thing.Item->GetId(), thing.Count);
        };
        The<run::GameEngine>().BunkerManager()->LevelAttribute().SetCurrentValue(3);
        KeyAt(16);
        give(Manager().FirstIncompleteQuest->Behaviour()->Spends());
        EXPECT_EQ(KeyAt(16), own);
        Manager().SetVisible(false), Manager().SetVisible(true); // another place
        give(OrderOf(lift).GetModel().GetReceipt());
        return KeyAt(16);
    }
};
TEST_F(Homecoming, WhatOneCameForIsDoneFirst)
{
    LeaveOnly(30, 56);
    EXPECT_EQ(KeyAfter("quest.radio.tip"), "quest.radio.tip");
}
TEST_F(Homecoming, TheNightWaitsForWhatWouldLoseItsParts)
{
    LeaveOnly(28, 56);
    EXPECT_EQ(KeyAfter("quest.water-filter.tip"), "quest.water-filter.tip");
}
TEST_F(Homecoming, TheLiftKeepsWhatItWaitsFor)
{
    LeaveOnly(28, 56);
    player::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
    lift.LevelAttribute().SetCurrentValue(3);
    EXPECT_EQ(KeyAt(2), "quest.night.missing");
    for (const player::Ingredient& thing : OrderOf(lift).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    EXPECT_EQ(KeyAt(2), "quest.night.tip");
    EXPECT_EQ(KeyAt(16), "quest.night.tip");
}

// Who collects for one task isn't sent elsewhere by another that can be done here and now.
TEST_F(Guide, ATaskStaysUntilItIsDone)
{
    constexpr int Bone = 20060, Cloth = 20120;
    struct Case { size_t task, errand; int level, errandsLevel, part; const char *words, *errandsWords; };
    LeaveOnly(21);
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds");
    ASSERT_TRUE(core::Game().Enemys->Pop(core::StringPoolIdentifier("wolf-2"), {12, 0, 12}, {}));
    for (const Case& each : {Case{21, 84, 6, 7, Bone, "quest.bone-axe.await", "quest.hunt-wolf.tip"}, {45, 61, 19, 23, Cloth, "quest.hiking-pack.await", "quest.see-settlement.tip"}})
        for (bool isBegun : {false, true})
        {
            std::string done(200, '1');
            done[each.task] = done[each.errand] = '0';
            Player().SetString(PP::QUESTS, done);
            AskAnew();
            if (isBegun)
                Give(each.part);
            EXPECT_EQ(KeyAt(each.level), each.words);
            EXPECT_EQ(KeyAt(each.errandsLevel), isBegun ? each.words : each.errandsWords);
        }
}
TEST_F(Guide, TheLastTaskEndsWithAWord)
{
    constexpr int Bow = 17;
    LeaveOnly(Bow);
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds");
    Pass(1);
    const Ref<SceneObject> wolf = core::Game().Enemys->Pop(core::StringPoolIdentifier("wolf-2"), actors::PlayerController::Current().Object().Position() + Vector3{2, 0, 0}, {});
    Pass(1);
    Give(30221);
    Pass(1);
    EXPECT_FALSE(core::Game().Quests->IsAllQuestsCompleted()) << "nobody reads it in a fight";
    DestroyNow(*wolf);
    Pass(3);
    EXPECT_TRUE(core::Game().Quests->IsAllQuestsCompleted());
    EXPECT_TRUE(IsTold(ui::Localization::Get("notify.ui.tasks_done")));
}

// A later task doesn't spend what an earlier one collects.
TEST_F(Guide, NobodyIsAskedForAWallOutOfTheLiftsBars)
{
    constexpr size_t Twentieth = 62, StoneWall = 75;
    constexpr int IronBar = 20110, Stone = 20020, Plank = 20050;
    LeaveOnly(Twentieth, StoneWall);
    LeadLiftTo(16);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(20);
    Give(Stone, 60), Give(Plank, 20), Give(IronBar, 10);
    Pass(1);
    EXPECT_EQ(Task(), "win-night-20 waits");
    Give(IronBar, 10);
    AskAnew();
    Pass(1);
    EXPECT_EQ(Task(), "stone-wall") << "enough is left";
}

TEST_F(Guide, NobodyIsAskedForASpearOutOfTheBenchsBranches)
{
    constexpr int Bench = 14, Spear = 70, Branch = 20010, Stone = 20020, Fibre = 20030;
    LeaveOnly(Bench, Spear);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(4);
    Give(Branch, 20), Give(Stone, 40), Give(Fibre, 40);
    Pass(1);
    EXPECT_EQ(Task(), "bench waits");
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->GoalOnMap(), core::StageIDs::Main) << "they lie here";
    GatherAll();
    Pass(1);
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->GoalOnMap(), core::StageIDs::Forest1) << "none is left here";
    Give(Branch, 40);
    Pass(1);
    EXPECT_EQ(Task(), "bench");
}
// What comes before it in the chain may take them, when the lift gets its iron by it.
TEST_F(Guide, TheLiftsScrapIsForTheFurnaceButNotForADoor)
{
    constexpr size_t Door = 20, Furnace = 33, Fifteenth = 77;
    constexpr int Stone = 20020, Log = 20040, Plank = 20050, Scrap = 20080;
    LeaveOnly(Door, Furnace, Fifteenth);
    LeadLiftTo(13);
    Give(Scrap, 30), Give(Plank, 10);
    EXPECT_EQ(KeyAt(5), "quest.night.missing");
    EXPECT_EQ(KeyAt(12), "quest.night.missing");
    Give(Stone, 60), Give(Log, 20);
    EXPECT_EQ(KeyAt(12), "quest.furnace.tip");
}

// Elsewhere one is rather told what waits at home than what takes more experience.
TEST_F(Guide, ANightThatCanBeginIsNotForgottenOnTheWay)
{
    constexpr size_t Stove = 51, Fifth = 56;
    LeaveOnly(Stove, Fifth);
    LeadLiftTo(4);
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    EXPECT_EQ(KeyAt(22), "quest.night.tip");
    const auto home = std::exchange(core::Game().StageManager, nullptr);
    Manager().SetVisible(false), Manager().SetVisible(true);
    Pass(1);
    core::Game().StageManager = home;
    Manager().Tip().Object().SetActive(true);            // he is nowhere, where it isn't shown
    EXPECT_EQ(Manager().Tip().Object().GetInChildren<Label>()->Key(), "quest.night.all_there");
}

// Who comes home to saw the lift's planks does that first.
TEST_F(Guide, WhatCanBeMadeForTheAwaitedOneComesFirst)
{
    constexpr size_t Fifth = 56, Spear = 70;
    constexpr int Log = 20040, Branch = 20010, Stone = 20020, Fibre = 20030, Bone = 20060, Leather = 20070, StoneAxe = 30010;
    LeaveOnly(Fifth, Spear);
    LeadLiftTo(4);
    GatherAll();
    SceneObject& bench = AddBench(WoodBench);
    Give(Bone, 10), Give(Leather, 10), Give(StoneAxe);
    EXPECT_EQ(KeyAt(6), "quest.night.missing");
    Give(Branch, 10), Give(Stone, 8), Give(Fibre, 6);
    AskAnew();
    EXPECT_EQ(KeyAt(6), "quest.spear.tip") << "the night's logs lie elsewhere";
    Give(Log, 60);
    AskAnew(Fifth);
    EXPECT_EQ(KeyAt(6), "quest.night.missing");
    DestroyNow(bench);
}

// Who stands there in his shirt hears of his clothes first.
TEST_F(Guide, WhoFellIsToldToFetchHisThings)
{
    constexpr size_t Fifth = 56, Fetch = 120;
    constexpr int Coat = 40320, Cap = 40110;
    LeaveOnly(Fifth, Fetch);
    LeadLiftTo(4);
    EXPECT_EQ(KeyAt(6), "quest.night.missing");
    player::IItemsRepository& all = The<player::PlayerManager>().Inventory().PermanentRepository();
    player::ContainerModel& things = all.AddContainer<player::ContainerModel>(20, player::ContainerType::Corp);
    int count = 1;
    things.InstantiateItem(*The<player::ItemsDatabase>().Items().at(Coat), count);
    Player().SetString(PP::PLAYER_CORP_UUID, things.UUID().ToText());
    Player().SetFloat(PP::PLAYER_CORP_LOCATION, float(core::StageIDs::Forest3));
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    EXPECT_EQ(KeyAt(6), "quest.fetch-things.tip") << "the night can wait";
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->GoalOnMap(), core::StageIDs::Forest3);
    player::Inventory& worn = The<player::PlayerManager>().Inventory();
    worn.InstantiateItem(*The<player::ItemsDatabase>().Items().at(Cap), 1, 1, true);
    EXPECT_EQ(KeyAt(6), "quest.fetch-things.tip") << "a cap isn't a coat";
    for (int cell = 1; cell < 4; cell++)
        things.InstantiateItem(cell, *The<player::ItemsDatabase>().Items().at(Coat));
    worn.InstantiateItem(*The<player::ItemsDatabase>().Items().at(Coat), 1, 1, true);
    EXPECT_EQ(KeyAt(6), "quest.night.tip") << "he can't wear four coats";
    worn.Equipment().DestroyItem(int(player::EquipmentSlot::Body));
    EXPECT_EQ(KeyAt(6), "quest.fetch-things.tip");
    for (int cell = 0; cell < 4; cell++)
        things.DestroyItem(cell);
    EXPECT_EQ(KeyAt(6), "quest.night.tip");
    Player().SetString(PP::PLAYER_CORP_UUID, "");
}
TEST_F(Guide, WhoFellFetchesHisThingsBeforeWhatABenchHasMade)
{
    constexpr size_t Plank = 15, Fetch = 120;
    constexpr int PlankRecipe = 102050, Club = 30010;
    LeaveOnly(Plank, Fetch);
    SceneObject& bench = AddBench(WoodBench);
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    KeyAt(4);
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(PlankRecipe), 1);
    orders.QuickFinish();
    ASSERT_EQ(KeyAt(4), "quest.made");
    player::ContainerModel& things = The<player::PlayerManager>().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(20, player::ContainerType::Corp);
    int count = 1;
    things.InstantiateItem(*The<player::ItemsDatabase>().Items().at(Club), count);
    Player().SetString(PP::PLAYER_CORP_UUID, things.UUID().ToText());
    Player().SetFloat(PP::PLAYER_CORP_LOCATION, float(core::StageIDs::Home));
    EXPECT_EQ(KeyAt(4), "quest.fetch-things.tip");
    Pass(2);
    EXPECT_EQ(KeyAt(4), "quest.fetch-things.tip") << "it stays so";
    things.DestroyItem(0);
    EXPECT_EQ(KeyAt(4), "quest.made");
    Player().SetString(PP::PLAYER_CORP_UUID, "");
    DestroyNow(bench);
}

// What a bench has made is fetched, not made again.
TEST_F(Guide, WordsLeadToWhatLiesAtABench)
{
    constexpr int Bed = 25, Plank = 102050;
    LeaveOnly(Bed);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(10);
    Give(20030, 60), Give(20070, 8), Give(20050, 17);    // only planks are missing
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(109520), {5, 0, 0}));
    house.PlaceCurrentPrefab(false, true);
    Pass(1);
    player::CraftQueue& orders = *Find<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(Plank), 3);
    Pass(1);
    EXPECT_TRUE(Said().ends_with(" At the wooden workbench you can soon fetch 3 planks")) << Said();
    orders.BoostQueue(TimeSpan::FromSeconds(6));
    Pass(1);
    EXPECT_TRUE(orders.IsDone());
    EXPECT_TRUE(Said().ends_with(" At the wooden workbench you can soon fetch 3 planks")) << "nobody comes for one: " << Said();
    orders.QuickFinishCurrent();
    Pass(1);
    const std::string words = " At the wooden workbench you can fetch 3 planks";
    EXPECT_TRUE(Said().ends_with(words)) << Said();
    player::Mail& mail = core::Game().Inventory->Mail();
    mail.AddResources(*The<player::ItemsDatabase>().Items().at(20050), 8);
    Manager().FirstIncompleteQuest->UpdateText();
    EXPECT_TRUE(Said().ends_with(" In the shop, under “Mail”, you can fetch 8 planks")) << Said();
    mail.GetItems().front()->SetAmount(0);
    const auto here = std::exchange(core::Game().StageManager, nullptr); // far from home
    Manager().Tip().SetLocalizedKey({});
    Manager().FirstIncompleteQuest->UpdateText();
    EXPECT_TRUE(Said().ends_with(words)) << Said();
    core::Game().StageManager = here;
}

// Iron bars that lie ready also help whoever lacks steel.
TEST_F(Guide, WordsLeadToPartsThatLieAtABench)
{
    constexpr int Steel = 48, Furnace = 110560, IronBar = 102110;
    LeaveOnly(Steel);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(24);
    SceneObject& bench = AddBench(Furnace);
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(IronBar), 2);
    orders.QuickFinishCurrent();
    Pass(1);
    EXPECT_TRUE(Said().ends_with(" At the furnace you can fetch 2 iron bars")) << Said();
    EXPECT_EQ(Manager().FirstIncompleteQuest->Behaviour()->Way(), &bench);
    DestroyNow(bench);
}

TEST_F(Guide, WhatLiesReadyIsNotMissing)
{
    constexpr int Crossbow = 43, Furnace = 110560, WeaponBench = 110570, IronRecipe = 102110, PlankRecipe = 102050, Log = 20040, Plank = 20050, Iron = 20110, Cloth = 20120;
    LeaveOnly(Crossbow);
    AddBench(WeaponBench);
    SceneObject& furnace = AddBench(Furnace);
    Give(Log, 24), Give(Cloth, 24);
    player::CraftQueue& orders = *furnace.Get<interaction::BenchInteractionController>()->Queue();
    auto smelt = [&](int bars) {
        orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(IronRecipe), bars);
        orders.QuickFinishCurrent();
        KeyAt(19);
        return Said();
    };
    EXPECT_EQ(smelt(12), "For a crossbow you still need 20 iron bars and 8 logs. At the furnace you can fetch 12 iron bars");
    EXPECT_EQ(smelt(8), "Crossbow: the rest is done. At the furnace you can fetch 20 iron bars");
    SceneObject& bench = AddBench(WoodBench);
    bench.Get<interaction::BenchInteractionController>()->Queue()->Add(*The<player::ItemsDatabase>().BlueprintItems().at(PlankRecipe), 17);
    const auto& items = The<player::ItemsDatabase>().Items();
    EXPECT_EQ(SpellLeft({{items.at(Plank), 7}, {items.at(Iron), 20}}), std::vector<std::string>{"7 planks (in the making)"});
    DestroyNow(bench);
    for (int club = 0; club < 60; club++)
        Give(30010);
    KeyAt(19);
    EXPECT_NE(Said().find("At the furnace you can fetch 20 iron bars. Your bag is full"), std::string::npos) << Said();
    DestroyNow(furnace);
}

// "12 iron bars" and "4 logs", by their names.
static std::map<std::string, int> AmountsIn(const std::string& text)
{
    static const std::regex amount("([0-9]+) ([a-z ]+?)(?=,| and |\\.|$)");
    std::map<std::string, int> amounts;
    for (std::sregex_iterator each(text.begin(), text.end(), amount), end; each != end; ++each)
        amounts[(*each)[2]] = std::stoi((*each)[1]);
    return amounts;
}
// With nothing, with half of what it takes, with all that isn't made while that lies at a bench, and with all.
TEST_F(Guide, NoTaskContradictsItself)
{
    constexpr int Furnace = 110560;
    enum Bag { Empty, Half, RestAtBench, Full, Count };
    const std::string everything = "You have everything for this: ", done = ": the rest is done. ", fetch = "you can fetch ";
    ComeTo(1);
    core::Game().Quests->SetQuestsActive(false);
    SceneObject& bench = AddBench(Furnace);
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    player::ContainerModel& box = core::Game().Inventory->PermanentRepository().AddContainer<player::ContainerModel>(100, player::ContainerType::Storage);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    int complete = 0, fetched = 0;
    auto prepare = [&](const UseRecipeQBehaviour& task, int bag) {
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(task.FromLevel());
        for (const player::ItemPtr& item : core::Game().Inventory->FindItemsInAllStorages([](const player::InventoryItem&) { return true; }))
            item->SetAmount(0);
        while (!orders.GetAllList().empty())
            orders.Remove(*orders.GetAllList().front());
        for (const player::Ingredient& part : task.Spends())
        {
            const auto recipe = std::ranges::find_if(recipes, [&](const auto& each) { return &each.second->GetTarget() == part.Item; });
            if (bag == RestAtBench && recipe != recipes.end())
                orders.Add(*recipe->second, part.Count), orders.QuickFinishCurrent();
            else if (int count = bag == Empty ? 0 : bag == Half ? part.Count / 2 : part.Count; count > 0)
                box.InstantiateItem(*part.Item, count);
        }
    };
    for (const Ref<QuestBehaviour>& each : Manager().Object().GetAllInChildren<QuestBehaviour>(true))
        for (int bag = Empty; bag < Count; bag++)
        {
            auto* task = dynamic_cast<UseRecipeQBehaviour*>(each.Get());
            if (!task)
                continue;
            prepare(*task, bag);
            task->CanBegin();
            task->SetText();
            const std::string said = Manager().Tip().Object().GetAllInChildren<Label>(true).front()->PlainText();
            SCOPED_TRACE(task->Object().Name() + ": " + said);
            const size_t way = said.find(fetch);
            const std::map<std::string, int> needed = AmountsIn(said.substr(0, said.find(". "))), ready = AmountsIn(way == said.npos ? "" : said.substr(way));
            complete += said.starts_with(everything), fetched += !ready.empty();
            EXPECT_TRUE(!said.starts_with(everything) || said.find(". ") == said.npos) << "nothing is left to do for it";
            EXPECT_EQ(said.find(done) == said.npos, ready.empty() || !needed.empty()) << "what is done can be fetched";
            for (const auto& [thing, count] : ready)
                EXPECT_TRUE(!needed.contains(thing) || needed.at(thing) > count) << "that isn't missing";
        }
    EXPECT_GT(complete, 30);
    EXPECT_GT(fetched, 30);
    DestroyNow(bench);
}

// What the furnace makes counts for the lift as if he had it.
TEST_F(Guide, TheLiftGetsWhatTheFurnaceMakes)
{
    constexpr int Twentieth = 62, Furnace = 110560, IronRecipe = 102110, IronBar = 20110;
    LeaveOnly(Twentieth);
    LeadLiftTo(16);
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(21);
    const player::ItemAsset& iron = *The<player::ItemsDatabase>().Items().at(IronBar);
    const std::vector<player::Ingredient> taken = StillTaken(OrderOf(*The<run::GameEngine>().BunkerManager())), spent{{&iron, 16}};
    for (const player::Ingredient& each : taken)
        Give(each.Item->GetId(), each.Count);
    const int wanted = std::ranges::find(taken, &iron, &player::Ingredient::Item)->Count;
    Give(IronBar, 16 - wanted);
    Pass(1);
    EXPECT_EQ(Task(), "win-night-20");
    EXPECT_NE(LackAfter(spent), "");
    SceneObject& furnace = AddBench(Furnace);
    player::CraftQueue& orders = *furnace.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(IronRecipe), wanted);
    EXPECT_NE(LackAfter(spent), "") << "all was ready, and then he has to wait";
    const player::Ingredient other = *std::ranges::find_if(taken, [&](const player::Ingredient& each) { return each.Item != &iron; });
    player::SpendAtHand(std::array{other});
    EXPECT_EQ(LackAfter(spent), "");
    Give(other.Item->GetId(), other.Count);
    EXPECT_EQ(SayWhereFrom({&iron, 2}), Format("At the furnace you can soon fetch {0} iron bars", wanted));
    for (const player::ItemPtr& bars : core::Game().Inventory->FindItemsInAllStorages([&](const player::InventoryItem& each) { return &each.ItemAsset() == &iron; }))
        bars->SetAmount(0);
    Pass(1);
    EXPECT_EQ(Task(), "win-night-20 waits") << "he has spent them";
    orders.QuickFinish();
    Pass(1);
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->Marked().Get(), &furnace) << Said();
    DestroyNow(furnace);
}

// Nobody is led to a button that only says that there is no room.
TEST_F(Guide, AFullBagComesBeforeWhatGoesIntoIt)
{
    constexpr int Spear = 70;
    LeaveOnly(Spear);
    KeyAt(6);
    auto& task = dynamic_cast<CraftItemQBehaviour&>(*Manager().CurrentQuest->Behaviour());
    for (const player::Ingredient& part : The<player::ItemsDatabase>().GetIngredientAmount(*task.Blueprints().front()))
        Give(part.Item->GetId(), part.Count + 1);
    Pass(1);
    ASSERT_EQ(Task(), "spear");
    EXPECT_EQ(Pointed(), "btnCraft");
    for (int club = 0; club < 60; club++)
        Give(30010);
    Pass(1);
    EXPECT_EQ(Task(), "spear");
    EXPECT_EQ(Said(), "Your bag is full. Make room for this: Spear");
    EXPECT_EQ(Pointed(), "");
}

// In a fight nobody finds them there.
TEST_F(Guide, WhoeverHasBandagesOnlyInHisBagIsLedToABelt)
{
    constexpr int RopeBelt = 139, Spear = 70, Fibre = 20030, Bandage = 10210;
    LeaveOnly(RopeBelt, Spear);
    KeyAt(6);
    Give(Fibre, 20);
    Pass(1);
    EXPECT_EQ(Task(), "spear waits") << "he has nothing to hang there";
    Give(Bandage, 2);
    Pass(1);
    EXPECT_EQ(Task(), "rope-belt");
    EXPECT_EQ(Pointed(), "btnCraft");
    Give(60110);
    Pass(1);
    EXPECT_EQ(Task(), "spear waits");
}

// What fills it is what the lift waits for.
TEST_F(Guide, AFullBagIsEmptiedIntoTheLift)
{
    constexpr size_t Fifth = 56;
    LeaveOnly(Fifth);
    LeadLiftTo(4);
    const auto& receipt = OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt();
    Give(receipt.front().Item->GetId(), receipt.front().Count);
    for (int club = 0; club < 60; club++)
        Give(30010);
    Pass(1);
    const std::string load = "Your bag is full. Load the lift with what you have for it", store = "Your bag is full. First put something into a chest at home";
    EXPECT_TRUE(Said().ends_with(load)) << Said();
    player::Inventory& things = The<player::PlayerManager>().Inventory();
    auto& chest = things.PermanentRepository().AddContainer<player::ContainerModel>(2, player::ContainerType::Storage);
    chest.Swap(0, things.Pockets(), 0);
    Give(30010);
    Pass(1);
    EXPECT_TRUE(Said().ends_with(store)) << "what lies in a chest doesn't fill it" << Said();
}

// Else a single piece would keep the place that what he makes needs.
TEST_F(Guide, WhatIsSpentFreesTheBag)
{
    constexpr int Bench = 14, Branch = 20010;
    LeaveOnly(Bench);
    Give(Branch, 8);
    player::Inventory& things = The<player::PlayerManager>().Inventory();
    auto& chest = things.PermanentRepository().AddContainer<player::ContainerModel>(2, player::ContainerType::Storage);
    chest.InstantiateItem(0, *The<player::ItemsDatabase>().Items().at(Branch), 7);
    const std::vector<player::Ingredient> parts{{The<player::ItemsDatabase>().Items().at(Branch), 9}};
    EXPECT_TRUE(player::FreesRoom(parts));
    player::SpendAtHand(parts);
    EXPECT_EQ(player::CountCarried(Branch), 0);
    EXPECT_EQ(player::CountOwned(Branch), 6);
    Give(Branch, 10);
    EXPECT_FALSE(player::FreesRoom(parts));
    player::SpendAtHand(parts);
    EXPECT_EQ(player::CountCarried(Branch), 7) << "nothing of it frees a place: the smallest stack goes first";
}

TEST_F(Guide, AFullBagIsEmptiedBeforeOneLeavesForMore)
{
    constexpr int Bench = 14, Branch = 20010;
    LeaveOnly(Bench);
    GatherAll();
    Give(Branch, 20);
    EXPECT_EQ(KeyAt(5), "quest.bench.await");
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->GoalOnMap(), core::StageIDs::Forest1);
    for (int club = 0; club < 60; club++)
        Give(30010);
    Pass(1);
    EXPECT_TRUE(Said().ends_with("Your bag is full. First put something into a chest at home")) << Said();
    auto isBelow = [](const char* words) {
        Manager().Tip().SetAside(words);
        return std::ranges::any_of(Manager().Tip().Object().GetAllInChildren<Label>(), [&](const Ref<Label>& each) { return each->PlainText() == words; });
    };
    EXPECT_TRUE(isBelow("Planks in the making"));
    for (const char* answer : {"notify.ui.no_space", "notify.ui.auto_harvest_problem.no_space"})
        EXPECT_FALSE(isBelow(ui::Localization::Get(answer).c_str())) << "he reads that already";
}

// At home he hears once how a box helps; opening one before that doesn't count.
TEST_F(Guide, TheFirstFullBagIsUnloaded)
{
    constexpr int Bench = 14, Unload = 134, Club = 30110;
    LeaveOnly(Bench, Unload);
    interaction::BaseInteractionInfo opened(nullptr, "", nullptr);
    auto open = [&] {
        for (const Ref<interaction::StorageInteractionController>& each : FindAll<interaction::StorageInteractionController>())
            opened.AddElement(interaction::ContainerInfoElement{each->Container()});
        core::Game().Quests->PostQuestTrigger(QuestTriggerType::GameObjectInteract, {.Info = &opened});
        Pass(1);
    };
    open();
    EXPECT_EQ(KeyAt(5), "quest.bench.await");
    player::Inventory& bags = The<player::PlayerManager>().Inventory();
    while (!bags.IsFull())
        Give(Club);
    EXPECT_EQ(KeyAt(5), "quest.unload.tip");
    bags.Pockets().DestroyItem(1);
    EXPECT_EQ(KeyAt(5), "quest.bench.await") << "he has made room himself";
    Give(Club);
    EXPECT_EQ(KeyAt(5), "quest.unload.tip");
    open();
    EXPECT_EQ(KeyAt(5), "quest.bench.await");
}

// The last fibre goes with the others.
TEST_F(Guide, ABagIsNotFullForWhatItStillTakes)
{
    constexpr int Bench = 14, Branch = 20010, Stone = 20020, Fibre = 20030;
    LeaveOnly(Bench);
    GatherAll();
    Give(Branch, 24), Give(Stone, 16), Give(Fibre, 8);
    for (int club = 0; club < 60; club++)
        Give(30010);
    EXPECT_EQ(KeyAt(5), "quest.bench.await");
    EXPECT_NE(Said().find("Your bag is full"), std::string::npos) << "he can unload it before he leaves: " << Said();
    for (const Ref<player::ContainerModel>& box : core::Game().Inventory->PermanentRepository().GetContainers())
        for (int cell : box->Type() == player::ContainerType::Storage ? box->GetEmptyCells() : std::vector<int>())
            box->InstantiateItem(cell, *The<player::ItemsDatabase>().Items().at(30010));
    Pass(1);
    EXPECT_EQ(Said().find("Your bag is full"), std::string::npos) << Said();
    EXPECT_EQ(Manager().CurrentQuest->Behaviour()->GoalOnMap(), core::StageIDs::Forest1);
}

TEST_F(Guide, NobodyGoesHomeToUnloadForAFewThatStillFit)
{
    constexpr int Bench = 14, Branch = 20010, Stone = 20020, Fibre = 20030;
    LeaveOnly(Bench);
    Give(Branch, 24), Give(Stone, 16), Give(Fibre, 8);
    for (int club = 0; club < 60; club++)
        Give(30010);
    The<save::Whereabouts>().GoInto(core::StageIDs::GasStation);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    EXPECT_EQ(KeyAt(7), "quest.bench.await");
    EXPECT_EQ(Said().find("Your bag is full"), std::string::npos) << Said();
}

// Who picks fibre for his bench isn't sent to the fire by the meat in his bag.
TEST_F(Guide, WhatIsUnderWayIsDoneFirst)
{
    constexpr int Bench = 14, Roast = 19, Bonfire = 110510, Branch = 20010, Stone = 20020, Meat = 20090;
    LeaveOnly(Bench, Roast);
    SceneObject& fire = AddBench(Bonfire);
    Give(Branch, 24), Give(Stone, 16);
    EXPECT_EQ(KeyAt(5), "quest.bench.await");
    Give(Meat, 2);
    EXPECT_EQ(KeyAt(5), "quest.bench.await");
    GatherAll();
    EXPECT_EQ(KeyAt(5), "quest.bench.await") << "also when the rest lies elsewhere";
    DestroyNow(fire);
}

// Nobody waits beside a bench, nor is he called back for a part of what he ordered.
TEST_F(Guide, WhileABenchWorksAnotherTaskComes)
{
    constexpr int Plank = 15, Bow = 17, Log = 20040, StoneAxe = 30010, Planks = 102050;
    LeaveOnly(Plank, Bow);
    SceneObject& bench = AddBench(WoodBench);
    Give(Log, 6), Give(StoneAxe);
    EXPECT_EQ(KeyAt(5), "quest.at");
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(Planks), 3);
    Manager().CurrentQuest->Deactivate();                // he has closed its window
    EXPECT_EQ(KeyAt(5), "quest.bow.await");
    orders.BoostQueue(TimeSpan::FromSeconds(6));
    EXPECT_EQ(KeyAt(5), "quest.bow.await");
    orders.QuickFinishCurrent();
    EXPECT_EQ(KeyAt(5), "quest.bow.await") << "fibre grows here";
    GatherAll();
    EXPECT_EQ(KeyAt(5), "quest.made");
    DestroyNow(bench);
}

// Nor does he forget what lies there, whatever he picks up or does first.
TEST_F(Guide, WhatIsReadyStaysSaidUntilItIsFetched)
{
    constexpr int Plank = 15, SecondNight = 68, Planks = 102050, Log = 20040, Branch = 20010, Scrap = 20080;
    LeaveOnly(Plank, SecondNight);
    LeadLiftTo(2);
    SceneObject& bench = AddBench(WoodBench);
    Give(Log, 24), Give(Branch, 10), Give(Scrap, 6);
    EXPECT_EQ(KeyAt(3), "quest.at");
    Pass(21);                                            // he has read it
    player::SpendAtHand(std::array{player::Ingredient{The<player::ItemsDatabase>().Items().at(Log), 24}});
    player::CraftQueue& orders = *bench.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(Planks), 12);
    Manager().CurrentQuest->Deactivate();                // he has closed its window
    EXPECT_EQ(KeyAt(3), "quest.night.missing");
    EXPECT_EQ(Aside(), "12 planks in the making");
    orders.QuickFinishCurrent();
    EXPECT_EQ(KeyAt(3), "quest.night.missing") << "branches lie about here";
    EXPECT_EQ(Aside(), "12 planks ready to collect");
    Manager().SetQuestActive(Plank);
    EXPECT_EQ(KeyAt(3), "quest.made");
    Give(Log, 2);
    EXPECT_EQ(KeyAt(3), "quest.made") << "he has picked up a log";
    DestroyNow(bench);
}

TEST_F(Guide, WhatTheTaskSaysNoMessageRepeats)
{
    constexpr int BoneAxe = 21, Bench = 109520, Recipe = 103020, Plank = 102050;
    LeaveOnly(BoneAxe);
    BuildAt({5, 0, 0}, Bench);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    player::CraftQueue* orders = nullptr;
    for (const Ref<interaction::BenchInteractionController>& each : FindAll<interaction::BenchInteractionController>())
        if (each->CraftPlace() == config::CraftPlaceTypes::WoodBench)
            orders = each->Queue().Get();
    ASSERT_TRUE(orders);
    orders->Add(*recipes.at(Recipe), 1);
    EXPECT_EQ(KeyAt(10), "quest.making");
    orders->QuickFinishCurrent();
    for (int frame = 0; frame < 60; frame++)
    {
        Pass(0.02f);
        for (const Ref<ui::NotificationUI>& card : FindAll<ui::NotificationUI>())
            if (card.Object().GetInChildren<Label>()->PlainText().starts_with("Ready"))
            {
                EXPECT_LT(Part<Rect>(card.Object())->Opacity(), 0.2f) << "nobody reads it";
            }
    }
    EXPECT_EQ(Said(), "At the wooden workbench: Bone axe ready to collect");
    orders->Add(*recipes.at(Plank), 1);
    orders->QuickFinishCurrent();
    Pass(1);
    EXPECT_TRUE(IsTold("Ready. At the wooden workbench: plank"));
}

// All that it takes is there by then.
TEST_F(Guide, WhatIsReadMeanwhileCanBeDoneMeanwhile)
{
    constexpr int Maul = 31, MendRadio = 57, MaulRecipe = 103160, Radio = 100143, Order = 200001, Scrap = 20080, Leather = 20070;
    LeaveOnly(Maul, MendRadio);
    SceneObject& bench = AddBench(WoodBench);
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(Radio), {5, 0, 0}));
    house.PlaceCurrentPrefab(false, true);
    Give(20040, 16), Give(Scrap, 28), Give(Leather, 8);
    KeyAt(12);
    EXPECT_EQ(Task(), "maul");
    Pass(21);
    auto lack = [] { return SayLack(SpentOn(*The<CollectableManager>().GetCollectable(Order)), Order); };
    EXPECT_TRUE(lack().starts_with("You would then lack 28 scrap")) << "the radio takes it: " << lack();
    player::SpendAtHand(Manager().CurrentQuest->Behaviour()->Spends());
    bench.Get<interaction::BenchInteractionController>()->Queue()->Add(*The<player::ItemsDatabase>().BlueprintItems().at(MaulRecipe), 1);
    Manager().CurrentQuest->Deactivate();
    Pass(21);
    EXPECT_TRUE(Said().starts_with("To mend the old radio you still need 30 scrap")) << Said();
    Give(Scrap, 30), Give(Leather, 12);
    Pass(2);
    EXPECT_EQ(Task(), "mend-radio") << Said();
    EXPECT_EQ(lack(), "");
    DestroyNow(bench);
}

TEST_F(Guide, WhoeverHasMendedTheRadioListensBeforeHeGoesOn)
{
    constexpr int Maul = 31, MendRadio = 57, Order = 200001, Radio = 100143;
    LeaveOnly(Maul, MendRadio);
    SceneObject& bench = AddBench(WoodBench);
    interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    ASSERT_TRUE(house.SelectBlueprint(*The<player::ItemsDatabase>().BlueprintBuildings().at(Radio), {5, 0, 0}));
    house.PlaceCurrentPrefab(false, true);
    Give(20040, 16), Give(20080, 28), Give(20070, 8);
    KeyAt(12);
    Pass(21);
    const Ref<ICollectable> order = The<CollectableManager>().GetCollectable(Order);
    order->Process();
    order->GetProcessTimer()->Complete(1);
    Pass(1);
    EXPECT_EQ(Task(), "maul") << "it can wait until he comes for it";
    order->GetView().SetPoolableObject(*Find<interaction::BrokenRadioInteractionController>().Object().Get<core::PoolableObject>());
    order->Complete();
    Pass(1);
    EXPECT_EQ(Said(), "The radio is repaired. Switch it on");
    Player().SetInt(PP::RADIO_LAST_MESSAGE, 0);
    Pass(1);
    EXPECT_EQ(Task(), "maul");
    DestroyNow(bench);
}

// The bars that the furnace makes for a crossbow are promised to that, and it comes back as soon as he can fetch them.
TEST_F(Guide, WhatWaitsForABenchStaysHisTask)
{
    constexpr int Crossbow = 43, HikingPack = 45, RedBoar = 94, Furnace = 110560, IronRecipe = 102110, Log = 20040, Cloth = 20120;
    LeaveOnly(Crossbow, HikingPack, RedBoar);
    SceneObject& furnace = AddBench(Furnace);
    Give(Log, 24), Give(Cloth, 24);
    EXPECT_EQ(KeyAt(19), "quest.crossbow.await");
    Pass(21);                                            // he has read it
    player::CraftQueue& orders = *furnace.Get<interaction::BenchInteractionController>()->Queue();
    orders.Add(*The<player::ItemsDatabase>().BlueprintItems().at(IronRecipe), 30);
    EXPECT_EQ(KeyAt(19), "quest.hunt") << Said();
    EXPECT_EQ(Aside(), "Crossbow: iron bars in the making");
    Pass(21);
    orders.QuickFinishCurrent();
    EXPECT_EQ(KeyAt(19), "quest.crossbow.await");
    EXPECT_EQ(Aside(), "");
    DestroyNow(furnace);
}

TEST_F(Guide, TheWayTurnsToWhatIsNearerMeanwhile)
{
    constexpr int Bench = 14, Branch = 20010;
    LeaveOnly(Bench);
    EXPECT_EQ(KeyAt(5), "quest.bench.await");
    std::vector<SceneObject*> branches;
    for (const Ref<interaction::ResourceInteractionController>& each : FindAll<interaction::ResourceInteractionController>())
        if (each->ModelContainer()->GetElement<interaction::ItemAssetProviderInteractionModelElement>()->ItemAsset.GetId() == Branch)
            branches.push_back(&each.Object());
    ASSERT_GT(branches.size(), 1u);
    SceneObject& player = actors::PlayerController::Current().Object();
    player.SetPosition(branches.front()->Position());
    Manager().ShowWay();
    EXPECT_EQ(Find<WayPointer>()->Goal().Get(), branches.front());
    player.SetPosition(branches.back()->Position());
    Pass(1);
    EXPECT_EQ(Find<WayPointer>()->Goal().Get(), branches.back());
}

// Fibre grows nearer than the boar that its words speak of.
TEST_F(Guide, ArrowAndMarkLeadToTheSame)
{
    constexpr int LeatherPack = 27, Scrap = 20080;
    LeaveOnly(LeatherPack);
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds");
    const auto boar = core::Game().Enemys->Pop(core::StringPoolIdentifier("boar-2"), {12, 0, 12}, {});
    ASSERT_TRUE(boar);
    Give(Scrap, 12);
    EXPECT_EQ(KeyAt(8), "quest.leather-pack.await");
    EXPECT_EQ(Marks("quest-goal"), 1u) << Said();
    EXPECT_NE(NearestOf(Manager().ToGather).Get(), &boar.Object());
    Manager().ShowWay();
    EXPECT_EQ(Find<WayPointer>()->Goal().Get(), &boar.Object()) << Said();
}

// Until he has searched it, the next boar can wait.
TEST_F(Guide, TheWayLeadsToWhomHeHasJustBroughtDown)
{
    constexpr int LeatherPack = 27, Leather = 20070;
    LeaveOnly(LeatherPack);
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds");
    const player::ItemAsset& leather = *The<player::ItemsDatabase>().Items().at(Leather);
    const auto pop = [](Vector3 at) { return core::Game().Enemys->Pop(core::StringPoolIdentifier("boar-2"), at, {}); };
    actors::PlayerController::Current()->Warp({-6, 0, -14}, {0, 0, 1});
    const auto fallen = pop({-3, 0, -14}), other = pop({6, 0, -14});
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{10000});
    fallen.Object().Get<actors::EnemyController>()->SelfDamaegableInteractionController()->Interact(blow);
    Wait([] { return !FindAll<actors::PlayerTargetEnemyCorp>().empty(); });
    const Ref<SceneObject> body = PreyFor({{&leather, 1}});
    ASSERT_TRUE(body && body->Get<actors::PlayerTargetEnemyCorp>());
    const Ref<player::ContainerModel> things = body->Get<interaction::LootContainerInteractionController>()->Container();
    for (int cell = 0; cell < things->Size(); cell++)
        things->DestroyItem(cell);
    EXPECT_EQ(PreyFor({{&leather, 1}}).Get(), &other.Object());
}

TEST_F(Guide, WhatHeWasToldLastsThroughEveryStart)
{
    constexpr int Bench = 14;
    LeaveOnly(Bench);
    Player().SetString(PP::QUESTS_SHOWED, std::string(200, '1'));
    AskAnew(Bench);
    EXPECT_EQ(Player().GetInt(PP::QUEST_AWAITED, -1), Bench) << "the next one asks for it again";
}

// Behind a wall it isn't "nobody": he hears that something is in the way.
TEST_F(Guide, WhoeverIsHuntedCountsAsSomebodyInReach)
{
    constexpr int LeatherPack = 27, Leather = 20070;
    LeaveOnly(LeatherPack);
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds");
    actors::PlayerController::Current()->Warp({-6, 0, -14}, {0, 0, 1});
    ASSERT_TRUE(core::Game().Enemys->Pop(core::StringPoolIdentifier("hare-1"), {-3, 0, -12}, {}));
    Pass(1);
    const Ref<actors::PlayerCombatTargetSensor> eyes = actors::PlayerController::Current().Object().GetInChildren<actors::PlayerCombatTargetSensor>();
    EXPECT_TRUE(eyes->IsAnybodyInReach()) << Said();
    Give(Leather, 60);
    Pass(1);
    EXPECT_FALSE(eyes->IsAnybodyInReach()) << Said();
}

// As its words say; tins keep for the way.
TEST_F(Guide, ArrowsLeadToBerriesBeforeTins)
{
    constexpr int Eat = 7, Berries = 10010, Tin = 10030;
    LeaveOnly(Eat);
    The<player::PlayerManager>().HungerAttribute().SetCurrentValue(0.4f);
    Give(Tin), Give(Berries, 10);
    Pass(1);
    ASSERT_EQ(Task(), "eat");
    ui::WindowsManager::Open<windows::InventoryWindowController>();
    Pass(1);
    const Ref<QuestArrow> arrow = Find<QuestArrow>();
    ASSERT_TRUE(arrow);
    EXPECT_EQ(arrow.Object().GetInParents<ui::BaseCellComponent>()->GetItem()->ItemAsset().GetId(), Berries);
}

// Nobody is asked to waste a part of one.
TEST_F(Guide, ABandageIsForWounds)
{
    constexpr int Bandage = 10210, Heals = 20;
    ComeTo(11);
    Give(Bandage);
    player::HealthAttributive& health = The<player::PlayerManager>().HealthAttribute();
    health.SetCurrentValue(health.MaxValue() - Heals + 1);
    Pass(1);
    EXPECT_EQ(Task().find("bandage"), std::string::npos) << Task();
    health.SetCurrentValue(health.MaxValue() - Heals);
    Manager().CurrentQuest->SetCompleted(false);
    Pass(1);
    EXPECT_EQ(Task(), "bandage");
}

// Right after a lost night there is no use in asking for the next one.
TEST_F(Guide, TheNightWaitsUntilTheLiftHasRested)
{
    ComeTo(12);
    EXPECT_EQ(Task(), "start-night");
    EXPECT_TRUE(Said().starts_with("To start your first night, the lift still needs ")) << "it says what for";
    player::HealthAttributive& lift = The<run::GameEngine>().BunkerManager()->HealthAttribute();
    lift.SetCurrentValue(1);
    Manager().CurrentQuest->Deactivate();
    Pass(1);
    EXPECT_EQ(Task(), "start-night waits");
    EXPECT_NE(KeyAt(4), "quest.start-night.await") << "meanwhile there is something to do";
    lift.Reset(true);
    AskAnew();
    Pass(1);
    EXPECT_EQ(Task(), "start-night");
}

TEST(QuestArrows, SwingAsTheyLie)
{
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "Canvas": {}, "children": [ { "name": "button", "width": 80, "height": 80 },
        { "name": "arrow", "QuestArrow": { "arrow": "picture" }, "children": [ { "name": "picture" } ] } ] })", "arrows");
    QuestArrow& arrow = *canvas.GetInChildren<QuestArrow>();
    for (auto [degrees, isHorizontal] : {std::pair(-90.f, true), {90.f, true}, {0.f, false}, {180.f, false}, {89.5f, true}, {90.5f, true}, {180.5f, false}, {-135.f, true}})
    {
        arrow.Set(*Part<Rect>(*canvas.FindPart("button")), {}, {0, 0, degrees});
        EXPECT_EQ(arrow.IsHorizontal(), isHorizontal) << degrees;
    }
    DestroyNow(canvas);
}

TEST(QuestArrows, CoverNoWordsAndHideBehindNothing)
{
    Canvas::SetScreen(1280, 720);
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "Canvas": {}, "children": [
        { "like": "text", "text": "Everything that the lift still needs tonight", "at": "left top", "move": [300, 330], "width": 400, "height": 60 },
        { "name": "button", "at": "left top", "move": [300, 400], "width": 400, "height": 96, "children": [ { "like": "text", "text": "Craft", "align": "center" } ] },
        { "name": "list", "clips": true, "at": "left top", "move": [800, 100], "width": 300, "height": 400, "children": [
            { "name": "row", "at": "left top", "width": 300, "height": 110, "column": [ { "like": "text", "text": "Soft bed" }, { "like": "text", "text": "Soft beds, just for looks: 1/4" }, { "like": "text", "text": "20/20  51/12" } ] } ] },
        { "name": "build", "at": "left top", "move": [230, 600], "width": 88, "height": 88 },
        { "at": "left top", "width": 220, "height": 720, "Plate": { "_fill": "panel" } } ] })", "arrows");
    const struct { const char* at; Vector3 offset, rotation; } arrows[] = {{"button", {0, 76, 0}, {0, 0, 180}}, {"button", {0, 0, 0}, {0, 0, 90}}, {"list/row", {120, 8, 0}, {0, 0, 90}}, {"build", {-76, 0, 0}, {0, 0, -90}}};
    for (const auto& [at, offset, rotation] : arrows)
    {
        SceneObject& hung = *LoadObjectsFrom(R"({ "name": "arrow", "at": "center middle", "width": 56, "height": 56, "QuestArrow": { "arrow": "picture" }, "children": [ { "name": "picture" } ] })", "arrow", &canvas);
        QuestArrow& arrow = *hung.Get<QuestArrow>();
        Rect& target = *Part<Rect>(*canvas.FindPart(at));
        RunFrame(0.1f);
        arrow.Set(target, offset, rotation);
        ASSERT_FALSE(IsReadable(arrow.Stand(), LookAround(target))) << at;
        RunFrame(0.3f), RunFrame(0.3f);
        const ArrowView around = LookAround(target);
        EXPECT_TRUE(IsReadable(arrow.Stand(), around)) << at << " " << offset.x;
        EXPECT_EQ(Overlap(arrow.Stand().Swept(), around.seen), arrow.Stand().Swept()) << at << " " << offset.x << ": it is seen";
        const Area swept = arrow.Stand().Swept();
        const Vector2 size{target.Box().width, target.Box().height};
        EXPECT_TRUE(arrow.IsHorizontal() ? swept.y >= -size.y / 2 && swept.Bottom() <= size.y / 2 : swept.x >= -size.x / 2 && swept.Right() <= size.x / 2) << at << " " << offset.x << ": it points at it";
        DestroyNow(hung);
    }
    DestroyNow(canvas);
}

// The night could begin at home, and a wall still lacks one plank: far from both he hears of one of them, not of both in turn.
TEST_F(Guide, FarFromHomeATaskStays)
{
    constexpr int Twentieth = 62, StoneWall = 75, Stone = 20020, Plank = 20050, IronBar = 20110, StoneAxe = 30010;
    LeaveOnly(StoneWall, Twentieth);
    LeadLiftTo(16);
    Give(Stone, 18), Give(Plank, 5), Give(IronBar, 16), Give(StoneAxe);
    KeyAt(21);
    RunFrame(25);                                        // he reads it
    Pass(1);
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    KeyAt(21);
    The<save::Whereabouts>().GoInto(core::StageIDs::AbandonedCamp);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    int changes = 0;
    std::string said = KeyAt(21);
    for (int second = 0; second < 40; second++)
    {
        RunFrame(1);
        const std::string before = std::exchange(said, KeyAt(21));
        changes += said != before;
    }
    EXPECT_LE(changes, 1) << Said();
}
TEST_F(Guide, WhoeverHasNothingToDoHereGoesHomeForWhatHeCameWith)
{
    constexpr int Twentieth = 62, StoneWall = 75, Stone = 20020, IronBar = 20110, Log = 20040;
    LeaveOnly(StoneWall, Twentieth);
    LeadLiftTo(16);
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    Give(Stone, 18), Give(IronBar, 2), Give(Log, 12);
    EXPECT_EQ(KeyAt(21), "quest.night.tip");
    The<save::Whereabouts>().GoInto(core::StageIDs::AbandonedCamp);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    EXPECT_EQ(KeyAt(21), "quest.night.all_there") << Said();
}
TEST_F(Guide, WhoeverIsSentHomeIsntSentElsewhereByAPlaceOnTheWay)
{
    constexpr int Twentieth = 62, OldForest = 60;
    LeaveOnly(OldForest, Twentieth);
    LeadLiftTo(16);
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    EXPECT_EQ(KeyAt(21), "quest.night.tip");
    The<save::Whereabouts>().GoToMap();
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    The<save::Whereabouts>().GoInto(core::StageIDs::AbandonedCamp);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    EXPECT_EQ(KeyAt(21), "quest.night.all_there") << Said();
}

// Places have a small round map that shows the way out, the large one hasn't.
TEST_F(Guide, OnTheMapNobodyIsToldOfTheSmallRoundOne)
{
    constexpr int StartNight = 12;
    LeaveOnly(StartNight);
    for (const player::Ingredient& thing : OrderOf(*The<run::GameEngine>().BunkerManager()).GetModel().GetReceipt())
        Give(thing.Item->GetId(), thing.Count);
    The<save::Whereabouts>().GoInto(core::StageIDs::Forest1);
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    EXPECT_EQ(KeyAt(2), "quest.start-night.wrong_stage") << Said();
    The<save::Whereabouts>().GoToMap();
    Runner()->ExitStage();
    Arrive(activated.size() + 1);
    Pass(1);
    EXPECT_EQ(Manager().Tip().Object().GetInChildren<Label>(true)->Key(), "quest.night.all_there");
}

// In large letters, or in small ones; a level is the last that he waits for.
TEST_F(Guide, NoTaskTakesMoreThanFourLines)
{
    constexpr float FourLines = 96;
    constexpr int Benches[] = {110510, 110520, 110530, 110540, 110550, 110560, 110570}, SteelPick = 30090;
    ComeTo(0);
    for (int machine : Benches)
        AddBench(machine);
    const Ref<Label> words = Manager().Tip().Object().GetInChildren<Label>();
    int tasks = 0;
    for (bool hasTool : {false, true})
    {
        if (hasTool)
            Give(SteelPick);
        for (int level = 1; level <= 60; level++)
            for (auto language : {ui::SystemLanguage::English, ui::SystemLanguage::German})
            {
                The<player::PlayerManager>().LevelAttribute().SetCurrentValue(level);
                ui::Localization::Controller()->SetLanguage(language);
                Pass(0.1f);
                for (const Ref<QuestBehaviour>& task : Manager().Object().GetAllInChildren<QuestBehaviour>(true))
                    if (task->CanBegin(); task->Model && !task->Model->IsCompleted() && task->FromLevel() <= level + 1)
                    {
                        task->SetText();
                        tasks++;
                        EXPECT_LE(words->Height(Part<Rect>(words.Object())->Box().width), FourLines) << Said();
                    }
            }
    }
    EXPECT_GT(tasks, 500);
}

}

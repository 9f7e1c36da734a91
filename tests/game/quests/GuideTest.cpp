/*
 * Drives the chain of player tasks in a running game and checks which task is current, what its
 * tip says and where its marks and arrows point. Progress is a string of digits in the player's
 * settings, from which the fixture builds a new QuestsProxy. The tests then change bags, levels,
 * benches or windows, let game time pass and read the outcome from the manager, the tip or the
 * arrows. LackOf is also asked directly where the source of a missing thing matters. Two tests
 * edit the loaded game data in place and put it back themselves.
 */
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/building/BuildingManager.h"
#include "game/config/balance/DataBase.h"
#include "game/config/remote/MapModel.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/interaction/ThingElements.h"
#include "game/orders/ICollectable.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/Lack.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/quests/marks/QuestTip.h"
#include "game/save/tables/LocationsDb.h"
#include "game/things/ResourceInteractionController.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/map/MapWindowController.h"
#include "game/windows/map/StagePoints.h"
#include "tests/game/GameTest.h"
#include "tests/game/things/Benches.h"

namespace quests {

// These are ids of items and materials, by which the item database is searched.
constexpr int Branch = 20010, Stone = 20020, Fibre = 20030, Log = 20040, Bone = 20060, Leather = 20070, Scrap = 20080, Berries = 10010, Bandage = 10210, StoneAxe = 30010, Bow = 30221;
// A bench has two ids: 110520 is the wooden bench as a machine, while the recipe that builds it is
// 109520, used further down.
constexpr int BoneAxeRecipe = 103020, PlankRecipe = 102050, WoodBench = 110520, ArmourBench = 110530;

// The game's own tasks, with a player at home.
class Guide : public HomeTest
{
protected:
    static QuestsManager& Manager() { return *core::Game().Quests->Quests; }
    static std::vector<Ref<QuestBehaviour>> AllTasks() { return Manager().Object().GetAllInChildren<QuestBehaviour>(true); }
    // Starts the tasks anew from saved progress: '1' is a task that is done, '0' an open one, and
    // tasks beyond the end of the string are open. The setting has to be written before the proxy
    // is made, which reads it. Manager() looks through the new proxy from then on, so take tasks
    // from it again after this call.
    static void GoOnFrom(const std::string& digits)
    {
        Player().SetString(PP::QUESTS, digits);
        core::Game().Quests = std::make_shared<quests::QuestsProxy>(core::Game().Presets().PrefabPresets->QuestsManager());
        core::Game().Quests->SetQuestsActive(true);
    }
    // Completes all tasks but these.
    static void LeaveOnly(const std::vector<std::string>& tasks, int level = 1)
    {
        // Tasks that are done are no longer among those AllTasks() finds. Without this restart the
        // digits would be too few and stand for the wrong tasks.
        GoOnFrom("");
        std::string digits;
        // Of three tasks where just the second is to stay, this makes "101". The order of the
        // names given doesn't matter, since the digits follow the order of the tasks themselves.
        for (const Ref<QuestBehaviour>& each : AllTasks())
            digits += std::ranges::count(tasks, each.Object().Name()) ? '0' : '1';
        // The level comes after this, because Reach() also lets a second pass in which the new
        // tasks can look at the player. Callers may therefore read Task() at once.
        GoOnFrom(digits);
        Reach(level);
    }
    static void Reach(int level)
    {
        The<player::PlayerManager>().LevelAttribute().SetCurrentValue(level);
        Pass(1);
    }
    // Lets no time pass, so tasks notice the thing at the next Pass(). An unknown id throws,
    // because of at().
    static void Give(int id, int count = 1) { The<player::PlayerManager>().Inventory().InstantiateItem(*The<player::ItemsDatabase>().Items().at(id), count, 1, true); }
    static void GiveAll(const std::vector<player::Ingredient>& things)
    {
        for (const player::Ingredient& each : things)
            Give(each.Item->GetId(), each.Count);
        Pass(1);
    }
    // The current task: "fell-tree", or "fell-tree waits" when it can't begin yet.
    static std::string Task() { return Manager().CurrentQuest->Behaviour().Object().Name() + (Manager().CurrentQuest->IsActive ? "" : " waits"); }
    static Label& Words() { return *Manager().Tip().Object().GetInChildren<Label>(); }
    static std::string Said() { return Words().PlainText(); }
    // After each change: the expected task, and its text, unless that is empty.
    struct Change { std::string why; std::function<void()> happens; std::string task, says; };
    // The rows run one after another in the same game, so each starts from what the former ones
    // left behind. A row that fails doesn't stop those after it.
    static void Expect(const std::vector<Change>& changes)
    {
        for (const auto& [why, happens, task, says] : changes)
        {
            happens();
            Pass(1);
            EXPECT_EQ(Task(), task) << why;
            EXPECT_TRUE(says.empty() || Said() == says) << why << ": " << Said();
        }
    }
    // The card is known by its GUID, which is compared with the localized text, not with the key.
    static bool IsEndTold() { return std::ranges::count(FindAll<ui::NotificationUI>(), ui::Localization::Get("notify.ui.tasks_done"), [](const auto& card) { return card->GUID(); }) > 0; }
    // Counts the decals of that name that are in use now, so marks that were taken away make the
    // number fall.
    static size_t Marks(const char* name) { return The<core::PoolsManager>().GetMonitor<core::DecalsPool>()->GetActiveObjects<core::Decal>({core::StringPoolIdentifier(name)}).Copy().size(); }
    // The names of the widgets at which arrows point.
    static std::string Pointed()
    {
        // An arrow is a child of the widget it points at, so its parent's name tells the target.
        // Two arrows give both names with a space between, none gives an empty string.
        std::string names;
        for (const Ref<QuestArrow>& arrow : FindAll<QuestArrow>())
            names += (names.empty() ? "" : " ") + arrow.Object().Parent()->Name();
        return names;
    }
    static things::BenchInteractionController& AddBench(int machine = WoodBench) { return things::PutBench(machine, 3); }
    static const player::CraftBlueprintAsset& Recipe(int id) { return *The<player::ItemsDatabase>().BlueprintItems().at(id); }
    // The window is taken from the top after half a second, when it has opened. The reference
    // holds for as long as that window exists.
    static windows::CraftWindowView& OpenCraft(const windows::CraftWindowController::Config& config)
    {
        ui::WindowsManager::Open<windows::CraftWindowController>(config, false);
        Pass(0.5f);
        return *Top<windows::CraftWindowView>();
    }
    // Where no news of a place lies over it.
    void LeaveForTheMap()
    {
        // Home was the first stage to arrive, so the map is the second. A test that has changed
        // stages before can't use this number.
        Engine().GetStage<places::GeneralStageManager>()->OnStageExit();
        Arrive(2);
        // Goes back at most nine times. If the map still isn't on top then, the checks of the test
        // fail instead of the loop running on for ever.
        for (int news = 0; news < 9 && !ui::WindowsManager::IsActive<windows::MapWindowController>(); news++)
        {
            ui::GoBack();
            Pass(1);
        }
        Pass(1);
    }
};

// ---------------------------------------------------------------- the plan

TEST_F(Guide, TheFirstTaskThatOneCanWorkOnSpeaksAndSaysWhatIsMissing)
{
    // With both benches there, the tips speak of materials. Otherwise the way to a missing bench
    // would come first, as in the test of the wooden fence.
    for (int machine : {WoodBench, ArmourBench})
        AddBench(machine);
    // The rows share one player, and what he got stays. The first row lacks 12 logs, 8 bones and
    // 16 fibre; the second gives 12 logs and 9 fibre, which leaves 8 bones and 16 - 9 = 7 fibre;
    // the third gives just these. The hint at the end of a tip belongs to the first thing that is
    // lacking. At level 7 the leather pack speaks of the level alone, though leather is missing
    // too.
    const struct { const char* why; std::vector<std::string> tasks; int level; std::vector<std::pair<int, int>> gets; const char *task, *says; } cases[] = {
        {"he only has an axe, in his chest", {"bone-axe"}, 6, {}, "bone-axe waits", "Bone axe: you lack 12 logs, 8 bones and 16 fibre. At home you find logs"},
        {"some of it is there", {"bone-axe"}, 6, {{Log, 12}, {Fibre, 9}}, "bone-axe waits", "Bone axe: you lack 8 bones and 7 fibre. All animals have bones, large ones the most"},
        {"all of it is there", {"bone-axe"}, 6, {{Bone, 8}, {Fibre, 7}}, "bone-axe", "Make a bone axe. Trees won't like it"},
        {"he is too young", {"leather-pack"}, 7, {}, "leather-pack waits", "Leather pack: first reach level 8. Gather and fight"},
        {"the first one holds up the others", {"leather-pack", "leather-coat"}, 9, {{Leather, 20}, {Fibre, 40}, {Scrap, 8}}, "leather-pack waits", "Leather pack: you lack 4 leather and 4 scrap. The petrol station has leather"},
        {"what only opens later doesn't", {"wall", "plank"}, 3, {{Log, 2}}, "plank", "Saw a plank. A house takes many"},
        {"a place is open", {"see-gas-station", "leather-pack"}, 8, {}, "see-gas-station", "Visit the petrol station. Nobody pays any more"}};
    for (const auto& [why, tasks, level, gets, task, says] : cases)
    {
        // Given before LeaveOnly(), so that the second which passes there is enough for the tasks
        // to see it.
        for (auto [id, count] : gets)
            Give(id, count);
        LeaveOnly(tasks, level);
        EXPECT_EQ(Task(), task) << why;
        EXPECT_EQ(Said(), says) << why;
    }
    // The lack is the same as in the fifth row, 4 leather and 4 scrap. Just the visit recorded now
    // makes the hint name another place than the petrol station.
    save::LocationsDb::AddRecord(int(save::DatabaseLocation::GasStation), 1, DeviceTime());
    Expect({{"he has just been there", [] { LeaveOnly({"leather-pack"}, 8); }, "leather-pack waits", "Leather pack: you lack 4 leather and 4 scrap. The dark forest has leather"}});
}
// With empty bags, at home and each at the level of its own. Benches stand where a former task has built them.
TEST_F(Guide, EveryTaskSaysHowToGoOnInTheOrderOfPlay)
{
    // The tip's text, set 280 wide, may be at most 120 high in either language.
    constexpr float Width = 280, FiveSmallLines = 120;
    // Keyed by the task that builds the bench. The bench is put there after its task was checked,
    // so that the tasks after it find it.
    const std::map<std::string, int> benches = {{"bonfire", 110510}, {"bench", WoodBench}, {"armour-bench", ArmourBench}, {"water-filter", 110540}, {"stone-bench", 110550}, {"furnace", 110560}, {"weapon-bench", 110570}};
    GoOnFrom("");
    // Has to be counted while everything is open, since each restart below leaves fewer tasks to
    // find.
    const size_t count = AllTasks().size();
    int reached = 1;
    for (size_t i = 0; i < count; i++)
    {
        // With i ones the first i tasks are done and gone, so the front one is task number i,
        // counted from 0.
        GoOnFrom(std::string(i, '1'));
        const Ref<QuestBehaviour> task = AllTasks().front();
        const std::string name = task.Object().Name();
        // A task may lie up to three levels below the one already reached: at level 8 a task from
        // level 5 passes, one from level 4 doesn't. Level 0 means that the task asks for none.
        EXPECT_TRUE(task->FromLevel() == 0 || task->FromLevel() + 3 >= reached || name.starts_with("win-night")) << name << " comes too late"; // nights come between
        // The level only rises. A task that would open earlier is looked at with the level its
        // forerunners needed.
        Reach(reached = std::max(reached, task->FromLevel()));
        for (auto language : {ui::SystemLanguage::English, ui::SystemLanguage::German})
        {
            ui::Localization::Controller()->SetLanguage(language);
            // The text was written in the former language, so it has to be set again after the
            // change.
            task->SetText();
            // A bracket left in the text means that a placeholder wasn't filled in.
            EXPECT_TRUE(!Said().empty() && Said().find_first_of("[{") == std::string::npos) << name << ": " << Said();
            EXPECT_LE(Words().Height(Width), FiveSmallLines) << Said();
        }
        if (benches.contains(name))
            AddBench(benches.at(name));
    }
}
TEST_F(Guide, BoxesAtHomeCount)
{
    auto& box = The<player::PlayerManager>().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(20, player::ContainerType::Storage);
    // The branches go in first and take slot 0, the stones slot 1. That is why DestroyItem(1)
    // below removes the stones.
    for (auto [id, count] : {std::pair(Branch, 24), {Stone, 16}})
        box.InstantiateItem(*The<player::ItemsDatabase>().Items().at(id), count);
    // The player himself holds nothing but the 12 fibre of the second row. The task can begin then
    // because branches and stones in the box are counted with it.
    Expect({{"there is no fibre", [] { LeaveOnly({"bench"}, 3); }, "bench waits"},
            {"all is there, some in the box", [] { Give(Fibre, 12); }, "bench"},
            {"the stones in the box are gone", [&] { box.DestroyItem(1); }, "bench waits"}});
}
TEST_F(Guide, WhatABenchMakesIsFetchedWhenItIsDone)
{
    things::BenchInteractionController& bench = AddBench();
    // Compares the object itself, not its kind, so a second bench of the same kind wouldn't do.
    auto leadsToBench = [&] { return Manager().Speaker->Goal().Get() == &bench.Object(); };
    GiveAll(Recipe(BoneAxeRecipe).GetIngredients());
    Expect({{"it is made there", [] { LeaveOnly({"bone-axe", "leather-pack"}, 8); }, "bone-axe"}});
    EXPECT_TRUE(leadsToBench());
    // The recipe after the bone axe, 103021, makes the finer one, which serves the task as well.
    // While it is in the making there is nothing to do for this task, so the next one speaks; once
    // it is done the task comes back to have it fetched.
    Expect({{"a finer one is being made", [&] { bench.Queue()->Add(Recipe(BoneAxeRecipe + 1), 1); }, "leather-pack waits"},
            {"it is done", [&] { bench.Queue()->QuickFinish(); }, "bone-axe", "Bone axe: it is made. Fetch it"}});
    EXPECT_TRUE(leadsToBench());
}
TEST_F(Guide, OfTwoBenchesTheOneThatIsDoneCounts)
{
    things::BenchInteractionController &first = AddBench(), &second = AddBench();
    // Only the second bench gets this id, so that the two, put there by the same helper, aren't
    // taken for one.
    second.Object().Get<interaction::WatchdogClientComponent>()->DefaultWithParams({"66666666-7777-8888-9999-aaaaaaaaaaaa"});
    // The orders cross: in the end the first bench has a plank ready and an axe in the making, the
    // second an axe ready and a plank in the making. Looking at just one bench, or at work in
    // progress before finished work, would give a wrong answer.
    first.Queue()->Add(Recipe(PlankRecipe), 1);
    second.Queue()->Add(Recipe(BoneAxeRecipe), 1);
    first.Queue()->QuickFinish();
    second.Queue()->QuickFinish();
    first.Queue()->Add(Recipe(BoneAxeRecipe), 1);
    second.Queue()->Add(Recipe(PlankRecipe), 1);
    Expect({{"one is making a bone axe, the other one has made it", [] { LeaveOnly({"bone-axe"}, 6); }, "bone-axe", "Bone axe: it is made. Fetch it"}});
    EXPECT_EQ(Manager().Speaker->Goal().Get(), &second.Object());
    // The same two benches, asked for a plank, lead to the other one.
    EXPECT_EQ(LackOf({{&Recipe(PlankRecipe).GetTarget(), 1}}).At.Get(), &first.Object());
}
// Parts of parts, tools and benches are all asked for in the same way.
TEST_F(Guide, WhatIsMissingComesFromSomewhere)
{
    const std::string task = "wall waits", lacks = "Wooden fence: you lack 6 planks. ", atBench = lacks + "At the wooden workbench";
    things::BenchInteractionController* bench = nullptr;
    // One plank takes 2 logs, so 6 take 12. With 3 logs in the bag 9 are missing. With 2 planks
    // ordered, 4 are left, which take 8 logs: 8 - 3 = 5, as an order added straight to the queue
    // takes none from the bag. Five more logs make the 8 complete. The tip keeps saying 6 planks
    // throughout, because planks at the bench aren't in the bag yet.
    Expect({{"there is no bench", [] { LeaveOnly({"wall"}, 5), Give(Stone, 6), Give(Log, 3); }, task, lacks + "Branches lie nearly everywhere: get 24 for 1 wooden workbench"},
            {"there are 3 logs", [&] { bench = &AddBench(); }, task, lacks + "At home you find logs: get 9 for 6 planks"},
            {"2 planks are ordered", [&] { bench->Queue()->Add(Recipe(PlankRecipe), 2); }, task, lacks + "At home you find logs: get 5 for 4 planks"},
            {"there are logs for the others", [] { Give(Log, 5); }, task, atBench + ", make 4 planks"},
            {"all are ordered", [&] { bench->Queue()->Add(Recipe(PlankRecipe), 4); }, task, atBench + " you can soon fetch 6 planks"},
            {"the first are done", [&] { bench->Queue()->QuickFinishCurrent(); }, task, atBench + ", fetch 2 planks"},
            {"all are done", [&] { bench->Queue()->QuickFinish(); }, task, atBench + ", fetch 6 planks"}});
    // A lack can also be asked whether a given stage has what is missing, which is how places can
    // be compared.
    const Lack bones = LackOf({{The<player::ItemsDatabase>().Items().at(Bone), 1}});
    EXPECT_TRUE(bones.IsIn(core::StageIDs::Forest2));
    EXPECT_FALSE(bones.IsIn(core::StageIDs::GasStation)) << "no animals live there";
}
// Everybody meets him, from the first level on.
TEST_F(Guide, ATraderOnlyWantsWhatIsFoundNearby)
{
    constexpr int Trades = 200301;
    player::ItemsDatabase& data = The<player::ItemsDatabase>();
    for (const config::CollectableModel& order : data.Source().Collectables)
        if (order.baseCollectable == Trades)
            for (const player::Ingredient& wanted : data.IngredientsOf(order.receipt))
            {
                // Each thing is asked for by itself. In a common list the first one lacking would
                // set the hint and hide those after it.
                const Lack lack = LackOf({wanted});
                EXPECT_TRUE(lack.IsIn(core::StageIDs::Home) || lack.IsIn(core::StageIDs::Forest1)) << wanted.Item->GetElementName() << ": " << lack.SayWhere();
            }
}
TEST_F(Guide, WhatLiesInABoxHereIsntSoughtElsewhere)
{
    const player::ItemAsset& leather = *The<player::ItemsDatabase>().Items().at(Leather);
    // A bare object with nothing but the loot controller. Its container is added as a model by
    // hand, with 5 slots and still empty.
    const Ref<SceneObject> box = LoadObjectsFrom(R"({ "name": "Box", "LootContainerInteractionController": {} })", "box");
    auto inside = std::make_shared<interaction::PermanentContainerInteractionModelElement>(Guid::New(), 5, player::ContainerType::External, "container.crate");
    auto model = std::make_shared<interaction::InteractionModelContainerBase>();
    model->AddElement(inside);
    box->Get<actors::ContainerInteractionControllerBase>()->AddModel(model);
    // An empty box is no goal. Only when leather lies in slot 0 does the same question lead to it.
    EXPECT_FALSE(LackOf({{&leather, 1}}).At);
    inside->Container()->InstantiateItem(0, leather, 1);
    EXPECT_EQ(LackOf({{&leather, 1}}).At, box);
}
TEST_F(Guide, ANightWaitsForTheLiftAndForWhatItTakes)
{
    home::BunkerManager& lift = *The<run::GameEngine>().BunkerManager();
    // Nothing is read here yet. The order is looked up at each call, and the first call comes
    // after the next level has been selected below.
    auto needed = [&]() -> const auto& { return home::OrderOf(lift).GetModel().GetReceipt(); };
    LeaveOnly({"win-night-2", "bone-axe"}, 6);
    // At level 2 the lift is ready for the second night. Level 3, in the last row below, means
    // that this night is won.
    lift.LevelAttribute().SetCurrentValue(2);
    lift.BunkerModel()->GetElement<home::BunkerCollectableInteractionModelElement>()->SelectNextLevel();
    // What the night takes comes from the game's data, so no full text is given here and just its
    // beginning is compared afterwards.
    Expect({{"he has nothing of what it takes", [] {}, "win-night-2 waits"}});
    EXPECT_TRUE(Said().starts_with("Night 2: you lack ")) << Said();
    // The night comes before the axe in the plan, so "bone-axe" shows that the night has stepped
    // aside. With the lift at health 1 it does so although it isn't won; Reset(true) makes it
    // whole again, and with the things in the bag the night can begin.
    Expect({{"while the lift is repaired there is something else to do", [&] { lift.HealthAttribute().SetCurrentValue(1); }, "bone-axe waits"},
            {"all is there", [&] { lift.HealthAttribute().Reset(true), GiveAll(needed()); }, "win-night-2"},
            {"he has spent it on something else", [&] { core::Game().Inventory->WithdrawResources(needed()); }, "win-night-2 waits"},
            {"it is won", [&] { lift.LevelAttribute().SetCurrentValue(3); }, "bone-axe waits"}});
}
TEST_F(Guide, ABandageIsForWounds)
{
    player::HealthAttributive& health = The<player::PlayerManager>().HealthAttribute();
    // He has the bandage and still the task waits, since he isn't hurt. It speaks nevertheless,
    // because at level 1 the axe isn't open. Half his health gone is enough to begin.
    Expect({{"nothing else can be done yet", [] { Give(Bandage), LeaveOnly({"bandage", "bone-axe"}); }, "bandage waits"},
            {"he is hurt", [&] { health.SetCurrentValue(health.MaxValue() / 2); }, "bandage"}});
}
TEST_F(Guide, WhoHasOneAlreadyIsntAskedAndTheLastTaskEndsWithAWord)
{
    LeaveOnly({"bow", "plank"}, 5);
    // Owning a bow finishes its task, wherever it came from, so the plank is next. That one ends
    // below without a plank being made, by the level alone.
    Give(Bow);
    Pass(1);
    EXPECT_EQ(Task(), "plank waits");
    Reach(10);                                           // whoever comes that far knows how
    EXPECT_TRUE(core::Game().Quests->IsAllQuestsCompleted());
    EXPECT_TRUE(IsEndTold());
}

TEST_F(Guide, WhatTheGamesDataLacksWaitsUntilItIsThereAgain)
{
    constexpr int WoodBenchRecipe = 109520, FireRecipe = 109510, FilterRecipe = 109540;
    player::ItemsDatabase& data = The<player::ItemsDatabase>();
    // The casts reach the data the game is using, not a copy, so each change takes effect at once
    // and has to be undone.
    auto& things = const_cast<player::ItemsDatabase::Assets<player::ItemAsset>&>(data.Items());
    auto& buildings = const_cast<player::ItemsDatabase::Assets<player::BuildBlueprintAsset>&>(data.BlueprintBuildings());
    auto& places = const_cast<std::vector<config::MapModel::StageModel>&>(The<config::RemoteConfig>().Map.Get()->Locations);
    // Copies from before the first change; they are what is put back at the end.
    const auto allThings = things;
    const auto allBuildings = buildings;
    const auto allPlaces = places;
    // Moves the levels the spawns are meant for. Adding 100 leaves none for the second night, and
    // taking 100 away restores them exactly.
    auto moveNights = [&data](int levels) {
        for (config::SpawnConfigModel& night : const_cast<config::DataBase&>(data.Source()).SpawnConfigs)
            night.targetLevel += levels;
    };
    auto& fire = const_cast<config::BaseConstructModel&>(*buildings.at(FireRecipe)->GetBuilding().GetModel());
    auto& filter = const_cast<config::BaseBlueprintModel&>(*buildings.at(FilterRecipe)->GetModel());
    // Takes the bonfire's prefab away and keeps it for later. The recipe itself stays in the
    // database, so this differs from an erased one.
    const config::ElementTemplate shape = std::exchange(fire.Prefab, {});
    filter.show = false;
    // Without logs there is nothing to fell trees or saw planks for, and the bench for planks
    // can't be built either. Together with the fire, the filter, the nights and the closed forest
    // this stops each task below except the leather pack, which waits for level 8.
    things.erase(Log);
    buildings.erase(WoodBenchRecipe);
    moveNights(100);
    std::ranges::find(places, int(core::StageIDs::Forest2), &config::MapModel::StageModel::StageId)->Disabled = true;
    LeaveOnly({"fell-tree", "bonfire", "plank", "see-forest-2", "win-night-2", "water-filter", "leather-pack"}, 7);
    EXPECT_EQ(Task(), "leather-pack waits") << "those before it hold up nobody";
    // Has to be kept now, as the next LeaveOnly() overwrites the setting.
    const std::string save = Player().GetString(PP::QUESTS);
    LeaveOnly({"plank"}, 7);
    // With nothing left that can be done the tasks count as completed, but the final notice has to
    // stay away.
    EXPECT_TRUE(core::Game().Quests->IsAllQuestsCompleted());
    EXPECT_FALSE(IsEndTold()) << "that wasn't all";
    const std::string lastOne = Player().GetString(PP::QUESTS);
    fire.Prefab = shape, filter.show = true;
    things = allThings, buildings = allBuildings, places = allPlaces;
    moveNights(-100);
    // The same saves are loaded again with the data back in place. The tasks that were passed over
    // must come back, so they must not have been saved as done.
    for (const auto& [digits, task] : {std::pair(save, "fell-tree waits"), {lastOne, "plank waits"}})
    {
        GoOnFrom(digits);
        Pass(1);
        EXPECT_EQ(Task(), task);
    }
}

// ---------------------------------------------------------------- marks and arrows

TEST_F(Guide, MarksLeadFromTreeToTree)
{
    LeaveOnly({"fell-tree"});
    EXPECT_EQ(Task(), "fell-tree waits") << "the axe lies in the chest";
    Give(StoneAxe);
    Pass(1);
    EXPECT_EQ(Task(), "fell-tree");
    // Puts both counts into one number: one goal and one way mark make 1 * 10 + 1 = 11.
    EXPECT_EQ(Marks("quest-goal") * 10 + Marks("quest-way"), 11u);

    // The cast to a reference throws if another kind of task is current.
    auto& task = dynamic_cast<TrackPlayerTargetQBehaviour&>(*Manager().CurrentQuest->Behaviour());
    // Looks up the goal at each call, because the goal moves on to another tree when one is
    // felled.
    auto lifeOfGoal = [&]() -> interaction::IDamageableInteractionModelElement& {
        return *task.TrackingTransform()->GetInChildren<things::ResourceInteractionController>()->DamageableElement();
    };
    const Ref<SceneObject> first = task.TrackingTransform();
    // Taken before the repeated looks below. If each look added a listener of its own, one felled
    // tree would be reported several times.
    const int listeners = lifeOfGoal().OnDeadEvent.Count();
    for (int i = 0; i < 5; i++)
        task.TestStageManager();
    EXPECT_EQ(lifeOfGoal().OnDeadEvent.Count(), listeners) << "however often it looks";
    // The new goal is there at once, without time passing. Just the mark on it needs the Pass()
    // after that.
    lifeOfGoal().Health().SetCurrentValue(0);
    EXPECT_TRUE(task.TrackingTransform() && task.TrackingTransform() != first);
    Pass(1);
    EXPECT_TRUE(task.TrackingTransform()->GetInChildren<core::Decal>());

    // While the player builds, no marks or arrows are shown.
    core::Game().Quests->SetPropsVisibleCallback(+[] { return false; });
    Pass(1);
    // Hiding takes away the marks, not the task. An empty callback brings them back.
    EXPECT_EQ(Task(), "fell-tree");
    EXPECT_EQ(Marks("quest-goal") + Marks("quest-way"), 0u);
    core::Game().Quests->SetPropsVisibleCallback({});
    Pass(1);
    EXPECT_EQ(Marks("quest-goal"), 1u);
    // Fells the second and last tree. With no goal left the task waits again, although the player
    // still has the axe.
    lifeOfGoal().Health().SetCurrentValue(0);
    Pass(1);
    EXPECT_EQ(Task(), "fell-tree waits") << "there were two";
    EXPECT_EQ(Marks("quest-goal") + Marks("quest-way"), 0u);
}
TEST_F(Guide, ArrowsLeadThroughTheBuildingWindow)
{
    constexpr int Bonfire = 109510;
    // Gives the id of the recipe whose row holds the frame, or 0 without a frame or without a
    // recipe in that row.
    auto framed = [] {
        const Ref<QuestSelector> frame = Find<QuestSelector>();
        const Ref<windows::BuildItem> row = frame ? frame.Object().Parent()->Get<windows::BuildItem>() : nullptr;
        return row && row->Shown() ? row->Shown()->GetId() : 0;
    };
    Give(Branch, 12), Give(Stone, 12);
    LeaveOnly({"bonfire"}, 2);
    EXPECT_EQ(Task(), "bonfire");
    // The way has four steps: the button that opens the window, the tab, the row of the recipe and
    // the window's own button, which bears the same name as the first.
    EXPECT_EQ(Pointed(), "btnBuild");
    ui::WindowsManager::Open<windows::BuildingWindowController>();
    Pass(0.2f);
    EXPECT_EQ(Pointed(), "machines");
    const Ref<windows::BuildingWindowView> window = Top<windows::BuildingWindowView>();
    for (const Ref<windows::BuildFilter>& tab : window->buildingFilters->filters)
        if (tab.Object().Name() == "machines")
            tab->toggleSelected->SetOn(true);
    Pass(0.2f);
    windows::BuildingScrollAdapter& list = *window->buildingReceipts->scroll;
    EXPECT_EQ(framed(), Bonfire);
    // The list uses its rows again for other recipes as it scrolls. A frame that stayed on its row
    // would then mark the wrong one, so it has to go and come back with the recipe.
    list.ScrollTo(list.Count() - 1);
    Pass(0.2f);
    EXPECT_EQ(FindAll<QuestSelector>().size() + FindAll<QuestArrow>().size(), 0u) << "another recipe stands there now";
    list.ScrollTo(0);
    Pass(0.2f);
    EXPECT_EQ(framed(), Bonfire);
    // Clicks the very row that is framed. That selects the recipe, after which the frame gives way
    // to an arrow.
    Find<QuestSelector>().Object().Parent()->Get<Button>()->Click();
    Pass(0.2f);
    EXPECT_EQ(Pointed(), "btnBuild");
    EXPECT_FALSE(Find<QuestSelector>());
}
TEST_F(Guide, ArrowsLeadToTheRecipeAndToTheButtonThatTakesWhatWasMade)
{
    things::BenchInteractionController& bench = AddBench();
    GiveAll(Recipe(BoneAxeRecipe).GetIngredients());
    LeaveOnly({"bone-axe"}, 10);
    OpenCraft({.CraftPlace = config::CraftPlaceTypes::Backpack});
    EXPECT_EQ(Pointed(), "") << "it isn't made there";
    ui::GoBack();
    Pass(0.5f);
    windows::CraftWindowView& window = OpenCraft({.Bench = bench});
    EXPECT_EQ(window.GetSelectedBlueprint(), &Recipe(BoneAxeRecipe)) << "in another tab";
    EXPECT_EQ(Pointed(), "btnCraft");
    // Planks go in first, so the first finished order isn't what the task wants. The arrow at the
    // button for taking has to wait for the second one.
    window.frameCraftQueue->CreateBlueprint(Recipe(PlankRecipe), 1);
    window.frameCraftQueue->CreateBlueprint(Recipe(BoneAxeRecipe), 1);
    Pass(0.5f);
    EXPECT_EQ(Pointed(), "") << "nothing is ready";
    bench.Queue()->QuickFinishCurrent();
    Pass(0.5f);
    EXPECT_EQ(Pointed(), "") << "those are planks";
    bench.Queue()->QuickFinishCurrent();
    Pass(0.5f);
    EXPECT_EQ(Pointed(), "btnTake");
    DestroyNow(bench.Object());
}
TEST_F(Guide, OnTheMapArrowsLeadToThePlaceOfTheTask)
{
    LeaveOnly({"see-forest-3"}, 12);
    LeaveForTheMap();
    const Ref<QuestArrow> arrow = Find<QuestArrow>();
    // Stops here without an arrow, since the next line reaches through it.
    ASSERT_TRUE(arrow);
    // The arrow lies inside the widget of a place, whose settings tell which stage it stands for.
    EXPECT_EQ(arrow.Object().GetInParents<windows::BaseStagePoint>()->SettingsBase().stageId, core::StageIDs::Forest3);
    EXPECT_FALSE(Part<Rect>(Manager().Tip().Object())->IsTouchable()) << "places may lie behind it";
}
TEST_F(Guide, OnTheMapArrowsLeadToTheBag)
{
    Give(Berries, 10);
    // Food in the bag and hunger at 0.4 let the task begin, so the arrow leads to where the
    // berries are.
    The<player::PlayerManager>().HungerAttribute().SetCurrentValue(0.4f);
    LeaveOnly({"eat"});
    EXPECT_EQ(Task(), "eat");
    LeaveForTheMap();
    EXPECT_EQ(Pointed(), "btnInventory");
}
TEST_F(Guide, TipsAreHiddenDuringAFight)
{
    // The tip's object stays there while hidden, so its opacity is what tells.
    auto isRead = [] { return Part<Rect>(Manager().Tip().Object())->Opacity() > 0; };
    Pass(1);
    EXPECT_TRUE(isRead());
    for (int frame = 0; frame < 4; frame++)
    {
        The<player::PlayerManager>().HasAgro = true;     // each frame looks for foes anew
        Pass(0.05f);
    }
    EXPECT_FALSE(isRead());
    // Nobody sets HasAgro now, so it lapses by itself and the tip must return within half a
    // second.
    Pass(0.5f);
    EXPECT_TRUE(isRead());
}
TEST(QuestArrows, SwingAsTheyLie)
{
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "Canvas": {}, "children": [ { "name": "button", "width": 80, "height": 80 },
        { "name": "arrow", "QuestArrow": { "arrow": "picture" }, "children": [ { "name": "picture" } ] } ] })", "arrows");
    QuestArrow& arrow = *canvas.GetInChildren<QuestArrow>();
    // Half a degree off a right angle changes nothing, and the diagonal at -135 counts as
    // horizontal.
    for (auto [degrees, isHorizontal] : {std::pair(-90.f, true), {90.f, true}, {0.f, false}, {180.f, false}, {89.5f, true}, {90.5f, true}, {180.5f, false}, {-135.f, true}})
    {
        arrow.Set(*Part<Rect>(*canvas.FindPart("button")), {}, {0, 0, degrees});
        EXPECT_EQ(arrow.IsHorizontal(), isHorizontal) << degrees;
    }
    // There is no fixture here to clear up, so the test removes its canvas itself.
    DestroyNow(canvas);
}

TEST_F(Guide, RecipesThatLeadRoundInACircleEndSomewhere)
{
    AddBench();
    const player::ItemAsset& plank = Recipe(PlankRecipe).GetTarget();
    // Makes the plank an ingredient of itself, in the data the game is using. A search that
    // follows parts of parts would go round for ever; it has to stop and say that the thing must
    // be gathered.
    int& part = const_cast<config::Receipt&>(Recipe(PlankRecipe).GetModel()->receipt->resources.front()).id;
    const int log = std::exchange(part, plank.GetId());
    EXPECT_EQ(LackOf({{&plank, 1}}).Next, Lack::Step::Gather);
    // EXPECT_EQ goes on after a failure, so the right ingredient is put back in that case too.
    part = log;
}

}

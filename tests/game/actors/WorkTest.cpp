#include "engine/input/Input.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/picture/Surroundings.h"
#include "engine/sound/Sounds.h"
#include "game/actors/MovementModules.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/body/ArmatureController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/modules/WorkInteractionModule.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/UnderFinger.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/input/InputManager.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/behaviours/ResourceBehaviours.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/PlayerGender.h"
#include "game/player/items/EquipableItems.h"
#include "game/quests/QuestBehaviour.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/marks/QuestTip.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/world/enemies/EnemyManager.h"
#include "tests/game/player/Life.h"

namespace actors {

using player::EquipmentSlot;

namespace {
template<class T> class Wide : public T
{
    bool IsSelectable() const override { return true; }
    Ref<SceneObject> Transform() const override { return this->Object(); }
};
class WideThing : public Wide<PlayerTargetWork> {};
class Dead : public Wide<PlayerTargetEnemyCorp> {};
class KnownBox : public interaction::LootContainerInteractionController
{
    bool IsNew() const override { return false; }
};
}
// A task that leads somewhere, or takes something.
class Leads : public quests::QuestBehaviour
{
public:
    static inline Ref<SceneObject> to;
    static inline std::vector<player::Ingredient> taken;
    Ref<SceneObject> Goal() const override { return to; }
    std::vector<player::Ingredient> Needs() const override { return taken; }
};
// One who does nothing by himself.
class Sleeper : public ActorController
{
public:
    std::string ToString() const override { return "sleeper"; }
private:
    void Update() override {}
};
COMPONENT(Sleeper)
COMPONENT(Leads)
COMPONENT(WideThing)
COMPONENT(Dead)
COMPONENT(KnownBox)

// The player's person on level ground, among what can be gathered there.
class Work : public player::Life
{
protected:
    static constexpr int Branch = 20010, Log = 20040, Axe = 30010, Pick = 30060, Cudgel = 30110, Pack = 60010, IronPick = 30080, Bow = 30220, Arrow = 80001;
    static constexpr const char* Foe = R"({ "name": "Foe", "layer": "body", "CapsuleCollider": { "_center": [0, 1, 0], "_height": 2, "_radius": 0.4 }, "TrapInteractionController": {}, "EnemyTargetCircleShaped": { "_tag": "Enemy", "_lookAtTransform": "Heart" },
        "children": [ { "name": "Heart", "position": [0, 1, 0] } ] })";

    SceneObject* place = nullptr;
    Ref<PlayerController> body;

    void SetUp() override
    {
        Life::SetUp();
        place = LoadObjectsFrom(R"({ "name": "Place", "StageManager": {}, "AutoWorkStageComponent": {}, "NavigationSurface": { "_layers": ["ground"] }, "children": [
            { "name": "Ground", "BoxCollider": { "_center": [0, -0.5, 0], "_size": [40, 1, 40] } }, { "like": "/effects" },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": [ "/places/bunker:branch", "/places/bunker:log-tree", "/wilds/old-wood:iron-ore" ] } } }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {} } ] })", "work");
        place->Get<NavigationSurface>()->BuildNow();
        body = Embody();
    }
    void TearDown() override
    {
        core::Game().InputManager = nullptr;
        Pass(0.1f);
        DestroyNow(*place);
        Life::TearDown();
    }
    // Those on the screen, for a thumb.
    Ref<core::InputManager> GiveButtons()
    {
        const Ref<core::InputManager> buttons = LoadObjectsFrom(R"({ "name": "Input", "InputManager": {} })", "input", place)->Get<core::InputManager>();
        core::Game().InputManager = buttons;
        return buttons;
    }
    // To somebody who has fallen.
    static void GiveLogs(SceneObject& dead)
    {
        auto model = std::make_shared<interaction::InteractionModelContainerBase>();
        model->AddElement(std::make_shared<interaction::PermanentContainerInteractionModelElement>(Guid::New(), 4, save::ContainerType::Corp, ""));
        int logs = 2;
        model->GetElement<interaction::IContainerInteractionModelElement>()->Container()->InstantiateItem(*Items().Items().at(Log), logs);
        dead.Get<interaction::ContainerInteractionControllerBase>()->SetModelContainer(model);
    }
    Ref<core::InputManager> GiveStick()
    {
        const Ref<core::InputManager> input = LoadObjectsFrom(R"({ "name": "Input", "InputManager": {}, "children": [ { "name": "Stick", "canvas": true, "Canvas": {}, "VirtualJoystick": {} } ] })", "input", place)->Get<core::InputManager>();
        core::Game().SelfRegisterInputManager(input);
        input->SetJoystick(input.Object().GetInChildren<core::VirtualJoystick>());
        return input;
    }
    static void Pass(float seconds) { Life::Pass(seconds, 0.02f); }
    template<class F> static bool Comes(F condition, float seconds)
    {
        for (float t = 0; t < seconds && !condition(); t += 0.02f)
            RunFrame(0.02f);
        return condition();
    }

    static player::Inventory& Things() { return Player().Inventory(); }
    static std::vector<player::ItemPtr> Carried(int id)
    {
        return Things().FindItems([id](const player::InventoryItem& item) { return item.ItemAsset().GetId() == id; }, std::array{save::ContainerType::PlayerProperty});
    }
    static player::ItemPtr Give(int id, int count = 1)
    {
        EXPECT_EQ(Things().InstantiateItem(*Items().Items().at(id), count, 1, false), 0);
        return Carried(id).front();
    }
    static int Count(int id)
    {
        int count = 0;
        for (const player::ItemPtr& item : Carried(id))
            count += item->Amount();
        return count;
    }
    static void FillBags()
    {
        while (Things().InstantiateItem(*Items().Items().at(20060), 20, 1, false) == 0) {}
    }

    // His task is about that.
    void LeadTo(SceneObject& goal)
    {
        Leads::to = goal;
        Leads::taken.clear();
        BeginTask();
    }
    // It lacks so many of that; 0: nothing any more.
    void AskFor(int thing, int count = 9)
    {
        Leads::to = nullptr;
        Leads::taken.clear();
        if (thing != 0)
            Leads::taken = {{Items().Items().at(thing), player::CountOwned(thing) + count}};
        const Ref<quests::QuestBehaviour> task = core::Game().Quests && core::Game().Quests->Quests ? core::Game().Quests->Quests->Speaker : nullptr;
        dynamic_cast<Leads*>(task.Get()) ? task->SetText() : BeginTask();
    }
    void BeginTask()
    {
        quests::QuestsProxy& tasks = *(core::Game().Quests = std::make_shared<quests::QuestsProxy>(nullptr));
        tasks.Quests = LoadObjectsFrom(R"({ "children": [ { "name": "lead", "Leads": {} }, { "canvas": true, "name": "Tasks", "Canvas": {}, "children": [ { "name": "Tip", "Label": {}, "QuestTip": { "_tipTextComponent": ".", "_behind": "Behind" }, "children": [ { "name": "Behind" } ] } ],
            "QuestsManager": { "_questTip": "Tip", "_questList": [ { "_prefab": "../lead" } ] } } ] })", "tasks", place)->GetInChildren<quests::QuestsManager>(true);
        tasks.SetQuestsActive(true);
        Pass(0.1f);
    }
    Ref<PlayerTargetResource> Plant(const std::string& name, Vector3 at)
    {
        auto copy = The<core::PoolsManager>().GetPool<core::EnviropmentPool>()->Pop(core::StringPoolIdentifier(name), at, {});
        RunFrame(0.02f);
        return copy.Object().GetInChildren<PlayerTargetResource>(true);
    }
    static core::PoolableObject& NodeOf(const Ref<PlayerTargetResource>& target) { return *target->PObject(); }
    static int Left(const Ref<PlayerTargetResource>& target) { return target->DamageableInteractionController()->DamageableElement()->Health().CurrentValue(); }
    void Message(const Ref<PlayerTargetResource>& target, int power, std::optional<float> crit = {}, interaction::ActorType who = interaction::ActorType::MainPlayer)
    {
        interaction::BaseInteractionInfo info(body, "", target);
        info.AddElement(interaction::WorkInteractionInfoElement{power, player::ToolType::Axe});
        info.AddElement(interaction::ActorTypeInfoElement{.Type = who, .ActorController = body});
        if (crit)
            info.AddElement(interaction::CritInfoElement{*crit});
        target->InteractionController()->Interact(info);
    }
};

TEST_F(Work, AnAxeFellsATreeForLogsAndExperience)
{
    player::ItemPtr axe = Give(Axe);
    auto tree = Plant("log-tree", {0, 0, 5});
    int whole = Left(tree), before = Player().ExperienceAttribute().CurrentValue(), lasted = axe->Durability();
    Vector3 upright = NodeOf(tree).Object().FindPart("Trunk")->Up();

    body->SetTarget(tree);
    ASSERT_TRUE(Comes([&] { return Left(tree) < whole; }, 6)) << "he walks there and strikes";
    EXPECT_LT(Distance(body.Object(), NodeOf(tree).Object()), 1.8f);
    EXPECT_EQ(body->PropController()->Tool(), axe);
    ASSERT_TRUE(Comes([&] {
        if (!body->Target() && tree->IsSelectable())
            body->SetTarget(tree);                       // as long as the button is held
        return Left(tree) == 0;
    }, 60));
    EXPECT_GE(Count(Log), whole);
    EXPECT_GT(Player().ExperienceAttribute().CurrentValue(), before);
    EXPECT_LT(axe->Durability(), lasted);
    EXPECT_FALSE(tree->IsSelectable());

    // It falls away from him, and only its stump stays.
    Pass(3);
    SceneObject* trunk = NodeOf(tree).Object().FindPart("Trunk");
    EXPECT_LT(trunk->Up().y, 0.35f);
    EXPECT_GT(Dot(trunk->Up(), NodeOf(tree).Object().Position() - body.Object().Position()), 0);
    Pass(3);
    EXPECT_FALSE(trunk->IsActive());
    EXPECT_TRUE(NodeOf(tree).Object().FindPart("Stump")->IsActive());

    // Out of its pool again it is as new.
    NodeOf(tree).Release();
    auto next = Plant("log-tree", {3, 0, 3});
    ASSERT_EQ(next, tree);
    EXPECT_EQ(Left(next), whole);
    EXPECT_TRUE(next->IsSelectable());
    EXPECT_TRUE(trunk->IsActive());
    EXPECT_NEAR(Distance(trunk->Up(), upright), 0, 1e-3f);
    EXPECT_TRUE(NodeOf(next).Object().FindPart("Stump")->Get<Collider>()->IsOn());
}

// The nearest place beside it lies between the walls of a pen, into which no way leads.
TEST_F(Work, WhatStandsBehindAWallIsReachedFromTheOtherSide)
{
    LoadObjectsFrom(R"({ "name": "Pen", "children": [ { "position": [0, 1, 3.1], "NavigationObstacle": { "_size": [3, 2, 0.2] } }, { "position": [0, 1, 4.7], "NavigationObstacle": { "_size": [3, 2, 0.1] } },
        { "position": [-1.4, 1, 3.9], "NavigationObstacle": { "_size": [0.2, 2, 1.8] } }, { "position": [1.4, 1, 3.9], "NavigationObstacle": { "_size": [0.2, 2, 1.8] } } ] })", "pen", place);
    auto branch = Plant("branch", {0, 0, 5});
    body->SetTarget(branch);
    EXPECT_TRUE(Comes([&] { return Count(Branch) > 0; }, 15));
    EXPECT_GT(body.Object().Position().z, 4.7f);
}

TEST_F(Work, GivesUpWhereNoWayLeads)
{
    LoadObjectsFrom(R"({ "name": "Pen", "children": [ { "position": [0, 1, 2.5], "NavigationObstacle": { "_size": [5.2, 2, 0.2] } }, { "position": [0, 1, 7.5], "NavigationObstacle": { "_size": [5.2, 2, 0.2] } },
        { "position": [-2.5, 1, 5], "NavigationObstacle": { "_size": [0.2, 2, 5.2] } }, { "position": [2.5, 1, 5], "NavigationObstacle": { "_size": [0.2, 2, 5.2] } } ] })", "pen", place);
    auto branch = Plant("branch", {0, 0, 5});
    body->SetTarget(branch);
    Pass(0.5f);
    EXPECT_EQ(body->Target(), branch);
    EXPECT_TRUE(Comes([&] { return !body->Target(); }, 8)) << "nobody stands before a wall for ever";
}

TEST_F(Work, WhatIsStruckGivesWhatIsLeftOfItAndNoMore)
{
    struct Case { int power; std::optional<float> crit; int gives; };
    for (const Case& each : {Case{3, {}, 3}, {3, 1.5f, 5}, {3, 2.5f, 5}, {500, {}, 18}})
    {
        auto bush = Plant("branch", {0, 0, 5});
        int before = Count(Branch), experience = Player().ExperienceAttribute().CurrentValue();
        Message(bush, each.power, each.crit);
        EXPECT_EQ(Count(Branch) - before, each.gives) << each.power;
        EXPECT_EQ(Player().ExperienceAttribute().CurrentValue() - experience, 2);
        if (!bush->IsSelectable())
        {
            Message(bush, 1);
            EXPECT_EQ(Count(Branch) - before, each.gives) << "a clip may strike once more";
        }
        NodeOf(bush).Release();
    }
    auto bush = Plant("branch", {0, 0, 5});
    int before = Count(Branch);
    Message(bush, 4, {}, interaction::ActorType::FakePvP);
    EXPECT_EQ(Left(bush), 14);
    EXPECT_EQ(Count(Branch), before) << "what others gather is theirs";

    Give(Branch, 20);
    FillBags();
    int experience = Player().ExperienceAttribute().CurrentValue();
    Message(bush, 14);
    EXPECT_FALSE(bush->IsSelectable()) << "it is lost";
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), experience);
}

TEST_F(Work, HarvestsUntilTheBagIsFull)
{
    for (int i = 0; i < 3; i++)
        Plant("branch", {float(i) * 2, 0, 3});
    Plant("iron-ore", {0, 0, 1.5f});                // nearer, but he has no pick
    FillBags();
    Things().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == 20060; }).front()->SetAmount(0);
    std::vector<bool> changes;
    Mortal listener;
    body->OnAutoWorkChangedEvent.Add({&listener, [&](bool on) { changes.push_back(on); }});

    body->SetAutoWorkMode(true);
    EXPECT_TRUE(Comes([&] { return !body->AutoWorkMode(); }, 90));
    EXPECT_EQ(Count(Branch), 30);
    EXPECT_EQ(changes, (std::vector{true, false}));
    auto work = static_cast<HybridInteractionModule&>(*body->InteractionModule()).GetModule<WorkInteractionModule>();
    EXPECT_EQ(work->GetTargetProblem(), WorkInteractionModule::ProblemType::NoSpaceInInventory);
    EXPECT_NE(body->WhyIdle(), "");
    Things().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == Branch; }).front()->SetAmount(0);
    EXPECT_EQ(body->WhyIdle(), "") << "there is room again";
}

TEST_F(Work, WhoeverSneaksIsNoLongerLeftToGather)
{
    Plant("branch", {0, 0, 1});
    body->SetAutoWorkMode(true);
    EXPECT_TRUE(Comes([&] { return body->ActionController()->IsActing(); }, 3));
    body->SetWantsToSneak(true);
    Pass(2);
    EXPECT_TRUE(body->IsCrouching() && !body->AutoWorkMode());
}

TEST_F(Work, WhoeverIsLeftToGatherBeginsWhereTheRingLiesAndRatherGoesOnWithTheSame)
{
    Give(Axe);
    struct { const char* why; float tree, branch; int lacks; bool isSame; int logs = 0; } cases[] = {
        {"hardly farther", 4, 2.5f, 0, true}, {"much farther", 9.5f, 2, 0, false}, {"nearer", 3, 5, 0, true},
        {"his task lacks the other", 2, 5, Branch, false}, {"that lies much farther", 1.5f, 15, Branch, false}, {"his task lacks the same", 6, 1.5f, Log, true},
        {"he has plenty of that, but it is near", 2, 5, 0, true, 60}, {"but his task needs more", 2, 5, Log, true, 60}};
    for (const auto& [why, tree, branch, lacks, isSame, logs] : cases)
    {
        for (const player::ItemPtr& each : Things().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == Log; }))
            each->SetAmount(0);
        for (int left = logs; left > 0; left -= 30)
            Give(Log, 30);
        body->Warp({}, {0, 0, 1});
        const auto first = Plant("log-tree", {0, 0, 2.4f}), behind = Plant("branch", {0, 0, -1.6f});
        Pass(0.1f);
        ASSERT_EQ(body->WorkSelection(), first);
        body->SetAutoWorkMode(true);
        Pass(0.1f);
        EXPECT_EQ(body->Target(), first) << "though something else lies nearer";
        NodeOf(behind).Release();
        const auto another = Plant("log-tree", {tree, 0, 0}), other = Plant("branch", {-branch, 0, 0});
        if (lacks)
            AskFor(lacks, 1);
        body->BreakAction(true);
        Pass(0.1f);
        EXPECT_EQ(body->Target(), first) << "he ends what he has begun";
        Message(first, Left(first));
        body->BreakAction(true);
        body->Warp({}, {0, 0, 1});
        Pass(0.1f);
        EXPECT_EQ(body->Target(), isSame ? another : other) << why;
        AskFor(0);
        body->SetAutoWorkMode(false);
        for (const auto& each : {first, another, other})
            NodeOf(each).Release();
    }
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhoeverIsLeftToGatherBeginsWithTheRingWhateverHisTaskLacksAndStopsWithoutRoomForThat)
{
    Give(Axe), Give(Branch, 29), Give(Log);
    FillBags();
    AskFor(Branch, 9);
    const auto tree = Plant("log-tree", {0, 0, 1.5f}), branch = Plant("branch", {4, 0, 0});
    Pass(0.1f);
    body->SetAutoWorkMode(true);
    Pass(0.1f);
    EXPECT_EQ(body->Target(), tree);
    Message(tree, Left(tree));
    Plant("log-tree", {-4, 0, 0});
    EXPECT_TRUE(Comes([&] { return !body->AutoWorkMode(); }, 20));
    EXPECT_EQ(Count(Branch), 30);
    EXPECT_GT(Left(branch), 0);
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhoeverIsLeftToGatherBeginsWithWhatHisTaskLacksUnlessThatLiesFarFromWhereHeStandsAtSomethingElse)
{
    Give(Axe);
    AskFor(Branch, 9);
    const struct { float metres; Vector3 branchAt; bool isFirst; } cases[] = {{1.5f, {-9, 0, -9}, true}, {3.2f, {-9, 0, -9}, false}, {1.5f, {0, 0, -9}, false}};
    for (const auto& [metres, branchAt, isFirst] : cases)
    {
        body->Warp({}, {0, 0, 1});
        const auto tree = Plant("log-tree", {0, 0, metres}), branch = Plant("branch", branchAt);
        Pass(0.1f);
        ASSERT_EQ(body->WorkSelection(), tree) << metres;
        body->SetAutoWorkMode(true);
        Pass(0.1f);
        EXPECT_EQ(body->Target(), isFirst ? tree : branch) << metres;
        body->SetAutoWorkMode(false);
        NodeOf(tree).Release();
        NodeOf(branch).Release();
    }
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhoeverIsLeftToGatherKeepsHisLastPlaceForWhatHisTaskLacks)
{
    FillBags();
    for (const int id : {Branch, Log})                   // one place has some, one has none
    {
        Things().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == 20060; }).front()->SetAmount(0);
        if (id == Branch)
            Give(Branch, 20);
    }
    const player::ItemAsset& log = *Items().Items().at(Log);
    AskFor(Log, 4);
    Plant("branch", {0, 0, 3});
    Plant("branch", {2, 0, 3});
    body->SetAutoWorkMode(true);
    EXPECT_TRUE(Comes([&] { return !body->AutoWorkMode(); }, 40));
    EXPECT_GT(Count(Branch), 20);
    EXPECT_EQ(player::CountFreePlaces(log), 1);
    EXPECT_EQ(body->WhyIdle(), Format(ui::Localization::Get("notify.ui.auto_harvest_problem.last_place"), ui::SpellUncounted(log.GetNameKey())));
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhoeverIsLeftToGatherDoesntWalkToAndFroBetweenFoesWhomHeSeesInTurn)
{
    LoadObjectsFrom(R"({ "like": "/enemies" })", "enemies", place);
    for (const float side : {-1.f, 1.f})
    {
        Plant("branch", {13.5f * side, 0, 13.5f * side});
        ASSERT_TRUE(core::Game().Enemys->Pop(core::StringPoolIdentifier("heavy-walker-2"), {19 * side, 0, 19 * side}, {}));
    }
    body->SetAutoWorkMode(true);
    Pass(0.3f);
    EXPECT_TRUE(body->AutoWorkMode()) << "he sees neither of them yet";
    EXPECT_TRUE(Comes([&] { return !body->AutoWorkMode(); }, 8));
    EXPECT_EQ(body->WhyIdle(), ui::Localization::Get("notify.ui.auto_harvest_problem.guarded"));
}

TEST_F(Work, WithFullBagsNobodyGoesFarForTheRest)
{
    Give(Axe), Give(Branch, 29);
    FillBags();
    Plant("log-tree", {0, 0, 4});
    for (const auto& [metres, isTaken] : {std::pair(18.f, false), {8.f, true}})
    {
        body->Warp({}, {0, 0, 1});
        const auto branch = Plant("branch", {metres, 0, 0});
        Pass(0.1f);
        body->SetAutoWorkMode(true);
        Pass(0.3f);
        EXPECT_EQ(body->AutoWorkMode(), isTaken) << metres;
        body->SetAutoWorkMode(false);
        NodeOf(branch).Release();
    }
}

TEST_F(Work, WhoeverStopsGatheringByHimselfSaysWhatIsLeftToDoThere)
{
    const std::string dead = R"({ "name": "Bear", "position": [3, 0, 0], "ContainerInteractionControllerBase": {}, "Dead": {} })", box = R"({ "name": "Crate", "position": [3, 0, 0], "LootContainerInteractionController": {} })";
    const std::string atBear = R"({ "name": "Both", "children": [ { "name": "Bear", "layer": "solid", "position": [0, 0, -1], "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "Dead": {} }, )" + box + " ] }";
    struct { const char* grows; std::string lies; const char* says; } cases[] = {
        {nullptr, atBear, "dead_left"}, {"iron-ore", "", "no_tool"}, {"iron-ore", dead, "dead_left"}, {"iron-ore", box, "boxes_left"}, {nullptr, "", "no_resource"}, {nullptr, dead, "dead_left"}, {nullptr, box, "boxes_left"}, {"branch", dead, "no_space"}};
    for (const auto& [grows, lies, says] : cases)
    {
        const Ref<PlayerTargetResource> node = grows ? Plant(grows, {0, 0, 3}) : nullptr;
        const Ref<SceneObject> thing = lies.empty() ? nullptr : LoadObjectsFrom(lies, "thing", place);
        if (says == std::string_view("no_space"))
            FillBags();
        Pass(0.1f);
        body->SetAutoWorkMode(true);
        Pass(0.3f);
        EXPECT_EQ(body->WhyIdle(), ui::Localization::Get(Format("notify.ui.auto_harvest_problem.{0}", says)));
        if (node)
            NodeOf(node).Release();
        if (thing)
            DestroyNow(*thing);
    }
}

TEST_F(Work, WhoeverIsLeftToGatherHearsOnceWhatOfHisTaskFindsNoRoom)
{
    Give(Axe), Give(Branch);
    FillBags();
    AskFor(Log, 9);
    const auto tree = Plant("log-tree", {0, 0, 4}), branch = Plant("branch", {1, 0, 2}), another = Plant("branch", {5, 0, 0});
    Pass(0.1f);
    SoundCapture sounds;
    body->SetAutoWorkMode(true);
    Pass(0.1f);
    EXPECT_EQ(body->Target(), branch);
    EXPECT_EQ(sounds.Count("notify.ui.auto_harvest_no_room"), 1);
    Message(branch, 2);
    NodeOf(branch).Release();
    body->BreakAction(true);
    EXPECT_TRUE(Comes([&] { return body->Target() == another; }, 2));
    EXPECT_EQ(sounds.Count("notify.ui.auto_harvest_no_room"), 1);
    EXPECT_GT(Left(tree), 0);
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhoeverIsLeftToGatherLeavesWhatHisTaskHasEnoughOfForWhatItLacks)
{
    Give(Axe);
    AskFor(Branch, 1);
    const auto branch = Plant("branch", {0, 0, 1.5f}), tree = Plant("log-tree", {5, 0, 0});
    Pass(0.1f);
    body->SetAutoWorkMode(true);
    ASSERT_TRUE(Comes([&] { return Count(Branch) > 0; }, 5));
    AskFor(Log, 1);
    EXPECT_TRUE(Comes([&] { return body->Target() == tree; }, 3));
    EXPECT_GT(Left(branch), 0);
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhoeverIsLeftToGatherKeepsHisLastToolWholeUnlessHisTaskAsksForIt)
{
    const player::ItemPtr axe = Give(Axe);
    axe->SetDurability(int(float(axe->Durability()) * 0.1f));
    const auto tree = Plant("log-tree", {0, 0, 1.5f});
    Pass(0.1f);
    for (const auto& [isAsked, axes] : {std::pair(false, 1), {true, 1}, {false, 2}})
    {
        if (isAsked)
            AskFor(Log, 9);
        if (axes > 1)
            Give(Axe);
        const int before = Left(tree);
        body->SetAutoWorkMode(true);
        EXPECT_EQ(Comes([&] { return Left(tree) < before; }, 3), isAsked || axes > 1);
        if (!isAsked && axes == 1)
        {
            EXPECT_EQ(body->WhyIdle(), ui::Localization::Get("notify.ui.auto_harvest_problem.last_tool"));
        }
        body->SetAutoWorkMode(false);
        body->BreakAction(true);
        AskFor(0);
    }
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhoeverIsLeftToGatherHearsWhenHisBagsAreNearlyFull)
{
    Plant("branch", {0, 0, 1.5f});
    FillBags();
    Things().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == 20060; }).front()->SetAmount(0);
    SoundCapture sounds;
    for (int time = 0; time < 2; time++)
    {
        body->SetAutoWorkMode(true);
        Pass(1);
        body->SetAutoWorkMode(false);
        EXPECT_EQ(sounds.Count("notify.ui.nearly_full"), 1) << "once is enough";
    }
}

TEST_F(Work, WhoeverIsLeftToGatherHearsThatHeCanSpareClothesThatHeHasReplaced)
{
    constexpr int StrawHat = 40110, LeatherCap = 40210;
    Things().InstantiateItem(*Items().Items().at(LeatherCap), 1, 1, true);
    Things().InstantiateItem(*Items().Items().at(StrawHat), 1, 1, false);
    while (Things().InstantiateItem(*Items().Items().at(Axe), 1, 1, false) == 0) {}
    Things().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == Axe; }).back()->SetAmount(0);
    Plant("branch", {0, 0, 1.5f});
    SoundCapture sounds;
    body->SetAutoWorkMode(true);
    Pass(1);
    EXPECT_EQ(sounds.Count("notify.ui.nearly_full"), 1);
}

TEST_F(Work, WhoeverIsLeftToGatherStopsWhenHeHasPlentyOfAllButWhatHeBeganWith)
{
    Give(Axe), Give(Branch, 30), Give(Branch, 30);
    const auto tree = Plant("log-tree", {0, 0, 1.5f});
    Plant("branch", {3, 0, 0});
    Pass(0.1f);
    body->SetAutoWorkMode(true);
    Pass(0.1f);
    EXPECT_EQ(body->Target(), tree);
    Message(tree, Left(tree));
    EXPECT_TRUE(Comes([&] { return !body->AutoWorkMode(); }, 8));
    EXPECT_EQ(body->WhyIdle(), ui::Localization::Get("notify.ui.auto_harvest_problem.plenty"));
    auto gathersBranches = [&] {
        const int before = Count(Branch);
        body->SetAutoWorkMode(true);
        return Comes([&] { return Count(Branch) > before; }, 8);
    };
    EXPECT_TRUE(gathersBranches()) << "he wants it all the same";
    body->SetAutoWorkMode(false);
    const Vector3 there = body.Object().Position();
    for (const Vector3 where : {Vector3(3, 0, -1.5f), there, Vector3(3, 0, -1.5f)})
    {
        body->Warp(where, {0, 0, 1});
        Pass(0.1f);
        EXPECT_EQ(body->WhyIdle(), "") << "also when he comes by again";
    }
    EXPECT_TRUE(gathersBranches());
}

TEST_F(Work, WhoeverTouchesTheButtonForEachBlowIsToldToHoldIt)
{
    const Ref<core::InputManager> input = GiveButtons();
    const auto branch = Plant("branch", {0, 0, 1.5f});
    Pass(0.1f);
    auto strike = [&](int blows, float seconds) {
        for (const int before = Left(branch); blows > 0; blows--)
        {
            input->IsWorkButtonPressed = true;
            Pass(seconds);
            input->IsWorkButtonPressed = false;
            Pass(2);
            EXPECT_LT(Left(branch), before);
        }
        return Data().GetBool(save::PP::IS_HOLDING_EXPLAINED);
    };
    EXPECT_FALSE(strike(2, 0.1f));
    EXPECT_FALSE(strike(1, 2)) << "he knows";
    EXPECT_FALSE(strike(1, 0.1f));
    EXPECT_TRUE(strike(2, 0.1f));
}

TEST_F(Work, ATouchOnAThingCountsWhateverHeIsAt)
{
    const Ref<core::InputManager> input = GiveButtons();
    Give(Axe);
    const auto tree = Plant("log-tree", {0, 0, 2}), branch = Plant("branch", {3, 0, 3});
    struct { const char* why; bool isAuto; Handler<> then; } cases[] = {{"left to gather", true, {}}, {"gathering", false, {}},
        {"not gathering any more", true, {&*body, [this] { body->SetAutoWorkMode(false); }}},
        {"dazed by a blow", false, {&*body, [] { Player().HealthAttribute().ChangeCurrentValue(-1); }}}};
    for (const auto& [why, isAuto, then] : cases)
    {
        body->SetAutoWorkMode(isAuto);
        body->SetTarget(tree);
        ASSERT_TRUE(Comes([&] { return body->ActionController()->IsActing(); }, 5));
        Pass(0.2f);
        if (then)
            then();
        EXPECT_TRUE(body->PointAt({Vector3{3, 8, -3}, Normalized(Vector3{0, -8, 6})}));
        input->IsWorkButtonPressed = true;
        RunFrame(0.02f);
        input->IsWorkButtonPressed = false;
        RunFrame(0.02f);
        EXPECT_TRUE(Comes([&] { return body->Target() == branch; }, 1.2f)) << why;
        EXPECT_EQ(body->AutoWorkMode(), isAuto && !then) << "he goes on from there";
        body->BreakAction(true);
        body->Warp({}, {0, 0, 1});
    }
}

TEST_F(Work, AFingerThatLiftsOnTheWayToTheNextThingEndsTheWork)
{
    const Ref<core::InputManager> input = GiveButtons();
    const auto first = Plant("branch", {0, 0, 4}), next = Plant("branch", {0, 0, 9});
    auto press = [&](bool isDown) {
        input->IsWorkButtonPressed = isDown;
        RunFrame(0.02f);
    };
    Pass(0.1f);
    press(true);
    press(false);
    EXPECT_TRUE(Comes([&] { return body->ActionController()->IsActing(); }, 5)) << "to the first one a short touch leads him";
    press(true);
    Pass(0.5f);
    Message(first, Left(first));
    ASSERT_TRUE(Comes([&] { return body->Target() == next && body->MovementModule()->IsMoving(); }, 5));
    press(false);
    EXPECT_FALSE(body->Target());
}

TEST_F(Work, WhoeverIsLeftToGatherRestsWhileAWindowHidesHim)
{
    Plant("branch", {0, 0, 4});
    body->SetAutoWorkMode(true);
    ASSERT_TRUE(Comes([&] { return Count(Branch) > 0; }, 10));
    body->SetIsHidden(true);
    Pass(1);
    const int before = Count(Branch);
    Pass(3);
    EXPECT_EQ(Count(Branch), before);
    EXPECT_TRUE(body->AutoWorkMode());
    body->SetIsHidden(false);
    EXPECT_TRUE(Comes([&] { return Count(Branch) > before; }, 5));
}

TEST_F(Work, WhatLiesBeforeOneIsMeantUntilItIsDone)
{
    auto ahead = Plant("branch", {0, 0, 2}), aside = Plant("branch", {1.4f, 0, 0}), far = Plant("branch", {0, 0, -6});
    auto selected = [&] {
        RunFrame(0.02f);
        return body->WorkSelection()->Transform();
    };
    struct { float look; Ref<PlayerTargetResource> meant; } cases[] = {{0, ahead}, {10, ahead}, {90, aside}, {-170, aside}};
    for (const auto& [look, meant] : cases)
    {
        body->Object().SetAngles({0, look, 0});
        EXPECT_EQ(selected(), meant->Transform()) << look;
    }
    body->SetTarget(far);
    for (int i = 0; i < 20 && body->Target(); i++)
    {
        EXPECT_EQ(selected(), far->Transform()) << "whatever he passes";
        Pass(0.1f);
    }
}

TEST_F(Work, WhatOneTouchesIsMeantForAMoment)
{
    auto near = Plant("branch", {0, 0, 1}), far = Plant("branch", {2, 0, 4});
    auto touches = [&](Vector3 there) { return body->PointAt({there + Vector3{0, 8, -6}, Normalized(Vector3{0, -8, 6})}); };
    EXPECT_FALSE(touches({-3, 0, 2}));
    EXPECT_EQ(body->WorkSelection()->Transform(), near->Transform());
    auto isThingAt = [&](Vector3 there) { return bool(body->FindThingAt({there + Vector3{0, 8, -6}, Normalized(Vector3{0, -8, 6})})); };
    EXPECT_TRUE(isThingAt({0.8f, 0, 1})) << "in the ring";
    EXPECT_FALSE(isThingAt({2.8f, 0, 4})) << "beside what has none";
    EXPECT_TRUE(touches({2.3f, 0, 4}));
    EXPECT_EQ(body->WorkSelection()->Transform(), far->Transform());
    Pass(2.1f);
    EXPECT_EQ(body->WorkSelection()->Transform(), near->Transform());
    Plant("branch", {-6, 0, 19});
    EXPECT_TRUE(touches({-6, 0, 19})) << "as far as the picture shows";
    LoadObjectsFrom(R"({ "name": "Somebody", "position": [2, 0.6, 3.2], "BoxCollider": { "_size": [0.6, 1.2, 0.6] }, "ReplicaController": {} })", "somebody", place);
    EXPECT_FALSE(touches({2, 0, 4})) << "somebody stands before it";
    EXPECT_TRUE(touches({2, 0, 4.5f})) << "over his head";
}

TEST_F(Work, WhatOneSeesUnderTheFingerComesBeforeWhatIsBesideIt)
{
    Plant("branch", {2, 0, 4});
    auto touches = [&](Vector3 there) { return body->PointAt({there + Vector3{0, 8, -6}, Normalized(Vector3{0, -8, 6})}); };
    EXPECT_TRUE(touches({2.4f, 0, 4}));
    LoadObjectsFrom(R"({ "name": "Bed", "position": [2.8, 0, 4.3], "BrickFurniture": { "constructionType": "FurnitureBed001" }, "children": [ { "name": "Look", "MeshRenderer": { "_mesh": "bed" } } ] })", "bed", place);
    EXPECT_FALSE(touches({2.4f, 0, 4}));
    EXPECT_TRUE(touches({1.8f, 0, 4}));
    LoadObjectsFrom(R"({ "name": "Post", "layer": "solid", "position": [1.8, 0, 3.5], "CapsuleCollider": { "_center": [0, 1, 0], "_radius": 0.4, "_height": 2.4 }, "MeshRenderer": { "_mesh": "guidepost" } })", "post", place);
    EXPECT_TRUE(touches({1.8f, 0, 4})) << "a post before it is thinner than a thumb";
    LoadObjectsFrom(R"({ "name": "Crate", "layer": "solid", "position": [2.3, 0, 3.2], "BoxCollider": { "_center": [0, 0.4, 0], "_size": [0.9, 0.8, 0.9] }, "MeshRenderer": { "_mesh": "crate" } })", "crate", place);
    EXPECT_FALSE(touches({2.1f, 0, 4})) << "a crate isn't";
    Plant("branch", {2.3f, 0, 2.3f});
    EXPECT_TRUE(touches({2.3f, 0, 2.3f}));
    EXPECT_FALSE(touches({2.1f, 0, 3.1f})) << "a touch on it isn't for what lies before it";
}

TEST_F(Work, WhatOneSeesComesBeforeWhatIsHiddenBehindATent)
{
    LoadObjectsFrom(R"({ "name": "Eye", "position": [0, 7, -7], "angles": [35, 0, 0], "Camera": {} })", "eye", place);
    auto put = [&](Vector3 at) {
        SceneObject& box = *LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "MeshRenderer": { "_mesh": "crate" }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "box", place);
        box.SetPosition(at);
        return box.Get<IWorkTarget>();
    };
    const Ref<IWorkTarget> near = put({0, 0, 4.6f}), farther = put({-3.5f, 0, 4.6f});
    Pass(0.1f);
    EXPECT_EQ(body->WorkSelection(), near);
    LoadObjectsFrom(R"({ "name": "Tent", "position": [0, 0, 3], "MeshRenderer": { "_mesh": "tent" } })", "tent", place);
    Pass(1.5f);
    EXPECT_EQ(body->WorkSelection(), farther);
}

TEST_F(Work, WhatLooksOutFromBehindAClothIsTouchedThroughIt)
{
    LoadObjectsFrom(R"({ "name": "Box", "position": [2, 0, 4], "ContainerInteractionControllerBase": {}, "MeshRenderer": { "_mesh": "crate" }, "children": [
        { "name": "Inside", "layer": "solid", "position": [0, 0.4, 0], "BoxCollider": { "_size": [0.9, 0.8, 0.9] }, "WideThing": {} } ] })", "box", place);
    SceneObject& cloth = *LoadObjectsFrom(R"({ "name": "Cloth", "layer": "solid", "position": [2, 0, 3.2], "MeshRenderer": { "_mesh": "windbreak" } })", "cloth", place);
    auto touches = [&](float high) { return body->PointAt({Vector3{2, high, 3.2f} + Vector3{0, 4, -8}, Normalized(Vector3{0, -4, 8})}); };
    const float top = cloth.Get<MeshRenderer>()->Bounds().Max().y;
    struct { float high; bool isMeant; } cases[] = {{top + 0.1f, true}, {top - 0.45f, true}, {top - 0.8f, false}};
    for (const auto& [high, isMeant] : cases)
        EXPECT_EQ(touches(high), isMeant) << high - top;
}

TEST_F(Work, ABagThatIsLeftOfSomebodyIsTouchedWhereverOneSeesIt)
{
    LoadObjectsFrom(R"({ "name": "Things", "layer": "solid", "position": [2, 0, 4], "SphereCollider": { "_radius": 0.3 }, "ContainerInteractionControllerBase": {}, "Dead": {}, "children": [
        { "name": "Bag", "MeshRenderer": { "_mesh": "lost-bag" } } ] })", "things", place);
    const Box bag = place->FindPart("Things/Bag")->Get<MeshRenderer>()->Bounds();
    for (const float high : {0.2f, 0.5f, 0.8f})
    {
        const Vector3 at{bag.center.x, bag.Min().y + 2 * high * bag.extents.y, bag.center.z};
        EXPECT_TRUE(body->PointAt({at + Vector3{0, 4, -8}, Normalized(Vector3{0, -4, 8})})) << high;
    }
}

TEST_F(Work, ATouchWithinALoopIsForThatHoweverNearABoxStands)
{
    LoadObjectsFrom(R"({ "name": "Snare", "position": [2, 0, 3], "TrapInteractionController": {}, "MeshRenderer": { "_mesh": "snare" }, "children": [
        { "name": "Target", "layer": "solid", "position": [0, 0.2, 0], "SphereCollider": { "_radius": 0.4 }, "WideThing": {} } ] })", "snare", place);
    LoadObjectsFrom(R"({ "name": "Box", "position": [2, 0, 3.75], "ContainerInteractionControllerBase": {}, "MeshRenderer": { "_mesh": "crate" }, "children": [
        { "name": "Inside", "layer": "solid", "position": [0, 0.4, 0], "BoxCollider": { "_size": [0.9, 0.8, 0.9] }, "WideThing": {} } ] })", "box", place);
    auto touched = [&](Vector3 there) { return body->PointAt({there + Vector3{0, 8, -6}, Normalized(Vector3{0, -8, 6})}) ? body->WorkSelection()->Transform()->Parent()->Name() : ""; };
    EXPECT_EQ(touched({2.2f, 0, 3.3f}), "Snare");
    EXPECT_EQ(touched({2, 0.4f, 3.75f}), "Box");
}

TEST_F(Work, ATouchAnywhereOnATraderIsForTheTrade)
{
    LoadObjectsFrom(R"({ "name": "Trader", "position": [2, 0, 4], "SkinnedRenderer": { "_mesh": "survivor-man" }, "CapsuleCollider": { "_center": [0, 0.9, 0], "_radius": 0.35, "_height": 1.8 }, "children": [
        { "name": "Attention", "ReplicaController": {} },
        { "name": "Target", "layer": "solid", "position": [0, 1, 0], "SphereCollider": { "_radius": 0.5 }, "WideThing": {} } ] })", "trader", place);
    for (const float high : {0.2f, 1.f, 1.5f, 1.7f, 1.8f})
        EXPECT_TRUE(body->PointAt({Vector3{2, high, 4} + Vector3{0, 8, -6}, Normalized(Vector3{0, -8, 6})})) << high;
}

// Beside where it stood, and far from its hips.
TEST_F(Work, ATouchAnywhereOnADeadBodyIsForThatOne)
{
    SceneObject& wolf = *LoadObjectsFrom(R"({ "name": "Wolf", "position": [1, 0, 4], "SkinnedRenderer": { "_mesh": "wolf-2" }, "AppearanceController": {}, "children": [ { "name": "hips", "children": [
        { "name": "Things", "layer": "solid", "SphereCollider": { "_radius": 0.3 }, "ContainerInteractionControllerBase": {}, "Dead": {} } ] } ] })", "wolf", place);
    const Ref<SkinnedRenderer> dead = wolf.Get<SkinnedRenderer>();
    std::vector<Matrix> lying = dead->Rest();
    for (Matrix& joint : lying)
        joint = Pose({1.5f, 0.2f, 0}, Rotation(0, 0, 90)) * joint;
    dead->SetPose(lying);
    Plant("branch", {2.6f, 0, 5});
    const Vector3 head = dead->JointInWorld(dead->GetMesh()->FindBone("head")).Position();
    EXPECT_TRUE(body->PointAt({head + Vector3{0, 8, -6}, Normalized(Vector3{0, -8, 6})}));
    EXPECT_EQ(body->WorkSelection()->Transform()->Name(), "Things");
}

TEST_F(Work, ATreeThatGivesWayTakesNoTouch)
{
    SceneObject& tree = *LoadObjectsFrom(R"({ "name": "Tree", "layer": "solid", "position": [0, 0, 1.6], "CapsuleCollider": { "_center": [0, 1, 0], "_radius": 0.4, "_height": 2.4 }, "MeshRenderer": { "_mesh": "tree" }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "tree", place);
    auto branch = Plant("branch", {0, 0, 4});
    const Ref<Camera> camera = LoadObjectsFrom(R"({ "name": "Eye", "position": [0, 8, -5], "angles": [43, 0, 0], "Camera": { "_sight": 1.4 }, "Surroundings": {} })", "eye", place)->Get<Camera>();
    const Ray sight{camera.Object().Position(), Normalized(branch->Transform()->Position() - camera.Object().Position())};
    EXPECT_TRUE(body->PointAt(sight));
    EXPECT_EQ(body->WorkSelection()->Transform(), &tree);
    body->Warp({0, 0, 3.2f}, {0, 0, 1});
    camera.Object().Get<Surroundings>()->SetFocus(body.Object());
    EXPECT_TRUE(body->PointAt(sight));
    EXPECT_EQ(body->WorkSelection()->Transform(), branch->Transform());
    SceneObject& copse = *LoadObjectsFrom(R"({ "name": "Copse", "EnviropmentObject": {}, "children": [ { "name": "Stone", "position": [4, 0, 4], "MeshRenderer": { "_mesh": "stone" } } ] })", "copse", place);
    tree.SetParent(&copse);
    EXPECT_TRUE(IsLookedThrough(tree));
    EXPECT_FALSE(IsLookedThrough(*copse.FindPart("Stone"))) << "one sees that as ever";
}

TEST_F(Work, TheFootOfATreeThatGivesWayIsTouched)
{
    Give(Axe);
    const auto tree = Plant("log-tree", {0, 0, 1.6f});
    const Ref<Camera> camera = LoadObjectsFrom(R"({ "name": "Eye", "position": [0, 8, -5], "angles": [43, 0, 0], "Camera": { "_sight": 1.4 }, "Surroundings": {} })", "eye", place)->Get<Camera>();
    body->Warp({0, 0, 3.2f}, {0, 0, 1});
    camera.Object().Get<Surroundings>()->SetFocus(body.Object());
    ASSERT_TRUE(IsLookedThrough(tree->Collider().Object()));
    EXPECT_TRUE(body->PointAt({camera.Object().Position(), Normalized(Vector3{0, 0.15f, 1.6f} - camera.Object().Position())}));
    EXPECT_EQ(body->WorkSelection(), tree);
}

TEST_F(Work, WhatNobodyWatchesComesFirst)
{
    LoadObjectsFrom(R"({ "like": "/enemies" })", "enemies", place);
    auto put = [&](float z) {
        SceneObject& box = *LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "box", place);
        box.SetPosition({0, 0, z});
        return box.Get<IWorkTarget>();
    };
    const Ref<IWorkTarget> near = put(6), far = put(-8);
    body->Warp({}, {1, 0, 0});
    Pass(0.1f);
    EXPECT_EQ(body->WorkSelection(), near);
    ASSERT_TRUE(core::Game().Enemys->Pop(core::StringPoolIdentifier("heavy-walker-2"), {0, 0, 13.5f}, {}));
    Pass(1.2f);
    EXPECT_EQ(body->WorkSelection(), far);
}

TEST_F(Work, WhoeverStandsBeforeTheEndOfABenchMeansTheBench)
{
    LoadObjectsFrom(R"({ "name": "Bench", "layer": "solid", "BoxCollider": { "_size": [1.7, 1, 0.8] }, "WideThing": {} })", "bench")->SetParent(place);
    Ref<WideThing> bench = place->GetInChildren<WideThing>();
    bench.Object().SetPosition({0.8f, 0.5f, 1.2f});
    auto branch = Plant("branch", {-0.9f, 0, 0});
    struct { float look; Ref<SceneObject> meant; } cases[] = {{0, bench.Object()}, {40, bench.Object()}, {-90, branch->Transform()}};
    for (const auto& [look, meant] : cases)
    {
        body->Object().SetAngles({0, look, 0});
        RunFrame(0.02f);
        EXPECT_EQ(body->WorkSelection()->Transform(), meant) << look;
    }
    Plant("branch", {3.2f, 0, 0.3f});
    body->Object().SetPosition({0.8f, 0, 0.3f});
    body->Object().SetAngles({0, 90, 0});
    RunFrame(0.02f);
    EXPECT_EQ(body->WorkSelection()->Transform(), Ref(bench.Object())) << "he has slid along it, and looks past it";
}

TEST_F(Work, WhatIsAtHandStaysSoUntilSomethingElseIsClearlyNearer)
{
    auto left = Plant("branch", {-1.2f, 0, 0}), right = Plant("branch", {1.2f, 0, 0});
    struct { float x; Ref<PlayerTargetResource> meant; } cases[] = {{-0.5f, left}, {0.05f, left}, {0.5f, right}, {-0.05f, right}};
    for (const auto& [x, meant] : cases)
    {
        body.Object().SetPosition({x, 0, 0});
        RunFrame(0.02f);
        EXPECT_EQ(body->WorkSelection()->Transform(), meant->Transform()) << x;
    }
}

TEST_F(Work, WhateverFallsBesideHimTheRingStaysOnTheFindAtHand)
{
    auto lay = [&](Vector3 at) {
        SceneObject& dead = *LoadObjectsFrom(R"({ "name": "Hare", "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "Dead": {} })", "dead", place);
        dead.SetPosition(at);
        Pass(0.1f);
        return dead.Get<IWorkTarget>();
    };
    const Ref<IWorkTarget> first = lay({-0.6f, 0, 1.2f});
    EXPECT_EQ(body->WorkSelection(), first);
    const Ref<IWorkTarget> next = lay({0, 0, 0.7f});
    EXPECT_EQ(body->WorkSelection(), first);
    first.Object().SetActive(false);
    Pass(0.1f);
    EXPECT_EQ(body->WorkSelection(), next);
}

// Where he stands in the middle and looks north: what is there, and which of it he means.
TEST_F(Work, TheHandIsForWhatOneWouldGoToFirst)
{
    Give(Axe);
    SceneObject& wall = *LoadObjectsFrom(R"({ "name": "Wall", "layer": "solid", "position": [0, 1, 1.5], "BoxCollider": { "_size": [12, 2, 0.2] }, "NavigationObstacle": { "_size": [12, 2, 0.2] } })", "wall", place);
    const std::map<std::string, std::string> finds{{"Box", R"("ContainerInteractionControllerBase": {}, "WideThing": {})"}, {"Hare", R"("ContainerInteractionControllerBase": {}, "Dead": {})"}, {"Known", R"("KnownBox": {}, "WideThing": {})"},
        {"Trap", R"("TrapInteractionController": {}, "WideThing": {})"}, {"Bench", R"("WideThing": {})"}};
    struct Thing { const char* name; Vector3 at; };
    struct { const char* why; std::vector<Thing> things; bool hasWall = false; } cases[] = {
        {"a chest a few steps ahead, though he stands in the grass", {{"Box", {0, 0, 2.8f}}, {"branch", {0, 0, 0.2f}}}},
        {"what lay down at his feet, though he has turned away", {{"Hare", {0.2f, 0, -0.9f}}, {"branch", {-0.5f, 0, 0.3f}}}},
        {"what the dead had, not the tree before them", {{"Hare", {0.4f, 0, 2.3f}}, {"log-tree", {0, 0, 1.5f}}}},
        {"the nearer of two finds", {{"Box", {0.6f, 0, 1.4f}}, {"Box", {-0.6f, 0, 2.4f}}}},
        {"what the dead had at his feet, not a new box some steps ahead", {{"Hare", {1.2f, 0, 0.3f}}, {"Box", {0, 0, 2.8f}}}},
        {"a new box some steps ahead, not what the dead had farther beside him", {{"Box", {0, 0, 2.8f}}, {"Hare", {2.2f, 0, 0.3f}}}},
        {"what grows some steps ahead, not the box before him that he knows", {{"branch", {0, 0, 3}}, {"Known", {0.3f, 0, 0.9f}}}},
        {"the box that he knows, where nothing else is", {{"Known", {0.3f, 0, 0.9f}}}},
        {"what grows here, not a chest that is far away", {{"branch", {0, 0, 1}}, {"Box", {0, 0, 6}}}},
        {"what grows before him, not a chest some steps behind", {{"branch", {0, 0, 1}}, {"Box", {0, 0, -3}}}},
        {"a new box behind him, not what a dead one had who lies farther ahead", {{"Box", {0, 0, -4.4f}}, {"Hare", {0, 0, 6}}}},
        {"his trap, beside which he stands, where nothing else is near", {{"Trap", {0.6f, 0, -0.5f}}, {"branch", {0, 0, 8}}}},
        {"the bench some steps ahead, not his trap, beside which he stands", {{"Bench", {0, 0, 3.2f}}, {"Trap", {0.6f, 0, -0.5f}}}},
        {"the bench that he touches, though it stands diagonally behind him", {{"Bench", {0.6f, 0, -0.6f}}, {"branch", {0, 0, 1.2f}}}},
        {"the bench, not his trap some steps away", {{"Bench", {0, 0, 3.2f}}, {"Trap", {1.6f, 0, 0}}}},
        {"the farther one, where a long way leads round a wall to the nearer", {{"Box", {-3, 0, -1}}, {"Hare", {0, 0, 2.2f}}}, true},
        {"what lies beside him, not the box right behind the wall before him", {{"Hare", {-2, 0, -0.5f}}, {"Box", {0, 0, 1.65f}}}, true},
        {"what the dead had behind him, not a new box to which a long way leads", {{"Hare", {0, 0, -3.5f}}, {"Box", {0, 0, 2.3f}}}, true},
        {"the branch, while he can't get through the wall", {{"branch", {-1, 0, 0}}, {"Box", {0, 0, 2.5f}}}, true}};
    for (const auto& [why, things, hasWall] : cases)
    {
        wall.SetActive(hasWall);
        std::vector<Ref<IWorkTarget>> there;
        std::vector<Ref<core::PoolableObject>> grown;
        for (const auto& [name, at] : things)
            if (const auto kind = finds.find(name); kind != finds.end())
            {
                SceneObject& box = *LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "SphereCollider": { "_radius": 0.4 }, )" + kind->second + " }", "box", place);
                box.SetPosition(at);
                there.push_back(box.Get<IWorkTarget>());
            }
            else
            {
                there.push_back(Plant(name, at));
                grown.push_back(there.back()->Transform()->Get<core::PoolableObject>());
            }
        body->Warp({}, {0, 0, 1});
        Pass(0.1f);
        EXPECT_EQ(body->WorkSelection(), there.front()) << why;
        for (const Ref<core::PoolableObject>& plant : grown)
            plant->Release();
        for (const Ref<IWorkTarget>& box : there)
            if (!dynamic_cast<PlayerTargetResource*>(box.Get()))
                DestroyNow(box.Object());
    }
}

TEST_F(Work, WhoeverWalksOnRatherMeansWhatLiesBeforeHim)
{
    const Ref<core::InputManager> input = GiveStick();
    const Ref<IWorkTarget> behind = Plant("branch", {0, 0, -2.5f});
    auto meant = [&](float push) {
        input->Joystick()->SetStickPosition({0, push});
        body->Warp({}, {0, 0, 1});
        RunFrame(0.02f);
        return body->WorkSelection();
    };
    EXPECT_EQ(meant(0), behind);
    EXPECT_EQ(meant(1), behind) << "there is nothing else";
    const Ref<IWorkTarget> ahead = Plant("branch", {0, 0, 7});
    EXPECT_EQ(meant(1), ahead);
    EXPECT_EQ(meant(0), ahead) << "he has stopped, and it keeps the ring though the other one is nearer";
    SceneObject& box = *LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "position": [0.5, 0, -1.7], "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "box", place);
    const Ref<IWorkTarget> next = Plant("branch", {0, 0, 4.4f});
    EXPECT_EQ(meant(1), next);
    EXPECT_EQ(meant(0), box.Get<IWorkTarget>()) << "he has run past it, and it is at hand";
    DestroyNow(box);
    NodeOf(next.Object().Get<PlayerTargetResource>()).Release();
    body->Warp({}, {0, 0, -1});
    RunFrame(0.02f);
    EXPECT_EQ(body->WorkSelection(), behind);
}

TEST_F(Work, ATouchIsForWhatHadTheRingWhenTheThumbSetOut)
{
    const Ref<core::InputManager> input = GiveButtons();
    const Ref<IWorkTarget> seen = Plant("branch", {0, 0, 2.5f}), next = Plant("branch", {0, 0, -2.5f});
    for (const auto& [isSoon, isByItself] : {std::pair{true, false}, {false, false}, {true, true}})
    {
        body->Warp({}, {0, 0, 1});
        Pass(1);
        ASSERT_EQ(body->WorkSelection(), seen);
        body->Warp({}, {0, 0, -1});
        Pass(isSoon ? 0.2f : 0.4f);
        ASSERT_EQ(body->WorkSelection(), next);
        if (isByItself)
        {
            body->SetAutoWorkMode(true);
            body->SetTarget(next);
        }
        input->IsWorkButtonPressed = true;
        Pass(0.06f);
        input->IsWorkButtonPressed = false;
        EXPECT_EQ(body->Target(), isSoon ? seen : next);
        EXPECT_EQ(body->WorkSelection(), isSoon ? seen : next);
        body->BreakAction(true);
        body->SetTarget(nullptr);
        Pass(3);
    }
}

TEST_F(Work, ATouchRightAfterAFightIsForWhomHeHasBroughtDown)
{
    const Ref<core::InputManager> input = GiveButtons();
    SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
    foe.SetPosition({0, 0, 2.5f});
    const Ref<IWorkTarget> branch = Plant("branch", {0, 0, -2});
    body->Warp({}, {0, 0, 1});
    Pass(0.3f);
    ASSERT_TRUE(body->CombatSelection());
    foe.SetActive(false);
    Pass(0.5f);
    ASSERT_EQ(body->WorkSelection(), branch);
    SceneObject& fallen = *LoadObjectsFrom(R"({ "name": "Walker", "layer": "solid", "position": [0, 0, 2], "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "Dead": {} })", "fallen", place);
    GiveLogs(fallen);
    Pass(0.14f);
    const Ref<IWorkTarget> his = fallen.Get<IWorkTarget>();
    ASSERT_EQ(body->WorkSelection(), his);
    input->IsWorkButtonPressed = true;
    Pass(0.06f);
    input->IsWorkButtonPressed = false;
    EXPECT_EQ(body->WorkSelection(), his);
    DestroyNow(fallen);
}

// He has passed a chest, and sees the ring on what he came to.
TEST_F(Work, ATouchRightAfterWalkingIsForWhatTheButtonShows)
{
    const Ref<core::InputManager> input = GiveStick();
    input->SetIsGameInputEnable(true);                   // else no stick moves him
    const Ref<IWorkTarget> chest = LoadObjectsFrom(R"({ "name": "Chest", "layer": "solid", "position": [1, 0, 3], "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "chest", place)->Get<IWorkTarget>();
    const Ref<IWorkTarget> furnace = LoadObjectsFrom(R"({ "name": "Furnace", "layer": "solid", "position": [0, 0, 8], "SphereCollider": { "_radius": 0.6 }, "WideThing": {} })", "furnace", place)->Get<IWorkTarget>();
    body->Warp({}, {0, 0, 1});
    HoldAxis("Vertical", 1);
    Pass(0.4f);
    EXPECT_EQ(body->WorkSelection(), chest);
    EXPECT_TRUE(Comes([&] { return body->WorkSelection() == furnace; }, 2));
    Pass(0.16f);
    HoldAxis("Vertical", std::nullopt);
    EXPECT_GT(body.Object().Position().z, 3) << "he has walked past it";
    Pass(0.06f);
    ASSERT_EQ(body->WorkSelection(), furnace);
    input->IsWorkButtonPressed = true;
    Pass(0.06f);
    input->IsWorkButtonPressed = false;
    EXPECT_EQ(body->WorkSelection(), furnace);
    EXPECT_EQ(body->Target(), furnace);
}

TEST_F(Work, NobodyMeansWhatHadTheRingTooShortlyToBeSeen)
{
    const Ref<core::InputManager> input = GiveButtons();
    const Ref<IWorkTarget> first = Plant("branch", {0, 0, 2.5f}), second = Plant("branch", {0, 0, -2.5f}), third = Plant("branch", {2.5f, 0, 0});
    for (const auto& [way, thing, seconds] : {std::tuple{Vector3{0, 0, 1}, first, 1.f}, {{0, 0, -1}, second, 0.14f}, {{1, 0, 0}, third, 0.24f}})
    {
        body->Warp({}, way);
        Pass(seconds);
        ASSERT_EQ(body->WorkSelection(), thing);
    }
    input->IsWorkButtonPressed = true;
    Pass(0.06f);
    EXPECT_EQ(body->Target(), third);
}

TEST_F(Work, WhatTheTaskIsAboutComesBeforeWhatGrowsBesideIt)
{
    SceneObject& fire = *LoadObjectsFrom(R"({ "name": "Fire", "layer": "solid", "position": [0, 0, 3], "SphereCollider": { "_radius": 0.7 }, "WideThing": {} })", "fire", place);
    const Ref<IWorkTarget> grass = Plant("branch", {0.5f, 0, 0.4f});
    auto meant = [&] {
        body->Warp({}, {-1, 0, 0});
        Pass(0.3f);
        return body->WorkSelection();
    };
    EXPECT_EQ(meant(), grass);
    LeadTo(fire);
    EXPECT_EQ(meant(), fire.Get<IWorkTarget>());
    const Ref<IWorkTarget> chest = LoadObjectsFrom(R"({ "name": "Chest", "layer": "solid", "position": [-1.5, 0, 1.6], "SphereCollider": { "_radius": 0.4 }, "StorageInteractionController": {}, "WideThing": {} })", "chest", place)->Get<IWorkTarget>();
    auto isBetween = [&](const Ref<IWorkTarget>& thing) {
        body->Warp({-0.7f, 0, 0.9f}, {0, 0, 1});
        Pass(0.3f);
        return body->WorkSelection() == thing;
    };
    EXPECT_TRUE(isBetween(fire.Get<IWorkTarget>()));
    FillBags();
    EXPECT_TRUE(isBetween(chest)) << "he puts things in first";
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhatOneStandsBeforeComesBeforeATreeThatIsHardlyNearer)
{
    Give(Axe);
    SceneObject& radio = *LoadObjectsFrom(R"({ "name": "Radio", "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "WideThing": {} })", "radio", place);
    struct { const char* why; Vector3 radio, tree; bool isForTask, isRadio; } cases[] = {
        {"a tree that his task is about stands beside it", {0, 0, 1.6f}, {0.7f, 0, 1.3f}, true, true}, {"he looks at that tree, and the radio stands aside", {1, 0, 0.8f}, {0, 0, 0.8f}, true, false},
        {"it is some steps ahead, and a tree hardly less", {0, 0, 2.3f}, {0.7f, 0, 1.7f}, false, true}, {"the tree is clearly nearer", {0, 0, 2.8f}, {0.3f, 0, 1}, false, false}};
    for (const auto& [why, at, tree, isForTask, isRadio] : cases)
    {
        radio.SetPosition(at);
        const auto grown = Plant("log-tree", tree);
        core::Game().Quests = nullptr;
        if (isForTask)
            LeadTo(*grown->Transform());
        body->Warp({}, {0, 0, 1});
        Pass(0.4f);                                      // until the task has begun
        EXPECT_EQ(body->WorkSelection() == radio.Get<IWorkTarget>(), isRadio) << why;
        NodeOf(grown).Release();
    }
    core::Game().Quests = nullptr;
}

TEST_F(Work, WhatOneKnowsIsForWhoeverStandsAtIt)
{
    auto put = [&](const char* what, float metres) {
        SceneObject& box = *LoadObjectsFrom(Format(R"({{ "name": "Box", "layer": "solid", "SphereCollider": {{ "_radius": 0.4 }}, "{0}": {{}}, "WideThing": {{}} }})", what), "box", place);
        box.SetPosition({0, 0, metres});
        return box.Get<IWorkTarget>();
    };
    const Ref<IWorkTarget> known = put("KnownBox", 3);
    Pass(0.1f);
    const Ref<PlayerWorkTargetSensor> eyes = body.Object().GetInChildren<PlayerWorkTargetSensor>();
    EXPECT_FALSE(body->WorkSelection() || eyes->FindFarther());
    body->Warp({0, 0, 2}, {0, 0, 1});
    Pass(0.1f);
    EXPECT_EQ(body->WorkSelection(), known);
    body->Warp({0, 0, 2}, {0, 0, -1});
    Pass(0.1f);
    EXPECT_FALSE(body->WorkSelection()) << "he has turned away from it";
    const Ref<IWorkTarget> far = put("ContainerInteractionControllerBase", 13.5f);
    Pass(0.1f);
    EXPECT_FALSE(body->WorkSelection());
    EXPECT_EQ(eyes->FindFarther(), far) << "he sees it, though no ring lies there";
}

TEST_F(Work, WhatHeLostStaysAtHandUntilHeHasItAll)
{
    LoadObjectsFrom(R"({ "name": "Bench", "layer": "solid", "position": [0, 0.5, 2.5], "SphereCollider": { "_radius": 0.4 }, "WideThing": {} })", "bench", place);
    for (const bool isHis : {false, true})
    {
        SceneObject& left = *LoadObjectsFrom(Format(R"({{ "name": "Left"{0}, "children": [
            {{ "name": "Things", "layer": "solid", "position": [0, 0, 0.5], "SphereCollider": {{ "_radius": 0.4 }}, "KnownBox": {{}}, "WideThing": {{}} }} ] }})", isHis ? R"(, "PlayerCorpController": {})" : ""), "left", place);
        Pass(0.1f);
        ASSERT_TRUE(body->WorkSelection());
        EXPECT_EQ(body->WorkSelection()->Transform()->Name(), isHis ? "Things" : "Bench");
        DestroyNow(left);
    }
}

TEST_F(Work, NobodyReachesThroughAWall)
{
    LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "position": [0, 0.5, 1.2], "SphereCollider": { "_radius": 0.4 }, "WideThing": {} })", "box", place);
    const Ref<WideThing> box = place->GetInChildren<WideThing>();
    const Vector3 here{0, 0, 0};
    EXPECT_TRUE(box->IsInInteractionDistance(here, 1.6f));
    SceneObject& wall = *LoadObjectsFrom(R"({ "name": "Wall", "layer": "solid", "position": [0, 1, 0.6], "BoxCollider": { "_size": [2, 2, 0.1] }, "NavigationObstacle": { "_size": [2, 2, 0.1] } })", "wall", place);
    EXPECT_FALSE(box->IsInInteractionDistance(here, 1.6f));
    EXPECT_GT(box->GetInteractionPosition(here, 1.4f).z, 0.6f) << "he goes round";
    wall.SetPosition({0, -0.3f, 0.6f});
    EXPECT_FALSE(box->IsInInteractionDistance(here, 1.6f)) << "nor over one that is as high as the box";
    wall.SetPosition({0, -0.6f, 0.6f});
    EXPECT_TRUE(box->IsInInteractionDistance(here, 1.6f)) << "over a low one";
    LoadObjectsFrom(R"({ "name": "Rock", "layer": "solid", "position": [0, 1.2, 1.2], "SphereCollider": { "_radius": 0.5 } })", "rock", place);
    EXPECT_TRUE(box->IsInInteractionDistance(here, 1.6f)) << "that stands in the way from every side";

    SceneObject& cupboard = *LoadObjectsFrom(R"({ "name": "Cupboard", "layer": "solid", "position": [5, 0.7, 1.2], "BoxCollider": { "_size": [0.8, 1.4, 0.8] }, "children": [ { "name": "Inside", "SphereCollider": { "_radius": 0.4 }, "WideThing": {} } ] })", "cupboard", place);
    const Ref<WideThing> inside = cupboard.GetInChildren<WideThing>();
    EXPECT_TRUE(inside->IsInInteractionDistance({5, 0, 0}, 1.6f));
    wall.SetPosition({5, 1, 0.6f});
    EXPECT_FALSE(inside->IsInInteractionDistance({5, 0, 0}, 1.6f)) << "its own body is no wall";
}

TEST_F(Work, NobodyOpensALidOntoHisOwnHead)
{
    LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "position": [0, 0.5, 1.2], "SphereCollider": { "_radius": 0.4 }, "WideThing": { "_hasLid": true } })", "box", place);
    const Ref<WideThing> box = place->GetInChildren<WideThing>();
    const Vector3 middle = box.Object().Position(), behind{0, 0, 0};
    EXPECT_FALSE(box->IsInInteractionDistance(behind, 1.6f));
    const Vector3 there = box->GetInteractionPosition(behind, 1.6f);
    EXPECT_GT(there.z, middle.z - 0.5f) << "he goes to its side";
    for (const Vector3 free : {there, middle + Vector3{1, -0.5f, 0}, middle + Vector3{0, -0.5f, 1}})
        EXPECT_TRUE(box->IsInInteractionDistance(free, 1.6f)) << free.x << " " << free.z;
}

TEST_F(Work, FullHandsAreMeantForWhatStillFindsRoom)
{
    auto branch = Plant("branch", {0, 0, 2}), tree = Plant("log-tree", {0, 0, -2.2f});
    Give(Axe);
    body->Object().SetAngles({0, 90, 0});
    auto selected = [&] {
        RunFrame(0.02f);
        return body->WorkSelection()->Transform();
    };
    EXPECT_EQ(selected(), branch->Transform());
    Give(Log);
    FillBags();
    EXPECT_EQ(selected(), tree->Transform()) << "it stands hardly farther";
    body.Object().SetPosition({0, 0, 0.8f});
    EXPECT_EQ(selected(), branch->Transform()) << "whoever goes there is told that there is no room";
}

TEST_F(Work, AFingerGoesOnWithTheSameWorkThenWithWhatElseIsToBeGathered)
{
    const Ref<core::InputManager> input = GiveButtons();
    Give(Axe);
    auto branch = Plant("branch", {0, 0, 1.5f}), another = Plant("branch", {-4, 0, 3}), tree = Plant("log-tree", {1.5f, 0, 2});
    auto isAt = [&](const Ref<PlayerTargetResource>& what) { return [&] { return body->Target() == what; }; };
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(Comes(isAt(branch), 1));
    Message(branch, Left(branch));
    EXPECT_TRUE(Comes(isAt(another), 4)) << "the tree stands nearer";
    Message(another, Left(another));
    SceneObject& box = *LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "position": [-3, 0, 2], "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "box", place);
    Pass(0.1f);
    EXPECT_FALSE(Comes(isAt(tree), 0.3f)) << "he sees first that the last one is gone";
    EXPECT_TRUE(Comes(isAt(tree), 2)) << "not at the box, which lies nearer";

    box.SetActive(false);
    auto third = Plant("branch", body.Object().Position() + Vector3{0, 0, 1});
    input->IsWorkButtonPressed = false;
    Pass(1);
    body->PointAtThing(third);
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(Comes([&] { return Left(third) < 18 && body->ActionController()->IsActing(); }, 6));
    Message(third, Left(third));
    input->IsWorkButtonPressed = false;
    body->BreakAction(true);
    Pass(0.2f);
    input->IsWorkButtonPressed = true;
    EXPECT_FALSE(Comes(isAt(tree), 0.3f)) << "one stroke too many";
    input->IsWorkButtonPressed = false;
    Pass(1);
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(Comes(isAt(tree), 0.1f)) << "a new touch is meant for it";
}

TEST_F(Work, AFingerGoesOnAsFarAsOneSees)
{
    const Ref<core::InputManager> input = GiveButtons();
    auto branch = Plant("branch", {0, 0, 1.5f}), far = Plant("branch", {0, 0, 14});
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(Comes([&] { return body->Target() == branch; }, 1));
    Message(branch, Left(branch));
    EXPECT_TRUE(Comes([&] { return body->Target() == far; }, 3));
}

TEST_F(Work, ATouchAfterTheLastStrokeIsForWhatHasHadTheRingLongEnoughToBeSeen)
{
    const Ref<core::InputManager> input = GiveButtons();
    Give(Axe);
    for (const bool isSeen : {true, false})
    {
        body->Warp({}, {0, 0, 1});
        const auto tree = Plant("log-tree", {0, 0, 1.5f}), beside = Plant("branch", {-2, 0, 0.5f}), another = Plant("log-tree", {5, 0, 1});
        const int whole = Left(tree);
        Pass(1);
        body->PointAtThing(tree);
        input->IsWorkButtonPressed = true;
        EXPECT_TRUE(Comes([&] { return Left(tree) < whole; }, 6));
        input->IsWorkButtonPressed = false;
        Message(tree, Left(tree));
        Pass(0.04f);
        EXPECT_EQ(body->WorkSelection(), beside);
        Pass(isSeen ? 0.4f : 0.1f);
        input->IsWorkButtonPressed = true;
        EXPECT_EQ(Comes([&] { return body->Target() == beside; }, 1.5f), isSeen);
        input->IsWorkButtonPressed = false;
        Pass(0.1f);
        body->BreakAction(true);
        for (const auto& each : {tree, beside, another})
            NodeOf(each).Release();
    }
}

TEST_F(Work, WhoeverIsComeUponLeavesWhatHeWentTo)
{
    const Ref<core::InputManager> input = GiveButtons();
    LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "position": [0, 0.5, 7], "BoxCollider": {}, "WideThing": {} })", "box")->SetParent(place);
    const Ref<WideThing> box = place->GetInChildren<WideThing>();
    auto touch = [&](bool isHunted, int frames) {
        for (int i = 0; i < frames; i++)
        {
            Player().IsHunted = isHunted;
            RunFrame(0.02f);
        }
        return bool(body->Target());
    };
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(touch(false, 3));
    EXPECT_FALSE(touch(true, 3)) << "also while the finger stays";
    input->IsWorkButtonPressed = false;
    touch(true, 3);
    input->IsWorkButtonPressed = true;
    EXPECT_FALSE(touch(true, 3)) << "it is too far for that";
    input->IsWorkButtonPressed = false;
    touch(true, 3);
    body->PointAtThing(box);
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(touch(true, 3)) << "he knows what he touches";
    input->IsWorkButtonPressed = false;
    EXPECT_TRUE(touch(true, 3)) << "one touch is enough";

    DestroyNow(box.Object());
    touch(false, 2);
    auto branch = Plant("branch", {0, 0, 7});
    input->IsWorkButtonPressed = true;
    touch(false, 3);
    input->IsWorkButtonPressed = false;
    EXPECT_FALSE(touch(true, 3)) << "nobody gathers either";
    body->PointAtThing(branch.Object().GetInChildren<PlayerTargetWork>());
    input->IsWorkButtonPressed = true;
    touch(true, 3);
    input->IsWorkButtonPressed = false;
    EXPECT_TRUE(touch(true, 3)) << "unless he knows what he touches";
    Message(branch, Left(branch));
    EXPECT_FALSE(touch(false, 3)) << "nothing is left to go to";
}

TEST_F(Work, WhatOneHasStruckStaysOnesWorkUntilOneWalksOn)
{
    const Ref<core::InputManager> input = GiveButtons();
    Give(Axe);
    const auto tree = Plant("log-tree", {0, 0, 1.5f});
    const int before = Left(tree);
    input->IsWorkButtonPressed = true;
    ASSERT_TRUE(Comes([&] { return Left(tree) < before; }, 5));
    input->IsWorkButtonPressed = false;
    Plant("branch", body.Object().Position() + Vector3{0.4f, 0, 0.3f});
    Pass(3);
    EXPECT_EQ(body->WorkSelection(), tree);
    body->SetAutoWorkMode(true);
    Pass(0.1f);
    EXPECT_EQ(body->Target(), tree);
}

TEST_F(Work, WithFoesAboutBoxesAreOpenedOnlyByATouchOnThem)
{
    const Ref<core::InputManager> input = GiveButtons();
    LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "position": [0, 0.5, 1.5], "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "box", place);
    const Ref<WideThing> box = place->GetInChildren<WideThing>();
    auto touch = [&](bool isHunted) {
        for (int i = 0; i < 8; i++)
        {
            input->IsWorkButtonPressed = i > 2 && i < 6;
            Player().IsHunted = isHunted;
            RunFrame(0.02f);
        }
        const bool opens = body->Target() || body->ActionController()->HasAction();
        body->BreakAction(true);
        return opens;
    };
    EXPECT_TRUE(touch(false));
    EXPECT_FALSE(touch(true));
    EXPECT_TRUE(body->PointAtThing(box));
    EXPECT_TRUE(touch(true));
    EXPECT_FALSE(touch(true)) << "the next touch is for the fight again";
}

TEST_F(Work, WhoeverIsStruckOpensNoBoxButTakesWhatHeLost)
{
    const Ref<core::InputManager> input = GiveButtons();
    for (const bool isHis : {false, true})
    {
        SceneObject& lost = *LoadObjectsFrom(Format(R"({{ "name": "Somebody"{0}, "children": [
            {{ "name": "Box", "layer": "solid", "position": [0, 0.5, 1.5], "SphereCollider": {{ "_radius": 0.4 }}, "ContainerInteractionControllerBase": {{}}, "WideThing": {{}} }} ] }})", isHis ? R"(, "PlayerCorpController": {})" : ""), "box", place);
        auto touch = [&](float seconds) {
            input->IsWorkButtonPressed = seconds > 0;
            for (float t = 0; t < seconds + 0.04f; t += 0.02f)
            {
                Player().IsHunted = true;
                RunFrame(0.02f);
            }
            return bool(body->Target() || body->ActionController()->HasAction());
        };
        touch(0);
        interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
        blow.AddElement(interaction::DamagePowerInfoElement{0});
        body->SelfDamaegableInteractionController()->Interact(blow);
        EXPECT_EQ(touch(0.1f), isHis);
        EXPECT_EQ(body->IsKeptFrom(*lost.GetInChildren<WideThing>()), !isHis);
        body->BreakAction(true);
        touch(0);
        DestroyNow(lost);
    }
}

TEST_F(Work, WhileBlowsFallNobodyGathersWhetherHeHoldsTheButtonOrTouchesItAnew)
{
    const Ref<core::InputManager> input = GiveButtons();
    const auto branch = Plant("branch", {0, 0, 1.2f});
    auto works = [&](float seconds) {
        const int before = Left(branch);
        for (float t = 0; t < seconds; t += 0.02f)
        {
            Player().IsHunted = true;
            RunFrame(0.02f);
        }
        return Left(branch) < before;
    };
    works(0.1f);
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(works(3)) << "somebody is after him, and he means it";
    for (const bool isNew : {false, true, true})
    {
        interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
        blow.AddElement(interaction::DamagePowerInfoElement{0});
        body->SelfDamaegableInteractionController()->Interact(blow);
        Player().HealthAttribute().ChangeCurrentValue(-1);
        input->IsWorkButtonPressed = !isNew;
        works(0.1f);
        input->IsWorkButtonPressed = true;
        EXPECT_FALSE(works(3)) << isNew;
    }
    EXPECT_TRUE(works(4)) << "none has fallen for a while";
}

TEST_F(Work, WhoeverIsHeldBackSinceSomebodyCameWorksOnOnlyWhenHeMeansIt)
{
    const Ref<core::InputManager> input = GiveButtons();
    const auto branch = Plant("branch", {0, 0, 1.2f});
    auto works = [&](bool isTouched, bool isHunted) {
        const int before = Left(branch);
        input->IsWorkButtonPressed = isTouched;
        for (float t = 0; t < 3; t += 0.02f)
        {
            Player().IsHunted = isHunted;
            RunFrame(0.02f);
        }
        return Left(branch) < before;
    };
    works(false, false);
    EXPECT_TRUE(body->PointAtThing(branch));
    EXPECT_TRUE(works(true, false));
    EXPECT_FALSE(works(true, true));
    EXPECT_TRUE(body->IsKeptFrom(*branch)) << "the button shows it";
    EXPECT_FALSE(works(false, true));
    EXPECT_FALSE(works(true, true));
    works(false, true);
    EXPECT_TRUE(body->Insist(branch));
    EXPECT_TRUE(works(true, true));
    works(false, false);
    EXPECT_FALSE(body->IsKeptFrom(*branch));
}

TEST_F(Work, NothingThatHidesThePlaceIsOpenedWhileBlowsFall)
{
    for (const char* kind : {"ContainerInteractionControllerBase", "BenchInteractionController", "RadioInteractionController"})
        for (const bool isHisBlow : {false, true})
        {
            SceneObject& thing = *LoadObjectsFrom(Format(R"({{ "name": "Thing", "layer": "solid", "position": [0, 0.5, 1.5], "SphereCollider": {{ "_radius": 0.4 }}, "{0}": {{}}, "WideThing": {{}} }})", kind), "thing", place);
            SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
            auto isKept = [&](float seconds) {
                for (float t = 0; t < seconds; t += 0.02f)
                {
                    Player().IsHunted = true;
                    RunFrame(0.02f);
                }
                return body->IsKeptFrom(*thing.Get<WideThing>());
            };
            body->PointAtThing(thing.Get<WideThing>());
            EXPECT_FALSE(isKept(4)) << kind;
            if (isHisBlow)
            {
                body->ActionController()->StartAction(foe.Get<ICombatTarget>(), std::make_shared<ActorAction>(nullptr, ActorActionInfo{.Distance = 1}));
                body->ActionController()->Hit();
                body->BreakAction(true);
            }
            else
            {
                interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
                blow.AddElement(interaction::DamagePowerInfoElement{0});
                body->SelfDamaegableInteractionController()->Interact(blow);
            }
            EXPECT_TRUE(isKept(0.1f)) << kind << isHisBlow;
            DestroyNow(thing);
            DestroyNow(foe);
        }
}

TEST_F(Work, WhoeverOpensBoxesRatherGoesToTheNextOne)
{
    const Ref<core::InputManager> input = GiveButtons();
    auto put = [&](float metres) {
        SceneObject& box = *LoadObjectsFrom(R"({ "name": "Box", "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "WideThing": {} })", "box", place);
        box.SetPosition({0, 0, metres});
        return box.Get<IWorkTarget>();
    };
    const Ref<IWorkTarget> next = put(7.5f);
    const auto branch = Plant("branch", {0.5f, 0, 3});
    Pass(0.1f);
    EXPECT_EQ(body->WorkSelection(), branch);
    const Ref<IWorkTarget> first = put(1.5f);
    Pass(0.1f);
    input->IsWorkButtonPressed = true;
    Pass(0.1f);
    input->IsWorkButtonPressed = false;
    EXPECT_EQ(body->Target(), first);
    body->BreakAction(true);
    DestroyNow(first.Object());
    Pass(0.1f);
    EXPECT_EQ(body->WorkSelection(), next);
}

TEST_F(Work, ATouchOutlastsAWound)
{
    const Ref<core::InputManager> input = GiveButtons();
    Plant("branch", {0, 0, 0.8f});
    auto isActing = [&] { return body->ActionController()->IsActing(); };
    Pass(0.1f);
    input->IsWorkButtonPressed = true;
    Pass(0.1f);
    input->IsWorkButtonPressed = false;
    EXPECT_TRUE(Comes(isActing, 1));
    Player().HealthAttribute().ChangeCurrentValue(-1);
    EXPECT_FALSE(isActing());
    EXPECT_TRUE(Comes(isActing, 1.5f)) << "he begins again";
}

TEST_F(Work, WhoeverShootsAtHimStandsInThePicture)
{
    SceneObject& eye = Create("Eye", place);
    eye.SetPosition({0, 9, -12});
    eye.SetAngles({34, 0, 0});
    eye.Add<Camera>();
    auto reach = [this](Vector3 shooter) { return ReachInPicture(body->SelfTargetComponent(), shooter, 10); };
    EXPECT_FLOAT_EQ(reach({0, 0, 12}), 10) << "there the picture goes on";
    EXPECT_LT(reach({12, 0, 0}), 8);
    EXPECT_LT(reach({0, 0, -12}), 5);
    EXPECT_FLOAT_EQ(ReachInPicture(nullptr, {0, 0, -12}, 10), 10);
}

TEST_F(Work, OneWorksAtATimeAndWithTheRightTool)
{
    auto ore = Plant("iron-ore", {0, 0, 2}), branch = Plant("branch", {3, 0, 2});
    auto& modules = static_cast<HybridInteractionModule&>(*body->InteractionModule());
    Give(Pick);
    EXPECT_FALSE(modules.GetCompatableAction(ore)) << "stone doesn't break iron ore";
    EXPECT_TRUE(modules.GetCompatableAction(branch));
    HybridInteractionModule other;
    branch->SetLocked(&other);
    EXPECT_FALSE(modules.GetCompatableAction(branch));
    branch->SetLocked(nullptr);

    FillBags();
    auto action = modules.GetCompatableAction(branch);
    ASSERT_TRUE(action);
    EXPECT_FALSE(action->CanStartAction()) << "without room for it nobody begins";
}

TEST_F(Work, ABrokenToolEndsTheWork)
{
    player::ItemPtr axe = Give(Axe);
    auto tree = Plant("log-tree", {0, 0, 1.3f});
    axe->SetDurability(1);
    body->SetTarget(tree);
    ASSERT_TRUE(Comes([&] { return axe->IsBroken(); }, 5));
    EXPECT_TRUE(Comes([&] { return !body->ActionController()->HasAction(); }, 1));
    EXPECT_EQ(Count(Axe), 0);
}

TEST_F(Work, TheNextWeaponComesIntoTheHand)
{
    auto held = [] { return Things().Equipment()[EquipmentSlot::Weapon]->ItemAsset().GetId(); };
    auto breakIt = [&] { Things().Equipment()[EquipmentSlot::Weapon]->SetDurability(0), Pass(0.1f); };
    Things().InstantiateItem(*Items().Items().at(Axe), 1, 1, true);
    for (int id : {Cudgel, Axe})
        Things().InstantiateItem(*Items().Items().at(id), 1, 1, false);
    breakIt();
    EXPECT_EQ(held(), Axe) << "one of the same kind";
    breakIt();
    EXPECT_EQ(held(), Cudgel);
    for (int id : {IronPick, Bow})
        Give(id);
    Give(Arrow);
    breakIt();
    EXPECT_EQ(held(), Bow);
    Carried(Arrow).front()->SetAmount(0);
    breakIt();
    EXPECT_EQ(held(), IronPick);
    breakIt();
    EXPECT_EQ(held(), 0);
}

// A found one of a better quality may be more than any bench makes.
TEST_F(Work, WhoeverBreaksAWeaponHearsWhichBenchMakesItAgain)
{
    constexpr int Machete = 30130, Epic = Machete + 2, StonePick = 30060;
    The<player::PlayerManager>().LevelAttribute().SetCurrentValue(20);
    struct { int weapon, other, told; } cases[] = {{Machete, 0, 1}, {Epic, 0, 0}, {StonePick, 0, 1}, {IronPick, StonePick, 1}, {StonePick, IronPick, 0}};
    for (auto [weapon, other, told] : cases)
    {
        SoundCapture sounds;
        if (other)
            Give(other);
        Things().InstantiateItem(*Items().Items().at(weapon), 1, 1, true);
        Things().Equipment()[EquipmentSlot::Weapon]->SetDurability(0);
        Pass(0.1f);
        EXPECT_EQ(sounds.Count("notify.ui.item_destroy"), 1);
        EXPECT_EQ(sounds.Count("notify.ui.item_again"), told) << weapon << " " << other;
    }
}

TEST_F(Work, WhoeverFightsOnWithoutArrowsTakesWhatIsBetter)
{
    const Ref<core::InputManager> input = GiveButtons();
    auto held = [] { return Things().Equipment()[EquipmentSlot::Weapon]->ItemAsset().GetId(); };
    for (const bool isLeftToGather : {false, true})
    {
        Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
        Give(Cudgel);
        input->IsAttackButtonPressed = !isLeftToGather;
        body->SetAutoWorkMode(isLeftToGather);
        Pass(0.1f);
        EXPECT_EQ(held(), Bow) << "nobody is there";
        SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
        foe.SetPosition({0, 0, 2});
        if (isLeftToGather)
            body->SetAutoWorkMode(true);                 // there was nothing to gather
        Pass(0.1f);
        EXPECT_EQ(held(), Cudgel) << isLeftToGather;
        input->IsAttackButtonPressed = false;
        DestroyNow(foe);
        Things().Equipment()[EquipmentSlot::Weapon]->SetAmount(0);
        Pass(0.1f);
    }
}

TEST_F(Work, TheBestWeaponForTheMomentComesIntoTheHand)
{
    constexpr int Machete = 30130, ScrapMaul = 30160, Spear = 30210, Pistol = 30240;
    struct { int spent; std::vector<int> things; int worn, next; } cases[] = {
        {Bow, {ScrapMaul, Machete}, Machete, ScrapMaul}, // that one is about to break
        {Bow, {Cudgel, Spear}, 0, Spear},                // it reaches farther
        {Pistol, {Machete, Bow, Arrow}, 0, Bow},         // whoever shoots stays away from them
        {Bow, {Machete, Pistol}, 0, Machete}};
    for (const auto& [spent, things, worn, next] : cases)
    {
        const player::ItemAsset& former = *Items().Items().at(spent);
        Things().InstantiateItem(former, 1, 1, true);
        for (int id : things)
            Things().InstantiateItem(*Items().Items().at(id), 1, 1, false);
        if (worn)
            Carried(worn).front()->SetDurability(5);
        const player::ItemAsset* taken = Things().TakeNextWeapon(former);
        EXPECT_EQ(taken ? taken->GetId() : 0, next) << spent;
        for (int id : {spent, Machete, ScrapMaul, Spear, Pistol, Cudgel, Bow, Arrow})
            for (const player::ItemPtr& item : Carried(id))
                item->SetAmount(0);
    }
}

TEST_F(Work, WhatHangsOnTheBeltComesIntoTheHandBeforeWhatLiesInTheBag)
{
    constexpr int IronMaul = 30170, BoneBlade = 30120, Belt = 60120;
    const player::ItemAsset& former = *Items().Items().at(Bow);
    struct { int onBelt; float left; int inBag; float leftInBag; int next; } cases[] = {
        {BoneBlade, 1, IronMaul, 1, BoneBlade},          // he has hung it there
        {BoneBlade, 0.1f, IronMaul, 1, IronMaul},        // it is about to break
        {Axe, 1, Cudgel, 1, Cudgel},                     // that one is for trees
        {0, 0, IronMaul, 0.14f, BoneBlade}};             // the maul strikes harder, but not for long
    for (const auto& [onBelt, left, inBag, leftInBag, next] : cases)
    {
        Things().Equipment().InstantiateItem(int(EquipmentSlot::Belt), *Items().Items().at(Belt));
        Things().Equipment().InstantiateItem(int(EquipmentSlot::Weapon), former);
        if (onBelt)
            Things().Belt()->InstantiateItem(0, *Items().Items().at(onBelt), 1, left);
        Things().Pockets().InstantiateItem(0, *Items().Items().at(inBag), 1, leftInBag);
        if (!onBelt)
            Things().Pockets().InstantiateItem(1, *Items().Items().at(BoneBlade), 1, 1);
        const player::ItemAsset* taken = Things().TakeNextWeapon(former);
        EXPECT_EQ(taken ? taken->GetId() : 0, next) << onBelt << " " << left;
        for (int id : {Bow, BoneBlade, IronMaul, Axe, Cudgel, Belt})
            for (const player::ItemPtr& item : Carried(id))
                item->SetAmount(0);
    }
}

TEST_F(Work, ATouchIsForWhatHasTheRingWhoeverHasJustFallen)
{
    const Ref<core::InputManager> input = GiveButtons();
    SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
    foe.SetPosition({0, 0, 2});
    const auto branch = Plant("branch", {-2, 0, 1});
    Pass(0.1f);
    ASSERT_TRUE(body->CombatSelection());
    foe.SetActive(false);
    Pass(0.1f);
    ASSERT_EQ(body->WorkSelection(), branch);
    input->IsWorkButtonPressed = true;
    Pass(0.1f);
    EXPECT_EQ(body->Target(), branch);
}

TEST_F(Work, HandsShowWhatIsHeld)
{
    CharacterPropController& props = *body->PropController();
    auto held = [&] { return props.RigController().Object().Name(); };
    EXPECT_EQ(held(), "fist");
    player::ItemPtr axe = Give(Axe);
    Things().InstantiateItem(*Items().Items().at(Cudgel), 1, 1, true);
    EXPECT_EQ(held(), "cudgel");
    props.SetTool(axe);
    EXPECT_EQ(held(), "stone-axe");
    Things().Equipment()[EquipmentSlot::Weapon]->SetDurability(0);
    EXPECT_EQ(held(), "stone-axe") << "a tool stays while the weapon changes";
    props.SetTool(nullptr);
    EXPECT_EQ(held(), "fist");
    props.SetTool(axe);
    axe->SetDurability(0);
    EXPECT_EQ(held(), "fist") << "a broken tool is gone";

    Things().InstantiateItem(*Items().Items().at(Pack), 1, 1, true);
    EXPECT_TRUE(body->Armature()->BackTransform()->FindPart("fibre-pack"));
    core::PoolMonitor& monitor = *The<core::PoolsManager>().GetMonitor<core::PropsPool>();
    EXPECT_EQ(monitor.GetActiveObjects().Copy().size(), 2u);
    body->PObject()->Release();
    EXPECT_EQ(monitor.GetActiveObjects().Copy().size(), 0u) << "all comes back";
}

// A gun without rounds is a club. Shots leave traces, unless the target is too near for them to be seen.
TEST_F(Work, WeaponsStrikeInTheirOwnWay)
{
    static constexpr int Maul = 30160, Shotgun = 30250, Pistol = 30240, Round = 80002;
    struct Case { int weapon; bool loaded, isWide; const char* sound; int traces; };
    core::PoolMonitor& effects = *The<core::PoolsManager>().GetMonitor<core::EffectsPool>();
    for (const Case& each : {Case{Cudgel, true, false, "Mele_Cudgel", 0}, {Maul, true, true, "Mele_Maul", 0}, {Pistol, true, false, "Pistol", 1}, {Pistol, false, false, "Mele_Pistol", 0},
                             {Shotgun, true, true, "Shotgun", 5}, {Shotgun, false, false, "Mele_Shotgun", 0}})
    {
        SCOPED_TRACE(each.sound);
        if (player::ItemPtr former = Things().Equipment()[EquipmentSlot::Weapon]; !former->IsEmpty())
            former->SetAmount(0);
        Things().InstantiateItem(*Items().Items().at(each.weapon), 1, 1, true);
        player::ItemPtr rounds = each.loaded ? Give(Round, 3) : nullptr;
        RigController& rig = *body->PropController()->RigController();
        std::shared_ptr<WeaponAttackAction> attack = rig.GetAttackAction(nullptr, body.Get());
        EXPECT_EQ(bool(std::dynamic_pointer_cast<WeaponAOEAttackAction>(attack)), each.isWide);
        EXPECT_LE(attack->ActionInfo.PowerMin, attack->ActionInfo.PowerMax);
        EXPECT_GT(attack->ActionInfo.PowerMin, 0);
        EXPECT_EQ(rig.GetSoundEventName(true), each.sound);

        for (float far : {3.0f, 8.0f})
        {
            int before = int(effects.GetActiveObjects({core::StringPoolIdentifier("bullet-trace")}).Copy().size());
            interaction::BaseInteractionInfo info(body, "", nullptr);
            info.AddElement(interaction::CollisionInfoElement{.Point = rig.Object().Position() + Vector3{0, 0, far}});
            rig.OnAttack(info);
            EXPECT_EQ(int(effects.GetActiveObjects({core::StringPoolIdentifier("bullet-trace")}).Copy().size()) - before, far > 4 ? each.traces : 0);
        }
        if (rounds)
            rounds->SetAmount(0);
        Pass(1);
    }
}

TEST_F(Work, ABlowEndsWithItsWeapon)
{
    Things().InstantiateItem(*Items().Items().at(Cudgel), 1, 1, true);
    SceneObject& foe = *LoadObjectsFrom(R"({ "name": "Foe", "position": [0, 0, 1], "CapsuleCollider": {}, "TrapInteractionController": {}, "EnemyTargetCircleShaped": {} })", "foe", place);
    body->ActionController()->StartAction(foe.Get<ICombatTarget>(), body->PropController()->RigController()->GetAttackAction(nullptr, body.Get()));
    ASSERT_TRUE(body->ActionController()->IsActing());
    Things().Equipment()[EquipmentSlot::Weapon]->SetAmount(0);
    EXPECT_FALSE(body->ActionController()->HasAction()) << "the next one can strike at once";
}

TEST_F(Work, NobodyAimsAtWhomHeCantShoot)
{
    SceneObject &near = *LoadObjectsFrom(Foe, "foe", place), &far = *LoadObjectsFrom(Foe, "foe", place);
    near.SetPosition({0, 0, 4}), far.SetPosition({3, 0, 5});
    SceneObject& crate = *LoadObjectsFrom(R"({ "name": "Crate", "layer": "solid", "position": [0, 1, 2], "BoxCollider": { "_size": [1, 2, 1] } })", "crate", place);
    auto selected = [&] {
        RunFrame(0.02f);
        return body->CombatSelection() ? &body->CombatSelection().Object() : nullptr;
    };
    EXPECT_EQ(selected(), &near) << "a fist goes round the crate";
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    Give(Arrow, 3);
    EXPECT_EQ(selected(), &far);
    far.SetActive(false);
    EXPECT_EQ(selected(), nullptr);
    const Ref<PlayerCombatTargetSensor> eyes = body.Object().GetInChildren<PlayerCombatTargetSensor>();
    EXPECT_TRUE(eyes->IsAnybodyInReach());
    near.SetActive(false);
    SceneObject& hare = *LoadObjectsFrom(Replace(Foe, "\"Enemy\"", "\"Pacific\""), "hare", place);
    hare.SetPosition({0, 0, 4});
    EXPECT_EQ(selected(), nullptr);
    EXPECT_FALSE(eyes->IsAnybodyInReach()) << "nobody knows that a hare is meant";
    hare.SetActive(false);
    near.SetActive(true);
    crate.SetActive(false);
    EXPECT_EQ(selected(), &near);
}

TEST_F(Work, ArrowsEndAtWhatOneSeesInTheirWay)
{
    SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
    foe.SetPosition({0, 0, 5});
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    Give(Arrow, 3);
    struct { const char *what, *rooted; bool isShot; } cases[] = {{"a tree or bush, which gives way to the view", "", true}, {"a rock", R"("_isBroad": true)", false}, {"a fallen tree", R"("_lies": true)", false}};
    for (const auto& [what, rooted, isShot] : cases)
    {
        SceneObject& plant = *LoadObjectsFrom(Format(R"({{ "name": "Plant", "position": [0, 0, 2.5], "layer": "solid", "CapsuleCollider": {{ "_center": [0, 1, 0], "_radius": 0.4, "_height": 2.4 }}, "Rooted": {{ {0} }} }})", rooted), "plant", place);
        Pass(0.1f);
        EXPECT_EQ(bool(body->CombatSelection()), isShot) << what;
        DestroyNow(plant);
    }
}

TEST_F(Work, AnArrowWaitsForWhoeverIsBehindSomething)
{
    const Ref<core::InputManager> input = GiveButtons();
    LoadObjectsFrom(Foe, "foe", place)->SetPosition({0, 0, 5});
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    const player::ItemPtr arrows = Give(Arrow, 3);
    Pass(0.1f);
    input->IsAttackButtonPressed = true;
    Pass(0.1f);
    input->IsAttackButtonPressed = false;
    SceneObject& crate = *LoadObjectsFrom(R"({ "name": "Crate", "layer": "solid", "position": [0, 1, 2], "BoxCollider": { "_size": [1, 2, 1] } })", "crate", place);
    Pass(1.5f);
    EXPECT_EQ(arrows->Amount(), 3);
    crate.SetActive(false);
    Pass(0.2f);
    EXPECT_EQ(arrows->Amount(), 2);
    Pass(2);
    EXPECT_EQ(arrows->Amount(), 2) << "one touch, one arrow";
}

TEST_F(Work, WhoeverShootsIsntLedOutOfHisCover)
{
    SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
    foe.SetPosition({0, 0, 5});
    Pass(0.1f);
    body->Warp({0, 0, 1.5f}, {0, 0, 1});
    Pass(3);
    EXPECT_NEAR(body->StepsToSee(), 0.5f, 0.1f) << "as long as the fight lasts";
    foe.SetActive(false);
    const Ref<core::InputManager> input = GiveButtons();
    input->IsAttackButtonPressed = true;
    Pass(2.5f);
    EXPECT_NEAR(body->StepsToSee(), 0.5f, 0.1f) << "his finger waits for the next one";
    input->IsAttackButtonPressed = false;
    Pass(2.5f);
    EXPECT_NEAR(body->StepsToSee(), 0.5f, 0.1f) << "he still stands there";
    Plant("branch", {0, 0, -4});
    body->SetAutoWorkMode(true);
    Pass(3);
    EXPECT_GT(body->StepsToSee(), 1.5f) << "he has walked on";
}

TEST_F(Work, WhoeverShootsStepsUpToHisFoeOnlyWhereNothingIsInHisWay)
{
    LoadObjectsFrom(R"({ "name": "Eye", "position": [0, 9, -60], "angles": [90, 0, 0], "Camera": {} })", "eye", place);
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    Give(Arrow, 3);
    constexpr float Far = 8, Edge = 19;                  // metres; where the ground ends
    struct { float start; const char* tag; bool stepsUp; } cases[] = {{0, "Enemy", true}, {Edge, "Enemy", false}, {0, "Pacific", false}};
    for (const auto& [start, tag, stepsUp] : cases)
    {
        SceneObject& foe = *LoadObjectsFrom(Format(R"({{ "name": "Foe", "layer": "body", "CapsuleCollider": {{ "_center": [0, 1, 0], "_height": 2 }}, "TrapInteractionController": {{}},
            "EnemyTargetCircleShaped": {{ "_tag": "{0}", "_lookAtTransform": "Heart" }}, "children": [ {{ "name": "Heart", "position": [0, 1, 0] }} ] }})", tag), "foe", place);
        body->Warp({0, 0, start}, {0, 0, 1});
        foe.SetPosition({0, 0, start + Far});
        Pass(0.1f);
        const std::shared_ptr<ActorAction> shot = body->InteractionModule()->GetCompatableAction(foe.Get<ICombatTarget>());
        ASSERT_TRUE(shot);
        EXPECT_EQ(shot->ActionInfo.Distance < Far, stepsUp) << tag << ", " << start;
        DestroyNow(foe);
    }
}

TEST_F(Work, OfTwoWhoComeSideBySideOneStaysTheOneHeMeans)
{
    SceneObject &one = *LoadObjectsFrom(Foe, "foe", place), &other = *LoadObjectsFrom(Foe, "foe", place);
    one.SetPosition({-1, 0, 2.5f});
    struct { float ahead; const SceneObject& meant; } steps[] = {{3, one}, {2.3f, one}, {2.7f, one}, {1.7f, other}, {2.3f, other}};
    for (const auto& [ahead, meant] : steps)
    {
        other.SetPosition({1, 0, ahead});
        Pass(0.1f);
        ASSERT_TRUE(body->CombatSelection());
        EXPECT_EQ(&body->CombatSelection()->Transform().Object(), &meant) << ahead;
    }
}

TEST_F(Work, AnArrowHurtsWhenItArrives)
{
    const Ref<core::InputManager> input = GiveButtons();
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    const player::ItemPtr arrows = Give(Arrow, 1);
    LoadObjectsFrom(Foe, "foe", place)->SetPosition({0, 0, 10});
    int met = 0;
    static_cast<HybridInteractionModule&>(*body->InteractionModule()).GetModule<CombatInteractionModule>()->OnTargetInteractEvent.Add({&*input, [&met](Ref<ITarget> foe) { met += bool(foe); }});
    Pass(0.1f);
    input->IsAttackButtonPressed = true;
    Pass(0.1f);
    input->IsAttackButtonPressed = false;
    ASSERT_TRUE(Comes([&] { return arrows->Amount() == 0; }, 3)) << "it flies";
    EXPECT_EQ(met, 0);
    Pass(0.16f);
    EXPECT_EQ(met, 1) << "also the last one";
}

TEST_F(Work, WhoeverFellWhileHeShotIsntToldWhenHeWakesUpThatNobodyIsThere)
{
    const Ref<core::InputManager> input = GiveButtons();
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    const player::ItemPtr arrows = Give(Arrow, 3);
    SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
    foe.SetPosition({0, 0, 5});
    Pass(0.1f);
    input->IsAttackButtonPressed = true;
    ASSERT_TRUE(Comes([&] { return arrows->Amount() == 2; }, 3));
    SoundCapture sounds;
    body.Object().SetActive(false);
    foe.SetActive(false);
    input->IsAttackButtonPressed = false;
    Pass(1);
    body.Object().SetActive(true);
    Pass(1);
    EXPECT_EQ(sounds.Count("notify.ui.no_foe"), 0);
}

TEST_F(Work, WhoeverHasWonIsntToldAtOnceThatNobodyIsLeft)
{
    const Ref<core::InputManager> input = GiveButtons();
    SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
    foe.SetPosition({0, 0, 2});
    Pass(0.1f);
    input->IsAttackButtonPressed = true;
    Pass(0.5f);
    ASSERT_TRUE(body->CombatSelection());
    foe.SetActive(false);
    SoundCapture sounds;
    for (const int told : {0, 0, 1})
    {
        Pass(2);
        input->IsAttackButtonPressed = false;
        Pass(0.2f);
        input->IsAttackButtonPressed = true;
        Pass(0.2f);
        EXPECT_EQ(sounds.Count("notify.ui.no_foe"), told);
    }
}
TEST_F(Work, AFingerThatStaysAfterAVictoryAsksForNobody)
{
    const Ref<core::InputManager> input = GiveButtons();
    SceneObject &foe = *LoadObjectsFrom(Foe, "foe", place), &other = *LoadObjectsFrom(Foe, "other", place);
    foe.SetPosition({0, 0, 2});
    other.SetPosition({0, 0, 40});
    Pass(0.1f);
    input->IsAttackButtonPressed = true;
    Pass(0.5f);
    foe.SetActive(false);
    SoundCapture sounds;
    Pass(6);
    other.SetPosition(body.Object().Position() + Vector3{0, 0, 2});
    Pass(0.1f);
    ASSERT_TRUE(body->CombatSelection());
    other.SetPosition({0, 0, 40});
    Pass(2);
    EXPECT_EQ(sounds.Count("notify.ui.no_foe"), 0);
}

TEST_F(Work, AShortTouchIsAlsoForWhoeverIsStillOnHisWayToHim)
{
    const Ref<core::InputManager> input = GiveButtons();
    SceneObject& foe = *LoadObjectsFrom(Foe, "foe", place);
    auto aimsAfter = [&](float seconds, bool isHunted) {
        foe.SetPosition(body.Object().Position() + Vector3{0, 0, 12});
        auto pass = [&](float time) {
            for (float t = 0; t < time; t += 0.02f)
            {
                Player().IsHunted = isHunted;
                RunFrame(0.02f);
            }
        };
        pass(0.1f);
        input->IsAttackButtonPressed = true;
        pass(0.1f);
        input->IsAttackButtonPressed = false;
        pass(seconds);
        foe.SetPosition(body.Object().Position() + Vector3{0, 0, 5});
        pass(0.1f);
        return bool(body->Target());
    };
    SoundCapture sounds;
    EXPECT_TRUE(aimsAfter(2, true));
    EXPECT_EQ(sounds.Count("notify.ui.no_foe"), 0);
    Pass(6);
    EXPECT_FALSE(aimsAfter(2, false)) << "that was for nobody";
    EXPECT_EQ(sounds.Count("notify.ui.no_foe"), 1);
}

TEST_F(Work, WhoeverBitesHimComesBeforeWhomHeShootsAt)
{
    const Ref<core::InputManager> input = GiveButtons();
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    Give(Arrow, 20);
    SceneObject &far = *LoadObjectsFrom(Foe, "foe", place), &near = *LoadObjectsFrom(Replace(Foe, R"("layer")", R"("Sleeper": {}, "layer")"), "foe", place);
    far.SetPosition({0, 0, 7});
    near.SetPosition({9, 0, -9});
    input->IsAttackButtonPressed = true;
    Pass(0.3f);
    ASSERT_EQ(body->CombatSelection(), far.Get<ICombatTarget>());
    near.SetPosition({1.5f, 0, -1});
    near.Get<Sleeper>()->SetTarget(body->SelfTargetComponent());
    Pass(0.1f);
    EXPECT_EQ(body->CombatSelection(), near.Get<ICombatTarget>());
}

TEST_F(Work, ArrowsForOneWhoHasFallenArentForWhoeverHasntNoticedAnything)
{
    const Ref<core::InputManager> input = GiveButtons();
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    Give(Arrow, 20);
    SceneObject &near = *LoadObjectsFrom(Foe, "foe", place), &far = *LoadObjectsFrom(Replace(Foe, R"("layer")", R"("Sleeper": {}, "layer")"), "foe", place);
    far.SetPosition({3, 0, 8});
    auto isShotAt = [&](float seconds) {
        Pass(seconds);
        return body->Target() && body->Target()->Transform() == far;
    };
    for (const bool isAfterHim : {false, true})
    {
        near.SetPosition({0, 0, 5});
        near.SetActive(true);
        far.Get<Sleeper>()->SetTarget(isAfterHim ? Ref<ITarget>(body->SelfTargetComponent()) : nullptr);
        Pass(3);
        input->IsAttackButtonPressed = true;
        EXPECT_FALSE(isShotAt(0.1f));
        near.SetActive(false);
        EXPECT_EQ(isShotAt(1), isAfterHim);
        EXPECT_TRUE(isShotAt(2)) << "nobody holds the button so long for nothing";
        input->IsAttackButtonPressed = false;
    }
    near.SetActive(true);
    far.Get<Sleeper>()->SetTarget(nullptr);
    Pass(3);
    input->IsAttackButtonPressed = true;
    Pass(1);
    near.SetActive(false);
    Pass(0.1f);
    input->IsAttackButtonPressed = false;
    Pass(0.36f);
    input->IsAttackButtonPressed = true;
    EXPECT_TRUE(isShotAt(0.2f)) << "he has seen who is left, and touches it anew";
    input->IsAttackButtonPressed = false;
}

TEST_F(Work, ATouchOfTheHandTurnsHimFromWhomHeWasGoingToStrike)
{
    const Ref<core::InputManager> input = GiveButtons();
    LoadObjectsFrom(R"({ "name": "Foe", "layer": "body", "position": [0, 0, 4], "CapsuleCollider": { "_center": [0, 1, 0], "_height": 2, "_radius": 0.4 }, "TrapInteractionController": {}, "EnemyTargetCircleShaped": { "_tag": "Enemy", "_lookAtTransform": "Heart" },
        "children": [ { "name": "Heart", "position": [0, 1, 0] } ] })", "foe", place);
    const auto branch = Plant("branch", {-2, 0, 1});
    Pass(0.1f);
    input->IsAttackButtonPressed = true;
    Pass(0.1f);
    input->IsAttackButtonPressed = false;
    Pass(0.1f);
    ASSERT_TRUE(dynamic_cast<ICombatTarget*>(body->Target().Get())) << "he goes up to him";
    ASSERT_EQ(body->WorkSelection(), branch);
    input->IsWorkButtonPressed = true;
    Pass(0.1f);
    EXPECT_EQ(body->Target(), branch);
}

TEST_F(Work, GunsPointWhereOneAims)
{
    static constexpr int Pistol = 30240, Round = 80002;
    Things().InstantiateItem(*Items().Items().at(Pistol), 1, 1, true);
    Give(Round, 3);
    body->Object().SetRotation(Rotation(0, 70, 0));
    CharacterPropController& props = *body->PropController();
    const SceneObject& muzzle = *props.RigController()->Object().FindPart("Muzzle");
    props.AimRig(&body->Object());
    EXPECT_NEAR(Distance(muzzle.Forward(), body->Object().Forward()), 0, 1e-3f);
    EXPECT_NEAR(Distance(muzzle.Up(), {0, 1, 0}), 0, 1e-3f);
}

TEST_F(Work, WhateverIsWornIsSeenOnEverybody)
{
    for (const auto& [id, item] : Items().Items())
        for (player::PlayerGender gender : {player::PlayerGender::Male, player::PlayerGender::Female})
        {
            auto* armour = dynamic_cast<const player::EquipmentItemAsset*>(item);
            const std::string mesh = armour ? armour->GetMesh(gender) : "";
            EXPECT_TRUE(mesh.empty() || FindMesh(mesh)) << mesh;
        }
}

}

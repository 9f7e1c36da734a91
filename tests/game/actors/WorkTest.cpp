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
#include "game/actors/targets/WorkTargets.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/behaviours/ResourceBehaviours.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/PlayerGender.h"
#include "game/player/items/EquipableItems.h"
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
    static constexpr const char* Box = R"({ "name": "Box", "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "ContainerInteractionControllerBase": {}, "WideThing": {} })";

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
    SceneObject& Put(const std::string& text, Vector3 at)
    {
        SceneObject& thing = *LoadObjectsFrom(text, "thing", place);
        thing.SetPosition(at);
        return thing;
    }
    // Those on the screen, for a thumb.
    Ref<core::InputManager> GiveButtons()
    {
        const Ref<core::InputManager> buttons = LoadObjectsFrom(R"({ "name": "Input", "InputManager": {} })", "input", place)->Get<core::InputManager>();
        core::Game().InputManager = buttons;
        return buttons;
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

    FillBags();
    for (const player::ItemPtr& stack : Carried(Branch))
        stack->SetAmount(stack->ItemAsset().GetStackSize());
    Carried(Branch).front()->SetAmount(Carried(Branch).front()->Amount() - 1);
    before = Count(Branch);
    int experience = Player().ExperienceAttribute().CurrentValue();
    Message(bush, 2);
    EXPECT_EQ(Count(Branch), before + 1);
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), experience += 2) << "what fits counts";
    Message(bush, 12);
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

TEST_F(Work, WhoeverStandsBeforeTheEndOfABenchMeansTheBench)
{
    LoadObjectsFrom(R"({ "name": "Bench", "layer": "solid", "BoxCollider": { "_size": [1.7, 1, 0.8] }, "WideThing": {} })", "bench")->SetParent(place);
    Ref<WideThing> bench = place->GetInChildren<WideThing>();
    bench.Object().SetPosition({0.8f, 0.5f, 1.2f});
    Plant("branch", {-0.9f, 0, 0});
    struct { float look; Ref<SceneObject> meant; } cases[] = {{0, bench.Object()}, {40, bench.Object()}};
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

// Where he stands in the middle and looks north: what is there, and which of it he means.
TEST_F(Work, TheHandIsForWhatOneWouldGoToFirst)
{
    Give(Axe);
    SceneObject& wall = *LoadObjectsFrom(R"({ "name": "Wall", "layer": "solid", "position": [0, 1, 1.5], "BoxCollider": { "_size": [12, 2, 0.2] }, "NavigationObstacle": { "_size": [12, 2, 0.2] } })", "wall", place);
    const std::map<std::string, std::string> finds{{"Box", R"("ContainerInteractionControllerBase": {}, "WideThing": {})"}, {"Hare", R"("ContainerInteractionControllerBase": {}, "Dead": {})"}, {"Known", R"("KnownBox": {}, "WideThing": {})"},
        {"Trap", R"("TrapInteractionController": {}, "WideThing": {})"}, {"Bench", R"("WideThing": {})"}};
    struct Thing { const char* name; Vector3 at; };
    struct { const char* why; std::vector<Thing> things; bool hasWall = false; } cases[] = {
        {"what lay down at his feet, though he has turned away", {{"Hare", {0.2f, 0, -0.9f}}, {"branch", {-0.5f, 0, 0.3f}}}},
        {"what the dead had, not the tree before them", {{"Hare", {0.4f, 0, 2.3f}}, {"log-tree", {0, 0, 1.5f}}}},
        {"the nearer of two finds", {{"Box", {0.6f, 0, 1.4f}}, {"Box", {-0.6f, 0, 2.4f}}}},
        {"what the dead had at his feet, not a new box some steps ahead", {{"Hare", {1.2f, 0, 0.3f}}, {"Box", {0, 0, 2.8f}}}},
        {"a new box some steps ahead, not what the dead had farther beside him", {{"Box", {0, 0, 2.8f}}, {"Hare", {2.2f, 0, 0.3f}}}},
        {"what grows some steps ahead, not the box before him that he knows", {{"branch", {0, 0, 3}}, {"Known", {0.3f, 0, 0.9f}}}},
        {"the box that he knows, where nothing else is", {{"Known", {0.3f, 0, 0.9f}}}},
        {"what grows here, not a chest that is far away", {{"branch", {0, 0, 1}}, {"Box", {0, 0, 6}}}},
        {"what grows before him, not a chest some steps behind", {{"branch", {0, 0, 1}}, {"Box", {0, 0, -3}}}},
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

TEST_F(Work, NobodyTakesATreeAtAChestAtTheLiftOrAtAFoe)
{
    Give(Axe);
    const auto tree = Plant("log-tree", {0.9f, 0, 0.2f});
    auto selected = [&] {
        Pass(0.1f);
        return body->WorkSelection();
    };
    EXPECT_EQ(selected(), tree);
    SceneObject& chest = Put(Box, {0, 0, 1.9f});
    EXPECT_EQ(selected(), chest.Get<IWorkTarget>());
    DestroyNow(chest);
    SceneObject& lift = Put(R"({ "name": "Lift", "layer": "solid", "BoxCollider": { "_size": [3, 2, 3] }, "WideThing": {} })", {0, 1, 2.2f});
    EXPECT_EQ(selected(), lift.Get<IWorkTarget>());
    DestroyNow(lift);
    SceneObject& foe = Put(Foe, {0, 0, 0.8f});
    NodeOf(tree).Object().SetPosition({1.6f, 0, 0});
    EXPECT_FALSE(selected());
    foe.SetPosition({0, 0, 4});
    EXPECT_EQ(selected(), tree) << "he is some steps away";
}

TEST_F(Work, WhoeverStandsBetweenTwoKeepsTheOneThatHeHas)
{
    Plant("branch", {-1.2f, 0, 0}), Plant("branch", {1.2f, 0, 0});
    Put(Foe, {-1.5f, 0, 2}), Put(Foe, {1.5f, 0, 2});
    std::set<const IWorkTarget*> things;
    std::set<const ICombatTarget*> foes;
    for (int i = 0; i < 100; i++)
    {
        body->Warp({0.15f * std::sin(float(i)), 0, 0}, {0, 0, 1});
        RunFrame(0.02f);
        things.insert(body->WorkSelection().Get());
        foes.insert(body->CombatSelection().Get());
    }
    EXPECT_EQ(things.size(), 1u);
    EXPECT_EQ(foes.size(), 1u);
}

TEST_F(Work, HeMeansTheFoeWhomHeFaces)
{
    SceneObject &ahead = Put(Foe, {0, 0, 1.6f}), &beside = Put(Foe, {1.3f, 0, 0});
    for (const auto& [look, foe] : std::map<float, SceneObject*>{{0, &ahead}, {90, &beside}})
    {
        body.Object().SetAngles({0, look, 0});
        RunFrame(0.02f);
        EXPECT_EQ(&body->CombatSelection().Object(), foe) << look;
    }
}

// ---- the buttons
TEST_F(Work, TheAttackButtonIsForWhoeverIsWithinReachAsLongAsItIsHeld)
{
    const Ref<core::InputManager> input = GiveButtons();
    SceneObject& foe = Put(Foe, {0, 0, 30});
    input->IsAttackButtonPressed = true;
    Pass(0.2f);
    EXPECT_FALSE(body->Target());
    foe.SetPosition({0, 0, 5});
    Pass(0.1f);
    EXPECT_EQ(body->Target(), Ref<ITarget>(foe.Get<ICombatTarget>().Get()));
    input->IsAttackButtonPressed = false;
    Pass(0.1f);
    EXPECT_FALSE(body->Target());
}

TEST_F(Work, TheWorkButtonGoesFromBushToBushAndOpensABoxOnlyWhenItIsTouchedAnew)
{
    const Ref<core::InputManager> input = GiveButtons();
    const auto first = Plant("branch", {0, 0, 1.5f}), second = Plant("branch", {2, 0, 1.5f});
    auto isAt = [&](const Ref<IWorkTarget>& thing) { return [&, thing] { return dynamic_cast<IWorkTarget*>(body->Target().Get()) == thing.Get(); }; };
    input->IsWorkButtonPressed = true;
    EXPECT_TRUE(Comes(isAt(first), 1));
    Message(first, Left(first));
    EXPECT_TRUE(Comes(isAt(second), 4));
    const Ref<IWorkTarget> box = Put(Box, body.Object().Position() + Vector3{0, 0, -1}).Get<IWorkTarget>();
    Message(second, Left(second));
    EXPECT_FALSE(Comes(isAt(box), 2)) << "a window under a finger that rests";
    EXPECT_FALSE(input->IsWorkButtonPressed) << "there is nothing more to do";
    Pass(0.1f);
    input->IsWorkButtonPressed = true;
    Player().IsHunted = true;
    EXPECT_TRUE(Comes(isAt(box), 1)) << "whoever is after him";
}

TEST_F(Work, WhoeverIsLeftToGatherTakesTheNearestFirst)
{
    Give(Axe);
    const auto branch = Plant("branch", {0, 0, 4}), tree = Plant("log-tree", {0, 0, 6});
    Plant("branch", {0, 0, -7});
    body->SetAutoWorkMode(true);
    Pass(0.1f);
    EXPECT_EQ(body->Target(), branch);
    Message(branch, Left(branch));
    EXPECT_TRUE(Comes([&] { return body->Target() == tree; }, 5));
}

TEST_F(Work, ABowWithoutArrowsStaysInTheHandAsAClub)
{
    const Ref<core::InputManager> input = GiveButtons();
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    Give(Cudgel);
    Put(Foe, {0, 0, 2});
    input->IsAttackButtonPressed = true;
    EXPECT_TRUE(Comes([&] { return body->ActionController()->IsActing(); }, 2));
    EXPECT_EQ(Things().Equipment()[EquipmentSlot::Weapon]->ItemAsset().GetId(), Bow);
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
    body.Object().SetPosition({0, 0, 1.4f});
    EXPECT_EQ(selected(), branch->Transform()) << "whoever goes there is told that there is no room";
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
    EXPECT_EQ(selected(), &far);
    far.SetActive(false);
    EXPECT_EQ(selected(), &near) << "a fist goes round the crate";
    Things().InstantiateItem(*Items().Items().at(Bow), 1, 1, true);
    Give(Arrow, 3);
    EXPECT_EQ(selected(), nullptr);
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

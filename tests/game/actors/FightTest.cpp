/*
 * Plays out single blows and shots between Brutes placed in a small scene, and reads the outcome
 * from their health, the wear of the weapon, or the info a cast returns. In most tests a combat
 * module is built on the attacker, an action is taken from it or made by hand, and Strike pushes
 * that action through the attacker's action controller. Positions decide nearly everything: z is
 * ahead of the attacker at the origin, x is to his side. Ground, input and quests are reached
 * through the shared Game object, so LoadLand has to run before a test that needs ground to walk
 * on.
 */
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/modules/CombatActionProviders.h"
#include "game/actors/props/RigController.h"
#include "game/config/balance/Enemy.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "tests/game/actors/Arena.h"
#include <gtest/gtest.h>

namespace actors {

using core::ActorActionInfo;

COMPONENT(Brute)

using namespace interaction;

class Fights : public Arena
{
protected:
    // The part named "Heart" is dereferenced at once, so whoever is passed must have one. Another
    // Module can be named if it takes the same constructor arguments, as Gun does below by
    // inheriting them.
    template<class Module = NPCCombatInteractionModule> static std::unique_ptr<Module> ModuleOf(Brute& who)
    {
        return std::make_unique<Module>(who.Model(), who.Object(), AllLayers, *who.Object().FindPart("Heart"), std::make_shared<EnemyCombatActionProvider>(who, "Boar_Attack1"));
    }
    // Strikes the target once, as a clip would do it.
    static void Strike(Brute& who, std::shared_ptr<ActorAction> action, Brute& whom)
    {
        // Hit acts on the action just started, and no frame passes in between, so neither timing
        // nor a clip can change the result. Breaking it afterwards leaves the controller free for
        // the next Strike in the same test.
        who.ActionController()->StartAction(whom.SelfTargetComponent(), action);
        who.ActionController()->Hit();
        who.ActionController()->BreakAction(true);
    }
    // Adds ground on which he can walk, and the attack button.
    void LoadLand()
    {
        SceneObject& land = *LoadObjectsFrom(R"({ "name": "Land", "NavigationSurface": { "_layers": ["ground"] }, "InputManager": {}, "children": [ { "name": "Ground", "BoxCollider": { "_center": [0, -0.5, 0], "_size": [40, 1, 40] } } ] })", "land", arena);
        // The collider has to be loaded before the surface is built from it. Its centre at -0.5
        // and height of 1 put the top at y = 0, where the Brutes stand, and it reaches 20 to each
        // side of the origin.
        land.Get<NavigationSurface>()->BuildNow();
        core::Game().InputManager = land.Get<core::InputManager>();
    }
    Ref<ITarget> LoadLift(Vector3 place)
    {
        SceneObject& lift = *LoadObjectsFrom(R"({ "name": "Lift", "BunkerInteractionController": {}, "children": [ { "name": "Prey", "SphereCollider": {}, "EnemyTargetCircleShaped": { "_interactionController": ".." } } ] })", "lift", arena);
        lift.SetPosition(place);
        return lift.FindPart("Prey")->Get<ITarget>();
    }
    // Holds the attack button for a moment. Returns whom the player attacks then.
    static Ref<ITarget> HoldAttack(const PlayerController& body)
    {
        core::Game().InputManager->IsAttackButtonPressed = true;
        for (int i = 0; i < 5; i++)
            RunFrame(0.02f);
        return body.Target();
    }
};

TEST_F(Fights, ABlowMeetsWhatStandsFirst)
{
    // A critical chance of -1 lies below every probability, so the damage stays within the
    // scatter. With bounds of 8 and 12, a single blow leaves between 88 and 92 of 100, which is
    // the 90 give or take 2 expected below.
    Brute& boar = Put("Boar", {}, 100, {{Type::DamagePower, 10}, {Type::DamagePowerScatterFactor, 0.5f}, {Type::CriticalHitChance, -1}, {Type::AttackActionDistanceValue, 2}});
    Brute &far = Put("Far", {0, 0, 4}), &near = Put("Near", {0, 0, 2.5f});
    auto module = ModuleOf(boar);
    ActorTypeInfoElement who;
    // Listens on the nearer one, though the action is requested for the farther, so the element
    // shows who struck the one that really took the blow.
    Controller(near).OnInteractEvent.Add({&listener, [&](BaseInteractionInfo& info) { info.TryGetElement(who); }});

    std::shared_ptr<ActorAction> bite = module->GetCompatableAction(far.SelfTargetComponent());
    EXPECT_EQ(bite->ActionInfo.PowerMin, 8);
    EXPECT_EQ(bite->ActionInfo.PowerMax, 12);
    Strike(boar, bite, far);
    EXPECT_EQ(Health(far), 100);
    EXPECT_NEAR(Health(near), 90, 2) << "who stands between takes it";
    EXPECT_EQ(Health(boar), 100);
    EXPECT_EQ(who.Type, ActorType::Enemy);
    EXPECT_EQ(who.ActorController, Ref<ActorController>(boar));

    int left = Health(near);
    // The wall fills z from 0.9 to 1.1 and x from -1 to 1, between the boar at 0 and his target at
    // 2.5.
    LoadObjectsFrom(R"({ "name": "Wall", "position": [0, 1, 1], "BoxCollider": { "_size": [2, 2, 0.2] } })", "wall", arena);
    Strike(boar, module->GetCompatableAction(near.SelfTargetComponent()), near);
    EXPECT_EQ(Health(near), left);
    EXPECT_TRUE(module->IsShieldedFrom(near.SelfTargetComponent()));
    // The straight line to x = 3 runs along z = 0 and misses the wall, so the shielding must be
    // judged toward the target and not along the way the boar faces now.
    Brute& beside = Put("Beside", {3, 0, 0});
    EXPECT_FALSE(module->IsShieldedFrom(beside.SelfTargetComponent())) << "the wall lies before his weapon only until he turns";
}

TEST_F(Fights, ABlowPassesTheDeadAndMeetsWhoIsTooNear)
{
    Brute& boar = Put("Boar", {}, 100, {{Type::DamagePower, 10}, {Type::CriticalHitChance, -1}, {Type::AttackActionDistanceValue, 2}});
    Brute &near = Put("Near", {0, 0, 2}), &within = Put("Within", {0, 0, -0.2f});
    // The sphere covers z from 0.4 to 1.6, right on the way to the target at 2. Unlike a wall it
    // carries PlayerTargetEnemyCorp, and the blow is expected to go through.
    LoadObjectsFrom(R"({ "name": "Body", "position": [0, 1, 1], "layer": "solid", "SphereCollider": { "_radius": 0.6 }, "PlayerTargetEnemyCorp": {} })", "body", arena);
    auto module = ModuleOf(boar);
    Strike(boar, module->GetCompatableAction(within.SelfTargetComponent()), within);
    EXPECT_LT(Health(within), 100) << "they stand in one another";
    // He overlaps the boar and could take the second blow, which is meant for the one behind the
    // body.
    within.Object().SetActive(false);
    Strike(boar, module->GetCompatableAction(near.SelfTargetComponent()), near);
    EXPECT_LT(Health(near), 100);
}

TEST_F(Fights, WhoeverStandsInTheSamePlaceIsMet)
{
    Brute &boar = Put("Boar", {}, 100, {{Type::DamagePower, 10}, {Type::CriticalHitChance, -1}, {Type::AttackActionDistanceValue, 2}}), &man = Put("Man", {0.1f, 0, 0});
    auto module = ModuleOf(boar);
    Strike(boar, module->GetCompatableAction(man.SelfTargetComponent()), man);
    EXPECT_LT(Health(man), 100);
    // The action is made for the man but started at the boar himself, so even naming the striker
    // as target must not hurt him.
    Strike(boar, module->GetCompatableAction(man.SelfTargetComponent()), boar);
    EXPECT_EQ(Health(boar), 100) << "a wide blow is cast at everybody around, also at who strikes";

    man.Object().SetPosition({0, 0, 0.45f});
    // The plank spans z from 0.01 to 0.03, so it lies between the two centres, at 0 and 0.45, yet
    // must not shield at such close quarters.
    LoadObjectsFrom(R"({ "name": "Plank", "position": [0, 1, 0.02], "BoxCollider": { "_size": [2, 2, 0.02] } })", "plank", arena);
    const int left = Health(man);
    Strike(boar, module->GetCompatableAction(man.SelfTargetComponent()), man);
    EXPECT_LT(Health(man), left) << "in a narrow hut a wall reaches between them";
}

TEST_F(Fights, AWideBlowMeetsAllAheadButWearsOnce)
{
    // A chance of 2 is above certainty, so a blow that lands is sure to wear the weapon and the
    // durability can be compared exactly.
    Brute& man = Put("Man", {}, 100, {{Type::ItemLostDurabilityChance, 2}});
    // With a cone of 90 degrees, 45 to each side, and a reach of 4: "Aside" is about 41 degrees
    // off and 3.7 away, so he is inside. "Far aside" is near enough at 3.4 but 63 degrees off, and
    // "Behind" is at 180.
    Brute &ahead = Put("Ahead", {0, 0, 1.5f}), &aside = Put("Aside", {2.4f, 0, 2.8f}), &behind = Put("Behind", {0, 0, -2}), &farAside = Put("Far aside", {3, 0, 1.5f});
    RigController& rig = *LoadObjectsFrom(R"({ "name": "Maul", "RigController": { "_soundEventName": "Maul" } })", "rig", arena)->Get<RigController>();
    auto module = ModuleOf<CharacterCombatInteractionModule>(man);
    player::InventoryItem maul(*Items().Items().at(30110), 1, 1.f, {});

    auto sweep = std::make_shared<WeaponAOEAttackAction>(*module, ActorActionInfo{.PowerMin = 7, .PowerMax = 7, .CritChance = -1, .Distance = 4, .Interval = 1}, rig);
    // This callback stands in for the cast at a single target and reports the plain distance
    // between the two objects, which keeps the falloff predictable. The search for targets is
    // still the module's own InteractionAOECast.
    sweep->InteractionCastCallback = {module.get(), [&](Ref<ITarget> target, Vector3, float, Ref<Component> source) {
        auto info = std::make_shared<BaseInteractionInfo>(source, "Man", target);
        info->AddElement(CollisionInfoElement{.HitInfo = {.distance = Distance(target.Object().Position(), man.Object().Position())}});
        return info;
    }};
    sweep->AOECastCallback = {module.get(), &CombatInteractionModule::InteractionAOECast};
    sweep->ConeAngle = 90;
    sweep->IsDamageDependsFromDistance = true;
    // An aliasing pointer with an empty owner: the action sees the maul but never deletes it. The
    // maul lives on the stack and is declared before the action, so it outlasts it.
    sweep->Item = {std::shared_ptr<void>(), &maul};
    int before = maul.Durability();
    Strike(man, sweep, ahead);
    // At 1.5 he is within half of the reach of 4 and takes the full 7.
    EXPECT_EQ(Health(ahead), 93);
    EXPECT_EQ(Health(aside), 99) << "beside the target, and beyond half of the way: twice a half of 7";
    EXPECT_EQ(Health(behind) + Health(farAside), 200);
    // Two were hit, but the swing costs one point, not one for each target.
    EXPECT_EQ(maul.Durability(), before - 1);

    // Now even the target named to the action is outside the cone, so the swing lands on nobody
    // and must not wear the maul.
    for (Brute* each : {&ahead, &aside})
        each->Object().SetPosition({0, 0, -3});
    Strike(man, sweep, ahead);
    EXPECT_EQ(maul.Durability(), before - 1) << "it meets nobody, not even who swings it";
}

TEST_F(Fights, ABrokenWeaponEndsTheBlowEarly)
{
    Brute &man = Put("Man", {}), &boar = Put("Boar", {0, 0, 1.5f});
    RigController& rig = *LoadObjectsFrom(R"({ "name": "Club", "RigController": {} })", "rig", arena)->Get<RigController>();
    auto module = ModuleOf<CharacterCombatInteractionModule>(man);
    player::InventoryItem club(*Items().Items().at(30110), 1, 1.f, {});
    auto blow = std::make_shared<WeaponAttackAction>(*module, ActorActionInfo{.PowerMin = 5, .PowerMax = 5, .Distance = 2, .Interval = 1}, rig);
    blow->Item = {std::shared_ptr<void>(), &club};
    // Has to be done before the action starts, so that it starts with a weapon already worn out.
    club.SetDurability(0);
    // Strike isn't used here, since it would break the action itself. The action must still run
    // after 0.1 s and be gone by 0.4 s, well before its Interval of 1.
    man.ActionController()->StartAction(boar.SelfTargetComponent(), blow);
    RunFrame(0.1f);
    EXPECT_TRUE(man.ActionController()->IsActing());
    for (int i = 0; i < 3; i++)
        RunFrame(0.1f);
    EXPECT_FALSE(man.ActionController()->HasAction()) << "no clip has said so";
}

TEST_F(Fights, AShotThatMeetsNobodyEndsAsFarAsItReaches)
{
    Brute &man = Put("Man", {8, 0, 8}), &far = Put("Far", {8, 0, 20});
    // Inherits the constructors so that ModuleOf can build it, and makes InteractionCast public
    // for the test.
    struct Gun : NPCCombatInteractionModule
    {
        using NPCCombatInteractionModule::NPCCombatInteractionModule, CombatInteractionModule::InteractionCast;
    };
    // The aim is 12 away and the reach 6, so the shot should end near z = 8 + 6 = 14. The module
    // is a temporary that dies with this statement; just the returned info is kept.
    const auto shot = ModuleOf<Gun>(man)->InteractionCast(far.SelfTargetComponent(), {8, 1, 20}, 6, man);
    CollisionInfoElement end;
    // Asserted, not expected, because without the element the point checked next would mean
    // nothing.
    ASSERT_TRUE(!shot->Target && shot->TryGetElement(end));
    EXPECT_NEAR(Distance(end.Point, {8, 1, 14}), 0, 1) << "its trace leads there";
}

TEST_F(Fights, WhatStandsInTheWayIsFound)
{
    Brute &boar = Put("Boar", {}), &near = Put("Near", {0, 0, 5}), &nearer = Put("Nearer", {0.5f, 0, 5});
    LoadLand();
    auto module = ModuleOf(boar);
    // The point lies 3 beyond the Brute at z = 5, so standing on the line toward it isn't enough
    // to count as an obstacle.
    EXPECT_FALSE(module->FindObstacle({0, 1, 8}));
    // Both are within half a unit of the point, and the closer wins: 0.1 against 0.4 here, and the
    // other way round in the next check.
    EXPECT_EQ(module->FindObstacle({0.4f, 1, 5}), nearer.SelfTargetComponent());
    EXPECT_EQ(module->FindObstacle({0.1f, 1, 5}), near.SelfTargetComponent());
}

TEST_F(Fights, WhoKillsLearnsFromIt)
{
    int kills = 0;
    // Subscribed once for all the cases, hence the counter is set back to 0 in each pass.
    core::Game().Quests->Quests->OnTriggerEvent.Add({&listener, [&](quests::QuestTriggerType type, const quests::QuestTriggerArgs&) { kills += type == quests::QuestTriggerType::EnemyKill; }});
    config::EnemyModel wild, friendly;
    wild.xp = friendly.xp = 15;
    friendly.symbioteType = config::SymbioteTypes::Friendly;
    struct Case { const config::EnemyModel& enemy; ActorType killer; int kills, experience; };
    // A friendly one still gives experience but doesn't count as an enemy kill, and a kill by
    // another enemy gives the player neither.
    for (const Case& each : {Case{wild, ActorType::MainPlayer, 1, 15}, Case{friendly, ActorType::MainPlayer, 0, 15}, Case{wild, ActorType::Enemy, 0, 0}})
    {
        Brute& boar = Put("Boar", {}, 5);
        Controller(boar).ModelContainer()->AddElement(std::make_shared<EnemyConfigProviderInteractionModelElement>(each.enemy));
        // Experience carries over from case to case, so only the difference is compared.
        int before = Player().ExperienceAttribute().CurrentValue();
        kills = 0;
        BaseInteractionInfo blow = Blow(9);
        blow.AddElement(ActorTypeInfoElement{.Type = each.killer});
        Controller(boar).Interact(blow);
        // Interact writes the damage really dealt back into the info: of 9, just the 5 health he
        // had.
        EXPECT_EQ(blow.GetElement<DamagePowerInfoElement>().Power, 5) << "more wasn't left";
        EXPECT_EQ(kills, each.kills);
        EXPECT_EQ(Player().ExperienceAttribute().CurrentValue() - before, each.experience);
    }
}

}

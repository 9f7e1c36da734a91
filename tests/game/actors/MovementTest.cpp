/*
 * Sends walkers over a navigation surface to points and to targets, and checks when they arrive,
 * give up or stop, and how a target shares out the places round it. The fixture itself provides
 * the speed to the modules. These are not components of the scene: `Walk` runs a frame and then
 * updates by hand the modules that it is given. A test that walks calls `UpdateSpeed` before the
 * first `StartMoving`.
 */
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/MovementModules.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/actors/targets/InteractionSocket.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/player/numbers/ActorModels.h"
#include "game/run/GameEngine.h"
#include <gtest/gtest.h>

namespace actors {

namespace {

using player::ActorPropertyType;

// A thing that can always be selected.
class Anvil : public interaction::InteractionControllerBase
{
    bool IsSelectable() const override { return true; }
};

// A floor of 40 × 40 metres, and north of it an island to which no way leads.
class Movement : public testing::Test, public player::IActorPropertiesProvider
{
protected:
    player::ActorPropertyContainer properties;
    SceneObject* scene = nullptr;
    Mortal listener;

    player::ActorPropertyContainer& Properties() override { return properties; }

    void SetUp() override
    {
        // The floor ends at z = 20 and the island begins at 26, which leaves a gap of six metres.
        // The cart has no position of its own and stands at the origin.
        scene = LoadObjectsFrom(R"({ "name": "Place", "GameEngine": {}, "NavigationSurface": {}, "children": [
            { "name": "Floor", "BoxCollider": { "_center": [0, -0.5, 0], "_size": [40, 1, 40] } },
            { "name": "Island", "BoxCollider": { "_center": [0, -0.5, 30], "_size": [8, 1, 8] } },
            { "name": "Walker", "position": [-8, 0, 0], "NavigationAgent": {} }, { "name": "Other", "position": [0, 0, -8], "NavigationAgent": {} },
            { "name": "Cart", "Anvil": {}, "CombatTargetBase": { "_isStationary": false, "_preferedSocketsAmount": 8, "_needKeepDistance": true } },
            { "name": "Wall", "position": [12, 0, 0], "Anvil": {}, "EnemyTargetConstruction": { "_preferedSocketsAmount": 6, "_extents": [2, 0.5] } } ] })", "movement");
        // Built before anybody is sent, as ways are looked for on this surface.
        scene->Get<NavigationSurface>()->BuildNow();
        properties.AddProperty(ActorPropertyType::MovementSpeedValue, std::make_unique<player::ActorPropertyProduct>(4.f));
        properties.AddProperty(ActorPropertyType::MovementSpeedFactor, std::make_unique<player::ActorPropertyProduct>(1.f));
    }
    void TearDown() override
    {
        DestroyNow(*scene);
        RunFrame(0);
        run::GameEngine::SetInstance(nullptr);
    }

    SceneObject& At(const char* name) { return *scene->FindPart(name); }
    // Makes a new module with each call, over the same agent of the named object. Keep the one you
    // have, since places beside a target are held in the name of the module.
    MovementModuleBase Module(const char* name) { return {At(name).Get<NavigationAgent>(), nullptr, *this}; }
    Ref<CombatTargetBase> Target(const char* name) { return At(name).Get<CombatTargetBase>(); }
    static void Walk(std::initializer_list<MovementModuleBase*> movers, float seconds)
    {
        for (float t = 0; t < seconds; t += 0.02f)
        {
            RunFrame(0.02f);
            for (MovementModuleBase* mover : movers)
            {
                mover->UpdateSpeed({});
                mover->OnUpdate();
            }
        }
    }
};

}
COMPONENT(Anvil)

TEST_F(Movement, ReachesItsSocketOnceAndLetsGoOfIt)
{
    MovementModuleBase walker = Module("Walker");
    walker.UpdateSpeed({});
    int reached = 0;
    walker.StartMoving(Target("Cart"), 1, {&listener, [&] {
        reached++;
        EXPECT_TRUE(walker.IsMoving()) << "whoever acts now still has the place";
    }});
    // The place is his as soon as he sets out, not only on arrival.
    EXPECT_TRUE(Target("Cart")->GetInteractionSocket(walker));
    Walk({&walker}, 4);
    EXPECT_EQ(reached, 1);
    EXPECT_FALSE(walker.IsMoving());
    EXPECT_FALSE(Target("Cart")->GetInteractionSocket(walker));
    EXPECT_NEAR(Distance(At("Walker").Position(), At("Cart").Position()), 1, 0.2f);

    walker.StartMoving({-8, 0, 0}, {&listener, [&] { reached++; }});
    Walk({&walker}, 0.5f);
    EXPECT_GT(walker.MovementSpeedNormalized(), 0.5f);
    walker.BreakMoving();
    // In half a second at a speed of 4 he has done about two of the seven metres back. Four more
    // seconds would bring him to -8 if he had not been stopped.
    Walk({&walker}, 4);
    EXPECT_EQ(reached, 1) << "who was stopped has not arrived";
    EXPECT_LT(At("Walker").Position().x, -0.5f);
    EXPECT_GT(At("Walker").Position().x, -6);
}

TEST_F(Movement, WhoeverComesTowardsHimIsMetHalfway)
{
    MovementModuleBase walker = Module("Walker");
    walker.UpdateSpeed({});
    walker.StartMoving(Target("Cart"), 1, {});
    // The cart comes 0.08 metres nearer in each frame of 0.02 seconds, which is 4 metres a second,
    // as fast as the walker himself. After 200 frames the loop gives up.
    for (int i = 0; i < 200 && walker.IsMoving(); i++)
    {
        At("Cart").SetPosition(At("Cart").Position() - Vector3{0.08f, 0, 0});
        Walk({&walker}, 0.02f);
    }
    EXPECT_FALSE(walker.IsMoving());
    EXPECT_NEAR(Distance(At("Walker").Position(), At("Cart").Position()), 1, 0.2f) << "not inside each other";
}
TEST_F(Movement, GivesUpWhereNoWayLeads)
{
    MovementModuleBase walker = Module("Walker");
    walker.UpdateSpeed({});
    int unreachable = 0;
    Vector3 end;
    walker.OnSocketUnreachableEvent.Add({&listener, [&](Vector3 point) { unreachable++, end = point; }});
    walker.StartMoving({0, 0, 30}, {&listener, [] { ADD_FAILURE() << "nobody gets there"; }});
    Walk({&walker}, 0.2f);
    // About ten frames have passed, and the event has been raised in more than half of them.
    EXPECT_GT(unreachable, 5) << "until somebody ends the walk";
    // This is the northern edge of the floor, the nearest that he can come to the island.
    EXPECT_NEAR(end.z, 20, 1);
    EXPECT_TRUE(walker.IsMoving());

    // There is no ground anywhere near this point. Here the walk ends by itself, unlike the one
    // towards the island, which goes on until somebody ends it.
    walker.StartMoving({0, 0, 200}, {&listener, [] { ADD_FAILURE() << "there is nothing"; }});
    Walk({&walker}, 0.2f);
    EXPECT_FALSE(walker.IsMoving()) << "or he would stand there for ever";

    Vector3 nearest;
    EXPECT_TRUE(walker.TryStartMoving(Target("Cart"), 1, nearest));
    EXPECT_TRUE(walker.IsMoving());
    // The cart now stands where there is no ground, so the try fails and gives an infinite point
    // in place of a nearest one.
    At("Cart").SetPosition({0, 0, 200});
    EXPECT_FALSE(walker.TryStartMoving(Target("Cart"), 1, nearest));
    EXPECT_TRUE(std::isinf(nearest.x));
}

TEST_F(Movement, NobodyIsSentWhileSwitchedOff)
{
    MovementModuleBase walker = Module("Walker");
    walker.SetActive(false);
    walker.StartMoving(Vector3{5, 0, 0});
    EXPECT_FALSE(walker.IsMoving());
    EXPECT_EQ(walker.MovementSpeedNormalized(), 0);
    walker.SetActive(true);
    walker.StartMoving(Vector3{5, 0, 0});
    EXPECT_TRUE(walker.IsMoving());
    walker.OnDeath();
    EXPECT_FALSE(walker.IsMoving());
}

// ---- places beside a target
TEST_F(Movement, EachHasAPlaceOfHisOwnRoundATarget)
{
    Ref<CombatTargetBase> cart = Target("Cart");
    std::vector<std::unique_ptr<MovementModuleBase>> movers;
    std::vector<std::string> places;
    At("Walker").SetPosition({8, 0, 0});                 // all come from the east
    for (int i = 0; i < 9; i++)
    {
        movers.push_back(std::make_unique<MovementModuleBase>(At("Walker").Get<NavigationAgent>(), nullptr, *this));
        Vector3 at = cart->RequestInteractionSocket(*movers.back(), 2)->Position();
        // Tenths of a metre as whole numbers can be compared exactly: 2 × cos 45° = 1.414 becomes
        // 14.
        places.push_back(std::to_string(int(std::round(at.x * 10))) + "," + std::to_string(int(std::round(at.z * 10))));
    }
    // Eight places stand 45 degrees apart on a circle of 2 metres, and are given out from the side
    // from which one comes: east first, west last. The ninth mover gets the first place once more.
    EXPECT_EQ(places, (std::vector<std::string>{"20,0", "14,-14", "14,14", "0,-20", "0,20", "-14,-14", "-14,14", "-20,0", "20,0"})) << "the last one has none of his own";
    // Frees "14,14". The second call finds nothing to free and must do no harm.
    cart->RemoveInteractionSocket(*movers[2]);
    cart->RemoveInteractionSocket(*movers[2]);
    EXPECT_NEAR(cart->RequestInteractionSocket(*movers[8], 2)->Position().z, 1.41f, 0.01f) << "what was left is free again";
    cart->OnReset();
    EXPECT_FALSE(cart->GetInteractionSocket(*movers[0]));
    EXPECT_NEAR(cart->RequestInteractionSocket(*movers[0], 2)->Position().x, 2, 0.01f);
}

TEST_F(Movement, WallsAreAttackedFromBothSides)
{
    Ref<CombatTargetBase> wall = Target("Wall");
    std::vector<std::unique_ptr<MovementModuleBase>> movers;
    for (float z : {5.f, 5.f, 5.f, -5.f})
    {
        EXPECT_TRUE(wall->HaveFreeSockets());
        At("Walker").SetPosition({12, 0, z});
        movers.push_back(std::make_unique<MovementModuleBase>(At("Walker").Get<NavigationAgent>(), nullptr, *this));
        EXPECT_EQ(wall->RequestInteractionSocket(*movers.back(), 1)->Position().z, z > 0 ? 0.5f : -0.5f);
    }
    EXPECT_FALSE(wall->HaveFreeSockets()) << "four are enough";
    EXPECT_EQ(wall->GetInteractionDirection({12, 0, 5}), Vector3(0, 0, -1));
    EXPECT_TRUE(wall->IsInInteractionDistance({13.9f, 0, 1}, 1));
    // The wall reaches from x = 10 to 14. This point is 0.1 past its end and counts as out of
    // reach, though the corner is only about half a metre away.
    EXPECT_FALSE(wall->IsInInteractionDistance({14.1f, 0, 1}, 1));
}

TEST_F(Movement, PlacesFollowAMovingTarget)
{
    MovementModuleBase walker = Module("Walker"), other = Module("Other");
    std::vector<float> reached;
    for (MovementModuleBase* mover : {&walker, &other})
    {
        mover->UpdateSpeed({});
        // `mover` is copied into the callback, because the loop variable is gone by the time he
        // arrives.
        mover->StartMoving(Target("Cart"), 1, {&listener, [&, mover] { reached.push_back(Distance(mover->Transform()->Position(), At("Cart").Position())); }});
    }
    for (float x = 0; x < 8; x += 0.03f)
    {
        At("Cart").SetPosition({x, 0, 0});
        Walk({&walker, &other}, 0.02f);
    }
    Walk({&walker, &other}, 3);
    ASSERT_FALSE(reached.empty());
    // The cart goes 0.03 metres in 0.02 seconds, or 1.5 metres a second. One metre to the place
    // and half a second of that make 1.75, which leaves a little to spare.
    for (float distance : reached)
        EXPECT_LT(distance, 2) << "it has gone on for half a second at most";
    EXPECT_GT(Distance(At("Walker").Position(), At("Other").Position()), 0.7f);
}

}

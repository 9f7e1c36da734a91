/*
 * Checks how creatures see, hear, flee, hunt, strike, die and come back, on a small meadow with a
 * pool of its own. Pop takes a creature from the pool, Stand puts a person before it, and Hit
 * tells it who has struck it. Time passes as a test runs frames, either a fixed count or until a
 * condition comes true. Released creatures go back to the pool and are handed out again, so
 * several tests check that nothing of the former life remains. Besiegers adds a closed ring of
 * walls that count the blows they get.
 */
#include "engine/base/Numbers.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/sound/Sounds.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/handlers/DeathHandlers.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/config/balance/DataBase.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/places/placing/PoolObjectParent.h"
#include "game/player/containers/ContainerModel.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/game/player/Life.h"

namespace actors {

using core::StringPoolIdentifier;

// Creatures on a meadow of 40 × 40 m, with people who only stand there.
class Creatures : public player::Life
{
protected:
    // Holds the pool and is the parent of what most tests load, so destroying it takes those
    // things along. A test that replaces it must leave a living object here for TearDown.
    SceneObject* meadow = nullptr;

    void SetUp() override
    {
        Life::SetUp();
        // Pop uses the keys without "living-". The "hunter" is put together here and goes by
        // "wolf-2"; its id 130042 returns where a saved body is read back.
        meadow = LoadObjectsFrom(R"({ "like": "/enemies", "name": "Meadow", "NavigationSurface": { "_layers": ["ground"] },
            "EnemyPool": { "_objectListAsset": { "EnemyPoolObjectList": { "_objectMap": ["living-hare-1", "hunter", "living-deer-2", "living-boar-1", "living-hound-3", "living-walker-1", "living-crawler-1",
                "living-heavy-walker-2", "living-warrior-4", "living-screamer-3", "living-archer-3", "living-venom-deer-3", "living-venom-bear-3", "living-runner-2"] } } },
            "children": [ { "name": "Ground", "position": [0, -0.5, 0], "BoxCollider": { "_size": [40, 1, 40] } } ],
            "parts": { "hunter": { "like": "living", "is": "wolf-2", "id": 130042,
                "EnemyController": { "_castOrigin": "Middle", "_actionController": ".", "_animatorController": ".", "_selfTargetComponent": "Target", "_sensor": "." } } } })", "/meadow");
        // Built once, when the ground is there. Obstacles that tests put down later come in
        // without another call.
        meadow->Get<NavigationSurface>()->BuildNow();
    }
    void TearDown() override
    {
        // The creatures go first, while what Life has set up for them still exists.
        DestroyNow(*meadow);
        Life::TearDown();
    }

    // turn is in degrees about the vertical: 0 looks north, along z, and 180 looks south. Many
    // tests use this to decide whom the creature can see at first.
    Ref<EnemyController> Pop(const char* key, Vector3 place = {}, float turn = 0)
    {
        return core::Game().Enemys->Pop(StringPoolIdentifier(key), place, Rotation(0, turn, 0))->Get<EnemyController>();
    }
    // Builds a person who can be seen, hunted and struck, but does nothing himself. noise is the
    // text of a child object and is put between the brackets of "children" as it is; left empty,
    // it gives no child.
    Ref<ICombatTarget> Stand(Vector3 place, const std::string& noise = "")
    {
        SceneObject& person = *LoadObjectsFrom(R"({ "name": "Person", "layer": "person", "SphereCollider": { "_radius": 0.3 }, "MainPlayerInteractionController": {}, "EnemyTargetCircleShaped": { "_isStationary": false }, "children": [)"
            + noise + "] }", "person", meadow);
        person.SetPosition(place);
        GiveLife(person);
        return person.Get<ICombatTarget>();
    }
    // Adds a model with 10 points of health. The thing must already have an interaction
    // controller, which takes the model.
    static void GiveLife(SceneObject& thing)
    {
        auto model = std::make_shared<interaction::InteractionModelContainerBase>();
        model->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(10)));
        thing.Get<interaction::InteractionControllerBase>()->AddModel(model);
    }
    // Raises just the event that tells of a hit, with who did it. No power of damage goes with it,
    // so the creature loses no health and a test sees its change of mind alone.
    static void Hit(Ref<EnemyController> creature, interaction::ActorType by, Ref<ICombatTarget> who)
    {
        interaction::BaseInteractionInfo info(nullptr, "Test", nullptr);
        info.AddElement(interaction::ActorTypeInfoElement{.Type = by, .SourceActorTarget = who});
        creature->SelfDamaegableInteractionController()->OnInteractEvent.Raise(info);
    }
    // Fifty frames make one second.
    static void Frames(int count) { for (int i = 0; i < count; i++) RunFrame(0.02f); }
    // Gives a condition for Comes. It keeps its own reference to the creature, so it can be passed
    // on freely.
    static auto Strikes(Ref<EnemyController> creature) { return [creature] { return creature->ActionController()->IsActing(); }; }
};

TEST_F(Creatures, RunFromWhomTheySee)
{
    Ref<EnemyController> hare = Pop("hare-1");
    Ref<ICombatTarget> person = Stand({0, 0, -4});
    // The hare looks north and the person stands 4 m behind it. For a whole second it must neither
    // choose him nor move.
    Frames(50);
    EXPECT_FALSE(hare->Target()) << "nobody is before it";
    EXPECT_LT(Length(hare.Object().Position()), 0.1f);

    person.Object().SetPosition({0, 0, 6});
    // Now he is 6 m before it, and three frames must be enough to notice him.
    Frames(3);
    EXPECT_EQ(hare->Target(), person);
    EXPECT_TRUE(dynamic_cast<player::EnemyModelBase&>(*hare->Model()).IsPlayerSeen);
    EXPECT_FALSE(Player().HasAgro) << "it means no harm";
    Frames(50);
    // From 6 m to more than 8 m in a second: it has started to run.
    EXPECT_GT(Distance(hare.Object(), person.Object()), 8);
    Frames(200);
    EXPECT_FALSE(hare->Target()) << "it has got away";
    // It gives up its target and stops about 10 m from where it began.
    EXPECT_NEAR(Length(hare.Object().Position()), 10, 1);

    // The next creature from the pool doesn't remember that.
    person.Object().SetPosition({0, 0, -15});
    hare->PObject()->Release();
    // The pool hands out the same hare, which the next check makes sure of. It now looks south,
    // where he is too far away at 15 m and is seen at 6 m.
    Ref<EnemyController> next = Pop("hare-1", {0, 0, 0}, 180);
    EXPECT_EQ(next, hare);
    Frames(10);
    EXPECT_FALSE(next->Target());
    person.Object().SetPosition({0, 0, -6});
    Frames(3);
    EXPECT_EQ(next->Target(), person);
}

TEST_F(Creatures, ThatFleeDoSoAnewWhenTheyAreHit)
{
    Ref<EnemyController> hare = Pop("hare-1");
    Ref<ICombatTarget> person = Stand({0, 0, 6});
    Frames(20);
    const float fled = hare.Object().Position().z;
    EXPECT_LT(fled, -0.5f);
    person.Object().SetPosition({0, 0, fled - 1.5f});    // the player has cut off its way
    Hit(hare, interaction::ActorType::MainPlayer, person);
    Frames(70);
    // It was running south and was hit from there. 1.4 s later it must be more than 1 m north of
    // that spot, so it has chosen a new way instead of finishing the old one.
    EXPECT_GT(hare.Object().Position().z, fled + 1);
}

// A creature that is held up on its way, perhaps by others, keeps its target as long as it sees it.
TEST_F(Creatures, GoOnAfterWhomTheySee)
{
    Ref<EnemyController> wolf = Pop("wolf-2");
    Ref<ICombatTarget> person = Stand({0, 0, 6});
    Frames(3);
    ASSERT_EQ(wolf->Target(), person);
    // The event is raised by hand, as if the place it wanted to reach were cut off.
    wolf->MovementModule()->OnSocketUnreachableEvent.Raise({0, 0, -9});
    Frames(3);
    EXPECT_EQ(wolf->Target(), person);
}

// It saw the player while it was still after somebody else.
TEST_F(Creatures, TurnToWhomTheySeeWhenTheirFoeHasDied)
{
    Ref<EnemyController> wolf = Pop("wolf-2");
    const Ref<ICombatTarget> raider = Stand({0.5f, 0, 5}), player = Stand({0, 0, 8});
    Frames(5);
    ASSERT_EQ(wolf->Target(), raider);
    // Switched off, the raider is no target any more. The player hasn't moved, so no new arrival
    // wakes the wolf: it has to turn to somebody who was in view all along.
    raider.Object().SetActive(false);
    EXPECT_TRUE(Comes([&] { return wolf->Target() == player; }, 5));
}

TEST_F(Creatures, ComeNearBeforeTheyStrikeWhoHasJustStopped)
{
    // He runs at 0.08 m a frame, or 4 m/s, for 1.6, 3.6 or 5.2 m, so that he stops at different
    // moments of the chase.
    for (const int running : {20, 45, 65})               // frames
    {
        const Ref<EnemyController> wolf = Pop("wolf-2", {0, 0, -12});
        const Ref<ICombatTarget> player = Stand({0, 0, -9});
        wolf->SetManhuntTarget(player, true);
        // He is moved first and then the frame runs, so the wolf sees him a step farther on each
        // time.
        for (int i = 0; i < running; i++, Frames(1))
            player.Object().SetPosition(player.Object().Position() + Vector3{0, 0, 0.08f});
        EXPECT_TRUE(Comes(Strikes(wolf), 5));
        // The distance is taken at the moment the blow starts. A wolf that strikes where it
        // expected him, or from too far, fails here.
        EXPECT_LT(Distance(wolf.Object(), player.Object()), 2) << running;
        wolf->PObject()->Release();
        DestroyNow(player.Object());
    }
}

// Each kind has its seconds between two blows.
TEST_F(Creatures, StrikeAsOftenOnASlowPhone)
{
    constexpr int Blows = 8;
    const LogCapture log;                                // nothing can hurt the person who stands there, and each blow says so
    // every is the time in seconds from one blow to the next.
    const struct { const char* key; double every; } cases[] = {{"hound-3", 1.4}, {"boar-1", 3.2}, {"walker-1", 2.2}, {"runner-2", 1}, {"crawler-1", 1.6}};
    for (const auto& [key, every] : cases)
        for (const float frame : {1 / 60.f, 1 / 30.f, 1 / 15.f, 0.1f})
        {
            const Ref<EnemyController> creature = Pop(key);
            const Ref<ICombatTarget> person = Stand({0, 0, 1});
            std::vector<double> blows;
            Mortal listener;
            creature->ActionController()->OnAttackEffectClipEvent.Add({&listener, [&](bool isBegin) {
                // The beginning of a blow is what counts. Noting calls with false as well would
                // mix other moments into the measure.
                if (isBegin)
                    blows.push_back(Time());
            }});
            // Eight pauses need nine blows, so it runs until there are more than Blows. The
            // slowest kind needs 8 × 3.2 = 25.6 s, well within the 40 s.
            for (const double end = Time() + 40; blows.size() <= Blows && Time() < end;)
                RunFrame(frame);
            ASSERT_GT(blows.size(), Blows) << key;
            // A blow can start only on a frame, which may shift the measured span by about one
            // frame, shared among eight pauses. For the walker at 0.1 s that allows 2.2 × 0.02 +
            // 0.1 / 8 = 0.0565 s.
            EXPECT_NEAR((blows.back() - blows.front()) / Blows, every, every * 0.02 + frame / Blows) << key << " at " << frame;
            creature->PObject()->Release();
            DestroyNow(person.Object());
        }
}

TEST_F(Creatures, ThatAreWideStopBeforeThePlayerNotInHim)
{
    const Ref<ICombatTarget> person = Stand({0, 0, 6});
    // least is the distance between the middles of both at the moment of the blow. The bear is
    // wider, so it has to stop farther away.
    struct { const char* key; float least; } cases[] = {{"heavy-walker-2", 1.75f}, {"venom-bear-3", 2.35f}};
    for (const auto& [key, least] : cases)
    {
        const Ref<EnemyController> creature = Pop(key);
        ASSERT_TRUE(Comes(Strikes(creature), 10)) << key;
        EXPECT_EQ(creature->ActionController()->Action()->Source.Get(), creature.Get()) << key << ": nobody would know who strikes, and the player's thick skin wouldn't help";
        EXPECT_GT(Distance(creature.Object(), person.Object()), least) << key;
        creature->PObject()->Release();
    }
}

TEST_F(Creatures, HearEvenTheShortestNoise)
{
    Ref<EnemyController> hare = Pop("hare-1");
    // He stands 5 m behind the hare, where it can't see him, and at first his noise reaches 1 m.
    Ref<ICombatTarget> person = Stand({0, 0, -5}, R"({ "name": "Noise", "layer": "noise", "SphereCollider": { "_isTrigger": true, "_radius": 1 }, "NoiseController": { "_enemyTarget": ".." } })");
    Frames(20);
    EXPECT_FALSE(hare->Target());
    SphereCollider& noise = *person.Object().FindPart("Noise")->Get<SphereCollider>();
    noise.SetRadius(6);
    // For a single frame the noise reaches 6 m and so the hare. It shrinks again before the check,
    // so the target must have been taken in that frame.
    Frames(1);
    noise.SetRadius(0.1f);
    EXPECT_EQ(hare->Target(), person);
}

TEST_F(Creatures, StayInThePlace)
{
    LoadObjectsFrom(R"({ "name": "Place", "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [24, 24] } } } })", "place", meadow);
    // A size of 24 puts the edge at x = 12. The hare at 11 looks at the person at 6, so running
    // straight away from him would take it out of the place after 1 m.
    Ref<EnemyController> hare = Pop("hare-1", {11, 0, 0}, -90);
    Stand({6, 0, 0});
    Frames(200);
    // After 4 s it must have got past him, back towards the middle.
    EXPECT_LT(std::abs(hare.Object().Position().x), 6);
}

TEST_F(Creatures, ComeRoundWhatStandsBetween)
{
    // The fence reaches 2.5 m to both sides, and the person stands 0.7 m behind it. The wolf has
    // to leave the straight line of 1.7 m and walk round an end.
    LoadObjectsFrom(R"({ "name": "Fence", "position": [0, 0.6, 1], "layer": "solid", "BoxCollider": { "_size": [5, 1.2, 0.2] }, "NavigationObstacle": { "_size": [5, 1.2, 0.2] } })", "fence", meadow);
    Ref<EnemyController> wolf = Pop("wolf-2");
    Ref<ICombatTarget> person = Stand({0, 0, 1.7f});
    wolf->SetManhuntTarget(person, false);
    EXPECT_TRUE(Comes([&] { return wolf.Object().Position().z > 1; }, 8)) << "it was near enough to strike, but only the fence";
    EXPECT_EQ(wolf->Target(), person);
}

// Arrows are broader than a line, so a thing that they would only touch stops them, too.
TEST_F(Creatures, ShootFromWhereNothingStandsBetween)
{
    LoadObjectsFrom(R"({ "like": "/effects" })", "effects", meadow);
    const Ref<PlayerController> body = Embody();
    const int whole = body->Model()->Health()->CurrentValue();
    // The tree has a radius of 0.3, so a thin line from the archer to the player would pass it by
    // 2 cm at 0.32 and by 4 cm at -0.34. The archer must still move aside before an arrow can hit.
    for (const float aside : {0.f, 0.32f, -0.34f})
    {
        SceneObject& tree = *LoadObjectsFrom(R"({ "name": "Tree", "layer": "solid", "CapsuleCollider": { "_center": [0, 0.9, 0], "_radius": 0.3, "_height": 1.8 }, "NavigationObstacle": { "_size": [0.5, 1, 0.5] }, "PlayerTargetResource": { "_toolType": "Axe" } })", "tree", meadow);
        tree.SetPosition({aside, 0, 4});
        Ref<EnemyController> archer = Pop("archer-3", {0, 0, 8}, 180);
        archer->SetManhuntTarget(body->SelfTargetComponent(), true);
        EXPECT_TRUE(Comes([&] { return body->Model()->Health()->CurrentValue() < whole; }, 12)) << aside << " m aside";
        // The next round waits for health below whole again, and an old wound would fulfil that at
        // once.
        body->Heal(whole, "Test");
        archer->PObject()->Release();
        DestroyNow(tree);
    }
}

// Takes blows without harm: Interact counts them and doesn't touch the health, so nothing that has
// this component breaks under an attack.
class Palisade : public interaction::DamageableInteractionControllerBase
{
public:
    // One count for all walls, since it doesn't matter which of them is struck. It outlives a
    // test, so whoever reads it sets it to zero first.
    static inline int blows = 0;
    void Interact(interaction::BaseInteractionInfo&) override { blows++; }
};
// Lets the loaded texts name it, as the walls, the lift and the goal do.
COMPONENT(Palisade)

// The player stands in a ring of twelve walls without a door.
class Besiegers : public Creatures
{
protected:
    Ref<ICombatTarget> person;

    void SetUp() override
    {
        Creatures::SetUp();
        for (int i = 0; i < 12; i++)
        {
            // i / 3 picks one of four sides and i % 3 the place on it. For i = 5 that is a quarter
            // turn and an offset of 2.5: the wall stands at (3.75, 0, -2.5). Three walls of 2.5 m
            // make a side of 7.5 m, so the corners meet at 3.75 and no gap is left.
            const Quaternion side = Rotation(0, 90.f * float(i / 3), 0);
            SceneObject& wall = *LoadObjectsFrom(R"({ "name": "Wall", "Palisade": {}, "NavigationObstacle": { "_center": [0, 0.65, 0], "_size": [2.5, 1.3, 0.3] }, "children": [
                { "name": "Prey", "position": [0, 0.9, 0], "layer": "solid", "BoxCollider": { "_size": [2.5, 1.8, 0.4] }, "EnemyTargetConstruction": { "_interactionController": "..", "_lookAtTransform": ".", "_extents": [1.25, 0.7], "_preferedSocketsAmount": 8 } } ] })", "wall", meadow);
            wall.SetPosition(side * Vector3{2.5f * float(i % 3 - 1), 0, 3.75f});
            wall.SetRotation(side);
            GiveLife(wall);
        }
        // Not in the middle, but 1.75 m from the eastern wall.
        person = Stand({2, 0, -0.3f});
    }
};
TEST_F(Besiegers, StrikeAWallFromWhereverTheyCome)
{
    for (Vector3 from : {Vector3{0, 0, 8}, Vector3{8, 0, 1}, Vector3{-6, 0, -6}, Vector3{1, 0, -8}})
    {
        Palisade::blows = 0;
        Ref<EnemyController> wolf = Pop("wolf-2", from);
        // The wolf is sent after the person again and again. With false this doesn't replace a
        // target that it already has, so a wall it has chosen stays its target.
        auto strikes = [&] { return wolf->SetManhuntTarget(person, false), Palisade::blows > 0; };
        EXPECT_TRUE(Comes(strikes, 20)) << "from " << from.x << " " << from.z;
        wolf->PObject()->Release();
    }
}
TEST_F(Besiegers, ComeInOnceThereIsAWay)
{
    Ref<EnemyController> wolf = Pop("wolf-2", {8, 0, 1});
    wolf->SetManhuntTarget(person, true);
    EXPECT_TRUE(Comes(Strikes(wolf), 20));
    // It can't reach him, so what it strikes must be something else.
    ASSERT_NE(wolf->Target(), person);
    // What it struck is switched off. Nobody sends the wolf again, so it must find back to the
    // person by itself.
    wolf->Target()->Transform()->SetActive(false);
    EXPECT_TRUE(Comes([&] { return wolf->Target() == person; }, 4));
}
TEST_F(Besiegers, DontWaitBehindTheOthers)
{
    std::vector<Ref<EnemyController>> pack;              // more than there is room for
    for (int i = 0; i < 7; i++)
    {
        // They start in two rows, at x = 8 and 9, from z = -3 to 3, all on the same side of the
        // ring.
        pack.push_back(Pop("wolf-2", {8 + float(i % 2), 0, float(i) - 3}));
        pack.back()->SelfTargetComponent().Object().SetLayer(0); // they don't strike each other
    }
    // A wolf leaves this list the first time it is seen to strike. So they needn't strike
    // together, but none may wait for the whole 30 s.
    std::vector<Ref<EnemyController>> idle = pack;
    auto allStrike = [&] {
        for (const Ref<EnemyController>& wolf : pack)
            wolf->SetManhuntTarget(person, false);
        std::erase_if(idle, [](const Ref<EnemyController>& wolf) { return wolf->ActionController()->IsActing(); });
        return idle.empty();
    };
    EXPECT_TRUE(Comes(allStrike, 30)) << idle.size() << " wait";
}

TEST_F(Creatures, ThatShootComeNoNearerThanTheyHaveTo)
{
    SceneObject& lift = *LoadObjectsFrom(R"({ "name": "Lift", "position": [0, 0, 8], "layer": "solid", "BoxCollider": { "_center": [0, 1, 0], "_size": [3, 2, 0.5] }, "Palisade": {}, "EnemyTargetCircleShaped": { "_interactionController": ".", "_followTransform": "." } })", "lift", meadow);
    GiveLife(lift);
    Ref<EnemyController> archer = Pop("archer-3", {0, 0, -8});
    archer->SetManhuntTarget(lift.Get<ICombatTarget>(), true);
    EXPECT_TRUE(Comes(Strikes(archer), 12));
    // It starts 16 m away and must shoot before it has come within 7 m, though nothing keeps it
    // from going nearer.
    EXPECT_GT(Distance(archer.Object(), lift), 7);
}

// Their target is at the other end of the meadow.
TEST_F(Creatures, BiteWhoeverStandsInTheirWay)
{
    // The rocks are 19.4 m wide with their middles at 10.3, so they reach from 0.6 to 20: they
    // close the meadow up to its edge, save for a gap of 1.2 m in which the player stands.
    for (float side : {-1.f, 1.f})
        LoadObjectsFrom(R"({ "name": "Rocks", "layer": "solid", "BoxCollider": { "_size": [19.4, 2, 1] }, "NavigationObstacle": { "_size": [19.4, 2, 1] } })", "rocks", meadow)->SetPosition({side * 10.3f, 1, 0});
    Ref<PlayerController> body = Embody();
    Ref<ICombatTarget> goal = LoadObjectsFrom(R"({ "name": "Goal", "position": [0, 0, 8], "layer": "prey", "SphereCollider": { "_radius": 0.3 }, "Palisade": {}, "EnemyTargetCircleShaped": { "_interactionController": "." } })", "goal", meadow)->Get<ICombatTarget>();
    GiveLife(goal.Object());
    for (const char* kind : {"boar-1", "heavy-walker-2", "venom-bear-3"})
    {
        // Turned by 180 degrees, it looks away from the player at first, and it is sent after the
        // goal behind him.
        Ref<EnemyController> foe = Pop(kind, {0.3f, 0, -4}, 180);
        foe->SetManhuntTarget(goal, true);
        EXPECT_TRUE(Comes(Strikes(foe), 8)) << kind << " only pushes";
        // He was not named as a target here, so the creature must have changed to him when it
        // found its way blocked.
        EXPECT_EQ(foe->Target(), body->SelfTargetComponent()) << kind << " is after " << (foe->Target() ? foe->Target()->Transform()->Path() : "nobody");
        foe->PObject()->Release();
    }
}
TEST_F(Creatures, BiteThroughAnOpenDoor)
{
    Ref<PlayerController> body = Embody();
    SceneObject& frame = *LoadObjects("/house:own-wood-door");
    frame.SetPosition({0, 0, -0.8f});
    frame.FindPart("Prey")->SetLayer(core::Layers::Solid); // here blows meet no other layer of it
    for (const char* kind : {"boar-1", "heavy-walker-2", "venom-bear-3"})
    {
        // Measured anew for each kind, since the wounds of the round before are not healed.
        const int whole = body->Model()->Health()->CurrentValue();
        Ref<EnemyController> foe = Pop(kind, {0, 0, -4}, 180);
        foe->SetManhuntTarget(body->SelfTargetComponent(), true);
        EXPECT_TRUE(Comes([&] { return body->Model()->Health()->CurrentValue() < whole; }, 8)) << kind;
        // The frame stands at z = -0.8 and the creature comes from -4, so it must have bitten from
        // outside.
        EXPECT_LT(foe.Object().Position().z, -0.8f) << kind << " had to come in";
        foe->PObject()->Release();
    }
    // Loaded without the meadow as its parent, it would not go with it.
    DestroyNow(frame);
}

// The player counts as attacked before they strike, but not while they are outside the picture or far away.
TEST_F(Creatures, AreAfterThePlayerOnceHeSeesThemCome)
{
    Ref<PlayerController> body = Embody();
    SceneObject& eye = *LoadObjectsFrom(R"({ "name": "Eye", "Camera": {} })", "eye", meadow);
    // Each eye looks at the player: 8 / tan 53° = 6.0 m ahead of z = -6, and 12 / tan 40° = 14.3 m
    // ahead of z = -14. The wolf comes from behind the first eye, the walker from the far side of
    // the second.
    struct { const char* key; Vector3 from, eye; float down, least; } cases[] = {{"wolf-2", {0, 0, -9}, {0, 8, -6}, 53, 2}, {"walker-1", {0, 0, 11}, {0, 12, -14}, 40, 4}};
    for (const auto& [key, from, above, down, least] : cases)
    {
        eye.SetPosition(above);
        eye.SetAngles({down, 0, 0});
        Ref<EnemyController> foe = Pop(key, from, from.z > 0 ? 180 : 0);
        foe->SetManhuntTarget(body->SelfTargetComponent(), true);
        Frames(3);
        EXPECT_EQ(foe->Target(), body->SelfTargetComponent());
        // The creature has its target already, but that alone must not count as a fight.
        EXPECT_FALSE(Player().IsFought()) << key;
        EXPECT_TRUE(Comes([] { return Player().IsFought(); }, 20)) << key;
        // It is still farther away than least when the fight begins, so it was the sight of it
        // that counted and not a blow.
        EXPECT_GT(Distance(foe.Object(), body.Object()), least) << key;
        foe->PObject()->Release();
        // The fight must have faded before the next round, which begins by checking that there is
        // none.
        Frames(200);
    }
}
TEST_F(Creatures, KeepTheirTargetUntilTheyAreHit)
{
    Ref<EnemyController> wolf = Pop("wolf-2");
    // Both stand behind the wolf, so its own sight doesn't choose between them.
    Ref<ICombatTarget> first = Stand({0, 0, -4}), other = Stand({0, 0, -5});
    wolf->SetManhuntTarget(first, false);
    EXPECT_TRUE(Player().HasAgro);
    wolf->SetManhuntTarget(other, false);
    EXPECT_EQ(wolf->Target(), first);
    // The order matters, as the target carries over from row to row. A blow from another creature
    // or from nobody known changes nothing; a person who strikes becomes the target.
    struct { interaction::ActorType by; Ref<ICombatTarget> who, target; } blows[] = {
        {interaction::ActorType::Enemy, other, first}, {interaction::ActorType::FakePvP, nullptr, first}, {interaction::ActorType::FakePvP, other, other}};
    for (auto& [by, who, target] : blows)
    {
        Hit(wolf, by, who);
        EXPECT_EQ(wolf->Target(), target);
    }
    wolf->SetActive(false);
    // Even with true, which otherwise sends a creature out, nothing may be taken on.
    wolf->SetManhuntTarget(first, true);
    EXPECT_FALSE(wolf->Target()) << "it is switched off";
}

TEST_F(Creatures, AreWhatTheDataSays)
{
    // The small pool of the fixture must go before the other comes. The new one is put into
    // meadow, so that TearDown destroys it.
    DestroyNow(*meadow);
    meadow = LoadObjects("/enemies");                    // the game's own pool
    for (const config::EnemyModel& model : Items().Source().Enemies)
    {
        SCOPED_TRACE(model.prefabId);
        ASSERT_TRUE(model.Prefab);
        Ref<EnemyController> creature = Pop(model.prefabId.c_str());
        auto& parts = *creature.Object().Get<interaction::WatchdogClientComponent>()->Model();
        EXPECT_EQ(creature->ToString(), model.prefabId);
        // Compares addresses: the creature must refer to this very row of the data, not to an
        // equal one.
        EXPECT_EQ(&parts.GetElement<interaction::EnemyConfigProviderInteractionModelElement>()->ConfigModel, &model);
        EXPECT_EQ(creature->Model()->Health()->MaxValue(), model.hp);
        EXPECT_EQ(creature->OverviewDistance(), model.detectionDistance);
        // moveSpeed is a percentage of the player's greatest speed: 80 would mean 0.8 of it.
        EXPECT_NEAR(creature->Properties()[player::ActorPropertyType::MovementSpeedValue].GetValue(), core::Game().Settings().Get<float>("PlayerMaxSpeed") * model.moveSpeed / 100, 1e-4f);
        EXPECT_EQ(creature.Object().GetInChildren<SelectoinController>(true)->Scale(), model.selectionSize);
        auto* loot = parts.GetElement<interaction::IContainerInteractionModelElement>();
        ASSERT_TRUE(loot);
        EXPECT_FALSE(loot->Container()->IsEmpty());
    }
}

TEST_F(Creatures, LeaveWhatTheyHadInTheirBody)
{
    // The scenery pool is needed here, for the saved body is placed through it at the end.
    LoadObjectsFrom(R"({ "name": "Place", "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [24, 24] } } }, "children": [
        { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": "/everywhere" }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {}, "PrefabScatterer": {} } ] })", "place", meadow);
    Ref<EnemyController> wolf = Pop("wolf-2");
    // Fetched while the wolf lives, to compare it later with what its body holds.
    Ref<player::ContainerModel> loot = wolf.Object().Get<interaction::WatchdogClientComponent>()->Model()->GetElement<interaction::IContainerInteractionModelElement>()->Container();
    interaction::BaseInteractionInfo blow(nullptr, "Test", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{10000});
    blow.AddElement(interaction::CollisionInfoElement{{}, {}, {1, 0, 0}});
    wolf->SelfDamaegableInteractionController()->Interact(blow);
    Frames(20);
    EXPECT_FALSE(Find<ContainerInteractionControllerBase>()) << "it still falls";
    meadow->SetActive(false);                            // the player leaves, and comes back
    Frames(2);
    meadow->SetActive(true);
    Frames(100);
    Ref<ContainerInteractionControllerBase> things = Find<ContainerInteractionControllerBase>();
    ASSERT_TRUE(things);
    EXPECT_TRUE(things->IsSelectable());
    EXPECT_EQ(things->Container(), loot);
    EXPECT_LT(things.Object().Position().y, 0.6f) << "it lies where the body lies";
    EXPECT_LT(Distance(things.Object().Position(), wolf.Object().Position()), 4);

    // The wolf's body goes back to the pool, and the container must not go with it as a child.
    wolf->PObject()->Release();
    EXPECT_FALSE(Pop("wolf-2").Object().GetInChildren<ContainerInteractionControllerBase>(true)) << "the next one carries nothing of it";

    // With its place it comes back as a save tells of it.
    core::PoolIdentifierWithParams saved(StringPoolIdentifier("belongings"), {"130042", loot->UUID().ToText()});
    // The saved text names the kind of creature and the id of its container. The same container
    // must be found again by that id, instead of a new one being filled.
    Ref<SceneObject> back = core::Game().Enviropment->PlacePrefabSimple(saved, {3, 0, 0}, {});
    EXPECT_EQ(back->GetInChildren<ContainerInteractionControllerBase>()->Container(), loot);
    EXPECT_TRUE(back->FindPart("Things/Bag")->IsActive()) << "the body is gone";
}

// The cloud of the first ends early and goes back to its pool, from which the next deer gets it.
TEST_F(Creatures, KeepTheirVenomWhenAnotherHasDied)
{
    LoadObjectsFrom(R"({ "like": "/effects" })", "effects", meadow);
    const Ref<EnemyController> first = Pop("venom-deer-3");
    Frames(2);
    first->Model()->Health()->SetCurrentValue(0);
    // Released by hand before the first deer has ended, so the cloud may already belong to the
    // next one.
    first.Object().GetInChildren<core::ParticleEffect>()->Release();
    const Ref<EnemyController> next = Pop("venom-deer-3", {5, 0, 5});
    // In these 4 s the first deer finishes dying. If it then let go of a cloud that it no longer
    // has, the second would lose its own.
    Frames(200);
    EXPECT_TRUE(next.Object().GetInChildren<core::ParticleEffect>());
}

TEST_F(Creatures, ComeBackAsTheyWere)
{
    // The two parameters are the share of its health, as text, and the id of what it carries. Each
    // call takes another hare from the pool.
    auto back = [&](const char* health, const std::string& loot) {
        return core::Game().Enemys->Pop(core::PoolIdentifierWithParams(StringPoolIdentifier("hare-1"), {health, loot}), {}, {})->Get<interaction::WatchdogClientComponent>();
    };
    Ref<interaction::WatchdogClientComponent> hare = back("0.5", Guid().ToText());
    auto& health = *hare.Object().Get<EnemyController>()->Model()->Health();
    EXPECT_EQ(health.CurrentValue(), RoundToInt(health.MaxValue() * 0.5f));
    Value::List saved = hare->GetParams();
    // GetParams must give them in the same order in which they went in.
    Guid loot = saved.at(1).As<Guid>().value_or(Guid());
    EXPECT_FALSE(loot.IsEmpty()) << "what had none gets some";
    EXPECT_EQ(back("1", loot.ToText())->Model()->GetElement<interaction::IUuidProviderInteractionModelElement>()->UUID(), loot);
    // The share is kept within what a living creature can have: 3 gives the full health, while
    // 0.00 and -1 give 1.
    for (auto [share, left] : {std::pair{"3", health.MaxValue()}, {"0.00", 1}, {"-1", 1}})
        EXPECT_EQ(back(share, loot.ToText()).Object().Get<EnemyController>()->Model()->Health()->CurrentValue(), left) << "whoever was saved was alive";

    // A body without things is saved without a container.
    SceneObject& body = *LoadObjectsFrom(R"({ "name": "Body", "EnemyCorpWatchdogClient": {} })", "/body", meadow);
    interaction::WatchdogClientComponent& remains = *body.Get<interaction::WatchdogClientComponent>();
    remains.Restore(1, {Value("130011"), Value("")});
    EXPECT_TRUE(remains.Model()->GetElement<interaction::IUuidProviderInteractionModelElement>()->UUID().IsEmpty());
}

TEST_F(Creatures, OfAGroupActAgainWhenItComesBack)
{
    places::PoolObjectParent& group = Create("Den", meadow).Add<places::PoolObjectParent>();
    Ref<EnemyController> creature = Pop("wolf-2");
    // From here on the creature is switched off and on with its group.
    group.Associate(*creature.Object().Get<interaction::WatchdogClientComponent>());
    group.Object().SetActive(false);
    EXPECT_FALSE(creature.Object().IsActive());
    // This switches off the controller, not its object. When the group returns, the object alone
    // would come back and the creature would stand idle.
    creature->SetActive(false);                          // the place is switched off meanwhile
    group.Object().SetActive(true);
    EXPECT_TRUE(creature->IsOn());
}

// Also while its body fades, and whether it is struck forwards, against a wall or to the side.
TEST_F(Creatures, FallAtOnceWhenTheyDie)
{
    // The front of the wall is at z = 1, so a blow to the north throws the body against it.
    LoadObjectsFrom(R"({ "name": "Wall", "position": [0, 1, 1.2], "layer": "solid", "BoxCollider": { "_size": [5, 2, 0.4] } })", "wall", meadow);
    for (const char* kind : {"hare-1", "deer-2", "boar-1", "wolf-2", "hound-3", "walker-1", "crawler-1", "heavy-walker-2", "warrior-4", "screamer-3", "archer-3", "venom-deer-3", "venom-bear-3"})
        for (const Vector3 way : {Vector3{}, {0, 0, 1}, {0, 0, -1}})
        {
            Ref<EnemyController> who = Pop(kind);
            Frames(30);
            interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
            blow.AddElement(interaction::DamagePowerInfoElement{1000000});
            // The zero vector stands for a blow without a direction, which then carries no element
            // for it at all.
            if (SquaredLength(way) > 0)
                blow.AddElement(interaction::CollisionInfoElement{.Direction = way});
            who->SelfDamaegableInteractionController()->Interact(blow);
            const SceneObject& hips = *who.Object().FindPart("hips");
            const float stood = hips.Position().y;
            // Measured 0.8 s and 1.6 s after the blow, against the height of the hips while it
            // stood. The second limit is a little wider, but the body must not rise again.
            for (const float lies : {0.75f, 0.8f})
            {
                Frames(40);                              // light ones are thrown upwards first
                EXPECT_LT(hips.Position().y, stood * lies) << kind << " struck to " << way.z;
            }
            who->PObject()->Release();
        }
}

TEST_F(Creatures, AreHeardNowAndThenUntilTheyDie)
{
    // With pauses of 1 to 2 s a creature that makes sounds must be heard within the 3 s for which
    // isHeard waits.
    LoadObjectsFrom(R"({ "name": "Listener", "NearbySounds": { "_shortestPause": 1, "_longestPause": 2, "_silence": 0 } })", "listener", meadow);
    const Ref<EnemyController> boar = Pop("boar-1", {15, 0, 0});
    SoundCapture sounds;
    auto isHeard = [&](const char* name) {
        // Counted from the moment of the call, so a sound from before doesn't answer for the one
        // awaited.
        const int before = sounds.Count(name);
        return Comes([&] { return sounds.Count(name) > before; }, 3);
    };
    EXPECT_TRUE(isHeard("Boar_Idle1"));
    const Ref<ICombatTarget> person = Stand({-15, 0, 0});
    boar->SetManhuntTarget(person, true);
    // With a target it makes another sound than at rest.
    EXPECT_TRUE(isHeard("Boar_Idle2"));
    boar->SetActive(false);
    // Silence takes the whole 3 s to prove, longer than the longest pause.
    EXPECT_FALSE(isHeard("Boar_Idle1"));
    boar->SetActive(true);
    EXPECT_TRUE(isHeard("Boar_Idle1"));
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{1000000});
    boar->SelfDamaegableInteractionController()->Interact(blow);
    EXPECT_FALSE(isHeard("Boar_Idle1"));
    EXPECT_EQ(sounds.Count("Boar_Fell"), 1);
}

TEST_F(Creatures, DieToTheEndAlsoWhenThePlayerLeavesMeanwhile)
{
    const Ref<EnemyController> runner = Pop("runner-2"), deer = Pop("venom-deer-3", {8, 0, 8});
    Frames(30);
    const SceneObject& hips = *runner.Object().FindPart("hips");
    const float stood = hips.Position().y;
    for (const Ref<EnemyController>& each : {runner, deer})
    {
        interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
        blow.AddElement(interaction::DamagePowerInfoElement{1000000});
        each->SelfDamaegableInteractionController()->Interact(blow);
    }
    EXPECT_TRUE(deer->IsDead());
    Frames(50);
    // Switched off a second after the blow, while dying still goes on, and on again two frames
    // later. What was begun must go on then, instead of stopping halfway.
    meadow->SetActive(false);
    Frames(2);
    meadow->SetActive(true);
    Frames(200);
    EXPECT_LT(hips.Position().y, stood * 0.75f) << "it has burst, and lies there";
    EXPECT_FALSE(deer.Object().FindPart("Cloud")->IsActive()) << "its venom is gone";
}

// People fall forwards, so they must turn away from the rock.
TEST_F(Creatures, TurnFromARockBeforeTheyFall)
{
    LoadObjectsFrom(R"({ "name": "Rock", "position": [0, 1, 1], "layer": "solid", "BoxCollider": { "_size": [1, 2, 1] }, "NavigationObstacle": { "_size": [1, 2, 1] } })", "rock", meadow);
    const Ref<PlayerController> body = Embody();
    Frames(2);
    auto who = std::make_shared<interaction::InteractionModelContainerBase>();
    who->AddElement(std::make_shared<interaction::ActorControllerProviderInteractionModelElement>(*body));
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    // Naming the base class calls its own OnDeath directly, whatever the handler added here makes
    // of it.
    meadow->Add<FakePvPDeathHandler>().CharacterDeathHandler::OnDeath(blow, who);
    // Where the head would come to lie if he fell straight ahead from where he now looks.
    const Vector3 head = body.Object().Position() + body.Object().Rotation() * Vector3{0, 0, 1.3f};
    // The rock covers x from -0.5 to 0.5 and begins at z = 0.5. The head must keep 0.2 m from it,
    // either to the side or before it.
    EXPECT_TRUE(std::abs(head.x) > 0.7f || head.z < 0.3f) << head.x << " " << head.z;
}

// The second must lie neither in the first body, nor in the wall beside which both were killed.
TEST_F(Creatures, FallBesideEachOther)
{
    LoadObjectsFrom(R"({ "name": "Wall", "position": [0.6, 1, 0], "layer": "solid", "BoxCollider": { "_size": [0.4, 2, 5] }, "NavigationObstacle": { "_size": [0.4, 2, 5] } })", "wall", meadow);
    std::vector<Vector3> first;
    for (int i = 0; i < 2; i++)
    {
        // The second is killed 0.6 m beside the first, whose body still lies there, as it isn't
        // released.
        const Ref<EnemyController> who = Pop("walker-1", {0, 0, float(i) * 0.6f});
        Frames(30);
        interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
        blow.AddElement(interaction::DamagePowerInfoElement{1000000});
        // Both are struck towards the wall, whose face is at x = 0.4.
        blow.AddElement(interaction::CollisionInfoElement{.Direction = {1, 0, 0}});
        who->SelfDamaegableInteractionController()->Interact(blow);
        Frames(120);
        int inFirst = 0;
        for (const Ref<Rigidbody>& limb : who.Object().Get<Ragdoll>()->Limbs())
        {
            const Vector3 at = limb.Object().Position();
            EXPECT_LT(at.x, 0.4f) << limb.Object().Name();
            // Counts the limbs that lie within 0.25 m of a limb of the first body. In the first
            // round the list is empty, and so the count is 0.
            inFirst += std::ranges::any_of(first, [at](Vector3 other) { return Distance(other, at) < 0.25f; });
        }
        EXPECT_LE(inFirst, 2);
        // Filled after the count, or the body would be compared with itself.
        for (const Ref<Rigidbody>& limb : who.Object().Get<Ragdoll>()->Limbs())
            first.push_back(limb.Object().Position());
    }
}

}

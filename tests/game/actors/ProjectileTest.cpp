/*
 * Shoots arrows in the arena and checks where they end up and whom they hurt. Aim hangs a bow on
 * the shooter, Emit sends off arrows from the effects pool, Pass lets time run in small frames,
 * and Flying lists the arrows that are still out, stuck ones included. The tests share some
 * figures: an arrow flies 5 m a second, takes 12 health and goes back after about 10 m.
 */
#include "game/actors/projectiles/Emitters.h"
#include "game/actors/projectiles/Projectile.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "tests/game/actors/Arena.h"
#include <gtest/gtest.h>

namespace actors {

struct Listening : interaction::InteractionControllerBase
{
    bool IsSelectable() const override { return true; }
};
COMPONENT(Listening)

class Shots : public Arena
{
protected:
    Ref<core::EffectsPool> pool;
    Ref<ProjectileEmitter> bow;

    void SetUp() override
    {
        // The arena must exist first, because the pool of effects is loaded into it.
        Arena::SetUp();
        LoadObjectsFrom(R"({ "name": "Effects", "EffectsPool": { "_objectListAsset": { "EffectsPoolObjectList": { "_objectMap": ["arrow"] } } },
            "parts": { "arrow": { "name": "Arrow", "layer": "body", "ArrowProjectile": { "_speed": 5, "_collisionDetectionLayerMask": ["solid"] }, "SphereCollider": { "_isTrigger": true, "_radius": 0.1 } } } })", "/shots-test", arena);
        pool = core::The<core::PoolsManager>().GetPool<core::EffectsPool>();
    }
    // The text in how goes into the JSON right behind the prefab's name, so it has to begin with a
    // comma.
    void Aim(Brute& shooter, const std::string& how = "")
    {
        bow = LoadObjectsFrom(R"({ "name": "Bow", "position": [0, 1, 0], "ProjectileEmitter": { "_prefab": "Arrow")" + how + " } }", "bow", &shooter.Object())->Get<ProjectileEmitter>();
        bow->Source = shooter.Object();
        bow->ProjectileDamage = 12;
        bow->ProjectileExposureDistance = 10;
    }
    std::vector<Ref<Projectile>> Flying() const
    {
        std::vector<Ref<Projectile>> those;
        // Arrows that wait in the pool are objects, too, so those that aren't popped are left out.
        for (const Ref<Projectile>& each : FindAll<Projectile>())
            if (each->IsPopped())
                those.push_back(each);
        return those;
    }
    // Sums of 0.02 aren't exact in floats. Without the slack of 0.001, a second could take 51
    // frames instead of 50.
    static void Pass(float seconds) { for (float t = 0; t < seconds - 0.001f; t += 0.02f) RunFrame(0.02f); }
};

TEST_F(Shots, AnArrowSticksAndGoesBackWithItsVictim)
{
    // The wolf is poolable here because the arrow in it goes back when the wolf's own release
    // event is raised.
    Brute &archer = Put("Archer", {}), &wolf = Put("Wolf", {0, 0, 3}, 100, {}, R"(, "PoolableObject": {})");
    Aim(archer);
    bow->Emit(Vector3{0, 1, 3});
    Pass(1);
    EXPECT_EQ(Health(wolf), 88);
    EXPECT_EQ(Health(archer), 100);
    ASSERT_EQ(Flying().size(), 1u);
    EXPECT_TRUE(Flying()[0].Object().IsPartOf(wolf.Object()));
    const Vector3 there = Flying()[0].Object().Position();
    arena->SetActive(false);
    arena->SetActive(true);
    Pass(0.5f);
    ASSERT_EQ(Flying().size(), 1u);
    EXPECT_EQ(Flying()[0].Object().Position(), there) << "it still sticks there when the player comes back";
    wolf.Object().Get<core::PoolableObject>()->OnReleasedEvent.Raise();
    EXPECT_EQ(Flying().size(), 0u);

    // The pool gives out the same arrow again.
    archer.Object().SetAngles({0, 180, 0});
    // Turned by 180 degrees, he shoots towards negative z: half a second at 5 m a second gives
    // -2.5. After 2.1 s more, the arrow would be 13 m away, beyond its reach of 10 m.
    bow->Emit();
    Pass(0.5f);
    ASSERT_EQ(Flying().size(), 1u);
    EXPECT_NEAR(Flying()[0].Object().Position().z, -2.5f, 0.11f);
    Pass(2.1f);
    EXPECT_EQ(Flying().size(), 0u) << "10 m and a little, at 5 m a second";
    EXPECT_EQ(Health(wolf), 88);
}

// The arrow has nothing left in which it could stick.
TEST_F(Shots, AnArrowGoesBackAtOnceWhenItsVictimIsSwitchedOff)
{
    Brute &archer = Put("Archer", {}), &wolf = Put("Wolf", {0, 0, 3});
    Aim(archer);
    // The wolf goes inactive in the middle of the hit, before the arrow can settle on it.
    Controller(wolf).OnInteractEvent.Add({&listener, [&](interaction::BaseInteractionInfo&) { wolf.Object().SetActive(false); }});
    bow->Emit(Vector3{0, 1, 3});
    Pass(1);
    EXPECT_FALSE(wolf.Object().IsActive());
    EXPECT_EQ(Flying().size(), 0u);
}

// The door can be a target but has no health. In one second an arrow that missed it would be 5 m
// away and still flying, so an empty list means that the door at 3 m took it out.
TEST_F(Shots, NoArrowHangsInAnOpenDoor)
{
    Brute& archer = Put("Archer", {});
    Aim(archer);
    LoadObjectsFrom(R"({ "name": "Door", "layer": "body", "position": [0, 1, 3], "BoxCollider": { "_size": [2, 2, 0.4] }, "EnemyTargetCircleShaped": {} })", "door", arena);
    bow->Emit(Vector3{0, 1, 3});
    Pass(1);
    EXPECT_EQ(Flying().size(), 0u);
}

// The wall on the solid layer stops the first arrow, which doesn't stay in it. On layer 0 the wall
// lets the second one through, and the wolf drops from 100 to 88. The tree is solid, but it is
// Rooted, so the third one passes as well and leaves 76.
TEST_F(Shots, WallsStopThemAndOthersDont)
{
    Brute &archer = Put("Archer", {}), &wolf = Put("Wolf", {0, 0, 4});
    Aim(archer);
    SceneObject& wall = *LoadObjectsFrom(R"({ "name": "Wall", "layer": "solid", "position": [0, 1, 2], "BoxCollider": { "_size": [2, 2, 0.2] } })", "wall", arena);
    bow->Emit();
    Pass(1);
    EXPECT_EQ(Health(wolf), 100);
    EXPECT_EQ(Flying().size(), 0u);
    wall.SetLayer(0);
    bow->Emit();
    Pass(1);
    EXPECT_EQ(Health(wolf), 88);
    DestroyNow(wall);
    LoadObjectsFrom(R"({ "name": "Tree", "layer": "solid", "position": [0, 1, 2], "BoxCollider": { "_size": [0.4, 2, 0.4] }, "Rooted": {} })", "tree", arena);
    bow->Emit();
    Pass(1);
    EXPECT_EQ(Health(wolf), 76) << "one looks through it, too";
}

// A bench would take any message as work on it, so arrows mustn't send it one.
TEST_F(Shots, OnlyWhatCanBeHurtHearsOfThem)
{
    Brute &archer = Put("Archer", {}), &wolf = Put("Wolf", {0, 0, 4});
    Aim(archer);
    int messages = 0;
    // The wolf stands behind the thing. The first arrow flies through the work target and takes 12
    // of 100; the second one ends in the resource, so the wolf still has 88.
    struct { const char* kind; int health; } cases[] = {{R"("PlayerTargetWork": {})", 88}, {R"("PlayerTargetResource": { "_toolType": "Axe" })", 88}};
    for (const auto& [kind, health] : cases)
    {
        SceneObject& thing = *LoadObjectsFrom(Format(R"({{ "name": "Thing", "layer": "solid", "position": [0, 1, 2], "SphereCollider": {{ "_radius": 0.6 }}, "Listening": {{}}, {0} }})", kind), "thing", arena);
        thing.Get<Listening>()->OnInteractEvent.Add({&listener, [&](interaction::BaseInteractionInfo&) { messages++; }});
        bow->Emit();
        Pass(1);
        EXPECT_EQ(messages, 0) << kind;
        EXPECT_EQ(Health(wolf), health) << "shots pass what only hands care for, and stick in trunks: " << kind;
        DestroyNow(thing);
    }
}

TEST_F(Shots, AVolleySpreadsAsAFan)
{
    Brute& archer = Put("Archer", {});
    Aim(archer, R"(, "_countMin": 3, "_countMax": 3, "_scatteringAngle": 30)");
    bow->Emit();
    std::vector<float> angles;
    // No frame has run since the shot, so these are the angles at the start. The remainder turns
    // 355 into -5, which sorting then puts before 0 and 5.
    for (const Ref<Projectile>& each : Flying())
        angles.push_back(std::remainder(each.Object().Angles().y, 360.f));
    std::ranges::sort(angles);
    ASSERT_EQ(angles.size(), 3u);
    EXPECT_NEAR(angles[0], -5, 1e-3f);
    EXPECT_NEAR(angles[1], 0, 1e-3f);
    EXPECT_NEAR(angles[2], 5, 1e-3f);
}

}

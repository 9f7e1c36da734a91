/*
 * Runs physics scenes frame by frame and judges them by where the bodies end up. The first test
 * plays the whole bodies scene: people walk, a gate opens, and loose things and a fainted body
 * come to rest. The second throws one ragdoll after another, measures how soon it sleeps, then
 * hands it back to its animation.
 */
#include "game/playground/Bodies.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/picture/SkinnedRenderer.h"
#include <gtest/gtest.h>

using namespace playground;

TEST(Playground, BodiesWalkFallAndOpenTheGate)
{
    LogCapture log(LogLevel::Info);
    SceneObject* scene = LoadObjects("/playground/bodies");
    ASSERT_TRUE(scene);
    Ref<Gate> gate = Find<Gate>();
    Ref<SceneObject> leaf = gate->Object().FindPart("Leaf");
    float widest = 0;
    for (int i = 0; i < 60 * 40; i++)
    {
        RunFrame(1 / 60.f);
        // Keeps the widest angle of the 40 seconds, since the gate may have closed again by the
        // end.
        widest = std::max(widest, Angle(leaf->LocalRotation(), {}));
    }
    EXPECT_TRUE(log.Has("The gate opens for Woman"));
    EXPECT_NEAR(widest, 100, 1);
    for (const Ref<Walker>& walker : FindAll<Walker>())
    {
        EXPECT_GE(walker->Rounds(), 1) << walker.Object().Name();
        Destroy(walker.Object()); // people who walk here move the things that lie there
    }
    std::vector<Ref<Rigidbody>> bodies = FindAll<Rigidbody>();
    auto rest = [&] { return std::all_of(bodies.begin(), bodies.end(), [](const Ref<Rigidbody>& body) { return body->IsAsleep(); }); };
    for (int i = 0; i < 60 * 20 && !rest(); i++) RunFrame(1 / 60.f);
    EXPECT_TRUE(rest());
    int crates = 0;
    for (const Ref<Rigidbody>& body : bodies)
    {
        if (body.Object().Name() == "Crate") crates++;
        EXPECT_GT(body.Object().Position().y, -0.2f) << body.Object().Name();
        EXPECT_LT(body.Object().Position().y, 5) << body.Object().Name();
    }
    EXPECT_EQ(crates, 10);
    Ref<SkinnedRenderer> fainted = Find<Fainter>().Object().Get<SkinnedRenderer>();
    ASSERT_FALSE(fainted->Pose().empty());
    for (size_t i = 0; i < fainted->Pose().size(); i++) EXPECT_LT(fainted->JointInWorld(int(i)).Position().y, 0.6f) << "joint " << i;
    DestroyNow(*scene);
    RunFrame(0);
}

// A body must come to rest soon, however its limbs lie, since the game waits for that.
TEST(Playground, TheFallenDontTremble)
{
    struct { const char *mesh, *machine; float speed; } bodies[] = {{"man", "person", 2}, {"woman", "person", 1}, {"survivor-man", "person", 1}, {"screamer-3", "person", 0.5f}, {"screamer-3", "person", 2},
        {"archer-3", "person", 1.5f}, {"walker-1", "person", 1}, {"wolf-2", "animal", 1.5f}, {"deer-3", "animal", 1}, {"hare-1", "animal", 2}};
    for (auto& [mesh, machine, speed] : bodies)
    {
        // Doubled braces come out of Format as single ones; {0} and {1} take the mesh and the
        // machine. The ground box is 1 high with its middle at -0.5, so its top lies at 0.
        SceneObject* scene = LoadObjectsFrom(Format(R"({{ "name": "Place", "children": [ {{ "name": "Ground", "position": [0, -0.5, 0], "BoxCollider": {{ "_size": [30, 1, 30] }} }},
            {{ "name": "Body", "SkinnedRenderer": {{ "_mesh": "{0}" }}, "Animator": {{ "_machine": "/machines/{1}" }}, "Ragdoll": {{}} }} ] }})", mesh, machine), "test");
        SceneObject& body = *scene->FindPart("Body");
        RunFrame(0.02f);
        RunFrame(0.02f);
        // Half the speed goes upwards and all of it along z: a speed of 2 gives {0, 1, 2}.
        LetGo(body, {0, speed / 2, speed});
        auto rests = [&] {
            const std::vector<Ref<Rigidbody>>& limbs = body.Get<Ragdoll>()->Limbs();
            return std::all_of(limbs.begin(), limbs.end(), [](const Ref<Rigidbody>& limb) { return limb->IsAsleep(); });
        };
        // The loop allows 400 steps, but a body must sleep in under 300, or 6 seconds; one that
        // never rests fails instead of holding up the test for ever.
        int steps = 0;
        while (steps < 400 && !rests()) steps++, RunFrame(0.02f);
        EXPECT_LT(steps, 300) << mesh;

        // When the body is used again, it stands as before.
        for (const Ref<Rigidbody>& limb : body.Get<Ragdoll>()->Limbs())
        {
            // The limbs are taken from physics before the animator is switched on, or both would
            // move the same bones.
            limb->SetKinematic(true);
            limb.Object().Get<Collider>()->SetEnabled(false);
        }
        body.Get<Animator>()->SetEnabled(true);
        for (int i = 0; i < 30; i++) RunFrame(0.02f);
        SkinnedRenderer& renderer = *body.Get<SkinnedRenderer>();
        const SceneObject& limb = body.Get<Ragdoll>()->Limbs().back().Object();
        int joint = renderer.GetMesh()->FindBone(limb.Name());
        // The inverse of the bind matrix gives the joint's place in the model at rest. The body
        // stands at the origin, so that height can be compared with the limb's height in the
        // world.
        EXPECT_NEAR(limb.Position().y, Inverse(renderer.GetMesh()->skeleton[size_t(joint)].bind).Position().y, 0.1f) << mesh;
        EXPECT_LT(Distance(limb.Position(), renderer.JointInWorld(joint).Position()), 0.01f) << mesh;
        DestroyNow(*scene);
        RunFrame(0);
    }
}

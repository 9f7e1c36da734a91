#include "engine/animation/Animator.h"
#include "engine/frame/Frame.h"
#include "engine/object/Content.h"
#include <gtest/gtest.h>

using namespace engine;

// Whoever dies loses the light in his eyes; whoever is found dead never had it; whoever comes out of the pool again has it back.
TEST(Glow, GoesOutWithTheLifeOfEveryKind)
{
    for (const char* kind : {"walker-3", "wolf-4", "crawler-2"})
    {
        SceneObject& scene = *LoadObjectsFrom(R"({ "like": "/creatures", "name": "Test", "children": [ { "like": ")" + std::string(kind) + R"(" } ] })", "test");
        Ref<Animator> animator = scene.GetInChildren<Animator>();
        Ref<MeshRenderer> body = animator.Object().Get<MeshRenderer>();
        auto run = [](float seconds) { for (float t = 0; t < seconds; t += 0.05f) RunFrame(0.05f); };
        run(0.2f);
        EXPECT_EQ(body->Glow(), 1) << kind;
        animator->SetTrigger("SwitchDead");
        run(0.4f);
        EXPECT_GT(body->Glow(), 0) << kind << ": not at once";
        run(1);
        EXPECT_EQ(body->Glow(), 0) << kind;
        body.Object().SetActive(false);
        body.Object().SetActive(true);
        run(0.2f);
        EXPECT_EQ(body->Glow(), 1) << kind;
        animator->SetInteger("Random", 1);
        animator->SetTrigger("SwitchDead");
        run(0.1f);
        EXPECT_EQ(body->Glow(), 0) << kind;
        DestroyNow(scene);
    }
}

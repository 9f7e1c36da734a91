#include "game/playground/Bodies.h"
#include "engine/physics/Rigidbody.h"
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
        widest = std::max(widest, Angle(leaf->LocalRotation(), {}));
    }
    EXPECT_TRUE(log.Has("The gate opens for Woman"));
    EXPECT_NEAR(widest, 100, 1);
    for (const Ref<Walker>& walker : FindAll<Walker>()) EXPECT_GE(walker->Rounds(), 1) << walker.Object().Name();
    std::vector<Ref<Rigidbody>> crates = FindAll<Rigidbody>();
    EXPECT_EQ(crates.size(), 10u);
    for (const Ref<Rigidbody>& crate : crates)
    {
        EXPECT_LT(Length(crate->Velocity()), 0.2f);
        EXPECT_GT(crate.Object().Position().y, -1);
        EXPECT_LT(crate.Object().Position().y, 5);
    }
    DestroyNow(*scene);
    RunFrame(0);
}

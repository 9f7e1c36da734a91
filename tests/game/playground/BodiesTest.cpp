#include "game/playground/Bodies.h"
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
        widest = std::max(widest, Angle(leaf->LocalRotation(), {}));
    }
    EXPECT_TRUE(log.Has("The gate opens for Woman"));
    EXPECT_NEAR(widest, 100, 1);
    for (const Ref<Walker>& walker : FindAll<Walker>()) EXPECT_GE(walker->Rounds(), 1) << walker.Object().Name();
    int crates = 0;
    for (const Ref<Rigidbody>& crate : FindAll<Rigidbody>())
    {
        if (crate.Object().Name() == "Crate") crates++;
        EXPECT_LT(Length(crate->Velocity()), 0.2f);
        EXPECT_GT(crate.Object().Position().y, -1);
        EXPECT_LT(crate.Object().Position().y, 5);
    }
    EXPECT_EQ(crates, 10);
    Ref<SkinnedRenderer> fainted = Find<Fainter>().Object().Get<SkinnedRenderer>();
    ASSERT_FALSE(fainted->Pose().empty());
    for (size_t i = 0; i < fainted->Pose().size(); i++) EXPECT_LT(fainted->JointInWorld(int(i)).Position().y, 0.6f) << "joint " << i;
    DestroyNow(*scene);
    RunFrame(0);
}

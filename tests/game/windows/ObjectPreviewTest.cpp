/*
 * Checks that showing an object borrows it from the preview pool and hiding it returns it, with
 * camera, turntable and materials as they were. The manager, its camera and the pool are those of
 * the running game, so whatever Show changes would otherwise be met by the next preview.
 */
#include "engine/picture/MeshRenderer.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/windows/orders/ObjectPreviewManager.h"
#include "tests/game/player/Life.h"

namespace windows {

class ObjectPreview : public player::Life
{
protected:
    static ObjectPreviewManager& Manager() { return *core::Game().ObjectPreviewManager; }
    static core::PreviewPool& Pool() { return *The<core::PoolsManager>().GetPool<core::PreviewPool>(); }
    static const SceneObject& Turntable() { return *Manager().Object().FindPart("Turntable"); }
};

TEST_F(ObjectPreview, GivesEverythingBackAsItWas)
{
    Camera& camera = *Manager().PreviewCamera();
    const Vector3 place = camera.Object().LocalPosition();
    const float size = camera.Flat();
    EXPECT_FALSE(camera.IsOn()) << "nobody looks";

    // Each of its meshes has other materials of its own.
    const core::StringPoolIdentifier gate("mine-gate_preview");
    // The object is taken out, given materials and released, so that Show picks it up again. The
    // references to its meshes stay in use throughout the test.
    Ref<core::PoolableObject> own = Pool().Pop(gate);
    std::vector<Ref<MeshRenderer>> meshes = own.Object().GetAllInChildren<MeshRenderer>();
    std::vector<std::vector<std::shared_ptr<Material>>> materials;
    // The lists differ in length too, 2 materials for the first mesh and 3 for the second, so
    // mixed-up lists would show.
    for (size_t i = 0; i < meshes.size(); i++)
        meshes[i]->SetMaterials(materials.emplace_back(i + 2, std::make_shared<Material>()));
    own->Release();

    Manager().Show("mine-gate_preview");
    EXPECT_TRUE(camera.IsOn());
    EXPECT_NE(camera.Flat(), size);
    camera.SetTarget(std::make_shared<Texture>(40, 80));
    Life::Pass(0.1);
    const float isHigh = camera.Flat();
    camera.SetTarget(std::make_shared<Texture>(80, 80));
    Life::Pass(0.1);
    // A target of 40 by 80 is half as wide as it is high, so the camera must take in twice the
    // height to keep the width.
    EXPECT_FLOAT_EQ(camera.Flat() * 2, isHigh) << "its sides are cut off";
    camera.SetTarget(nullptr);
    for (const Ref<MeshRenderer>& mesh : meshes)
        EXPECT_EQ(mesh->Materials(), std::vector{FindMaterial("solid")});
    const Vector3 start = Angles(Turntable().LocalRotation());
    Manager().Rotate(-30);
    // The remainder takes out a full turn: from 20 to 350 degrees is 330, which counts as -30.
    EXPECT_NEAR(std::remainder(Angles(Turntable().LocalRotation()).y - start.y, 360.f), -30, 0.01f);

    Manager().Hide();
    EXPECT_FALSE(camera.IsOn());
    EXPECT_EQ(camera.Flat(), size);
    EXPECT_EQ(camera.Object().LocalPosition(), place);
    for (size_t i = 0; i < meshes.size(); i++)
        EXPECT_EQ(meshes[i]->Materials(), materials[i]) << i;
    Manager().Show("mine-gate_preview");
    EXPECT_EQ(Angles(Turntable().LocalRotation()), start) << "not as the player left it";
    Manager().Hide();
}

TEST_F(ObjectPreview, HasEveryThingThatTakesOrders)
{
    for (const char* name : {"broken-radio", "mine-gate", "lift"})
        EXPECT_TRUE(Pool().TestID(core::StringPoolIdentifier(std::string(name) + "_preview"))) << name;
}

}

/*
 * Checks scene components, mesh joining and coroutine timing on small scenes built from JSON text
 * or with Create. A test sets up objects, steps the game by hand with RunFrame and then reads back
 * what the components did to them. The random source, the engine instance and the coroutine
 * provider are shared beyond a single test, so a test that replaces one puts it back or clears it
 * at its end. Scenes are destroyed at the end too, so that their components don't run in later
 * frames.
 */
#include "engine/base/Random.h"
#include "game/core/helpers/MeshCombiner.h"
#include "game/core/helpers/PoseHelpers.h"
#include "game/core/tools/CoroutineManager.h"
#include "game/places/placing/RenderManager.h"
#include "game/run/GameEngine.h"
#include <gtest/gtest.h>

namespace core {

using places::PrefabSettings;
using places::RenderManager;

TEST(PoseHelpers, HoldAndTurnWhatTheyStandOn)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Yard", "angles": [0, 90, 0], "children": [
        { "name": "Sign", "KeepPositionAndRotation": { "_position": [0, 2, 0], "_rotation": [0, 45, 0] } },
        { "name": "Vane", "SetGlobalRotation": { "rotation": [0, 30, 0] } },
        { "name": "Post", "FixLocalTransform": { "_localPosition": [1, 0, 0], "_rotation": [0, 10, 0], "_rotationLocal": true } },
        { "name": "Bottle", "FixLookRotation": {} },
        { "name": "Dog", "LookAtTarget": { "_target": "../Sign" } } ] })", "/yard");
    auto part = [&](const char* name) -> SceneObject& { return *scene.FindPart(name); };
    // Checked before any frame runs: the world angle is 30 although the yard itself is turned by
    // 90.
    EXPECT_NEAR(part("Vane").Angles().y, 30, 0.01f);
    for (Vector3 place : {Vector3{5, 0, 0}, Vector3{0, 0, -3}})
    {
        scene.SetPosition(place);
        // The first place turns the yard by 100 degrees and the second by 0, so a part that merely
        // followed its parent would fail in at least one pass.
        scene.SetAngles({0, place.x * 20, 0});
        // The next three lines push parts out of their pose, so the frames have something to
        // correct.
        part("Post").SetLocalPosition({7, 7, 7});
        part("Bottle").SetAngles({0, 70, 40});
        part("Dog").SetPosition({0, 1, 9});
        RunFrame(0.02f);
        RunFrame(0.02f);
        EXPECT_EQ(part("Sign").Position(), place + Vector3(0, 2, 0));
        EXPECT_NEAR(part("Sign").Angles().y, 45, 0.01f);
        EXPECT_EQ(part("Post").LocalPosition(), Vector3(1, 0, 0));
        EXPECT_NEAR(part("Post").LocalAngles().y, 10, 0.01f);
        EXPECT_EQ(part("Bottle").Up(), Vector3(0, 1, 0));
        // The dog turns level: the sign is one unit higher, yet the expected direction has no
        // height. For the first place it is (5, 0, -9), normalized.
        EXPECT_EQ(part("Dog").Forward(), Normalized(place - Vector3(0, 0, 9)));
    }
    DestroyNow(scene);
}

TEST(RandomActive, LeavesOneOfThreeOut)
{
    // A fixed seed gives the same draws on every run. The former generator is kept so that later
    // tests go on from where it was.
    Random former = std::exchange(SharedRandom(), Random(3));
    SceneObject& scene = Create("Heap");
    for (int i = 0; i < 3000; i++)
        Create("Stone", &scene).Add<RandomActive>();
    RunFrame(0.02f);
    // The spread of such a count is about 26, so 100 is a wide margin that still tells two thirds
    // from a half.
    EXPECT_NEAR(std::ranges::count_if(scene.Children(), &SceneObject::IsActive), 2000, 100);
    DestroyNow(scene);
    SharedRandom() = former;
}

TEST(RenderManager, APlaceHasItsOwnCopiesOfMaterials)
{
    SceneObject& game = *LoadObjectsFrom(R"({ "name": "Game", "GameEngine": {} })", "/game");
    // The three parts take different paths: Box asks for an instancing material, Wheel is marked
    // dynamic and Load has no flags.
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Place", "GeneralStageManager": {}, "children": [ { "name": "Render", "RenderManager": {} },
        { "name": "Cart", "PrefabSettings": { "SettingsArray": [ { "Renderer": "Box", "AsignEnableInstancingMaterial": true }, { "Renderer": "Wheel", "IsDinamic": true }, { "Renderer": "Load" } ] },
          "children": [ { "name": "Box", "MeshRenderer": { "_materials": ["solid"] } }, { "name": "Wheel", "MeshRenderer": {} }, { "name": "Load", "MeshRenderer": { "_materials": ["solid"] } } ] } ] })", "/place");
    RunFrame(0.02f);
    Ref<RenderManager> render = scene.GetInChildren<RenderManager>();
    Ref<PrefabSettings> cart = scene.GetInChildren<PrefabSettings>();
    Ref<MeshRenderer> box = scene.FindPart("Cart/Box")->Get<MeshRenderer>(), load = scene.FindPart("Cart/Load")->Get<MeshRenderer>();
    std::shared_ptr<Material> solid = FindMaterial("solid"), other = std::make_shared<Material>();
    EXPECT_EQ(load->GetMaterial(), solid);
    EXPECT_NE(box->GetMaterial(), solid);
    // Box got its material during the frame, and asking again with the same source returns that
    // same copy rather than a new one.
    EXPECT_EQ(box->GetMaterial(), render->GetEnableInstancingMaterial(solid));
    EXPECT_NE(render->GetEnableInstancingMaterial(other), render->GetEnableInstancingMaterial(solid));
    // Only Load is left in this list, so the property block and the shared material set below are
    // checked on it alone.
    EXPECT_EQ(cart->GetMeshFilters(), std::vector{load});

    Properties red;
    red.SetColor("_MainColor", {1, 0, 0});
    cart->SetPropertyBlock(red);
    cart->SetSharedMaterial(other);
    EXPECT_TRUE(load->Overrides().Has("_MainColor"));
    EXPECT_EQ(load->GetMaterial(), other);
    cart->ResetMaterialPropertyBlock();
    EXPECT_TRUE(load->Overrides().IsEmpty());
    DestroyNow(scene);
    DestroyNow(game);
    // The instance is static and would otherwise outlast the game object destroyed above.
    run::GameEngine::SetInstance(nullptr);
}

TEST(MeshCombiner, MakesAsFewMeshesAsTheyFitInto)
{
    // Each case is the number of bricks, the corners of each and the meshes expected. Two bricks
    // of 30000 share a mesh, two of 40000 don't, and a single one of 70000 stays whole instead of
    // being split.
    for (auto [parts, size, expected] : {std::tuple(3, 40000, 3), {2, 30000, 1}, {1, 70000, 1}, {0, 0, 0}})
    {
        SceneObject& wall = Create("Wall");
        wall.SetPosition({0, 0, 5});
        auto brick = std::make_shared<Mesh>();
        brick->vertices.resize(size_t(size), {1, 0, 0});
        brick->parts = {{0, 1, 2}};
        for (int i = 0; i < parts; i++)
        {
            SceneObject& part = Create("Brick", &wall);
            part.SetLocalPosition({0, float(i), 0});
            part.Add<MeshRenderer>().SetMesh(brick);
        }
        wall.Add<MeshCombiner>();
        RunFrame(0.02f);
        std::vector<Ref<MeshRenderer>> left = wall.GetAllInChildren<MeshRenderer>(true);
        // Stops here on a wrong count, because the lines below index into the list.
        ASSERT_EQ(left.size(), size_t(expected)) << size;
        size_t corners = 0;
        for (const Ref<MeshRenderer>& one : left)
            corners += one->GetMesh()->vertices.size();
        EXPECT_EQ(corners, size_t(parts * size));
        if (expected)
        {
            EXPECT_EQ(left[0].Object().Name(), "CombinedMesh (0)");
            // Corners are stored relative to the wall: the last of three bricks gives (1, 2, 0),
            // with its own height added but without the wall's z of 5.
            EXPECT_EQ(left.back()->GetMesh()->vertices.back(), Vector3(1, float(parts - 1), 0));
        }
        DestroyNow(wall);
    }
}

// The flag is held by reference, so it must outlive the routine.
static Routine Wait(bool& isOver)
{
    co_await ManageableWaitForSeconds(2);
    isOver = true;
}
TEST(CoroutineManager, WaitsByTheClockThatItIsGiven)
{
    SceneObject& scene = Create("Somebody");
    DefaultCoroutineExecutionProvider& usual = scene.Add<DefaultCoroutineExecutionProvider>();
    DefaultCoroutineExecutionProvider::SetInstance(usual);
    bool isOver = false, isOverByHand = false;
    CoroutineManager::StartCoroutine(Wait(isOver));
    {
        ManageableCorotineExecutionProvider clock;
        CoroutineManager::SetProvider(clock);
        // While this clock is the provider, a routine started through the manager doesn't run at
        // all, so isOver must stay false.
        EXPECT_FALSE(CoroutineManager::StartCoroutine(Wait(isOver)).IsRunning());
        // Ends the routine started before the switch, which could otherwise set isOver too.
        usual.StopAllCoroutines();
        usual.StartCoroutine(Wait(isOverByHand));
        // Each check comes before its step, so it sees the clock at 0, 1 and 1.9 seconds. The last
        // step brings it to 2.1, past the wait of 2. The frames of 5 seconds show that game time
        // doesn't count here.
        for (float step : {1.f, 0.9f, 0.2f})
        {
            RunFrame(5);
            EXPECT_FALSE(isOverByHand);
            clock.MoveNextTime(step);
        }
        RunFrame(0.02f);
        EXPECT_TRUE(isOverByHand);
    }
    EXPECT_FALSE(isOver);
    // The clock has gone out of scope, and the manager runs routines again without a new provider
    // being set. 25 frames of 0.1 make 2.5 seconds, enough for the wait.
    CoroutineManager::StartCoroutine(Wait(isOver));
    for (int i = 0; i < 25; i++)
        RunFrame(0.1f);
    EXPECT_TRUE(isOver) << "the game's own clock again";
    DestroyNow(scene);
    CoroutineManager::SetProvider(nullptr);
}

}

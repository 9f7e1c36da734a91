/*
 * Checks that the camera which follows somebody stops before the edges of the place, and comes to
 * rest soon after he does. Both tests load a small place with a camera and a person, move him, run
 * frames and compare positions. At the end they destroy the scene and clear the instance of the
 * game engine, so that it doesn't outlast its scene.
 */
#include "game/actors/body/CameraFollowController.h"
#include "game/run/GameEngine.h"
#include "tests/game/GameTest.h"

namespace actors {

TEST(CameraFollow, StopsBeforeTheEdges)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Place", "GameEngine": {}, "position": [100, 0, 0], "EnviropmentManager": {}, "children": [
        { "name": "Camera", "Camera": {}, "CameraFollowController": {} }, { "name": "Somebody" } ] })", "camera");
    SceneObject& somebody = *scene.FindPart("Somebody");
    Ref<CameraFollowController> camera = scene.GetInChildren<CameraFollowController>();
    camera->SetTarget(somebody);
    auto follow = [&](Vector3 to) {
        somebody.SetLocalPosition(to);
        RunFrame(0.02f);
        // The place lies at x = 100, so that mixing up local and world positions shows. The
        // results are brought back to the place's own measure.
        return CameraFollowController::WorldPosition - Vector3{100, 0, 0};
    };
    struct Case { float size; Vector3 somebody, camera; };
    // A size of 100 puts the edges at 50: he goes to 47 in the east, and the camera stops at 44.
    // With 26 the southern edge is at -13, and the camera stops at -7 while he goes on to -12.
    for (const Case& each : {Case{100, {3, 1, 4}, {3, 1, 4}}, {100, {47, 0, 3}, {44, 0, 3}}, {100, {0, 0, 49}, {0, 0, 42}}, {100, {-49, 0, 0}, {-45, 0, 0}}, {26, {0, 0, -12}, {0, 0, -7}},
                             {100, {47, 0, 49}, {44.6f, 0, 43.4f}}}) // in a corner he would stand under what one reads there
    {
        camera->SetLocationSize({each.size, 7});
        EXPECT_LT(Distance(follow(each.somebody), each.camera), 1e-4f);
    }
    DestroyNow(scene);
    run::GameEngine::SetInstance(nullptr);
}
// Otherwise things would move away from the finger that wants to touch them.
TEST(CameraFollow, RestsSoonAfterHeStops)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Place", "GameEngine": {}, "EnviropmentManager": {}, "children": [
        { "name": "Camera", "Camera": {}, "CameraFollowController": {} }, { "name": "Somebody" } ] })", "camera");
    SceneObject &somebody = *scene.FindPart("Somebody"), &camera = *scene.FindPart("Camera");
    camera.Get<CameraFollowController>()->SetTarget(somebody);
    constexpr float Frame = 0.02f, Speed = 4.5f;
    auto wait = [](float seconds) { for (; seconds > 0; seconds -= Frame) RunFrame(Frame); };
    for (int i = 0; i < 60; i++)
    {
        // He moves 0.09 m a frame and ends at 5.31 m, with the camera in full motion.
        somebody.SetPosition({float(i) * Speed * Frame, 0, 0});
        RunFrame(Frame);
    }
    wait(0.3f);
    const Vector3 soon = camera.Position();
    wait(2);
    // What the camera still does later than 0.3 s after his stop must stay below 5 cm.
    EXPECT_LT(Distance(soon, camera.Position()), 0.05f);
    DestroyNow(scene);
    run::GameEngine::SetInstance(nullptr);
}

}

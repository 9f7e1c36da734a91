/*
 * Drives the map's camera with made-up fingers on a small scene and compares where it looks before
 * and after. Touches reach the DragHandler, which passes them to the camera as drag and zoom
 * calls, and running frames lets it glide. The steps build on each other, so the camera's position
 * at the end of one is the start of the next.
 */
#include "engine/input/Device.h"
#include "engine/picture/Camera.h"
#include "engine/window/Fingers.h"
#include "game/windows/map/MapManagerWorld.h"
#include "tests/engine/canvas/CanvasFixture.h"

namespace windows {

// The land stays under the thumb, glides on, and two fingers bring it nearer.
TEST(MapCameras, FollowFingers)
{
    Canvas::SetScreen(1280, 720);
    ThisDevice().width = 1280, ThisDevice().height = 720;
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Map", "children": [
        { "name": "Land", "position": [0, -1, 0], "BoxCollider": { "_size": [400, 2, 400] } },
        { "name": "Eye", "angles": [60, 0, 0], "Camera": { "_lens": 40 }, "MapCamera": { "cameraWorld": ".", "cameraUi": ".", "minPosition": [-50, 10, -50], "maxPosition": [50, 50, 50], "wheelFactor": 0.5, "maxSpeed": 3 } },
        { "name": "Touch", "canvas": true, "Canvas": {}, "DragHandler": {}, "Plate": { "_touch": true } } ] })", "map");
    MapCamera& camera = *scene.GetInChildren<MapCamera>();
    scene.GetInChildren<DragHandler>()->Subscribe({&camera, &MapCamera::OnBeginDrag}, {&camera, &MapCamera::OnEndDrag}, {&camera, &MapCamera::OnDrag}, {&camera, &MapCamera::OnZoom});
    SceneObject& eye = camera.Object();
    EXPECT_EQ(eye.Position(), (Vector3{0, 30, 0}));
    auto under = [&](Vector2 pixel) {
        Ray ray = eye.Get<Camera>()->RayThrough(pixel);
        // Follows the ray down to height 0, where the land's upper side lies. This works only
        // while the camera looks downwards.
        return ray.origin + ray.direction * (ray.origin.y / -ray.direction.y);
    };
    RunFrame(0.02f);
    SetMultiTouch(true);
    FingerDown(1, {600, 400});
    FingerMoved(1, {620, 400});
    // Taken after the first 20 pixels, so the point to be held is the one under the finger once it
    // has moved.
    Vector3 held = under({620, 400});
    for (float x : {640.f, 700.f})
    {
        FingerMoved(1, {x, 420});
        RunFrame(0.02f);
        EXPECT_LT(Distance(under({x, 420}), held), 0.01f);
    }
    float before = eye.Position().x;
    FingerUp(1);
    for (int i = 0; i < 10; i++) RunFrame(0.02f);
    EXPECT_LT(eye.Position().x, before) << "it glides on";
    before = eye.Position().x;
    RunFrame(0.02f);
    EXPECT_EQ(eye.Position().x, before) << "and stops";

    FingerDown(1, {600, 400}), FingerMoved(1, {560, 400});
    FingerDown(2, {700, 400}), FingerMoved(2, {740, 400});
    before = eye.Position().y;
    FingerMoved(2, {1000, 400});
    // The fingers were 180 pixels apart and are now 440. The 260 more bring the eye down by 2.6.
    EXPECT_NEAR(eye.Position().y, before - 2.6f, 0.01f);
    FingerUp(1), FingerUp(2);
    DestroyNow(scene);
}

}

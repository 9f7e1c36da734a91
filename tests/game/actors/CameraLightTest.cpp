/*
 * Compares the key light in the shots of two cameras, one of which brings its own sun of strength
 * 1 where the scene's has 3. The plain camera is measured before and after the other one, because
 * the change of light must end with that camera's shot.
 */
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Shot.h"
#include "game/actors/body/CameraEventController.h"
#include "tests/game/player/Life.h"

using CameraLight = player::Life;

TEST_F(CameraLight, IsSeenByNoOtherCamera)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Scene", "children": [ { "name": "Sun", "Sun": { "_strength": 3 }, "SceneLight": {} }, { "name": "Own light", "Sun": { "_strength": 1 } },
        { "name": "Lit", "Camera": {}, "CameraEventController": { "LightCurrentCamera": "../Own light" } }, { "name": "Plain", "Camera": {} } ] })", "scene");
    // Switched off at first, it must count for the camera that names it all the same.
    scene.FindPart("Own light")->Get<Sun>()->SetEnabled(false);
    auto brightness = [&](const char* camera) {
        Shot shot;
        shot.Build(AllScenery(), *scene.FindPart(camera)->Get<Camera>(), 0);
        return shot.keyColor.x;
    };
    float plain = brightness("Plain");
    EXPECT_NEAR(brightness("Lit"), plain / 3, 0.01f);
    EXPECT_FLOAT_EQ(brightness("Plain"), plain);
    DestroyNow(scene);
}

/*
 * Moves a walker that the camera follows one unit further in each pass, draws one step, and
 * measures on the canvas where the bubble came out. The owner stands still, so a bubble placed by
 * the camera of the step before would lag behind it.
 */
#include "engine/picture/Camera.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

class Followers : public CanvasFixture {};

// In each picture a bubble stands over its owner, however fast the camera goes along.
TEST_F(Followers, StandWhereTheCameraOfTheSamePictureSeesTheirTarget)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [
        { "name": "Walker" }, { "name": "Owner", "position": [2, 0, 3] }, { "name": "Eye", "Camera": {}, "FollowingCamera": { "_target": "../Walker" } } ] })", "world");
    SceneObject& bubble = Load(R"({ "width": 20, "height": 20, "at": "center middle", "Plate": { "_fill": "white", "_radius": 0 }, "InworldTransformFollower": {} })");
    SceneObject& owner = *world.FindPart("Owner");
    bubble.Get<ui::InworldTransformFollower>()->SetTarget(&owner);
    for (int i = 0; i < 5; i++)
    {
        world.FindPart("Walker")->SetPosition({float(i), 0, 0});
        Step();
        Vector3 seen = Camera::Main()->ScreenFrom(owner.Position());
        float left = 1e9f, right = -1e9f;
        // The span runs over all vertices of the picture, so nothing but the bubble may be drawn
        // on this canvas. Left and right start at reversed extremes for the first corner to
        // replace both.
        for (const QuadVertex& corner : canvas->Picture().vertices) left = std::min(left, corner.x), right = std::max(right, corner.x);
        EXPECT_NEAR((left + right) / 2, seen.x, 1);
    }
    DestroyNow(world);
}

/*
 * Steers the player by holding the two axes of the stick. WalkTowards finds the path anew at each
 * call, so it has to be repeated on the way, and LetGoOfStick ends the walk.
 */
#include "game/debug/Walking.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"

namespace debug {

static Vector3 Level(Vector3 way) { return {way.x, 0, way.z}; }

// Returns the level distance to the goal in a straight line, not along the path.
float WalkTowards(Vector3 goal)
{
    constexpr float near = 0.3f;
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        throw std::runtime_error("nobody can walk here");
    const Vector3 here = player.Object().Position();
    Vector3 way = Level(goal - here);
    const float distance = Length(way);
    // Corners within `near` count as reached. When no other is left, the way stays the straight
    // one to the goal.
    for (Vector3 corner : FindPath(here, goal).corners)
        if (Vector3 step = Level(corner - here); Length(step) > near)
        {
            way = step;
            break;
        }
    // Turned back by the camera's angle, as the axes are relative to the view. The push weakens in
    // the last half metre: 0.2 m gives 0.4.
    way = Rotation(0, -Camera::Main()->Object().Angles().y, 0) * ClampLength(way * 2, 1);
    HoldAxis("Horizontal", way.x);
    HoldAxis("Vertical", way.z);
    return distance;
}
void LetGoOfStick()
{
    HoldAxis("Horizontal", {});
    HoldAxis("Vertical", {});
}

}

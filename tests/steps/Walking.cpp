#include "tests/steps/Walking.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"

namespace debug {

static Vector3 Level(Vector3 way) { return {way.x, 0, way.z}; }

float WalkTowards(Vector3 goal)
{
    constexpr float near = 0.3f;
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        throw std::runtime_error("nobody can walk here");
    const Vector3 here = player.Object().Position();
    Vector3 way = Level(goal - here);
    const float distance = Length(way);
    for (Vector3 corner : FindPath(here, goal).corners)
        if (Vector3 step = Level(corner - here); Length(step) > near)
        {
            way = step;
            break;
        }
    way = Inverse(Camera::FromScreen()) * ClampLength(way * 2, 1);
    HoldAxis("Horizontal", way.x);
    HoldAxis("Vertical", way.z);
    return distance;
}
void LetGoOfStick()
{
    HoldAxis("Horizontal", {});
    HoldAxis("Vertical", {});
}
Routine WalkTo(Vector3 goal, float near)
{
    constexpr float patience = 60;                       // seconds
    const double end = Time() + patience;
    for (float left = WalkTowards(goal); left >= near; left = WalkTowards(goal))
    {
        if (Time() > end)
            throw std::runtime_error(Format("it stays {0:0.0} m away from there", left));
        co_await NextFrame();
    }
    LetGoOfStick();
}

}

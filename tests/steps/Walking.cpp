/*
 * Moves the player for other steps by holding the stick, as a thumb would. WalkTowards sets the
 * stick for the present moment and has to be called again in each frame, since the path and the
 * camera may change; WalkTo does so until he is near enough. The axes stay held until LetGoOfStick
 * is called, so whoever calls WalkTowards directly must end with that. WayOutOfCircle only finds a
 * point to walk to.
 */
#include "tests/steps/Walking.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/GroundProgressController.h"
#include "game/world/land/EnviropmentManager.h"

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
    // Heads for the first corner more than 0.3 m away, so that he doesn't dither over one he has
    // reached. Without such a corner he goes straight for the goal.
    for (Vector3 corner : FindPath(here, goal).corners)
        if (Vector3 step = Level(corner - here); Length(step) > near)
        {
            way = step;
            break;
        }
    // Full tilt from half a metre on, less when nearer: 0.3 m gives 0.6, so he slows down at the
    // goal.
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
std::optional<Vector3> WayOutOfCircle()
{
    constexpr float Widest = 4, Margin = 0.4f;           // metres
    const Vector3 here = actors::PlayerController::Current().Object().Position();
    for (const Ref<interaction::GroundProgressController>& circle : FindAll<interaction::GroundProgressController>())
    {
        const Vector3 middle = circle.Object().Position(), way = Level(here - middle);
        if (circle->Radius() > Widest || Length(way) > circle->Radius() + Margin)
            continue;
        // Right at the middle there is no clear way out, so it takes a fixed one. With a radius of
        // 2 m he counts as inside up to 2.4 m and is sent to 2.8 m.
        const Vector3 out = (Length(way) > Margin ? Normalized(way) : Vector3{0, 0, -1}) * (circle->Radius() + 2 * Margin);
        // Straight out is tried first and the opposite side last, to keep the way short. If all
        // six lie outside the place, the next circle is tried.
        for (const float turn : {0, 60, -60, 120, -120, 180})
            if (const Vector3 refuge = middle + Rotation(0, turn, 0) * out; core::Game().Enviropment->IsPointInLocationBoundaries(refuge))
                return refuge;
    }
    return {};
}

}

/*
 * Turns touches and the wheel into a point on the ground and a distance, and derives the camera's
 * pose, shadow reach and fog from these two. Update changes _middle and _distance, and Look clamps
 * and applies them, so each change needs a Look after it.
 */
#include "game/world/map/MapCamera.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"

namespace world {

COMPONENT(MapCamera, _middle, _extents, _distance, _distances, _down, _sun, _air, _fog, _focus)

void MapCamera::LookAt(Vector3 place)
{
    _middle = {place.x, place.z};
    speed = {};
    Look();
}

void MapCamera::Look()
{
    _middle = {std::clamp(_middle.x, -_extents.x, _extents.x), std::clamp(_middle.y, -_extents.y, _extents.y)};
    _distance = std::clamp(_distance, _distances.x, _distances.y);
    // The farther away, the steeper: halfway, at 62.5 metres by default, it looks 48 degrees down.
    Quaternion turn = Rotation(Lerp(_down.x, _down.y, (_distance - _distances.x) / (_distances.y - _distances.x)), 0, 0);
    Vector3 eye = Vector3{_middle.x, 0, _middle.y} - turn * Vector3{0, 0, _distance};
    // An unmoved eye leaves the scene untouched.
    if (Object().Position() == eye)
        return;
    Object().SetRotation(turn);
    Object().SetPosition(eye);
    if (_focus)
        _focus->SetPosition({_middle.x, 0, _middle.y});
    if (_sun)
        _sun->SetShadowReach(_distance);
    if (!_air)
        return;
    Air air = _air->Air();
    air.fogStart = _distance * _fog.x;
    air.fogEnd = _distance * _fog.y;
    _air->SetAir(air);
}

Vector2 MapCamera::Ground(Vector2 pixel) const
{
    Ray ray = Object().Get<Camera>()->RayThrough(pixel);
    // Follows the ray down to height 0. The lower limit keeps a level ray from dividing by zero.
    float share = ray.origin.y / std::max(-ray.direction.y, 0.05f);
    return {ray.origin.x + ray.direction.x * share, ray.origin.z + ray.direction.z * share};
}

void MapCamera::NoteTaps(const Touch& touch)
{
    constexpr float quick = 0.3f, still = 24;            // seconds, pixels
    if (touch.began)
        slides = Time() - lastTap < quick;
    // -1 means no tap came before, so a slide cannot start another one.
    if (touch.ended)
        lastTap = !slides && Length(touch.position - touch.start) < still ? Time() : -1;
}

void MapCamera::Update()
{
    std::vector<Touch> touches = Touches();
    float nearer = 1 + Axis("Mouse ScrollWheel");
    if (touches.empty() && nearer == 1)
    {
        if (speed == Vector2{})
            return;
        _middle += speed * DeltaTime();                  // it glides on a little
        // Fades at the same pace at any frame rate, and ends at exactly zero so that the check
        // above can stop it.
        speed = Length(speed) > 0.2f ? speed * std::exp(-5 * DeltaTime()) : Vector2{};
        Look();
        return;
    }
    Vector2 now = Object().Get<Camera>()->Size() / 2, before = now;
    if (touches.size() == 1)
    {
        NoteTaps(touches[0]);
        now = before = touches[0].position;
        if (slides)
            nearer *= std::exp(touches[0].delta.y * 0.006f);
        else
            before -= touches[0].delta;
    }
    else if (touches.size() > 1)
    {
        Vector2 a = touches[0].position, b = touches[1].position, oldA = a - touches[0].delta, oldB = b - touches[1].delta;
        now = (a + b) / 2;
        before = (oldA + oldB) / 2;
        nearer *= Distance(a, b) / std::max(Distance(oldA, oldB), 1.0f);
    }
    // Measured before the zoom; the second Look then shifts the land back under the same pixel.
    Vector2 held = Ground(before), from = _middle;       // stays under the finger
    _distance /= nearer;
    Look();
    _middle += held - Ground(now);
    Look();
    // Zooming leaves no glide behind. On the frame of release the last speed stays.
    if (touches.size() != 1 || slides)
        speed = {};
    else if (!touches[0].ended)
        speed = Lerp(speed, (_middle - from) / std::max(DeltaTime(), 0.001f), 0.6f);
}

}

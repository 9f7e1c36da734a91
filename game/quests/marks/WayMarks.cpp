#include "game/quests/marks/WayMarks.h"
#include "engine/base/Numbers.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/PopFrom.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/world/Grounded.h"

namespace quests {

template<class Mark> static Ref<Mark> MarkUnder(SceneObject& holder, const std::string& alias, bool isVisible)
{
    auto mark = core::PopFrom<core::DecalsPool, Mark>(alias, holder.Position(), holder.Rotation(), &holder, isVisible);
    if (mark)
        mark->ReleaseWith(holder);
    return mark;
}
void WayMarks::LeadTo(const Ref<SceneObject>& to, const std::string& way, const std::string& there, bool areVisible)
{
    Release();
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !to)
        return;
    goal = to;
    _playerArrow = MarkUnder<core::DirectedDecal>(player.Object(), way, areVisible);
    _targetArrow = MarkUnder<core::Decal>(*goal, there, areVisible);
    direction = {};
}
void WayMarks::Release()
{
    if (_playerArrow)
        _playerArrow->Release();
    if (_targetArrow)
        _targetArrow->Release();
    _playerArrow = nullptr;
    _targetArrow = nullptr;
    goal = nullptr;
}
void WayMarks::SetVisible(bool areVisible)
{
    if (_playerArrow)
        _playerArrow.Object().SetActive(areVisible);
    if (_targetArrow)
        _targetArrow.Object().SetActive(areVisible);
}
static constexpr float Near = 1, Beyond = 4;             // metres
// No table, nobody and no button hides that ground.
static bool IsGroundSeen(const Camera& camera, Vector3 place)
{
    constexpr float Half = 0.35f, Thick = 0.25f;         // metres
    const Vector3 eye = camera.Object().Position();
    place.y = world::GroundAt(place) + Thick;
    const Vector3 way = place - eye;
    return !windows::IsUnderButtons(place) && !SphereCast({eye, Normalized(way)}, Half, Length(way) - Half);
}
// As near as may be to where it should lie.
static float FindSeenDistance(const Camera& camera, Vector3 from, Vector3 way, float wanted, float farthest)
{
    constexpr float Step = 0.25f, Most = 2.5f;           // metres
    for (float aside = 0; aside <= Most; aside += Step)
        for (const float distance : {wanted + aside, wanted - aside})
            if (distance >= Near && distance <= farthest && IsGroundSeen(camera, from + way * distance))
                return distance;
    return wanted;
}
// At the player's feet; but where it leads away from the camera he would hide it, and it lies beyond his head.
static float DistanceOfMark(Vector3 from, Vector3 way, float left)
{
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return Near;
    Vector3 away = camera->Object().Forward();
    away.y = way.y = 0;
    const float share = std::max(0.f, Dot(Normalized(away), Normalized(way)));
    const float farthest = std::clamp(left - Near, Near, Beyond);
    return FindSeenDistance(*camera, from, way, std::min(farthest, Near + (Beyond - Near) * share * share), farthest);
}
// A mark that turns is laid on the ground anew: only when it has to.
void WayMarks::Follow()
{
    constexpr float Enough = 0.02f, Speed = 5;           // metres a second
    constexpr double Pause = 0.1;                        // seconds between two looks at the ground
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !_playerArrow || !goal)
        return;
    const Vector3 whole = goal->Position() - player.Object().Position(), way = Normalized(whole);
    const bool isNew = direction == Vector3();
    if (isNew || Time() >= nextLook)
    {
        nextLook = Time() + Pause;
        wanted = DistanceOfMark(player.Object().Position(), way, Length(whole));
    }
    const float ahead = isNew ? wanted : MoveTowards(distance, wanted, Speed * DeltaTime());
    if (SquaredLength(way - direction) < Enough * Enough && std::abs(ahead - distance) < Enough)
        return;
    direction = way;
    distance = ahead;
    _playerArrow->SetDirection(way);
    _playerArrow->SetDistance(ahead);
}

}

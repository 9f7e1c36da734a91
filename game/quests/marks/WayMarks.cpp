#include "game/quests/marks/WayMarks.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/PopFrom.h"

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
// At the player's feet; but where it leads away from the camera he would hide it, and it lies beyond his head.
static float DistanceOfMark(Vector3 way, float left)
{
    constexpr float Near = 1, Beyond = 4;
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return Near;
    Vector3 away = camera->Object().Forward();
    away.y = way.y = 0;
    const float share = std::max(0.f, Dot(Normalized(away), Normalized(way)));
    return std::clamp(left - Near, Near, Near + (Beyond - Near) * share * share);
}
// A mark that turns is laid on the ground anew: only when it has to.
void WayMarks::Follow()
{
    constexpr float Enough = 0.02f;
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !_playerArrow || !goal)
        return;
    const Vector3 whole = goal->Position() - player.Object().Position(), way = Normalized(whole);
    const float ahead = DistanceOfMark(way, Length(whole));
    if (SquaredLength(way - direction) < Enough * Enough && std::abs(ahead - distance) < Enough)
        return;
    direction = way;
    distance = ahead;
    _playerArrow->SetDirection(way);
    _playerArrow->SetDistance(ahead);
}

}

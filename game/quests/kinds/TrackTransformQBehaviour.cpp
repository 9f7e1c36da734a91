#include "game/quests/kinds/TrackTransformQBehaviour.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/PopFrom.h"
#include "game/quests/QuestsManager.h"
#include "game/world/GeneralStageManager.h"

namespace quests {

COMPONENT(TrackTransformQBehaviour, _playerArrowAlias, _targetArrowAlias)

void TrackTransformQBehaviour::SetTrackingTransform(Ref<SceneObject> value)
{
    if (value && value == _trackingTransform)
        return;
    ReleaseMarks();                                      // also those of a goal that has gone by itself
    _trackingTransform = value;
    if (value && Model->IsActive)
        PopMarks();
}
bool TrackTransformQBehaviour::TestTransform()
{
    FindTrackTransform();
    return _trackingTransform && _trackingTransform->IsActive();
}
bool TrackTransformQBehaviour::TestStageManager() { return core::Game().GetStage<world::GeneralStageManager>() && TestTransform(); }

void TrackTransformQBehaviour::Begin()
{
    QuestBehaviour::Begin();
    PopMarks();
}
void TrackTransformQBehaviour::End()
{
    QuestBehaviour::End();
    ClearTransform();
}

// ---- the marks
template<class Mark> static Ref<Mark> MarkUnder(SceneObject& holder, const std::string& alias, bool isVisible)
{
    auto mark = core::PopFrom<core::DecalsPool, Mark>(alias, holder.Position(), holder.Rotation(), &holder, isVisible);
    if (mark)
        mark->ReleaseWith(holder);
    return mark;
}
void TrackTransformQBehaviour::PopMarks()
{
    ReleaseMarks();
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !_trackingTransform)
        return;
    _playerArrow = MarkUnder<core::DirectedDecal>(player.Object(), _playerArrowAlias, Manager().IsPropsVisible);
    _targetArrow = MarkUnder<core::Decal>(*_trackingTransform, _targetArrowAlias, Manager().IsPropsVisible);
    direction = {};
}
void TrackTransformQBehaviour::ReleaseMarks()
{
    if (_playerArrow)
        _playerArrow->Release();
    if (_targetArrow)
        _targetArrow->Release();
    _playerArrow = nullptr;
    _targetArrow = nullptr;
}
void TrackTransformQBehaviour::SetPropsVisible(bool isVisible)
{
    if (_playerArrow)
        _playerArrow.Object().SetActive(isVisible);
    if (_targetArrow)
        _targetArrow.Object().SetActive(isVisible);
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
void TrackTransformQBehaviour::LateUpdate()
{
    constexpr float Enough = 0.02f;
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !_playerArrow || !_trackingTransform)
        return;
    const Vector3 whole = _trackingTransform->Position() - player.Object().Position(), way = Normalized(whole);
    const float ahead = DistanceOfMark(way, Length(whole));
    if (SquaredLength(way - direction) < Enough * Enough && std::abs(ahead - distance) < Enough)
        return;
    direction = way;
    distance = ahead;
    _playerArrow->SetDirection(way);
    _playerArrow->SetDistance(ahead);
}

}

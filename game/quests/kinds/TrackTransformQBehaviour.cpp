#include "game/quests/kinds/TrackTransformQBehaviour.h"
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
// A mark that turns is laid on the ground anew: only when it has to.
void TrackTransformQBehaviour::LateUpdate()
{
    constexpr float Enough = 0.02f;
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !_playerArrow || !_trackingTransform)
        return;
    Vector3 way = Normalized(_trackingTransform->Position() - player.Object().Position());
    if (SquaredLength(way - direction) < Enough * Enough)
        return;
    direction = way;
    _playerArrow->SetDirection(way);
}

}

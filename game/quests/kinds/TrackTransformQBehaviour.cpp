#include "game/quests/kinds/TrackTransformQBehaviour.h"
#include "game/core/CurrentGame.h"
#include "game/quests/QuestsManager.h"
#include "game/world/GeneralStageManager.h"

namespace quests {

COMPONENT(TrackTransformQBehaviour, _playerArrowAlias, _targetArrowAlias)

void TrackTransformQBehaviour::SetTrackingTransform(Ref<SceneObject> value)
{
    if (value && value == _trackingTransform)
        return;
    marks.Release();                                     // also those of a goal that has gone by itself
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
void TrackTransformQBehaviour::PopMarks() { marks.LeadTo(_trackingTransform, _playerArrowAlias, _targetArrowAlias, Manager().IsPropsVisible); }

}

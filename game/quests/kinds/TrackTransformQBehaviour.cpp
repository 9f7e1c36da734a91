/*
 * Looks the tracked object up anew whenever it is tested, and lets go of it when the task ends.
 */
#include "game/quests/kinds/TrackTransformQBehaviour.h"
#include "game/core/CurrentGame.h"
#include "game/places/GeneralStageManager.h"

namespace quests {

COMPONENT(TrackTransformQBehaviour)

bool TrackTransformQBehaviour::TestTransform()
{
    FindTrackTransform();
    return _trackingTransform && _trackingTransform->IsActive();
}
bool TrackTransformQBehaviour::TestStageManager() { return core::Game().GetStage<places::GeneralStageManager>() && TestTransform(); }
void TrackTransformQBehaviour::End()
{
    QuestBehaviour::End();
    // Virtual, so a subclass can also release what it has tied to the object.
    ClearTransform();
}

}

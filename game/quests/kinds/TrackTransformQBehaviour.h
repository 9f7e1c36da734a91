#pragma once
#include "game/quests/QuestBehaviour.h"

namespace quests {

// Leads to an object, once the player has all that the task needs.
class TrackTransformQBehaviour : public QuestBehaviour
{
public:
    const Ref<SceneObject>& TrackingTransform() const { return _trackingTransform; }
    Ref<SceneObject> Goal() const override { return _trackingTransform && Lacks().Things.empty() ? _trackingTransform : QuestBehaviour::Goal(); }
    // Looks for the object. True when there is one, and it is active.
    bool TestTransform();

    void End() override;
    // Only in places through which the player walks.
    bool TestStageManager() override;

protected:
    void SetTrackingTransform(Ref<SceneObject> value) { _trackingTransform = value; }
    virtual void FindTrackTransform() = 0;
    virtual void ClearTransform() { SetTrackingTransform(nullptr); }

private:
    Ref<SceneObject> _trackingTransform;
};

}

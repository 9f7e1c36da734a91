#pragma once
#include "game/quests/QuestBehaviour.h"

namespace quests {

// Leads somewhere, once nothing is missing for it.
class TrackTransformQBehaviour : public QuestBehaviour
{
public:
    const Ref<SceneObject>& TrackingTransform() const { return _trackingTransform; }
    Ref<SceneObject> Goal() const override { return _trackingTransform && Lacks().Things.empty() ? _trackingTransform : QuestBehaviour::Goal(); }
    // Looks for the goal, and says whether there is one that can be seen.
    bool TestTransform();

    void End() override;
    // Only a place that one walks through has goals.
    bool TestStageManager() override;

protected:
    void SetTrackingTransform(Ref<SceneObject> value) { _trackingTransform = value; }
    virtual void FindTrackTransform() = 0;
    virtual void ClearTransform() { SetTrackingTransform(nullptr); }

private:
    Ref<SceneObject> _trackingTransform;
};

}

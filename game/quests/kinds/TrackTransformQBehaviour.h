#pragma once
#include "game/quests/QuestBehaviour.h"
#include "game/quests/marks/WayMarks.h"

namespace quests {

// Leads somewhere.
class TrackTransformQBehaviour : public QuestBehaviour
{
public:
    const Ref<SceneObject>& TrackingTransform() const { return _trackingTransform; }
    // The marks move along while it runs.
    void SetTrackingTransform(Ref<SceneObject> value);
    // Looks for the goal, and says whether there is one that can be seen.
    bool TestTransform();

    void Begin() override;
    void End() override;
    void SetPropsVisible(bool isVisible) override { marks.SetVisible(isVisible); }
    Ref<SceneObject> Goal() const override { return _trackingTransform; }
    // Only a place that one walks through has goals.
    bool TestStageManager() override;

protected:
    void LateUpdate() override { marks.Follow(); }
    virtual void FindTrackTransform() = 0;
    virtual void ClearTransform() { SetTrackingTransform(nullptr); }

private:
    void PopMarks();

    std::string _playerArrowAlias = "quest-way", _targetArrowAlias = "quest-goal"; // of the marks' pool
    WayMarks marks;
    Ref<SceneObject> _trackingTransform;
};

}

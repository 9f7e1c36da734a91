#pragma once
#include "game/quests/QuestBehaviour.h"

namespace core { class Decal; class DirectedDecal; }

namespace quests {

// Leads somewhere: a mark lies on the ground there, and one under the player points the way.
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
    void SetPropsVisible(bool isVisible) override;
    Ref<SceneObject> Goal() const override { return _trackingTransform; }
    // Only a place that one walks through has goals.
    bool TestStageManager() override;

protected:
    void LateUpdate() override;
    virtual void FindTrackTransform() = 0;
    virtual void ClearTransform() { SetTrackingTransform(nullptr); }

private:
    void PopMarks();
    void ReleaseMarks();

    std::string _playerArrowAlias = "quest-way", _targetArrowAlias = "quest-goal"; // of the marks' pool
    Ref<core::DirectedDecal> _playerArrow;
    Ref<core::Decal> _targetArrow;
    Ref<SceneObject> _trackingTransform;
    Vector3 direction;                                   // of the mark under the player
    float distance = 0;
};

}

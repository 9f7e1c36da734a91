#pragma once
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"

// Tasks about leaving home, fighting, the furniture at home, and the night.
namespace quests {

// Go to another place. At home, marks lead out, and an arrow points at the close button of the building window; on the map, the arrow points at any place.
class LeaveHomeLocationQBehaviour : public TrackTransformQBehaviour
{
public:
    void Begin() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;
    bool TestConditions() override;
    core::StageIDs GoalOnMap() const override { return core::StageIDs::Map; }

protected:
    void Update() override;
    void Disabled() override { _arrowClose.Clear(); }
    void FindTrackTransform() override;
    void ClearTransform() override;

private:
    std::string _closeButtonTag = "leave-building";
    Vector3 _offsetBtnClose, _rotationBtnClose;
    ArrowSlot _arrowClose;
    bool hasBegunWhileBuilding = false;                  // the building window was open when the task began; who opens it later wants to build
};

// Kill any enemy.
class KillEnemyQBehaviour : public TrackPlayerTargetQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;

protected:
    void Created() override;
    bool TestPlayerTarget(actors::ITarget& target) const override;
};

// Open a box at home.
class InteractFurnitureQBehaviour : public TrackPlayerTargetQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;

protected:
    void Created() override;
};

// Start the night, and defeat all its waves. Then the next task begins at once, although it is still night, when all other tasks pause.
class StartNightQBehaviour : public InteractFurnitureQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    // The lift must be repaired, and the player must have all that its order needs.
    bool TestConditions() override;
    bool IsPossible() const override;
    bool IsNext() const override;
    std::string Subject() const override;
    std::vector<player::Ingredient> Needs() const override;
};

// End a night that was won.
class FinishNightQBehaviour : public InteractFurnitureQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;
    bool TestConditions() override;
    bool IsPossible() const override;

private:
    // The lift can't be selected at night, but the marks lead to it all the same.
    bool TestPlayerTarget(actors::ITarget&) const override { return true; }
};

}

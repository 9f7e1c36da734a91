#pragma once
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"

// Tasks about places: leaving home, fighting, what stands at home, and the night.
namespace quests {

// Go somewhere else. At home the marks lead out, and an arrow out of the window for building; on the map any place will do.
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
    bool isCaughtBuilding = false;                       // it began there; whoever opens that window later wants to build
};

// Win a fight against anybody.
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

// Let the night come, and clear its waves. Whoever does goes on with the next task in the middle of the night, when all others rest.
class StartNightQBehaviour : public InteractFurnitureQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    // The lift has rested, and he has all that it takes.
    bool TestConditions() override;
    bool IsPossible() const override;
    bool IsNext() const override;
    std::string Subject() const override;
    std::vector<player::Ingredient> Needs() const override;
};

// See the morning after a night that was won.
class FinishNightQBehaviour : public InteractFurnitureQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;
    bool TestConditions() override;
    bool IsPossible() const override;

private:
    // At night nobody can work on the lift, and yet it leads there.
    bool TestPlayerTarget(actors::ITarget&) const override { return true; }
};

}

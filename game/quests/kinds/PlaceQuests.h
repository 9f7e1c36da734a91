#pragma once
#include "game/quests/kinds/TrackPlayerTargetQBehaviour.h"

// Tasks about places: leaving home, fighting, what stands at home, and the night.
namespace quests {

class UIArrowTargert;

// Go somewhere else. At home the marks lead out, and an arrow out of the window for building; on the map an arrow points at the place, and then at the button that leads there.
class LeaveHomeLocationQBehaviour : public TrackTransformQBehaviour
{
public:
    void Begin() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;
    bool TestConditions() override;

protected:
    void Update() override;
    void Disabled() override { _arrow.Clear(), _arrowClose.Clear(); }
    void FindTrackTransform() override;
    void ClearTransform() override;
    virtual void OnShowMapArrow(bool isShow);
    // Whether what is marked on the map leads where one should go.
    virtual bool IsWay(const UIArrowTargert&) const { return true; }

private:
    std::string _closeButtonTag = "leave-building", _stageButtonTag = "place", _enterButtonTag = "enter", _runButtonTag = "travel";
    Vector3 _offsetBtnClose, _rotationBtnClose, _offsetBtnForest, _rotationBtnForest, _offsetBtnRunEnter, _rotationBtnRunEnter;
    ArrowSlot _arrow, _arrowClose;
    int searchedAt = -1;                                 // UIArrowTargert::Changes
    Ref<Rect> shown;                                     // the place that was brought into view: once, since the player may look elsewhere
};

// Win a fight against anybody.
class KillEnemyQBehaviour : public TrackPlayerTargetQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;

protected:
    void Created() override;
    void Update() override;
    bool TestPlayerTarget(actors::ITarget& target) const override;

private:
    float untilNextLook = 0;                             // seconds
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
    // The lift has rested.
    bool TestConditions() override;
    // Nobody is led to it with empty hands.
    void SetPropsVisible(bool isVisible) override;

protected:
    // With what the lift still wants.
    TipWords Words() const override;
};

// See the morning after a night that was won.
class FinishNightQBehaviour : public InteractFurnitureQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;
    bool TestConditions() override;
    bool IsDue() const override;

private:
    // At night nobody can work on the lift, and yet it leads there.
    bool TestPlayerTarget(actors::ITarget&) const override { return true; }
};

}

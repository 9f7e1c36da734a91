#pragma once
#include "game/quests/kinds/PlaceQuests.h"

// What one plays for: one certain place or night. Each asks only when it can be done now, and nobody for what is behind him.
namespace quests {

// See that place, once one is far enough for it. On the map the arrow points there and nowhere else.
class SeePlaceQBehaviour : public LeaveHomeLocationQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestConditions() override;
    bool IsPossible() const override;
    bool IsNext() const override { return IsReached(); }
    std::string Subject() const override;
    int FromLevel() const override;
    core::StageIDs GoalOnMap() const override { return _place; }

private:
    core::StageIDs _place{};
};

// Win the nights up to that one. It is done when the lift has gone deeper.
class WinNightQBehaviour : public StartNightQBehaviour
{
public:
    void OnTrigger(QuestTriggerType, const QuestTriggerArgs&) override {}
    bool TestConditions() override;
    // Behind the last night there is none.
    bool IsPossible() const override { return IsWon() || StartNightQBehaviour::IsPossible(); }

private:
    bool IsWon() const;

    int _night = 0;
};

}

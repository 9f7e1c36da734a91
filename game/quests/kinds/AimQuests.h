#pragma once
#include "game/quests/kinds/PlaceQuests.h"

// Tasks about one certain place or night. They only run when they can be done now, and are skipped when the player has already done them.
namespace quests {

// Go to the place, once the player has the level for it. On the map, the arrow only points there.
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

// Win the nights until the lift has gone deeper than _night.
class WinNightQBehaviour : public StartNightQBehaviour
{
public:
    void OnTrigger(QuestTriggerType, const QuestTriggerArgs&) override {}
    bool TestConditions() override;
    // Also true after the last night, when there are no others to start.
    bool IsPossible() const override { return IsWon() || StartNightQBehaviour::IsPossible(); }

private:
    bool IsWon() const;

    int _night = 0;
};

}

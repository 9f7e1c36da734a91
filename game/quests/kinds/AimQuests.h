#pragma once
#include "game/core/StageIDs.h"
#include "game/quests/kinds/PlaceQuests.h"

// What one plays for: one certain place, order, night or creature. Each asks only when it can be done now, and nobody for what is behind him.
namespace quests {

struct ICollectable;

// See that place, once one is far enough for it, and take some of the best that it has along. On the map the arrow points there and nowhere else.
// As an errand, he goes there for those things.
class SeePlaceQBehaviour : public LeaveHomeLocationQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestConditions() override;
    int FromLevel() const override;
    core::StageIDs GoalOnMap() const override;
    bool TestStageManager() override;
    bool IsNeedless() const override;

protected:
    // What he still saw there may be gone, or no longer fit into his bags.
    void Update() override;
    TipWords Words() const override;

private:
    static constexpr int Enough = 20;                    // pieces

    int Wanted() const;
    // What he has yet to take along. None also for whoever wasn't sent there, or can't take any.
    int CountLeft() const;
    bool HasToComeBack() const;
    // Before he comes back.
    bool HasToUnload() const;

    core::StageIDs _place{};
    std::string _errandLocalizationKey;                  // with how much of what
    mutable const player::ItemAsset* taken = nullptr;    // from there; none: he hasn't looked round yet, or there is nothing
    mutable int had = std::numeric_limits<int>::max();   // the least that he had of that there: he may have unloaded meanwhile
    mutable std::optional<int> left;                     // as last seen there
    mutable bool hadNoRoom = false;                      // then
    mutable double wasThereAt = 0;
};

// Bring what an order asks for to the thing that waits for it, and come again when its work is done. Meanwhile other tasks come first. It ends when the radio that it mends was on.
class FillOrderQBehaviour : public InteractFurnitureQBehaviour
{
public:
    void Begin() override;
    void End() override;
    void OnTrigger(QuestTriggerType, const QuestTriggerArgs&) override {}
    bool TestConditions() override;
    // Somebody asks for it.
    bool IsDue() const override;
    bool IsReady() override;
    bool IsBegun() const override;
    std::vector<player::Ingredient> Spends() const override;
    bool IsFor(int made) const override { return made == _order || InteractFurnitureQBehaviour::IsFor(made); }
    std::string Subject() const override;
    std::string SayWhatIsMade() const override;

protected:
    void Update() override;
    TipWords Words() const override;

private:
    void OnOrderChange(ICollectable& order);

    int _order = 0;
    std::string _workLocalizationKey, _readyLocalizationKey; // while the work goes on; when it is done
};

// Win the nights up to that one. It is done when the lift has gone deeper.
class WinNightQBehaviour : public StartNightQBehaviour
{
public:
    void OnTrigger(QuestTriggerType, const QuestTriggerArgs&) override {}
    bool TestConditions() override;
    // The next night is one of them.
    bool IsDue() const override;
    bool IsReady() override;

protected:
    TipWords Words() const override;

    void Update() override;

private:
    // All that the lift wants.
    bool HasAll();
    bool IsItsTurn() const;

    int _fromNight = 0, _night = 0;
};

// Bring down one of some kinds of creatures, however strong. Some tasks lead to certain places for it, but once one is asked, it counts anywhere. Whoever has done that before
// isn't asked; once he is to do it again, what fell there lately counts, and after the last night wherever it fell. Nobody is asked while there is no place with them.
class HuntQBehaviour : public KillEnemyQBehaviour
{
public:
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override { return IsHere() && KillEnemyQBehaviour::TestStageManager(); }
    bool TestConditions() override;
    bool IsDue() const override;
    bool IsNeedless() const override;
    std::vector<core::IPoolIdentifier> Hunted() const override { return _aliases; }

protected:
    void Created() override;
    TipWords Words() const override;

private:
    bool IsHere() const;
    // The place to go to for it; the one that he was told stays. Main: there is none now.
    core::StageIDs Where() const;

    std::vector<core::StageIDs> _places;                 // where it leads; none: everywhere
    bool hasMetOne = false;                              // since it could be asked
    mutable std::optional<double> lookedAt;              // when it last looked for that place
    mutable core::StageIDs where{};
};

}

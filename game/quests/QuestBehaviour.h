#pragma once
#include "game/core/QuestTrigger.h"
#include "game/quests/Lack.h"

namespace quests {

using core::QuestTriggerArgs;
using core::QuestTriggerType;
class QuestModel;
class QuestsManager;

// Base of all kinds of tasks. A kind says when the task can run, what it shows, and when it is done: then it calls Model->SetCompleted(false).
// OnTrigger is also called while the task waits for its turn. Its object is active exactly while the task runs.
class QuestBehaviour : public Component
{
public:
    QuestModel* Model = nullptr;                         // empty while the task is being made, although its object is active then
    bool ConditionsIsMet = false, IsStageCompatable = false; // the results of the last tests

    virtual void Begin();
    virtual void End();
    virtual void OnTrigger(QuestTriggerType, const QuestTriggerArgs&) {}
    virtual bool TestStageManager() { return true; }
    virtual bool TestConditions() { return true; }
    // False when the game's data lacks what the task is about. Then the task waits, but those after it don't.
    virtual bool IsPossible() const { return true; }
    // Whether the player can work on it now, here or elsewhere. Then the tasks after it wait until it is done.
    virtual bool IsNext() const { return false; }

    // What the task is about, such as "Bone axe"; can be empty.
    virtual std::string Subject() const { return {}; }
    // The items that the player needs for it.
    virtual std::vector<player::Ingredient> Needs() const { return {}; }
    virtual int FromLevel() const { return _fromLevel; }
    // Where the player has to go. Goal is an object in this place, or none. GoalOnMap is a place; Map means any place, and Main none.
    virtual Ref<SceneObject> Goal() const { return lack.At; }
    virtual core::StageIDs GoalOnMap() const;

    // Whether the task can run now. Calls both tests.
    bool CanBegin();
    // Shows in the tip what the player has to do, what he lacks for it, or where he can do it.
    void SetText();
    // What the player lacks for the task, as of the last SetText.
    const Lack& Lacks() const { return lack; }
    int AnalyticsKey() const { return _analyticsKey; }

protected:
    QuestsManager& Manager() const;
    bool IsReached() const;
    // The key of the text in the tip. {0} becomes what the player lacks, and {1} the subject.
    virtual std::string WhatToSay() const;

private:
    std::string WhatComesFirst() const;

    std::string _tipLocalizationKey, _awaitTopLocalisationKey, _wrongStageLocalizationKey;
    core::StageIDs _wrongStagePlace{};                   // the place that the last of these texts names; Main: none in particular
    int _analyticsKey = 0;                               // the number of this step in analytics
    int _fromLevel = 0;
    int _untilLevel = 0;                                 // from this level on, players don't get the task; 0: all get it
    Lack lack;
};

}

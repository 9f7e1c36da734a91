#pragma once
#include "game/core/QuestTrigger.h"
#include "game/quests/Lack.h"

namespace quests {

using core::QuestTriggerArgs;
using core::QuestTriggerType;
class QuestModel;
class QuestsManager;

// What a task asks of the player. Each kind says when it can run, what it shows, and when it is done: then it calls Model->SetCompleted(false).
// It hears of everything that is posted, also while it waits for its turn. Its object is on exactly while it runs.
class QuestBehaviour : public Component
{
public:
    QuestModel* Model = nullptr;                         // none while it is being made, although it is on then, too
    bool ConditionsIsMet = false, IsStageCompatable = false; // as last tested

    virtual void Begin();
    virtual void End();
    virtual void OnTrigger(QuestTriggerType, const QuestTriggerArgs&) {}
    virtual bool TestStageManager() { return true; }
    virtual bool TestConditions() { return true; }
    // What the game's data has nothing for waits until it has, and those after it go on.
    virtual bool IsPossible() const { return true; }
    // He can work on it now, here or elsewhere: those after it wait until it is done.
    virtual bool IsNext() const { return false; }

    // What it is about: "Bone axe". May be empty.
    virtual std::string Subject() const { return {}; }
    // What doing it takes.
    virtual std::vector<player::Ingredient> Needs() const { return {}; }
    virtual int FromLevel() const { return _fromLevel; }
    // Where it leads: in the world, none when that is elsewhere; on the map, Map for any place, and Main for none.
    virtual Ref<SceneObject> Goal() const { return lack.At; }
    virtual core::StageIDs GoalOnMap() const;

    // Makes both tests.
    bool CanBegin();
    // Lets the tip say what is to do, what is missing, or where it can be done.
    void SetText();
    // What he still lacks for it, as its words were read last.
    const Lack& Lacks() const { return lack; }
    int AnalyticsKey() const { return _analyticsKey; }

protected:
    QuestsManager& Manager() const;
    bool IsReached() const;

private:
    std::string WhatToSay() const;
    std::string WhatComesFirst() const;

    std::string _tipLocalizationKey, _awaitTopLocalisationKey, _wrongStageLocalizationKey;
    core::StageIDs _wrongStagePlace{};                   // where it can be done, as the last of these texts says; Main: no certain one
    int _analyticsKey = 0;                               // its step, as analytics counts them
    int _fromLevel = 0;
    int _untilLevel = 0;                                 // from then on players know; 0: they are always asked
    Lack lack;
};

}

#pragma once
#include "game/core/StageIDs.h"
#include "game/player/items/Ingredient.h"
#include "game/quests/QuestTrigger.h"

namespace quests {

class QuestModel;
class QuestsManager;

// A text of the tip. Its place {0} is for what changes while one works on it, {1} for what it is about.
struct TipWords
{
    std::string Key, Changing, About;
    bool IsNews = false;                                 // what changes is worth reading again
    core::StageIDs Place{};                              // that they lead to; Main: none
    std::vector<player::Ingredient> Missing;             // what they count
    bool IsNow = false;                                  // they say how to go on at once
    Ref<SceneObject> Bench;                              // where they send him, at home
    bool IsInTheMaking = false;                          // at a bench: meanwhile he can do something else
};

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
    // Lets that know, unless it is only to be done again, and not yet.
    void Hear(QuestTriggerType type, const QuestTriggerArgs& args);
    // Marks in the world come and go with the tip.
    virtual void SetPropsVisible(bool) {}
    // While it waits and its words are read, in each frame: a window shows what they are about. Then it stops.
    virtual void PointInWindow() {}
    virtual void StopPointing() {}
    virtual bool TestStageManager() { return true; }
    virtual bool TestConditions() { return true; }

    // Where its marks lead in the world; none when they lead nowhere.
    virtual Ref<SceneObject> Goal() const { return nullptr; }
    // The place that an arrow on the map points at. Main: none; Map: whichever comes first.
    virtual core::StageIDs GoalOnMap() const { return Now().Place; }

    // Nothing leads to it yet: his level, for example, is too low. Empty: it waits for nothing of the kind.
    virtual std::string Awaits() const { return {}; }

    // Until then the player hears of others first, unless he can do it already.
    virtual int FromLevel() const { return _fromLevel; }
    virtual bool IsDue() const;
    // Something was made for him at home, and he is there: that comes before all else.
    virtual bool IsReady() { return false; }
    // Also before what was made.
    virtual bool ComesFirst() const { return false; }
    // The player has some of what it asks for: then it goes on asking until he has all.
    virtual bool IsBegun() const { return false; }
    // Whether one gets those things by it.
    virtual bool LeadsTo(const std::vector<player::Ingredient>&) const { return false; }
    // What it still lacks can be had now; here, at a bench.
    bool CanGoOn() const;
    bool CanGoOnHere() const;
    // He has some of it, and the rest can be had where he is; or all of it, and only has to go home.
    bool IsUnderWay() const;
    // Nothing is left to do for it until a bench has done its work.
    bool IsInTheMaking() const { return Now().IsInTheMaking; }
    // "Crossbow: iron bars in the making". Empty: nothing is.
    virtual std::string SayWhatIsMade() const;
    // While it can be done: what he would then lack for the next night. Empty: nothing.
    virtual std::string SayCost() const { return {}; }
    // As an errand: he has plenty of what it brings, or has just done the like.
    virtual bool IsNeedless() const { return false; }
    // Nobody needs it as long as something else is to be done.
    virtual bool IsForLooks() const { return false; }
    // Done in a moment, wherever he stands.
    virtual bool IsQuick() const { return false; }
    // Nobody sets out for it now: it lacks only the last one or two things, and they are elsewhere.
    virtual bool IsTrifle() const;
    // More is missing, and can be had now; or it only has to be done.
    bool IsWorthATrip() const;
    // Only the next level is still missing for it, and more than a trifle that can be gathered meanwhile.
    bool IsNext() const;
    // A bench has made it, or is about to: it only has to be fetched.
    virtual bool HasItsParts() const { return false; }
    // What doing it takes away.
    virtual std::vector<player::Ingredient> Spends() const { return {}; }
    // That thing, building or order is what it asks for, or a part of it.
    virtual bool IsFor(int made) const;
    // What it is about. Empty for those that need no bench.
    virtual std::string Subject() const { return {}; }
    // What is to be made or brought for it, the most important first.
    virtual std::vector<player::Ingredient> Wants() const { return Words().Missing; }
    // Whom he is sent for; for things, who always has them. As its words were read last.
    virtual std::vector<core::IPoolIdentifier> Hunted() const;
    // Makes both tests.
    bool CanBegin();
    // Where to go at once: its goal, the bench that its words name, or what has to be gathered and lies here. None when it is elsewhere.
    Ref<SceneObject> Way() const;
    // The nearest that is hunted for what it lacks. None when its words lead to something else here.
    Ref<SceneObject> Prey() const;
    // What has marks while it waits: where something is to be fetched or made at once, or else its prey.
    Ref<SceneObject> Marked() const;
    // Lets the tip say what is to do, what is missing, or where it can be done, and the manager know what has to be gathered for it.
    void SetText();
    // What has to be gathered for what it still lacks.
    std::vector<player::Ingredient> ToGather() const;
    int AnalyticsKey() const { return _analyticsKey; }
    // He has done it while he was asked for it: he hears so, and gets what it gives.
    void Reward() const;

protected:
    QuestsManager& Manager() const;
    const std::string& TipKey() const { return _tipLocalizationKey; }
    const std::string& ElsewhereKey() const { return _wrongStageLocalizationKey; }
    // As they were last tested.
    virtual TipWords Words() const;
    // The same, worked out once a frame: whoever looks at the tasks asks each of them several things.
    const TipWords& Now() const;
    // Another one comes first.
    bool IsBehind() const;
    // It waits here, and lacks something; or else another one needs the same.
    bool IsWaitingHere() const { return !Object().ActiveSelf() && (!ConditionsIsMet || IsStageCompatable); }

    bool _isAgain = false;                               // he has done the like before: that doesn't count

private:
    // Beside what is missing for it he reads, once, why he should want it.
    bool HasToExplain(const TipWords& words) const;

    std::string _tipLocalizationKey, _awaitTopLocalisationKey, _wrongStageLocalizationKey;
    std::vector<std::string> _after;                     // those tasks come first
    core::StageIDs _wrongStagePlace{};                   // where it can be done, as the last of these texts says; Main: no certain one
    int _analyticsKey = 0;                               // its step, as analytics counts them
    int _fromLevel = 0;
    int _untilLevel = 0;                                 // from then on players know; 0: they are always asked
    bool _untilLastNight = false;                        // from then on nobody needs it, unless he is at it
    int _coins = 0;                                      // that he gets for it, once experience is of no use to him
    bool _hasGift = false;                               // that he gets by mail then
    std::string _answerLocalizationKey;                  // what he reads then; may be empty
    mutable Ref<SceneObject> led, hunted;                // to what it has led last
    mutable TipWords now;
    mutable int workedOutIn = -1;                        // that frame
    mutable bool wasRunning = false;                     // then
};

}

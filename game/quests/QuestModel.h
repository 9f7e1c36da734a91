#pragma once
#include "game/quests/QuestBehaviour.h"

namespace quests {

// A task of the chain: what is saved of it, and the behaviour that it has until it is completed.
class QuestModel
{
public:
    QuestsManager* Manager = nullptr;
    bool IsActive = false;                               // its behaviour has begun, and runs
    int Id = 0;                                          // its place in the chain

    // The save knows it by that.
    std::string Name() const { return _prefab ? _prefab.Object().Name() : ""; }
    bool IsCompleted() const { return _isCompleted; }
    bool IsShowed() const { return _isShowed; }
    bool IsBlocker() const { return _isBlocker; }
    // 0 without a behaviour.
    int AnalyticsKey() const { return _behaviour ? _behaviour->AnalyticsKey() : 0; }
    const Ref<QuestBehaviour>& Behaviour() const { return _behaviour; }
    // Not done, and the game's data has what it takes.
    bool IsOpen() const;

    void Init(QuestsManager& manager, int id);
    void CreateQuestBehaviour();
    void RemoveQuestBehaviour();
    // Begins when it can; else it waits.
    void Activate();
    // Waits again when what it takes was spent meanwhile.
    void LookAgain();
    void Deactivate();
    // `onLoad`: it was done in an earlier run, and nobody hears of it.
    void SetCompleted(bool onLoad);
    // Nobody is asked for it any more, and nobody hears of it.
    void Drop();
    void SetShowed() { _isShowed = true; }
    void Reset();
    void UpdateText();

private:
    friend class QuestsManager;                          // whose content it is
    bool _isCompleted = false;
    bool _isShowed = false;                              // the player has seen it once
    bool _isBlocker = false;                             // those after it wait until it is done
    Ref<QuestBehaviour> _prefab, _behaviour;
};

}

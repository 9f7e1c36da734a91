#pragma once
#include "game/quests/QuestBehaviour.h"

namespace quests {

// A task in the list of the QuestsManager: its saved state, and its behaviour, which exists until the task is completed.
class QuestModel
{
public:
    QuestsManager* Manager = nullptr;
    bool IsActive = false;                               // whether its behaviour runs
    int Id = 0;                                          // its index in the list

    // The name of its template, by which the save knows it.
    std::string Name() const { return _prefab ? _prefab.Object().Name() : ""; }
    bool IsCompleted() const { return _isCompleted; }
    bool IsShowed() const { return _isShowed; }
    bool IsBlocker() const { return _isBlocker; }
    // 0 without a behaviour.
    int AnalyticsKey() const { return _behaviour ? _behaviour->AnalyticsKey() : 0; }
    const Ref<QuestBehaviour>& Behaviour() const { return _behaviour; }
    // True when the task isn't completed, and the game's data has what it needs.
    bool IsOpen() const;

    void Init(QuestsManager& manager, int id);
    void CreateQuestBehaviour();
    void RemoveQuestBehaviour();
    // Lets the task run, if that is possible now.
    void Activate();
    // Stops the task when its conditions are no longer met, for example because the player has spent the material.
    void LookAgain();
    void Deactivate();
    // `onLoad`: the task was completed in an earlier run, so there is no sound, and analytics aren't told.
    void SetCompleted(bool onLoad);
    // Completes the task without a sound, and without telling analytics.
    void Drop();
    void SetShowed() { _isShowed = true; }
    void Reset();
    void UpdateText();

private:
    friend class QuestsManager;                          // it reads the fields from content
    bool _isCompleted = false;
    bool _isShowed = false;                              // whether the player has ever seen the task
    bool _isBlocker = false;                             // whether the tasks after it wait until it is done
    Ref<QuestBehaviour> _prefab, _behaviour;
};

}

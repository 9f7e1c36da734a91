/*
 * Joins a task's saved state to its behaviour, a copy of the template that hangs under the
 * manager's object and hears its triggers. Init makes the copy for tasks still to be done,
 * Activate and Deactivate switch it on and off, and completing the task removes it and tells the
 * manager.
 */
#include "game/quests/QuestModel.h"
#include "game/core/tools/SrvLogger.h"
#include "game/quests/QuestsManager.h"

namespace quests {

void QuestModel::Init(QuestsManager& manager, int id)
{
    Manager = &manager;
    Id = id;
    if (_isCompleted || !_prefab)
        return;
    CreateQuestBehaviour();
    _behaviour.Object().SetActive(false);
}
void QuestModel::CreateQuestBehaviour()
{
    _behaviour = Copy(_prefab, &Manager->Object());
    _behaviour->Model = this;
    Manager->OnTriggerEvent.Add(_behaviour.Get(), &QuestBehaviour::OnTrigger);
}
void QuestModel::RemoveQuestBehaviour()
{
    if (!_behaviour)
        return;
    // Comes even for a task that never began, so each End has to bear a call without Begin.
    _behaviour->End();
    Ref<QuestBehaviour> former = std::exchange(_behaviour, nullptr);
    Manager->OnTriggerEvent.Remove(former.Get(), &QuestBehaviour::OnTrigger);
    former.Object().SetActive(false);                    // destroyed objects are drawn once more
    Destroy(former.Object());
}

bool QuestModel::IsOpen() const { return !_isCompleted && _behaviour && _behaviour->IsPossible(); }
void QuestModel::Activate()
{
    bool canBegin = _behaviour && _behaviour->CanBegin();
    if (!canBegin || !_behaviour)                        // CanBegin may have completed the task
        return Deactivate();
    IsActive = true;
    _behaviour->Begin();
    _behaviour.Object().SetActive(true);
}
void QuestModel::LookAgain()
{
    if (IsActive && !_behaviour->TestConditions() && IsActive) // TestConditions may have completed the task
        Deactivate();
}
void QuestModel::Deactivate()
{
    if (_behaviour && IsActive)
    {
        _behaviour->End();
        _behaviour.Object().SetActive(false);
    }
    IsActive = false;
}
void QuestModel::SetCompleted(bool onLoad)
{
    if (_behaviour && !onLoad)
    {
        if (IsActive)                                    // no sound when the player did it before it was his task
            core::SrvLogger::PostSoundEventGlobal("UI_Quest_Done");
        // Has to come before Drop: without the behaviour the analytics key would be 0, and
        // IsActive would already be false.
        QuestsManager::TellFinish(*this);
    }
    Drop();
}
void QuestModel::Drop()
{
    // Set before OnQuestComplete, which saves this flag. While Load runs there is no behaviour
    // yet, so only the flags change and Manager, not set until Init, isn't touched.
    _isCompleted = true;
    if (_behaviour)
    {
        RemoveQuestBehaviour();
        Manager->OnQuestComplete(*this);
    }
    IsActive = false;
}
void QuestModel::Reset()
{
    _isCompleted = false;
    RemoveQuestBehaviour();
}
void QuestModel::UpdateText()
{
    if (_behaviour)
        _behaviour->SetText();
}

}

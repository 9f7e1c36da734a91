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
    _behaviour->End();
    Ref<QuestBehaviour> former = std::exchange(_behaviour, nullptr);
    Manager->OnTriggerEvent.Remove(former.Get(), &QuestBehaviour::OnTrigger);
    former.Object().SetActive(false);                    // it draws nothing more
    Destroy(former.Object());
}

bool QuestModel::IsOpen() const { return !_isCompleted && _behaviour && _behaviour->IsPossible(); }
void QuestModel::Activate()
{
    bool canBegin = _behaviour && _behaviour->CanBegin();
    if (!canBegin || !_behaviour)                        // a test may complete it
        return Deactivate();
    IsActive = true;
    _behaviour->Begin();
    _behaviour.Object().SetActive(true);
}
void QuestModel::LookAgain()
{
    if (IsActive && !_behaviour->TestConditions() && IsActive) // the test may complete it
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
        if (IsActive)                                    // what was done before anybody asked for it passes quietly
            core::SrvLogger::PostSoundEventGlobal("UI_Quest_Done");
        QuestsManager::TellFinish(*this);
    }
    Drop();
}
void QuestModel::Drop()
{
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

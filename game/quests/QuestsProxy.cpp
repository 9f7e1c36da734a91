/*
 * Passes calls from the game and the events of QuestTrigger on to the one QuestsManager, and
 * outlives it. Once the manager is gone, Quests is empty, and each call does nothing or gives an
 * answer that fits a finished list.
 */
#include "game/quests/QuestsProxy.h"
#include "game/quests/QuestsManager.h"

namespace quests {

QuestsProxy::QuestsProxy(Ref<SceneObject> prefab) : Quests(prefab ? Copy(prefab)->Get<QuestsManager>() : nullptr)
{
    core::QuestTrigger::OnPost.Add(this, &QuestsProxy::PostQuestTrigger);
    core::QuestTrigger::OnActivate.Add(this, &QuestsProxy::SetQuestsActive);
    // Relies on Created having run during Copy: it leaves CurrentQuest empty when all tasks are
    // completed.
    if (Quests && !Quests->CurrentQuest)
        DestroyQuests();
}
QuestsProxy::~QuestsProxy() { DestroyQuests(); }

void QuestsProxy::SetQuestsActive(bool isActive)
{
    if (Quests)
        Quests->SetVisible(isActive);
}
void QuestsProxy::SetQuestActive(int id)
{
    if (Quests)
        Quests->SetQuestActive(id);
}
void QuestsProxy::SetPropsVisibleCallback(Handler<bool()> callback)
{
    if (Quests)
        Quests->IsPropsVisibleCallback = callback;
}
void QuestsProxy::PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (Quests)
        Quests->PostQuestTrigger(type, args);
}
int QuestsProxy::GetCurrentQuestId() const { return Quests ? Quests->GetCurrentQuestId() : -1; }
// Without a manager, any index counts as complete, even one outside the list.
bool QuestsProxy::IsQuestComplete(int id) const { return !Quests || Quests->IsQuestComplete(id); }
Lack QuestsProxy::Lacks() const { return Quests && Quests->Speaker ? Quests->Speaker->Lacks() : Lack(); }

void QuestsProxy::DestroyQuests()
{
    // Emptied first, so a second call, such as the destructor's after GoOn, finds nothing to
    // destroy.
    Ref<QuestsManager> manager = std::exchange(Quests, nullptr);
    if (!manager)
        return;
    manager->SetVisible(false);                          // removes its arrows and marks at once
    Destroy(manager.Object());
}

}

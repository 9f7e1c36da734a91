#pragma once
#include "game/quests/QuestTrigger.h"

namespace quests {

// The run's quests: they work only while a place is active.
class QuestsProxy : public Mortal
{
public:
    Event<QuestTriggerType, const QuestTriggerArgs&> OnTriggerEvent;

    // No template: there are none.
    explicit QuestsProxy(Ref<SceneObject> prefab) : manager(prefab ? Copy(prefab) : nullptr) {}
    void SetQuestsActive(bool value) { if (manager) manager->SetActive(value); }
    // Tells the quests that something has happened, while there are any.
    //     PostQuestTrigger(QuestTriggerType::CraftItem, {.Id = 30010, .Amount = 1})
    void PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args = {})
    {
        if (manager)
            OnTriggerEvent.Raise(type, args);
    }
    void DestroyQuests()
    {
        if (manager)
            Destroy(*manager);
        manager = nullptr;
    }

private:
    Ref<SceneObject> manager;
};

}

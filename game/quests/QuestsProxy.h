#pragma once
#include "game/quests/Lack.h"
#include "game/quests/QuestTrigger.h"

namespace quests {

class QuestsManager;

// The run's tasks, as everybody else reaches them. Once all are done there is no manager any more, and nothing here does anything.
class QuestsProxy : public Mortal
{
public:
    Ref<QuestsManager> Quests;

    // No template: there are none.
    explicit QuestsProxy(Ref<SceneObject> prefab);
    ~QuestsProxy() override;

    // They work only while a place is active.
    void SetQuestsActive(bool isActive);
    // That one is next, when it can begin.
    void SetQuestActive(int id);
    // Whether tip and marks may be seen; asked again and again.
    void SetPropsVisibleCallback(Handler<bool()> callback);
    // Tells the tasks that something has happened.
    //     PostQuestTrigger(QuestTriggerType::CraftItem, {.Id = 30010, .Amount = 1})
    void PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args = {});
    // By its place in the chain; −1: none.
    int GetCurrentQuestId() const;
    bool IsQuestComplete(int id) const;
    // What he still lacks for the task whose words are read.
    Lack Lacks() const;
    bool IsAllQuestsCompleted() const { return !Quests; }
    void DestroyQuests();
};

}

#pragma once
#include "game/core/QuestTrigger.h"
#include "game/quests/Lack.h"

namespace quests {

using core::QuestTriggerArgs;
using core::QuestTriggerType;
class QuestsManager;

// The run's tasks, as others reach them; what happens they hear from QuestTrigger. Once all are done there is no manager any more, and nothing here
// does anything.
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

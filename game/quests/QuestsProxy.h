#pragma once
#include "game/core/QuestTrigger.h"
#include "game/quests/Lack.h"

namespace quests {

using core::QuestTriggerArgs;
using core::QuestTriggerType;
class QuestsManager;

// The way to the tasks for the rest of the game. Also passes on to them what QuestTrigger tells. When all tasks are done there is no QuestsManager any more, and these
// operations do nothing.
class QuestsProxy : public Mortal
{
public:
    Ref<QuestsManager> Quests;

    // Without a template there are no tasks.
    explicit QuestsProxy(Ref<SceneObject> prefab);
    ~QuestsProxy() override;

    // Tasks only run while a place is active.
    void SetQuestsActive(bool isActive);
    // Runs the task with this index, if that is possible, or else the next one.
    void SetQuestActive(int id);
    // The callback is called again and again, and says whether the tip and the marks can be shown.
    void SetPropsVisibleCallback(Handler<bool()> callback);
    // Tells the tasks that something has happened.
    void PostQuestTrigger(QuestTriggerType type, const QuestTriggerArgs& args = {});
    // The index of the current task in the list; −1: none.
    int GetCurrentQuestId() const;
    bool IsQuestComplete(int id) const;
    // What the player lacks for the task whose text is in the tip.
    Lack Lacks() const;
    // Stands ready: nothing in the game uses it yet.
    bool IsAllQuestsCompleted() const { return !Quests; }
    void DestroyQuests();
};

}

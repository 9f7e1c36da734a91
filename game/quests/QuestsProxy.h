#pragma once
#include "game/quests/QuestTrigger.h"

namespace player { class ItemAsset; struct Ingredient; }

namespace quests {

class QuestBehaviour;
class QuestsManager;
struct Remembered;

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
    // What has just changed is told by their words, not by a message a moment before.
    void LookAtOnce();
    // He reads that there now.
    bool IsTold(const std::string& words) const;
    // By its place in the chain; −1: none.
    int GetCurrentQuestId() const;
    bool IsQuestComplete(int id) const;
    // What the running task leads to in the world; may be none.
    Ref<SceneObject> Goal() const;
    // What has still to be gathered for what is to do.
    std::vector<player::Ingredient> ToGather() const;
    // What the task wants whose words are read, and all that has to be made or gathered for it and isn't owned yet.
    std::vector<player::Ingredient> Wanted() const;
    // What that task takes away, also when it is there already.
    std::vector<player::Ingredient> Spent() const;
    // What he collects things for is made of that in the end; the rarest first.
    std::vector<const player::ItemAsset*> Materials() const;
    // That awaits a level: whatever he gathers brings it nearer.
    bool AwaitsLevel() const;
    // The running one asks for that itself, not for things.
    bool IsAboutGathering() const;
    // Whom that task sends him for.
    std::vector<core::IPoolIdentifier> Hunted() const;
    bool IsAllQuestsCompleted() const { return !Quests; }
    void DestroyQuests();

private:
    friend struct Remembered;
    Ref<QuestBehaviour> Speaker() const;

    std::unique_ptr<Remembered> remembered;
};

}

#include "game/quests/QuestsProxy.h"
#include "game/core/CurrentGame.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/GatheringQuests.h"
#include "game/quests/kinds/Remembered.h"
#include "game/quests/kinds/Sources.h"
#include "game/quests/marks/QuestTip.h"

namespace quests {

QuestsProxy::QuestsProxy(Ref<SceneObject> prefab) : Quests(prefab ? Copy(prefab)->Get<QuestsManager>() : nullptr), remembered(std::make_unique<Remembered>())
{
    if (Quests && !Quests->CurrentQuest)
        DestroyQuests();
}
QuestsProxy::~QuestsProxy() { DestroyQuests(); }
Remembered& Remembered::Now() { return *core::Game().Quests->remembered; }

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
void QuestsProxy::LookAtOnce()
{
    if (Quests)
        Quests->LookAtOnce();
}
bool QuestsProxy::IsTold(const std::string& words) const { return Quests && Quests->Tip().Shows(words); }
int QuestsProxy::GetCurrentQuestId() const { return Quests ? Quests->GetCurrentQuestId() : -1; }
bool QuestsProxy::IsQuestComplete(int id) const { return !Quests || Quests->IsQuestComplete(id); }
Ref<SceneObject> QuestsProxy::Goal() const
{
    const QuestModel* running = Quests ? Quests->CurrentQuest : nullptr;
    return running && running->IsActive ? running->Behaviour()->Goal() : nullptr;
}
std::vector<player::Ingredient> QuestsProxy::ToGather() const { return Quests ? Quests->ToGatherNow() : std::vector<player::Ingredient>(); }
Ref<QuestBehaviour> QuestsProxy::Speaker() const { return Quests ? Quests->Tip().Speaker : nullptr; }
std::vector<player::Ingredient> QuestsProxy::Wanted() const
{
    std::vector<player::Ingredient> wanted;
    auto isPartOfThose = [&wanted](const player::Ingredient& thing) { return std::ranges::any_of(wanted, [&](const player::Ingredient& each) { return each.Item == thing.Item && each.Count >= thing.Count; }); };
    if (const Ref<QuestBehaviour> speaker = Speaker())
        for (const player::Ingredient& each : speaker->Wants())
            if (!isPartOfThose(each))
                std::ranges::move(NeededFor(each), std::back_inserter(wanted));
    return wanted;
}
std::vector<player::Ingredient> QuestsProxy::Spent() const
{
    const Ref<QuestBehaviour> speaker = Speaker();
    return speaker ? speaker->Spends() : std::vector<player::Ingredient>();
}
std::vector<const player::ItemAsset*> QuestsProxy::Materials() const
{
    const Ref<QuestBehaviour> task = Quests ? Quests->Purpose() : nullptr;
    return task ? MaterialsOf(task->Spends()) : std::vector<const player::ItemAsset*>();
}
bool QuestsProxy::AwaitsLevel() const
{
    const Ref<QuestBehaviour> task = Quests ? Quests->Purpose() : nullptr;
    return task && !task->Awaits().empty();
}
bool QuestsProxy::IsAboutGathering() const
{
    const QuestModel* running = Quests ? Quests->CurrentQuest : nullptr;
    const QuestBehaviour* task = running && running->IsActive ? running->Behaviour().Get() : nullptr;
    return dynamic_cast<const GeatherResourceQBehaviour*>(task) || dynamic_cast<const AutoHarvestQBehaviour*>(task);
}
std::vector<core::IPoolIdentifier> QuestsProxy::Hunted() const
{
    const Ref<QuestBehaviour> speaker = Speaker();
    return speaker ? speaker->Hunted() : std::vector<core::IPoolIdentifier>();
}

void QuestsProxy::DestroyQuests()
{
    Ref<QuestsManager> manager = std::exchange(Quests, nullptr);
    if (!manager)
        return;
    manager->SetVisible(false);                          // its arrows and marks go now
    Destroy(manager.Object());
}

}

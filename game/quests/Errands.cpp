#include "engine/base/Random.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/ResizableContainer.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/AimQuests.h"
#include "game/quests/kinds/LostThings.h"
#include "game/save/PlayerDataDb.h"

// How the chain goes on when all is done.
namespace quests {

using save::PP;

static bool IsForLostThings(const Ref<QuestBehaviour>& task) { return dynamic_cast<const FetchThingsQBehaviour*>(task.Get()); }
static int CountAsked() { return The<save::PlayerDataDb>().GetInt(PP::QUEST_ERRANDS, 0); }

bool QuestsManager::HasErrands() const { return !_errands.empty() && player::BunkerManager::AreNightsOver(); }
int QuestsManager::ErrandRounds() const { return _errands.empty() ? 0 : std::max(CountAsked() - 1, 0) / int(_errands.size()); }
// A fight, a trip, or something to make.
static int KindOf(const Ref<QuestBehaviour>& task) { return dynamic_cast<const HuntQBehaviour*>(task.Get()) ? 0 : dynamic_cast<const SeePlaceQBehaviour*>(task.Get()) ? 1 : 2; }
// The first has the count 0. In each further round those of a kind change places.
QuestModel& QuestsManager::Errand(int count)
{
    auto find = [this](const std::string& name) { return &*std::ranges::find_if(_questList, [&name](const QuestModel& quest) { return quest._prefab && quest._prefab.Object().Name() == name; }); };
    const int size = int(_errands.size()), round = count / size;
    QuestModel* listed = find(_errands[size_t(count % size)]);
    if (round == 0)
        return *listed;
    std::vector<QuestModel*> alike;
    for (const std::string& name : _errands)
        if (QuestModel* each = find(name); KindOf(each->_prefab) == KindOf(listed->_prefab))
            alike.push_back(each);
    const auto place = std::ranges::find(alike, listed) - alike.begin();
    Random random(round);
    for (int i = int(alike.size()) - 1; i > 0; i--)
        std::swap(alike[size_t(i)], alike[size_t(random.Range(0, i + 1))]);
    return *alike[size_t(place)];
}
// He was at one when he left the game.
void QuestsManager::RecallErrand()
{
    const int asked = CountAsked();
    if (asked > 0 && !_errands.empty())
        Errand(asked - 1).IsErrand = true;
    isAllSaid = std::ranges::all_of(_questList, [asked](const QuestModel& quest) { return quest.IsCompleted() || quest.IsErrand || (asked > 0 && IsForLostThings(quest._prefab)); });
}
// What he doesn't need is passed over, and so is what leads to where he was sent last. One that can't be done now is over when it is tested, and the next one follows.
void QuestsManager::AskForErrand()
{
    for (QuestModel& quest : _questList)
        if (quest.IsCompleted() && IsForLostThings(quest._prefab))
        {
            quest.Reset();                               // whoever falls meanwhile is told where they lie
            quest.Init(*this, quest.Id);
        }
    const QuestModel* last = CountAsked() > 0 ? &Errand(CountAsked() - 1) : nullptr;
    auto leadsThereAgain = [this](const QuestBehaviour& task) { return ledTo >= core::StageIDs::Forest1 && task.GoalOnMap() == ledTo; };
    for (size_t i = 0; i < _errands.size(); i++)
    {
        const int asked = CountAsked();
        The<save::PlayerDataDb>().SetInt(PP::QUEST_ERRANDS, asked + 1);
        CurrentQuest = &Errand(asked);
        CurrentQuest->AskAgain();
        if (CurrentQuest != last && !CurrentQuest->Behaviour()->IsNeedless() && !leadsThereAgain(*CurrentQuest->Behaviour()))
            break;
        CurrentQuest->PassOver();
    }
    Save();
}
bool QuestsManager::HasMetLately(const std::vector<core::IPoolIdentifier>& creatures) const
{
    constexpr double Lately = 900;                       // seconds
    return std::ranges::any_of(creatures, [this](const core::IPoolIdentifier& each) {
        const auto last = fellAt.find(each);
        return last != fellAt.end() && UnscaledTime() - last->second < Lately;
    });
}

void QuestsManager::GiveGift(const QuestModel& quest)
{
    if (_gifts.empty())
        return;
    const Gift& gift = _gifts[size_t(quest.Id + CountAsked()) % _gifts.size()];
    const player::ItemAsset& thing = *The<player::ItemsDatabase>().Items().at(gift.ItemId);
    core::Game().Inventory->Mail().AddResources(thing, gift.Count);
    Gifts.push_back({&thing, gift.Count});
}

}

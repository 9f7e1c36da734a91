#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/containers/ResizableContainer.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/kinds/LostThings.h"
#include "game/save/PlayerDataDb.h"

// How the chain goes on when all is done.
namespace quests {

using save::PP;

static bool IsForLostThings(const Ref<QuestBehaviour>& task) { return dynamic_cast<const FetchThingsQBehaviour*>(task.Get()); }
static int CountAsked() { return The<save::PlayerDataDb>().GetInt(PP::QUEST_ERRANDS, 0); }

bool QuestsManager::HasErrands() const { return !_errands.empty() && player::BunkerManager::AreNightsOver(); }
int QuestsManager::ErrandRounds() const { return _errands.empty() ? 0 : std::max(CountAsked() - 1, 0) / int(_errands.size()); }
// The first has the count 0.
QuestModel& QuestsManager::Errand(int count)
{
    const std::string& name = _errands[size_t(count) % _errands.size()];
    return *std::ranges::find_if(_questList, [&name](const QuestModel& quest) { return quest._prefab && quest._prefab.Object().Name() == name; });
}
// He was at one when he left the game.
void QuestsManager::RecallErrand()
{
    const int asked = CountAsked();
    if (asked > 0 && !_errands.empty())
        Errand(asked - 1).IsErrand = true;
    isAllSaid = std::ranges::all_of(_questList, [asked](const QuestModel& quest) { return quest.IsCompleted() || quest.IsErrand || (asked > 0 && IsForLostThings(quest._prefab)); });
}
// What he doesn't need is passed over. One that can't be done now is over when it is tested, and the next one follows.
void QuestsManager::AskForErrand()
{
    for (QuestModel& quest : _questList)
        if (quest.IsCompleted() && IsForLostThings(quest._prefab))
        {
            quest.Reset();                               // whoever falls meanwhile is told where they lie
            quest.Init(*this, quest.Id);
        }
    for (size_t i = 0; i < _errands.size(); i++)
    {
        const int asked = CountAsked();
        The<save::PlayerDataDb>().SetInt(PP::QUEST_ERRANDS, asked + 1);
        CurrentQuest = &Errand(asked);
        CurrentQuest->AskAgain();
        if (!CurrentQuest->Behaviour()->IsNeedless())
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

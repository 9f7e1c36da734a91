/*
 * Reads the weighted loot lists once at construction, then draws from them and puts the result
 * into new containers. ReserveLootContainer runs the whole path: GetLoot picks the list and draws,
 * Repository chooses where the container lives, and FillContainer turns the drawn entries into
 * items. The two public flags steer this path and are read at each call, so they must be set
 * before a container is reserved.
 */
#include "game/player/loot/LootManager.h"
#include "engine/base/Json.h"
#include "engine/storage/Files.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/RangeList.h"
#include "game/places/KeepableStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/Here.h"

namespace player {

using core::Game;
using places::GeneralStageManager;

LootManager::LootManager() { LoadLootLists(); }
void LootManager::LoadLootLists()
{
    auto whole = [](const Json& from, std::string_view name) { return int(from[name].Whole()); };
    std::optional<Json> document = Json::Parse(ReadResource("lootLists"));
    if (!document)
        throw std::runtime_error("the resource \"lootLists\" is no JSON");
    for (const auto& [alias, members] : document->Members())
    {
        // The subscript creates the list, and the next line overwrites it whole. The reference
        // stays good while the members are read, because nothing else is added to the map
        // meanwhile.
        LootList& list = LootListMap[alias];
        list = {whole(members["amount"], "min"), whole(members["amount"], "max"), {}};
        for (const auto& [name, entry] : members.Members())
        {
            // The number of draws sits among the items under its own key, and would fail the
            // number check below.
            if (name == "amount")
                continue;
            std::optional<int> item = ParseInt(name);
            if (!item)
                throw std::runtime_error(Format("lootLists: {0}: \"{1}\" is no item's number", alias, name));
            list.LootArray.push_back({*item, whole(entry, "min"), whole(entry, "max"), float(entry["durabilityMin"].Fraction()), float(entry["durabilityMax"].Fraction()),
                whole(entry, "weight")});
        }
    }
}

// ---------------------------------------------------------------- drawing
// When the place names another list that doesn't exist, the usual one is used: otherwise the player couldn't enter.
const LootList& LootManager::FindList(const std::string& lootListAlias) const
{
    // The place's own table maps the asked name to another one. Only one such step is made: the
    // replacement isn't looked up in the table again.
    if (Ref<GeneralStageManager> stage = Game().GetStage<GeneralStageManager>())
        if (auto other = stage->LootConfig().find(lootListAlias); other != stage->LootConfig().end())
        {
            if (auto list = LootListMap.find(other->second); list != LootListMap.end())
                return list->second;
            // After this message the search goes on below with the name that was asked for.
            LogError(Format("there is no loot list \"{0}\" to take the place of \"{1}\"", other->second, lootListAlias));
        }
    auto list = LootListMap.find(lootListAlias);
    return list != LootListMap.end() ? list->second : throw std::out_of_range("Loot list has not key \"" + lootListAlias + "\"");
}

std::vector<Loot> LootManager::GetLoot(const std::string& lootListAlias)
{
    const LootList& list = FindList(lootListAlias);
    Random& random = SharedRandom();
    core::RangeList<const LootListElement*> bag;
    for (const LootListElement& element : list.LootArray)
        bag.Add(element.Weight, &element);
    std::vector<Loot> loot;
    // The + 1 lets the maximum itself come up: limits of 1 and 3 give 1, 2 or 3 draws. The loop
    // also ends early when the bag has run out.
    for (int draws = random.Range(list.MinAmount, list.MaxAmount + 1); draws > 0 && !bag.IsEmpty(); draws--)
    {
        // The bag holds pointers into the loot list, so this reference doesn't depend on what the
        // bag does with its entry.
        const LootListElement& drawn = *bag.Evalute(random.Value(), true);
        // An item that is already in the loot uses up the draw without adding anything, so there
        // can be fewer entries than draws.
        if (std::ranges::any_of(loot, [&](const Loot& other) { return other.ItemId == drawn.ItemID; }))
            continue;
        // An amount of 0 is a blank: the draw is spent, but no entry is made. This is how a list
        // whose items were drawn can still give empty loot.
        if (int amount = random.Range(drawn.MinAmount, drawn.MaxAmount + 1); amount != 0)
            loot.push_back({drawn.ItemID, amount, random.Range(drawn.DurabilityMin, drawn.DurabilityMax)});
    }
    return loot;
}

// ---------------------------------------------------------------- containers
IItemsRepository& LootManager::Repository() const
{
    // The saved repository belongs to the stage, so UseSaveableRepository may only be set while a
    // GeneralStageManager is there.
    return UseSaveableRepository ? Game().GetStage<GeneralStageManager>()->EnviropmentContainersRepository() : Game().Inventory->TemporaryRepository();
}
Ref<ContainerModel> LootManager::GetReservedContainer(const Guid& uuid) const { return Repository().GetContainer<ContainerModel>(uuid); }

Ref<ContainerModel> LootManager::ReserveLootContainer(const std::string& lootListAlias, const std::string& analitycsDescription, bool breakIfEmpty)
{
    // Checked before drawing, so that no random numbers are used up for nothing.
    if (!IsReserveLoot)
        return nullptr;
    std::vector<Loot> loot = GetLoot(lootListAlias);
    if (breakIfEmpty && loot.empty())
        return nullptr;
    constexpr int Row = 5;
    // Rounds the cells up to full rows of 5: 5 entries give 4 / 5 * 5 + 5 = 5 cells, 6 give 10.
    // Empty loot still gets one row, since -1 / 5 is 0 for an int; without the cast the unsigned
    // size would wrap around.
    ContainerModel& container = Repository().AddContainer<ContainerModel>((int(loot.size()) - 1) / Row * Row + Row, ContainerType::External);
    FillContainer(container, loot, analitycsDescription);
    // The stage is told only after the container is filled, and only of one that went into the
    // saved repository.
    if (Ref<places::KeepableStageManager> stage = Game().GetStage<places::KeepableStageManager>(); stage && UseSaveableRepository)
        stage->OnContainerCreated(container.UUID());
    return container;
}

void LootManager::FillContainer(ContainerModel& container, const std::vector<Loot>& lootList, const std::string& analitycsDescription)
{
    const auto& items = The<ItemsDatabase>().Items();
    ActorPropertyContainer& properties = The<PlayerManager>().Properties();
    for (const Loot& loot : lootList)
    {
        auto item = items.find(loot.ItemId);
        // Asked anew for each entry, because the item made in the round before has taken its cell.
        // A negative number means that none is free.
        int cell = container.GetEmptyCell();
        if (item == items.end() || cell < 0)
        {
            LogWarning(Format("loot is left out: {0} {1}", loot.ItemId, cell < 0 ? "finds no room" : "is nothing that the game knows"));
            continue;
        }
        const ItemAsset& asset = *item->second;
        // The player's properties can change the drawn amount. The filter names the item and says
        // that it comes from loot, so bonuses can be bound to either.
        int amount = PropertyUtils::RequestGeatheringExtraChanseAmount(loot.Amount, properties,
            {{PropertyFilterKey::RESOURCE_ID, loot.ItemId}, {PropertyFilterKey::ITEM_SOURCE_LOOT, true}});
        // One entry fills one cell at most. With a stack size of 10, an amount of 12 becomes 10
        // and the other 2 are dropped, not put into the next cell.
        ItemPtr made = container.InstantiateItem(cell, asset, std::clamp(amount, 0, asset.GetStackSize()), loot.Durability);
        services::AnalyticsHelper::Inventory::item_generated(asset.GetElementName(), made->Amount(), analitycsDescription, world::SceneNameHere());
    }
}

}

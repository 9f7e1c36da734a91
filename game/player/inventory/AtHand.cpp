/*
 * Answers what the player can use where he stands, what he lacks for a list of ingredients, and
 * which tool he would need. One test, IsAtHome, decides for counting, for spending and for the
 * list of bags whether the storage boxes take part, so the three agree. Everything is read through
 * the current game's Inventory, which must have been constructed before.
 */
#include "game/player/inventory/AtHand.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/world/Here.h"

namespace player {

// The night stage counts as home too, so the boxes are within reach there.
static bool IsAtHome() { return world::IsIn(world::StageType::Home) || world::IsIn(world::StageType::Night); }

std::vector<Ref<ContainerModel>> BagsAtHand()
{
    const Inventory& things = *core::Game().Inventory;
    // The order is that in which the bags are filled, so the boxes have to be added before the
    // belt.
    std::vector<Ref<ContainerModel>> bags = {things.Backpack(), &things.Pockets()};
    if (IsAtHome())
        std::ranges::copy_if(things.PermanentRepository().GetContainers(), std::back_inserter(bags), [](const Ref<ContainerModel>& each) { return each->Type() == ContainerType::Storage; });
    bags.push_back(things.Belt());
    // Backpack and Belt give null when none is worn; callers get only real containers.
    std::erase(bags, nullptr);
    return bags;
}
static int Count(int itemId, bool inBoxesToo)
{
    const Inventory& things = *core::Game().Inventory;
    auto is = [itemId](const InventoryItem& item) { return item.ItemAsset().GetId() == itemId; };
    constexpr ContainerType own[] = {ContainerType::PlayerProperty};
    int count = 0;
    // Both searches cover what the player carries; FindItemsInAllStorages adds the boxes. Amounts
    // are summed, so stacks of 20 and 5 count as 25.
    for (const ItemPtr& item : inBoxesToo ? things.FindItemsInAllStorages(is) : things.FindItems(is, own))
        count += item->Amount();
    return count;
}
int CountAtHand(int itemId) { return Count(itemId, IsAtHome()); }
static std::vector<Ingredient> Missing(std::vector<Ingredient> needed, bool inBoxesToo)
{
    // `needed` is a copy and is turned into the shortfall: 10 needed and 4 there leaves 6, while 3
    // needed and 5 there gives -2, and that entry is dropped below.
    for (Ingredient& one : needed)
        one.Count -= Count(one.Item->GetId(), inBoxesToo);
    std::erase_if(needed, [](const Ingredient& one) { return one.Count <= 0; });
    return needed;
}
std::vector<Ingredient> MissingAtHand(std::vector<Ingredient> needed) { return Missing(std::move(needed), IsAtHome()); }
std::vector<Ingredient> MissingOwned(std::vector<Ingredient> needed) { return Missing(std::move(needed), true); }
void SpendAtHand(std::span<const Ingredient> resources)
{
    Inventory& things = *core::Game().Inventory;
    // The same choice as in MissingAtHand, so that what was counted there is also what is drawn on
    // here.
    IsAtHome() ? things.WithdrawResourcesInAllStorage(resources) : things.WithdrawResources(resources);
}

const ToolItemAsset* WeakestTool(const std::function<bool(const ToolItemAsset&)>& willDo)
{
    const ToolItemAsset* weakest = nullptr;
    // The strict comparison keeps the first tool found among those of the lowest tier. The result
    // belongs to the database and isn't the caller's to delete.
    for (const auto& [id, asset] : The<ItemsDatabase>().Items())
        if (auto* tool = dynamic_cast<const ToolItemAsset*>(asset); tool && willDo(*tool) && (!weakest || tool->GetTier() < weakest->GetTier()))
            weakest = tool;
    return weakest;
}
const ToolItemAsset* MissingToolFor(const ItemAsset& resource)
{
    auto worksOnIt = [&resource](const ToolItemAsset& tool) { return tool.WorksOn(resource.GetId()); };
    auto isOne = [&](const InventoryItem& item) {
        auto* tool = dynamic_cast<const ToolItemAsset*>(&item.ItemAsset());
        return tool && worksOnIt(*tool);
    };
    // Null has two meanings here: the player has a tool for it, or no tool in the game works on
    // it. `isOne` looks only at the asset, so durability plays no part.
    return core::Game().Inventory->FindItemsInAllStorages(isOne).empty() ? WeakestTool(worksOnIt) : nullptr;
}

}

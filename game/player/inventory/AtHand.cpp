#include "game/player/inventory/AtHand.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/world/HomeStageManager.h"
#include <set>

namespace player {

static bool IsAtHome() { return bool(core::Game().GetStage<world::HomeStageManagerBase>()); }

static std::vector<ContainerModel*> BoxesAtHand()
{
    std::vector<ContainerModel*> boxes;
    if (IsAtHome())
        for (const Ref<ContainerModel>& box : core::Game().Inventory->PermanentRepository().GetContainers())
            if (box->Type() == ContainerType::Storage)
                boxes.push_back(box.Get());
    return boxes;
}
static std::vector<ItemPtr> Find(int itemId, bool inBoxesToo)
{
    const Inventory& things = *core::Game().Inventory;
    auto is = [itemId](const InventoryItem& item) { return item.ItemAsset().GetId() == itemId; };
    constexpr ContainerType own[] = {ContainerType::PlayerProperty};
    return inBoxesToo ? things.FindItemsInAllStorages(is) : things.FindItems(is, own);
}
static int Count(int itemId, bool inBoxesToo)
{
    int count = 0;
    for (const ItemPtr& item : Find(itemId, inBoxesToo))
        count += item->Amount();
    return count;
}
int CountAtHand(int itemId) { return Count(itemId, IsAtHome()); }
int CountCarried(int itemId) { return Count(itemId, false); }
int CountOwned(int itemId) { return Count(itemId, true); }
static std::vector<Ingredient> Without(int (*count)(int itemId), std::vector<Ingredient> needed)
{
    for (Ingredient& one : needed)
        one.Count -= count(one.Item->GetId());
    std::erase_if(needed, [](const Ingredient& one) { return one.Count <= 0; });
    return needed;
}
std::vector<Ingredient> MissingAtHand(std::vector<Ingredient> needed) { return Without(CountAtHand, std::move(needed)); }
std::vector<Ingredient> MissingOwned(std::vector<Ingredient> needed) { return Without(CountOwned, std::move(needed)); }
void SpendAtHand(std::span<const Ingredient> resources)
{
    Inventory& things = *core::Game().Inventory;
    IsAtHome() ? things.WithdrawResourcesInAllStorage(resources) : things.WithdrawResources(resources);
}
bool HasRoomAtHand(std::span<const Ingredient> things)
{
    std::set<std::pair<ContainerModel*, int>> taken;
    for (const auto& [asset, count] : things)
    {
        int left = count;
        std::vector<ContainerModel*> places = core::Game().Inventory->GetInventoryContainers(asset, false);
        std::ranges::copy(BoxesAtHand(), std::back_inserter(places));
        for (ContainerModel* place : places)
            for (int cell : place->GetSuitableCells(*asset))
                if (left > 0 && taken.emplace(place, cell).second)
                    left -= place->GetItemStackSize(*asset) - (*place)[cell]->Amount();
        if (left > 0)
            return false;
    }
    return true;
}
bool HasRoomInBox(const ItemAsset& asset)
{
    return std::ranges::any_of(BoxesAtHand(), [&asset](const ContainerModel* box) { return !box->GetSuitableCells(asset).empty(); });
}
int GiveAtHand(const ItemAsset& asset, int count)
{
    count = core::Game().Inventory->InstantiateItem(asset, count, 1, true);
    for (ContainerModel* box : BoxesAtHand())
        box->InstantiateItem(asset, count, 1);
    return count;
}
const char* WhyNoRoomFor(const ContainerModel& box) { return box.Type() == ContainerType::Corp ? "notify.ui.no_space_lost" : "notify.ui.no_space"; }
bool HasRoomToMake(const ItemAsset& made, int amount, std::span<const Ingredient>)
{
    int room = 0;
    return core::Game().Inventory->IsSpaceContains(made, amount, room, false, true);
}
int MoveAtHand(const ItemAsset& asset, ContainerModel& to, int cellId)
{
    const Inventory& things = *core::Game().Inventory;
    std::vector<ContainerModel*> places{&things.Pockets(), things.Backpack().Get()};
    std::ranges::copy(BoxesAtHand(), std::back_inserter(places));
    places.push_back(things.Belt().Get());               // what he wants at hand stays there as long as there is more
    std::erase(places, nullptr);
    int moved = 0;
    for (ContainerModel* from : places)
        for (int cell = 0; cell < from->Size(); cell++)
            if (&(*from)[cell]->ItemAsset() == &asset && to.IsCellSuitable(asset, cellId))
                moved += std::max(0, to.Swap(cellId, *from, cell));
    return moved;
}

const ToolItemAsset* WeakestToolFor(const ItemAsset& resource)
{
    const ToolItemAsset* weakest = nullptr;
    for (const auto& [id, asset] : The<ItemsDatabase>().Items())
        if (auto* tool = dynamic_cast<const ToolItemAsset*>(asset); tool && tool->WorksOn(resource.GetId()) && (!weakest || tool->GetTier() < weakest->GetTier()))
            weakest = tool;
    return weakest;
}
const ToolItemAsset* MissingToolFor(const ItemAsset& resource)
{
    auto isOne = [&resource](const InventoryItem& item) {
        auto* tool = dynamic_cast<const ToolItemAsset*>(&item.ItemAsset());
        return tool && tool->WorksOn(resource.GetId());
    };
    return core::Game().Inventory->FindItemsInAllStorages(isOne).empty() ? WeakestToolFor(resource) : nullptr;
}

}

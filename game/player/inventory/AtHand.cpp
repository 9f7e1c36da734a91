#include "game/player/inventory/AtHand.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/world/HomeStageManager.h"

namespace player {

static bool IsAtHome() { return bool(core::Game().GetStage<world::HomeStageManagerBase>()); }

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
std::vector<Ingredient> MissingAtHand(std::vector<Ingredient> needed)
{
    for (Ingredient& one : needed)
        one.Count -= CountAtHand(one.Item->GetId());
    std::erase_if(needed, [](const Ingredient& one) { return one.Count <= 0; });
    return needed;
}
void SpendAtHand(std::span<const Ingredient> resources)
{
    Inventory& things = *core::Game().Inventory;
    IsAtHome() ? things.WithdrawResourcesInAllStorage(resources) : things.WithdrawResources(resources);
}
const char* WhyNoRoomFor(const ContainerModel& box) { return box.Type() == ContainerType::Corp ? "notify.ui.no_space_lost" : "notify.ui.no_space"; }
// The smallest stacks are spent first.
static bool IsAnyCellFreed(std::span<ContainerModel* const> places, const Ingredient& part)
{
    auto liesIn = [](const ItemPtr& item) {
        return [&item](const ContainerModel* place) {
            for (int cell = 0; cell < place->Size(); cell++)
                if ((*place)[cell] == item)
                    return true;
            return false;
        };
    };
    std::vector<ItemPtr> stacks = Find(part.Item->GetId(), IsAtHome());
    std::ranges::stable_sort(stacks, {}, [](const ItemPtr& stack) { return stack->Amount(); });
    int left = part.Count;
    for (const ItemPtr& stack : stacks)
        if (left -= stack->Amount(); left < 0)
            return false;
        else if (std::ranges::any_of(places, liesIn(stack)))
            return true;
    return false;
}
bool HasRoomToMake(const ItemAsset& made, int amount, std::span<const Ingredient> parts)
{
    const Inventory& things = *core::Game().Inventory;
    int room = 0;
    if (things.IsSpaceContains(made, amount, room, false, true))
        return true;
    const std::vector<ContainerModel*> places = things.GetInventoryContainers(&made, false);
    return std::ranges::any_of(parts, [&](const Ingredient& part) { return IsAnyCellFreed(places, part); });
}
int MoveAtHand(const ItemAsset& asset, ContainerModel& to, int cellId)
{
    const Inventory& things = *core::Game().Inventory;
    std::vector<ContainerModel*> places{&things.Pockets(), things.Backpack().Get(), things.Belt().Get()};
    if (IsAtHome())
        for (const Ref<ContainerModel>& box : things.PermanentRepository().GetContainers())
            if (box->Type() == ContainerType::Storage)
                places.push_back(box.Get());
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

}

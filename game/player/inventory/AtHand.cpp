#include "game/player/inventory/AtHand.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/world/HomeStageManager.h"

namespace player {

static bool IsAtHome() { return bool(core::Game().GetStage<world::HomeStageManagerBase>()); }

static int Count(int itemId, bool inBoxesToo)
{
    const Inventory& things = *core::Game().Inventory;
    auto is = [itemId](const InventoryItem& item) { return item.ItemAsset().GetId() == itemId; };
    constexpr ContainerType own[] = {ContainerType::PlayerProperty};
    int count = 0;
    for (const ItemPtr& item : inBoxesToo ? things.FindItemsInAllStorages(is) : things.FindItems(is, own))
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

}

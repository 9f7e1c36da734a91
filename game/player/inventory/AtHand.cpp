#include "game/player/inventory/AtHand.h"
#include "game/core/CurrentGame.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/world/HomeStageManager.h"

namespace player {

static bool IsAtHome() { return bool(core::Game().GetStage<world::HomeStageManagerBase>()); }

int CountAtHand(int itemId)
{
    const Inventory& things = *core::Game().Inventory;
    auto is = [itemId](const InventoryItem& item) { return item.ItemAsset().GetId() == itemId; };
    constexpr ContainerType own[] = {ContainerType::PlayerProperty};
    int count = 0;
    for (const ItemPtr& item : IsAtHome() ? things.FindItemsInAllStorages(is) : things.FindItems(is, own))
        count += item->Amount();
    return count;
}
void SpendAtHand(std::span<const Ingredient> resources)
{
    Inventory& things = *core::Game().Inventory;
    IsAtHome() ? things.WithdrawResourcesInAllStorage(resources) : things.WithdrawResources(resources);
}

}

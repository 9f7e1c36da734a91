/*
 * Lets others read and destroy the saved containers of the current inventory. Nothing is kept
 * here: the inventory is fetched anew at each call, so without one the list is empty and orders to
 * destroy do nothing.
 */
#include "game/player/inventory/PlayerContainers.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"

namespace player {

// Returned by value, so that the loops below run over a list of their own even if Destroy changes
// the one in the repository.
static std::vector<Ref<ContainerModel>> All()
{
    Ref<Inventory> inventory = core::Game().Inventory;
    return inventory ? inventory->PermanentRepository().GetContainers() : std::vector<Ref<ContainerModel>>();
}
std::vector<services::ContainerModel> PlayerContainers::GetContainers() const
{
    std::vector<services::ContainerModel> containers;
    for (const Ref<ContainerModel>& container : All())
    {
        services::ContainerModel& copy = containers.emplace_back(container->UUID());
        copy.Type = container->Type();
        for (const ItemPtr& item : container->GetItems())
            copy.Slots.push_back({item->ItemAsset().GetId(), item->Amount()});
    }
    return containers;
}
// An unknown id is passed over silently.
void PlayerContainers::DestroyContainer(const Guid& uuid)
{
    if (Ref<Inventory> inventory = core::Game().Inventory)
        if (Ref<ContainerModel> container = inventory->GetContainer(uuid))
            container->Destroy();
}
void PlayerContainers::DestroyContainers(save::ContainerType type)
{
    for (const Ref<ContainerModel>& container : All())
        if (container->Type() == type)
            container->Destroy();
}

}

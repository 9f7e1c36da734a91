/*
 * Ties a thing's model to its container, which is found or made by uuid while the element is
 * constructed and then held by it. Loot comes from the loot manager's reserved containers, lasting
 * ones from the inventory's permanent repository. A lasting one can also be destroyed through its
 * element, which holds none afterwards.
 */
#include "game/interaction/ThingElements.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/loot/LootManager.h"

namespace interaction {

using player::ContainerModel;

ContainerInteractionModelElement::ContainerInteractionModelElement(const Guid& uuid, Ref<player::ContainerModel> container, const std::string& nameKey, bool hideIfEmpty)
    : uuid(uuid), container(container), hideIfEmpty(hideIfEmpty)
{
    // The lookup may have found nothing, and the element then stays without a container. Otherwise
    // the key replaces whatever name the container had.
    if (container)
        container->NameKey = nameKey;
}
ReservableContainerInteractionModelElement::ReservableContainerInteractionModelElement(const Guid& uuid, const std::string& nameKey, bool hideIfEmpty)
    : ContainerInteractionModelElement(uuid, core::Game().LootManager().GetReservedContainer(uuid), nameKey, hideIfEmpty) {}

static player::IItemsRepository& Kept() { return core::Game().Inventory->PermanentRepository(); }
// Finds the saved container, or makes it. One that was saved with fewer cells than `size` gets the rest.
static Ref<ContainerModel> FindOrMake(const Guid& uuid, int size, save::ContainerType type)
{
    Ref<ContainerModel> known = Kept().GetContainer<ContainerModel>(uuid);
    // It only grows: with 12 cells saved and a size of 20, 8 are added; with 20 saved and a size
    // of 12, it keeps all 20.
    if (known && known->Size() < size)
        Kept().Expand(*known, size - known->Size());
    return known ? known : Ref<ContainerModel>(Kept().AddContainer<ContainerModel>(uuid, size, type));
}
PermanentContainerInteractionModelElement::PermanentContainerInteractionModelElement(const Guid& uuid, const std::string& nameKey)
    : ContainerInteractionModelElement(uuid, Kept().GetContainer<ContainerModel>(uuid), nameKey, false) {}
PermanentContainerInteractionModelElement::PermanentContainerInteractionModelElement(const Guid& uuid, int size, save::ContainerType type, const std::string& nameKey)
    : ContainerInteractionModelElement(uuid, FindOrMake(uuid, size, type), nameKey, false) {}
bool PermanentContainerInteractionModelElement::CanBeRemoved() const { return !Container() || Container()->IsEmpty(); }
void PermanentContainerInteractionModelElement::RemoveContainer()
{
    // Looked up afresh by uuid, so one that has already left the repository is skipped.
    if (Ref<ContainerModel> container = Kept().GetContainer<ContainerModel>(UUID()))
        container->Destroy();
    // From here on Container() gives null and CanBeRemoved() is true.
    Forget();
}

}

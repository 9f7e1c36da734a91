#include "game/interaction/ThingElements.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/BrickBase.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/loot/LootManager.h"

namespace interaction {

ContainerInteractionModelElement::ContainerInteractionModelElement(const Guid& uuid, Ref<player::ContainerModel> container, const std::string& nameKey, bool hideIfEmpty)
    : uuid(uuid), container(container), hideIfEmpty(hideIfEmpty)
{
    if (container)
        container->NameKey = nameKey;
}
ReservableContainerInteractionModelElement::ReservableContainerInteractionModelElement(const Guid& uuid, const std::string& nameKey, bool hideIfEmpty)
    : ContainerInteractionModelElement(uuid, core::Game().LootManager().GetReservedContainer(uuid), nameKey, hideIfEmpty) {}

ConstructionInteractionModelElementBase::ConstructionInteractionModelElementBase(int id, const Guid& uuid, Ref<BrickBase> brick) : uuid(uuid), brick(brick)
{
    brick->Asset = The<player::ItemsDatabase>().Buildings().at(id);
}

}

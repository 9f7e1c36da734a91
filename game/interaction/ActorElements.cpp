/*
 * Fills a raider's equipment from the pieces drawn for him. The constructor in the header first
 * makes a container in the temporary repository with one cell per piece, then puts the pieces in
 * one after another.
 */
#include "game/interaction/ActorElements.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/equipment/FakeEquipment.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"

namespace interaction {

// A container needs at least one cell, also that of a raider who has nothing.
player::IEquipment& CharacterEquipmentInteractionModelElement::MakeEquipment(const std::string& name, int size)
{
    auto& made = core::Game().Inventory->TemporaryRepository().AddContainer<player::FakeEquipment>(std::max(1, size), player::ContainerType::None);
    made.NameKey = name;
    return made;
}
void CharacterEquipmentInteractionModelElement::Put(int itemId, int amount, float durability)
{
    // Each piece takes the next empty cell, so three pieces fill the three cells they were counted
    // for. The item's id must be in the database.
    Ref<player::ContainerModel> container = Container();
    container->InstantiateItem(container->GetEmptyCell(), *The<player::ItemsDatabase>().Items().at(itemId), amount, durability);
}

// None when the equipment is not a container as well.
Ref<player::ContainerModel> CharacterEquipmentInteractionModelElement::Container() const { return dynamic_cast<player::ContainerModel*>(equipment.Get()); }

}

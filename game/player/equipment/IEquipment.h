#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/ItemKinds.h"

namespace player {

class ActorPropertyContainer;
class WeaponItemAsset;

// What somebody wears and holds.
struct IEquipment
{
    virtual ~IEquipment() = default;

    // Raised with the new item in a slot, or with the empty item.
    Event<EquipmentSlot, InventoryItem&> OnEquipmentChangedEvent;
    virtual ItemPtr operator[](EquipmentSlot slot) const = 0;
    virtual int Size() const = 0;
    // The bare hands when there is no weapon.
    virtual const WeaponItemAsset& WeaponAsset() const = 0;
    // Sets whose strength, armour and health depend on the equipment; empty: nobody's.
    virtual void SetActorPropertyContainer(ActorPropertyContainer* container) = 0;
};

}

#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/ItemKinds.h"

namespace player {

class ActorPropertyContainer;
class WeaponItemAsset;

// What somebody wears and holds, as those need it who draw it.
struct IEquipment
{
    virtual ~IEquipment() = default;

    // Something else is there now; the empty one when nothing is.
    Event<EquipmentSlot, InventoryItem&> OnEquipmentChangedEvent;
    virtual ItemPtr operator[](EquipmentSlot slot) const = 0;
    virtual int Size() const = 0;
    // Without a weapon it is the fist.
    virtual const WeaponItemAsset& WeaponAsset() const = 0;
    // Whose strength, armour and health follow from it; empty: nobody's.
    virtual void SetActorPropertyContainer(ActorPropertyContainer* container) = 0;
};

}

#pragma once
#include "game/player/equipment/IEquipment.h"

namespace player { struct IAmmoItemInspector; }

namespace actors {

// Shows the player how much ammunition he has for his weapon.
class AmmoController : public Mortal
{
public:
    AmmoController(Ref<player::IEquipment> equipment, Ref<player::IAmmoItemInspector> ammoInspector);

    const player::WeaponItemAsset& WeaponAsset() const { return *_weaponAsset; }
    void SetWeaponAsset(const player::WeaponItemAsset& value);
    void UpdateCounter();

private:
    // Without an item, or with one that is no weapon, takes the fists.
    void SetWeapon(const player::InventoryItem* item);
    void OnEquipmentChanged(player::EquipmentSlot slot, player::InventoryItem& item);

    const player::WeaponItemAsset* _weaponAsset = nullptr;
    Ref<player::IAmmoItemInspector> _ammoInspector;
    Ref<player::IEquipment> _equipment;
};

}

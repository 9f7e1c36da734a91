#pragma once
#include "game/player/equipment/IEquipment.h"

namespace player { struct IAmmoItemInspector; }

namespace actors {

// Shows the player how much there is to shoot.
class AmmoController : public Mortal
{
public:
    AmmoController(Ref<player::IEquipment> equipment, Ref<player::IAmmoItemInspector> ammoInspector);

    const player::WeaponItemAsset& WeaponAsset() const { return *_weaponAsset; }
    void SetWeaponAsset(const player::WeaponItemAsset& value);
    void UpdateCounter();

private:
    // None: the fists.
    void SetWeapon(const player::InventoryItem* item);
    void OnEquipmentChanged(player::EquipmentSlot slot, player::InventoryItem& item);

    const player::WeaponItemAsset* _weaponAsset = nullptr;
    Ref<player::IAmmoItemInspector> _ammoInspector;
    Ref<player::IEquipment> _equipment;
};

}

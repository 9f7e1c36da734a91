/*
 * Keeps the ammunition counter in step with the weapon slot. A change of weapon picks its asset,
 * or that of the fists, hands its ammunition to the inspector and redraws the counter; a change of
 * the inspector's content only redraws it. The constructor ends by setting the weapon, so that
 * _weaponAsset points to an asset by the time others ask for it.
 */
#include "game/actors/props/AmmoController.h"
#include "game/actors/hud/AmmoCounterController.h"
#include "game/core/Dependency.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/ui/UIManager.h"

namespace actors {

AmmoController::AmmoController(Ref<player::IEquipment> equipment, Ref<player::IAmmoItemInspector> ammoInspector) : _ammoInspector(ammoInspector), _equipment(equipment)
{
    _ammoInspector->ContentChangedEvent.Add(this, &AmmoController::UpdateCounter);
    _equipment->OnEquipmentChangedEvent.Add(this, &AmmoController::OnEquipmentChanged);
    SetWeapon((*_equipment)[player::EquipmentSlot::Weapon].get());
}

void AmmoController::OnEquipmentChanged(player::EquipmentSlot slot, player::InventoryItem& item)
{
    if (slot == player::EquipmentSlot::Weapon)
        SetWeapon(&item);
}
void AmmoController::SetWeapon(const player::InventoryItem* item)
{
    auto* weapon = item ? dynamic_cast<const player::WeaponItemAsset*>(&item->ItemAsset()) : nullptr;
    SetWeaponAsset(weapon ? *weapon : player::Inventory::FistItemAsset());
}
void AmmoController::SetWeaponAsset(const player::WeaponItemAsset& value)
{
    _weaponAsset = &value;
    // The inspector has to know the new ammunition before UpdateCounter asks for the amount, or
    // the number would belong to the previous weapon.
    _ammoInspector->SetAmmoAsset(value.AmmoAsset());
    UpdateCounter();
}
void AmmoController::UpdateCounter()
{
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    Ref<AmmoCounterController> counter = interface ? interface->AmmoCounter : nullptr;
    if (!counter)
        return;
    counter.Object().SetActive(_weaponAsset->IsAmmoRequired());
    if (!_weaponAsset->IsAmmoRequired())
        return;
    counter->SetIcon(_weaponAsset->AmmoAsset().GetSprite());
    counter->SetCountText(std::to_string(_ammoInspector->GetAmount()));
}

}

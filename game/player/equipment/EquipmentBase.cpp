/*
 * Turns what is worn into modifiers on the owner's properties and takes them back. SetItem is the
 * centre: it unequips the old item, stores the new one and equips that, and the two hooks add or
 * remove the modifiers. Each modifier has the item's asset as its source, by which it is found
 * again for removal. Without an owner the hooks do nothing, and SetActorPropertyContainer catches
 * up later for items that are already worn.
 */
#include "game/player/equipment/Equipment.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/numbers/ActorProperty.h"

namespace player {

using enum ActorPropertyType;
using core::ActorActionInfo;

// ---------------------------------------------------------------- the owner's properties

static void AddArmour(ActorPropertyContainer& owner, EquipmentSlot slot, const ItemAsset& asset)
{
    auto* armour = dynamic_cast<const EquipmentItemAsset*>(&asset);
    if (!armour)
        return;
    auto add = [&](ActorPropertyType type, float value) {
        owner[type].AddModifier(std::make_shared<ActorPropertyModifier>(value, &asset, ModifierFilters{{PropertyFilterKey::EQUIPMENT_SLOT, {slot}}}));
    };
    add(ArmorValue, armour->Armor());
    add(HealthMaxValue, float(armour->AddHealth()));
}
static void AddWeapon(ActorPropertyContainer& owner, const WeaponItemAsset& weapon)
{
    const ItemAsset* source = &weapon;
    // Values come from `like`, but source and item id are always those of the weapon in hand. So a
    // firearm can borrow the fist's values, and one removal by source clears both sets.
    auto strikes = [&](const WeaponItemAsset& like, float power, bool isMele) {
        const ActorActionInfo& attack = like.AttackAction();
        const std::pair<ActorPropertyType, float> values[]{
            {DamagePower, power}, {DamagePowerScatterFactor, like.PowerScatter()}, {CriticalHitChance, attack.CritChance},
            {CriticalHitPowerFactor, attack.CritFactor}, {ActionSpeedFactor, attack.Interval}, {AttackActionDistanceValue, attack.Distance}};
        for (auto [type, value] : values)
            owner[type].AddModifier(std::make_shared<ActorPropertyModifier>(value, source, ModifierFilters{{PropertyFilterKey::ITEM_ID, {weapon.GetId()}}, {PropertyFilterKey::IS_MELE, {isMele}}}));
    };
    // A weapon that needs ammunition gets this set with IS_MELE false and the one below with true;
    // GetWeaponFilter picks between them by HasAmmo. With a fist power of 4 and a MeleFactor of
    // 1.5 the club has 6.
    strikes(weapon, weapon.Power(), !weapon.IsAmmoRequired());
    if (weapon.IsAmmoRequired()) // without ammunition it is a club
        strikes(Inventory::FistItemAsset(), Inventory::FistItemAsset().Power() * weapon.MeleFactor(), true);
    owner[StealthDamageFactor].AddModifier(std::make_shared<ActorPropertyModifier>(weapon.StealthDamageFactor(), source, ModifierFilters{{PropertyFilterKey::ITEM_ID, {weapon.GetId()}}}));
}
static void Remove(ActorPropertyContainer& owner, const ItemAsset& source, std::initializer_list<ActorPropertyType> from)
{
    for (ActorPropertyType type : from)
        owner[type].RemoveModifiers(&source);
}

// Equipping and unequipping both go through here, so for an empty slot the fist is the source in
// both, and its modifiers are found again.
static const WeaponItemAsset& WeaponOrFist(const InventoryItem& item)
{
    auto* weapon = dynamic_cast<const WeaponItemAsset*>(&item.ItemAsset());
    return weapon ? *weapon : Inventory::FistItemAsset();
}
void EquipmentBase::OnItemEquiped(EquipmentSlot slot, InventoryItem& item)
{
    if (!_propertyContainer)
        return;
    if (slot == EquipmentSlot::Weapon)
        AddWeapon(*_propertyContainer, WeaponOrFist(item));
    else if (slot < EquipmentSlot::Weapon)
        AddArmour(*_propertyContainer, slot, item.ItemAsset());
}
void EquipmentBase::OnItemUnequiped(EquipmentSlot slot, InventoryItem& item)
{
    if (!_propertyContainer)
        return;
    // The list must name every property that AddWeapon touches. One that is missing here would
    // keep its modifier after the weapon is gone.
    if (slot == EquipmentSlot::Weapon)
        Remove(*_propertyContainer, WeaponOrFist(item), {DamagePower, DamagePowerScatterFactor, CriticalHitChance, CriticalHitPowerFactor, StealthDamageFactor, ActionSpeedFactor, AttackActionDistanceValue});
    else if (slot < EquipmentSlot::Weapon)
        Remove(*_propertyContainer, item.ItemAsset(), {ArmorValue, HealthMaxValue});
}
void EquipmentBase::SetActorPropertyContainer(ActorPropertyContainer* container)
{
    using enum EquipmentSlot;
    // A new owner must be known before the loop, since the hooks write to it. With null the old
    // one stays until the loop has removed the modifiers from it, and is cleared at the end.
    if (container)
        _propertyContainer = container;
    for (EquipmentSlot slot : {Head, Body, Legs, Feet, Weapon})
        if (ItemPtr item = (*this)[slot]; slot == Weapon || !item->IsEmpty())
            container ? EquipmentBase::OnItemEquiped(slot, *item) : EquipmentBase::OnItemUnequiped(slot, *item);
    _propertyContainer = container;
}

// ---------------------------------------------------------------- what is worn

void EquipmentBase::SetItem(EquipmentSlot slot, const ItemPtr& item)
{
    int cell = GetCell(slot);
    ItemPtr old = ContainerModel::operator[](cell);
    if (old == item)
        return;
    // The weapon's slot is handled even when empty, so that the fist's modifiers go when a weapon
    // comes, and return when it leaves.
    if (slot == EquipmentSlot::Weapon || !old->IsEmpty())
        OnItemUnequiped(slot, *old);
    // The class name prevents a virtual call, which would lead into the derived SetItem and from
    // there back here.
    ContainerModel::SetItem(cell, item);
    if (slot == EquipmentSlot::Weapon || !IsCellEmpty(cell))
        OnItemEquiped(slot, *ContainerModel::operator[](cell));
}
const WeaponItemAsset& EquipmentBase::WeaponAsset() const { return WeaponOrFist(*(*this)[EquipmentSlot::Weapon]); }
PropertyFilterSet EquipmentBase::GetWeaponFilter(const IAmmoItemInspector& ammoItemInspector) const
{
    return {{PropertyFilterKey::ITEM_ID, WeaponAsset().GetId()}, {PropertyFilterKey::IS_MELE, !ammoItemInspector.HasAmmo()}};
}

}

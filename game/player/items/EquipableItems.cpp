/*
 * Turns the game's data for weapons, tools, armour and containers into action numbers, slots and
 * mesh names. Power ranges are worked out once, when an asset is constructed, and just read later.
 * A tool is built as a weapon first and then takes on the tool's own model.
 */
#include "game/player/items/EquipableItems.h"
#include "engine/base/Numbers.h"
#include "game/core/settings/PlayerGender.h"

namespace player {

using core::PlayerGender;

static core::ActorActionInfo Strike(const config::BaseCriticalAttack& attack)
{
    // Damage 20 with factors 0.8 and 1.2 gives a power of 16 to 24; a critical chance of 25
    // becomes 0.25.
    return {.PowerMin = RoundToInt(attack.damage * attack.minFactor), .PowerMax = RoundToInt(attack.damage * attack.maxFactor),
            .CritChance = attack.criticalChance * 0.01f, .CritFactor = attack.criticalFactorBase, .Priority = 50,
            .Distance = attack.distance, .Interval = attack.baseTime, .Noise = attack.noise};
}
static core::ActorActionInfo Work(const config::PowerModel& power)
{
    return {.PowerMin = RoundToInt(power.basePower * power.minFactor), .PowerMax = RoundToInt(power.basePower * power.maxFactor),
            .Distance = power.distance, .Interval = power.baseTime, .Noise = power.noise};
}

WeaponItemAsset::WeaponItemAsset(const config::WeaponModel& model)
    : EquipableItemAsset(&model), _model(model), attackAction(Strike(model.attack)), ammoAsset(model.Ammo) {}

// The attack of a tool that is no weapon does no harm.
static const config::WeaponModel blunt;
ToolItemAsset::ToolItemAsset(const config::ToolModel& model) : WeaponItemAsset(model.Attack ? *model.Attack : blunt), _item(model), workActionInfo(Work(model.action))
{
    // The weapon's constructor has stored the model of the attack here; without this line, id and
    // names would be read from that.
    itemModel = &model;
}
// Shifts the numbers so that Chop becomes 1, which is Axe.
ToolType ToolItemAsset::ToolType() const { return player::ToolType(int(_item.toolType) - int(config::ToolActionTypes::Chop) + 1); }

// The game's data numbers the slots from 1.
static EquipmentSlot SlotOf(config::EquipmentSlotTypes slot) { return EquipmentSlot(int(slot) - 1); }
// Slot 1 in the data becomes 0, the Head, and 0 becomes -1, None.
EquipmentSlot EquipmentItemAsset::EquipmentSlot() const { return SlotOf(_item.slot); }
// Backpack or Belt; None when the game's data names another slot.
EquipmentSlot ContainerItemAsset::EquipmentSlot() const
{
    using enum player::EquipmentSlot;
    // The enum needs its namespace here because the method of the same name hides it.
    const player::EquipmentSlot slot = SlotOf(_item.slot);
    return slot == Backpack || slot == Belt ? slot : None;
}
const std::string& EquipmentItemAsset::GetMesh(PlayerGender gender) const { return gender == PlayerGender::Female ? _item.femaleMesh : _item.maleMesh; }

}

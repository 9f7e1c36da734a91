/*
 * Describes what can be worn or held: weapons, tools, armour, backpacks and belts. The concrete
 * classes keep a reference to their model in the game's data and read most values from there, so
 * the models must outlive the assets. The numbers of an attack or of work are the exception:
 * constructors work them out and the assets keep them. The slot is asked through the common base;
 * a tool is a weapon as well, so it goes in the weapon slot.
 */
#pragma once
#include "game/core/settings/ActorActionInfo.h"
#include "game/player/items/SimpleItems.h"

namespace core { enum class PlayerGender; }

namespace player {

class EquipableItemAsset : public ItemAsset
{
public:
    using ItemAsset::ItemAsset;
    virtual player::EquipmentSlot EquipmentSlot() const = 0;
};

class WeaponItemAsset : public EquipableItemAsset
{
public:
    explicit WeaponItemAsset(const config::WeaponModel& model);

    player::EquipmentSlot EquipmentSlot() const override { return player::EquipmentSlot::Weapon; }
    // The numbers of its attack.
    const core::ActorActionInfo& AttackAction() const { return attackAction; }
    bool IsAmmoRequired() const { return _model.IsAmmoRequired(); }
    // Its ammunition; only valid when ammunition is required.
    const AmmoItemAsset& AmmoAsset() const { return ammoAsset; }
    float MeleFactor() const { return _model.meleFactor; }
    virtual Ref<SceneObject> Prefab() const { return _model.Prefab; }
    float Power() const { return _model.attack.damage; }
    // The width between the two factors, not an amount of damage: factors 0.8 and 1.2 give 0.4,
    // whatever the damage is.
    float PowerScatter() const { return _model.attack.maxFactor - _model.attack.minFactor; }
    bool HasStealthDamageBonus() const { return _model.IsStealsBonus(); }
    float StealthDamageFactor() const { return _model.attack.criticalFactorStealth; }
    bool HasAEODamage() const { return _model.IsAoe(); }
    float Accuracy() const { return _model.attack.aoeAngle; }

private:
    const config::WeaponModel& _model;
    core::ActorActionInfo attackAction;
    // A separate asset from the one ItemsDatabase makes for the same ammunition, so compare the
    // two by id, not by address.
    AmmoItemAsset ammoAsset;
};

// A weapon that is also a tool. Its id, names and durability are those of the tool.
class ToolItemAsset : public WeaponItemAsset
{
public:
    explicit ToolItemAsset(const config::ToolModel& model);

    Ref<SceneObject> Prefab() const override { return _item.Prefab; }
    player::ToolType ToolType() const;
    // Searches the list one by one; a tool with no target resources works on nothing.
    bool WorksOn(int resource) const { return std::ranges::find(_item.targetResources, resource) != _item.targetResources.end(); }
    // The animation of work with it.
    WorkAnimationType WorkType() const { return WorkAnimationType(_item.toolType); }
    float ExtraChance() const { return _item.extraChance; }
    // The numbers of work with it.
    const core::ActorActionInfo& WorkActionInfo() const { return workActionInfo; }

private:
    // The base class still reads attack values from its weapon model; the tool's own values come
    // from this one.
    const config::ToolModel& _item;
    core::ActorActionInfo workActionInfo;
};

// Armour.
class EquipmentItemAsset : public EquipableItemAsset
{
public:
    explicit EquipmentItemAsset(const config::ArmorModel& model) : EquipableItemAsset(&model), _item(model) {}

    player::EquipmentSlot EquipmentSlot() const override;
    float Armor() const { return float(_item.armor); }
    int AddHealth() const { return _item.addHeals; }
    // The name of the mesh in which it is worn; empty: none.
    const std::string& GetMesh(core::PlayerGender gender) const;

private:
    const config::ArmorModel& _item;
};

// Backpacks and belts.
class ContainerItemAsset : public EquipableItemAsset
{
public:
    explicit ContainerItemAsset(const config::BackpackModel& model) : EquipableItemAsset(&model), _item(model) {}

    player::EquipmentSlot EquipmentSlot() const override;
    int CellsCount() const { return _item.size; }
    Ref<SceneObject> Prefab() const { return _item.Prefab; }

private:
    const config::BackpackModel& _item;
};

}

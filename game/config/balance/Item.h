#pragma once
#include "game/config/balance/Attack.h"
#include "game/config/balance/Element.h"
#include <vector>

// Items: everything that can be held, worn, eaten and used.
namespace shop { class LootboxSettings; }

namespace config {

// 1001 to 9999 can be worn, what is above 10000 can be used.
enum class ItemTypes { None = 0, Resource = 1, Ammo = 2, Special = 3, Armor = 1001, Backpack = 1002, Weapon = 1003, Tool = 1004, Eat = 10001, Trap = 10003, Transmute = 10004 };
enum class EquipmentSlotTypes { None = 0, Head = 1, Body = 2, Legs = 3, Feet = 4, Backpack = 6, Belt = 7 };
enum class ToolActionTypes { None = 0, Chop = 5, Mine = 6 };
enum class CraftPlaceTypes { None, Backpack, Bonfire, WoodBench, StoneBench, ArmorBench, WeaponBench, Furnace, Constructions, Water, WaterBench };
enum class SpecialTypes { None, Money, Lootbox, Blueprint };

struct IItem
{
    virtual ~IItem() = default;
    virtual bool isBreakable() const = 0;
    virtual bool isStackable() const = 0;
    virtual bool isUsable() const = 0;
    virtual bool isEquippable() const = 0;
};

class BaseItemModel : public BaseElementModel, public IItem
{
public:
    int maxDurability = 1;
    int stack = 1;                          // the most in one cell
    ItemTypes itemType = ItemTypes::None;
    ItemQualityTypes quality{};

    explicit BaseItemModel(ItemTypes item = ItemTypes::None, ElementTypes type = ElementTypes::None) : BaseElementModel(type), itemType(item) {}

    bool isBreakable() const override { return maxDurability > 1; }
    bool isStackable() const override { return stack > 1; }
    bool isUsable() const override { return int(itemType) > 10000; }
    bool isEquippable() const override { return int(itemType) >= 1001 && int(itemType) <= 9999; }
    void FindIcon(const SpriteAtlas& sprites) override;
    // Its own picture, or else the one of its regular version.
    Sprite PictureIn(const SpriteAtlas& sprites) const;
};

class AmmoModel : public BaseItemModel
{
public:
    AmmoModel() : BaseItemModel(ItemTypes::Ammo, ElementTypes::Ammo) {}
};

class ResourceModel : public BaseItemModel
{
public:
    ResourceModel() : BaseItemModel(ItemTypes::Resource, ElementTypes::Resource) {}
};

class ArmorModel : public BaseItemModel
{
public:
    int armor = 0, addHeals = 0;            // while it is worn
    EquipmentSlotTypes slot = EquipmentSlotTypes::None;
    std::string femaleMesh, maleMesh;       // names of meshes; empty: none

    ArmorModel() : BaseItemModel(ItemTypes::Armor, ElementTypes::Armor) {}
};

class BackpackModel : public BaseItemModel
{
public:
    EquipmentSlotTypes slot = EquipmentSlotTypes::None;
    int size = 0;                           // cells

    BackpackModel() : BaseItemModel(ItemTypes::Backpack, ElementTypes::Backpack) {}
};

class FoodModel : public BaseItemModel
{
public:
    int heals = 0;
    float hunger = 0, thirst = 0;           // shares of the whole
    int energy = 0;

    FoodModel() : BaseItemModel(ItemTypes::Eat, ElementTypes::Food) {}
};

// Coins, crates and others that never lie in a pocket.
class SpecialModel : public BaseItemModel
{
public:
    SpecialTypes specialType = SpecialTypes::None;
    Ref<shop::LootboxSettings> lootbox;     // its contents; none when it is no box

    SpecialModel() : BaseItemModel(ItemTypes::Special) {}
};

struct IWeapon
{
    virtual ~IWeapon() = default;
    virtual bool IsMelee() const = 0;
    virtual bool IsAmmoRequired() const = 0;
    virtual bool IsAoe() const = 0;
    virtual bool IsStealsBonus() const = 0;
};

class WeaponModel : public BaseItemModel, public IWeapon
{
public:
    BaseCriticalAttack attack;
    float meleFactor = 0;                   // its damage without ammunition, as a factor of that of bare hands
    int deterioration = 0;
    int targetAmmo = 0;                     // 0: needs none
    const AmmoModel* Ammo = nullptr;
    bool hasClipEvent = false;

    WeaponModel() : BaseItemModel(ItemTypes::Weapon, ElementTypes::Weapon) {}

    bool IsMelee() const override { return attack.distance <= 3; }
    bool IsAmmoRequired() const override { return targetAmmo > 0; }
    bool IsAoe() const override { return attack.aoeAngle > 0; }
    bool IsStealsBonus() const override { return attack.criticalFactorStealth > 0; }
    void Init(const ElementIndex& elements) override;
};

class ToolModel : public BaseItemModel
{
public:
    PowerModel action;
    float extraChance = 0;
    ToolActionTypes toolType = ToolActionTypes::None;
    bool hasClipEvent = false;
    std::vector<int> targetResources;       // ids of what it works on
    const WeaponModel* Attack = nullptr;    // the weapon of the same id
    std::vector<const ResourceModel*> Targets;

    ToolModel() : BaseItemModel(ItemTypes::Tool, ElementTypes::Tool) {}
    void Init(const ElementIndex& elements) override;
};

// An item that turns into another one, such as a bottle that is filled or drunk up.
class TransmuteModel : public BaseItemModel
{
public:
    CraftPlaceTypes craftPlace = CraftPlaceTypes::None;
    int targetItem = 0;                     // what it turns into
    int useItem = 0;                        // the drink in a full bottle; 0: none
    const BaseItemModel* Target = nullptr;
    const BaseItemModel* Use = nullptr;

    TransmuteModel() : BaseItemModel(ItemTypes::Transmute, ElementTypes::Transmute) {}
    void Init(const ElementIndex& elements) override;
};

class TrapModel : public BaseItemModel
{
public:
    BaseDebuff attack, debuff;

    TrapModel() : BaseItemModel(ItemTypes::Trap, ElementTypes::Trap) {}
};

// The item in empty cells.
class EmptyItemModel : public BaseItemModel
{
public:
    EmptyItemModel() { quality = ItemQualityTypes::Regular; }
};
class EmptyElementModel : public BaseElementModel {};

}

#pragma once
#include "game/core/settings/ActorActionInfo.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/items/use/IOnUseBehaviour.h"
#include "game/player/numbers/PropertyFilterSet.h"

namespace player {

class InteractableItemAsset : public ItemAsset
{
public:
    using ItemAsset::ItemAsset;
};

// Food, drink and medicine.
class ConsumableItemAsset : public InteractableItemAsset
{
public:
    explicit ConsumableItemAsset(const config::FoodModel& model);

    bool IsNeeded() const override;
    int HealthRestore() const { return _item.heals; }
    float HungerRestore() const { return _item.hunger; }
    float ThirstRestore() const { return _item.thirst; }
    int EnergyRestore() const { return _item.energy; }

    std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const override;
    void OnUse(InventoryItem& item) const override;

private:
    const config::FoodModel& _item;
    PropertyFilterSet _itemIdFilterSet;
};

// An item that turns into another one when it is used. _onUseBahaviour decides how.
class TransmuteItemAsset : public InteractableItemAsset, public IOnUseBehaviour
{
public:
    explicit TransmuteItemAsset(const config::TransmuteModel& model) : InteractableItemAsset(&model), _item(model) {}

    // The item into which it turns.
    const ItemAsset& Target() const;

    bool CanUse() const override;
    std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const override { return ItemAsset::GetUseAction(item); }
    void Use(InventoryItem& item) const override;
    void OnUse(InventoryItem& item) const override;

private:
    const config::TransmuteModel& _item;
};

// A bottle. A full one is drunk, and gives the empty one back. An empty one is filled where there is water.
class FoodTransmuteItemAsset : public TransmuteItemAsset
{
public:
    explicit FoodTransmuteItemAsset(const config::TransmuteModel& model);

    // The effects of the drink; 0 for an empty bottle.
    int HealthRestore() const { return _food ? _food->heals : 0; }
    float HungerRestore() const { return _food ? _food->hunger : 0; }
    float ThirstRestore() const { return _food ? _food->thirst : 0; }

    bool IsNeeded() const override;
    std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const override;
    void Use(InventoryItem& item) const override;
    void OnUse(InventoryItem& item) const override;

private:
    const config::FoodModel* _food;                         // the drink in it; empty: none
};

class TrapItemAsset : public InteractableItemAsset
{
public:
    explicit TrapItemAsset(const config::TrapModel& model) : InteractableItemAsset(&model), _trap(model) {}

    // The template of the trap that is laid.
    Ref<SceneObject> TrapPrefab() const { return _trap.Prefab; }
    // The numbers of its attack.
    core::ActorActionInfo GetAttackAction() const;
    std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const override;

private:
    const config::TrapModel& _trap;
};

}

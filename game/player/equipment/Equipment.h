#pragma once
#include "game/player/containers/ContainerModel.h"
#include "game/player/equipment/IEquipment.h"

// Containers for what somebody wears and holds, which changes the properties of its owner.
namespace player {

class PropertyFilterSet;
struct IAmmoItemInspector;

class EquipmentBase : public ContainerModel, public IEquipment
{
public:
    int Size() const override { return ContainerModel::Size(); }
    using ContainerModel::operator[];
    ItemPtr operator[](EquipmentSlot slot) const override { return (*this)[GetCell(slot)]; }
    virtual void SetItem(EquipmentSlot slot, const ItemPtr& item);
    using ContainerModel::SetItem;
    // The cell of the item in a slot.
    virtual int GetCell(EquipmentSlot slot) const { return int(slot); }
    using ContainerModel::GetCell;

    const WeaponItemAsset& WeaponAsset() const override;
    void SetActorPropertyContainer(ActorPropertyContainer* container) override;
    // Filters properties by the present weapon, and by whether it has ammunition.
    PropertyFilterSet GetWeaponFilter(const IAmmoItemInspector& ammoItemInspector) const;

protected:
    // Also called when the weapon's slot is empty: bare hands count as the weapon then.
    virtual void OnItemEquiped(EquipmentSlot slot, InventoryItem& item);
    virtual void OnItemUnequiped(EquipmentSlot slot, InventoryItem& item);

    ActorPropertyContainer* _propertyContainer = nullptr;
};

// The player's equipment. A backpack and a belt have cells while they are worn.
class Equipment : public EquipmentBase
{
public:
    void InitContainer(IItemsRepository& repository, const Guid& uuid, int size, ContainerType type) override;
    void InitEvents() override;
    // Makes the cells of the backpack and the belt that are worn at the start.
    void InvokeEquipmentEventsOnInit();
    void SetItem(int cellId, const ItemPtr& item) override;
    using EquipmentBase::SetItem;
    // A backpack with something in it can only be replaced by one that has at least as many cells.
    bool CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId) override;
    void DestroyItem(int cellId) override;
    void OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other) override;
    // Moves everything into the player's other containers, as far as there is room. Stands ready: nothing in the game uses it yet.
    void TakeOffAll();

protected:
    void OnItemBroken(InventoryItem& item) override;
    void OnItemEquiped(EquipmentSlot slot, InventoryItem& item) override;
    void OnItemUnequiped(EquipmentSlot slot, InventoryItem& item) override;

private:
    bool DefaultCanPut(const ItemAsset& asset, int cellId);
    bool DefaultCanTake(int cellId);
    void InitBackpack(InventoryItem& item);
    void InitBelt(InventoryItem& item);

    bool _isInited = false;
};

}

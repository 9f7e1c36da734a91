#pragma once
#include "game/player/containers/ContainerModel.h"
#include "game/player/equipment/IEquipment.h"

// Containers whose cells are places on a body. What lies there changes what its owner can do.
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
    // The cell of what is worn there.
    virtual int GetCell(EquipmentSlot slot) const { return int(slot); }
    using ContainerModel::GetCell;

    const WeaponItemAsset& WeaponAsset() const override;
    void SetActorPropertyContainer(ActorPropertyContainer* container) override;
    // To ask properties about the weapon, as it strikes now.
    PropertyFilterSet GetWeaponFilter(const IAmmoItemInspector& ammoItemInspector) const;

protected:
    // The weapon's place tells of both also when it is empty: then it is about the fist.
    virtual void OnItemEquiped(EquipmentSlot slot, InventoryItem& item);
    virtual void OnItemUnequiped(EquipmentSlot slot, InventoryItem& item);

    ActorPropertyContainer* _propertyContainer = nullptr;
};

// The player's. A worn backpack and a worn belt have their cells open.
class Equipment : public EquipmentBase
{
public:
    void InitContainer(IItemsRepository& repository, const Guid& uuid, int size, ContainerType type) override;
    void InitEvents() override;
    // Opens what is worn at the start.
    void InvokeEquipmentEventsOnInit();
    void SetItem(int cellId, const ItemPtr& item) override;
    using EquipmentBase::SetItem;
    // A backpack gives its place only to one that can take over what is in it.
    bool CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId) override;
    void DestroyItem(int cellId) override;
    void OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other) override;
    // Into the player's other containers, as far as there is room.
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

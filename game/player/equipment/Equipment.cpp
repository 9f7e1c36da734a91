/*
 * Adds the rules of the player's own slots to EquipmentBase: what fits where, and how a backpack
 * or belt gets and loses its cells. In this container the cell number is the slot number. A change
 * goes through SetItem, which lets the base exchange the item and its properties, then equips a
 * pack and raises the event. OnSwapped then deals with the pack that came out. Until InitEvents
 * has run, SetItem leaves out the equipping and the event, and InvokeEquipmentEventsOnInit does
 * the equipping for packs that were set before.
 */
#include "game/player/equipment/Equipment.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace player {

namespace journal = services::AnalyticsHelper::Inventory;

void Equipment::InitContainer(IItemsRepository& repository, const Guid& uuid, int size, ContainerType type)
{
    EquipmentBase::InitContainer(repository, uuid, size, type);
    CanPutItemInCellCallback = {this, &Equipment::DefaultCanPut};
    CanTakeItemOutOfCellCallback = {this, &Equipment::DefaultCanTake};
}
void Equipment::InitEvents()
{
    EquipmentBase::InitEvents();
    _isInited = true;
}
void Equipment::InvokeEquipmentEventsOnInit()
{
    InitBackpack(*(*this)[EquipmentSlot::Backpack]);
    InitBelt(*(*this)[EquipmentSlot::Belt]);
}

// ---------------------------------------------------------------- what may be put on and taken off

// The item as a backpack or a belt; empty for all others.
static ContainerInventoryItem* AsPack(const ItemPtr& item) { return dynamic_cast<ContainerInventoryItem*>(item.get()); }
static bool IsPackSlot(int cellId) { return cellId == int(EquipmentSlot::Backpack) || cellId == int(EquipmentSlot::Belt); }

bool Equipment::DefaultCanPut(const ItemAsset& asset, int cellId)
{
    auto* worn = dynamic_cast<const EquipableItemAsset*>(&asset);
    // Being equipable isn't enough: the item's own slot must be this very cell, so a helmet is
    // refused in the weapon's cell.
    return worn && asset.IsEquipable() && int(worn->EquipmentSlot()) == cellId;
}
// A backpack or belt can't be taken off while there is something in it.
bool Equipment::DefaultCanTake(int cellId)
{
    ContainerInventoryItem* pack = AsPack((*this)[cellId]);
    return !pack || !pack->Container || pack->Container->IsEmpty();
}
bool Equipment::CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId)
{
    // Ordinary slots ask the optional callback about the source first; when none is set,
    // CanExchange alone decides.
    if (!IsPackSlot(destCellId))
        return (!CanPutItemFromOtherContainerCallback || CanPutItemFromOtherContainerCallback(srcContainer)) && CanExchange(destCellId, srcContainer, srcCellId);
    ItemPtr moving = srcContainer[srcCellId];
    auto* fresh = moving ? dynamic_cast<const ContainerItemAsset*>(&moving->ItemAsset()) : nullptr;
    if (!fresh || int(fresh->EquipmentSlot()) != destCellId)
        return false;
    // The size counts only while the worn pack is filled. A filled one with 10 cells gives way to
    // one with 10 or 12, but not 8; an empty one gives way to any. The right side is reached only
    // if DefaultCanTake failed, which proves that there is a pack with a container.
    return DefaultCanTake(destCellId) || fresh->CellsCount() >= AsPack((*this)[destCellId])->Container->Size();
}

// ---------------------------------------------------------------- putting on and taking off

void Equipment::SetItem(int cellId, const ItemPtr& item)
{
    // The copy holds the item for the whole call, even if `item` refers to a cell that is
    // overwritten meanwhile.
    ItemPtr fresh = item;
    if ((*this)[cellId] == fresh)
        return;
    EquipmentSlot slot{cellId};
    // The overload with a slot is meant here. It exchanges the properties too, and stores through
    // ContainerModel::SetItem, so it doesn't come back to this method.
    EquipmentBase::SetItem(slot, fresh);
    if (!_isInited)
        return;
    if (slot == EquipmentSlot::Backpack)
        InitBackpack(*fresh);
    if (slot == EquipmentSlot::Belt)
        InitBelt(*fresh);
    OnEquipmentChangedEvent.Raise(slot, *(*this)[slot]);
}
void Equipment::InitBackpack(InventoryItem& item) { item.Equip(); }
void Equipment::InitBelt(InventoryItem& item)
{
    // Equip has to come first, as the belt's container is used right after it. The rule set below
    // is for the cells inside the belt, not for the belt's own slot.
    item.Equip();
    if (auto* belt = dynamic_cast<ContainerInventoryItem*>(&item))
        belt->Container->CanPutItemInCellCallback = {belt->Container.Get(), [](const ItemAsset& asset, int) { return asset.IsEquipable() || asset.IsUsable(); }};
}
// Moves what is in the old backpack into the same cells of the new one, before the old one's cells are destroyed.
void Equipment::OnSwapped(const ItemPtr& mine, int, const ItemPtr& others, int, ContainerModel&)
{
    ContainerInventoryItem *old = AsPack(others), *fresh = AsPack(mine);
    // Something other than a pack came out, so there are no contents to carry over.
    if (!old)
        return mine->Equip();
    if (fresh && old->Container)
        for (int i = 0; i < old->Container->Size(); i++)
            fresh->Container->Swap(i, *old->Container, i, false);
    old->Unequip();
}
// Destroys the cells of a backpack with it.
void Equipment::DestroyItem(int cellId)
{
    // The pointer keeps the item alive beyond its removal from the cell, for Unequip below. That
    // is called only if the cell did become empty.
    ItemPtr item = (*this)[cellId];
    EquipmentBase::DestroyItem(cellId);
    if (IsCellEmpty(cellId))
        item->Unequip();
}
void Equipment::TakeOffAll()
{
    for (int i = 0; i < Size(); i++)
        if (ItemPtr item = (*this)[i]; !item->IsEmpty())
            for (ContainerModel* container : core::Game().Inventory->GetInventoryContainers(&item->ItemAsset(), false))
            {
                // This equipment may be among the containers, and gets -1 so that the item isn't
                // moved back into it. The first container with a suitable cell takes the item; if
                // there is none, it stays on.
                int available, cell = container == this ? -1 : container->GetSuitableCell(item->ItemAsset(), available);
                if (cell < 0)
                    continue;
                container->Swap(cell, *this, i);
                break;
            }
}

void Equipment::OnItemBroken(InventoryItem& item)
{
    // A broken backpack or belt isn't reported, and neither is anything while there is no
    // PlayerManager.
    if (Ref<PlayerManager> player = core::Dependency::Get<PlayerManager>(); player && !IsPackSlot(GetCell(item)))
        player->OnWeaponBroken(item.ItemAsset());
}
void Equipment::OnItemEquiped(EquipmentSlot slot, InventoryItem& item)
{
    EquipmentBase::OnItemEquiped(slot, item);
    journal::inventory_equip_on(item.ItemAsset().GetElementName(), std::string(NameOf(slot)));
}
void Equipment::OnItemUnequiped(EquipmentSlot slot, InventoryItem& item)
{
    EquipmentBase::OnItemUnequiped(slot, item);
    journal::inventory_equip_off(item.ItemAsset().GetElementName(), std::string(NameOf(slot)));
}

}

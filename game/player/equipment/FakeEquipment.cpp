/*
 * Lets items lie in any cell and remembers for each slot which cell is worn. An entry of
 * _equipmentSlots is a cell number, Free or Vacated, and all access by slot goes through it.
 * SetItem fills free slots, OnItemBroken looks for a replacement, and OnSwapped follows items that
 * are moved or taken.
 */
#include "game/player/equipment/FakeEquipment.h"
#include "game/player/items/EquipableItems.h"

namespace player {

// The slot in which an item is worn; None when it can't be.
static EquipmentSlot SlotOf(const InventoryItem& item)
{
    auto* worn = item.CanEquip() ? dynamic_cast<const EquipableItemAsset*>(&item.ItemAsset()) : nullptr;
    return worn ? worn->EquipmentSlot() : EquipmentSlot::None;
}
EquipmentSlot FakeEquipment::GetSlotByCellId(int cellId) const
{
    for (int slot = 0; slot < int(_equipmentSlots.size()); slot++)
        if (_equipmentSlots[slot] == cellId)
            return EquipmentSlot(slot);
    return EquipmentSlot::None;
}
ItemPtr FakeEquipment::operator[](EquipmentSlot slot) const
{
    // None is ruled out first, because GetCell would use it as an index. Free and Vacated are both
    // negative and give the empty item.
    return slot == EquipmentSlot::None || GetCell(slot) < 0 ? InventoryItem::GetEmpty() : (*this)[GetCell(slot)];
}

void FakeEquipment::SetItem(int cellId, const ItemPtr& item)
{
    EquipmentSlot slot = SlotOf(*item);
    if (slot == EquipmentSlot::None || GetCell(slot) != Free)
        return EquipmentBase::SetItem(cellId, item);
    // The cell is entered first, since the base asks GetCell(slot) where to store. Of two helmets
    // set into cells 3 and 5, the first is worn and the second only stored.
    _equipmentSlots[int(slot)] = cellId;
    EquipmentBase::SetItem(slot, item);
}
void FakeEquipment::DestroyItem(int cellId)
{
    if (EquipmentSlot slot = GetSlotByCellId(cellId); slot != EquipmentSlot::None)
    {
        _equipmentSlots[int(slot)] = Free;
        OnEquipmentChangedEvent.Raise(slot, *InventoryItem::GetEmpty());
    }
    EquipmentBase::DestroyItem(cellId);
}
void FakeEquipment::OnItemBroken(InventoryItem& item)
{
    const int cell = GetCell(item);
    const EquipmentSlot slot = GetSlotByCellId(cell);
    if (slot == EquipmentSlot::None)
        return;
    // The modifiers are removed while the item still exists. DestroyItem then sets the slot to
    // Free, which the search below needs. It starts at cell 0: if cell 2 breaks and 0 and 5 hold
    // fitting items, 0 is worn.
    OnItemUnequiped(slot, item);
    DestroyItem(cell);
    for (int i = 0; i < Size() && GetCell(slot) == Free; i++)
        if (SlotOf(*(*this)[i]) == slot)
            _equipmentSlots[int(slot)] = i;
    const ItemPtr next = (*this)[slot];
    // The hook is called directly, because the item is in its cell already and SetItem would
    // return at once.
    if (slot == EquipmentSlot::Weapon || !next->IsEmpty())
        OnItemEquiped(slot, *next);
    if (!next->IsEmpty())
        OnEquipmentChangedEvent.Raise(slot, *next);
}
void FakeEquipment::OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other)
{
    if (&other == this)
    {
        // A worn item that is moved within the container stays worn.
        if (EquipmentSlot left = GetSlotByCellId(otherCellId), slot = SlotOf(*mine); left != EquipmentSlot::None && slot != EquipmentSlot::None)
        {
            if (SlotOf(*others) == EquipmentSlot::None)
                _equipmentSlots[int(left)] = Vacated;
            // Written last, so that it replaces Vacated if both slots are the same: a worn helmet
            // moved from cell 2 to an empty cell 6 ends with 6.
            _equipmentSlots[int(slot)] = myCellId;
        }
    }
    else if (EquipmentSlot slot = GetSlotByCellId(myCellId); slot != EquipmentSlot::None && !others->IsEmpty())
    {
        OnEquipmentChangedEvent.Raise(slot, *InventoryItem::GetEmpty());
        _equipmentSlots[int(slot)] = Vacated;
    }
    EquipmentBase::OnSwapped(mine, myCellId, others, otherCellId, other);
}

}

#pragma once
#include "game/player/equipment/Equipment.h"

namespace player {

// What another raider carries, in any number of cells. Of several items for one slot the first is worn, and when that breaks, the next.
class FakeEquipment : public EquipmentBase
{
public:
    int GetCell(EquipmentSlot slot) const override { return _equipmentSlots[int(slot)]; }
    using EquipmentBase::GetCell;
    ItemPtr operator[](EquipmentSlot slot) const override;
    using EquipmentBase::operator[];
    void SetItem(int cellId, const ItemPtr& item) override;
    using EquipmentBase::SetItem;
    void DestroyItem(int cellId) override;
    void OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other) override;

private:
    static constexpr int Free = -1, Vacated = -2;               // Vacated: the item was taken from him, and no other one takes its place
    void OnItemBroken(InventoryItem& item) override;
    // None when the item in that cell isn't worn.
    EquipmentSlot GetSlotByCellId(int cellId) const;

    std::array<int, 7> _equipmentSlots{Free, Free, Free, Free, Free, Free, Free};
};

}

#pragma once
#include "game/player/equipment/Equipment.h"

namespace player {

// What another raider carries, in any number of cells. The first thing for each place on the body is worn.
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
    static constexpr int Free = -1, Vacated = -2;               // what was taken from somebody isn't replaced
    // None when nothing in that cell is worn.
    EquipmentSlot GetSlotByCellId(int cellId) const;

    std::array<int, 7> _equipmentSlots{Free, Free, Free, Free, Free, Free, Free};
};

}

#pragma once
#include "game/orders/ICollectable.h"
#include "game/player/containers/ContainerModel.h"

namespace orders {

// The container of an order. Cell i only takes the item that line i asks for, not worn, and no more pieces than that, unless the order allows more.
// Without IsTake nothing can be taken out of a full cell. While it is sealed, nothing can be taken out at all.
class CollectableContainer : public player::ContainerModel, public ICollectableContainer
{
public:
    using ItemAsset = player::ItemAsset;

    CollectableContainer();
    // Makes it the container of that order. What lies in it stays.
    CollectableContainer& Initialize(std::vector<player::Ingredient> receipt, bool isOverflow, bool isTake);
    bool IsTake() const { return _isTake; }
    // Sealed from the beginning of the order's work until the player has collected the reward.
    void SetSealed(bool value) { isSealed = value; }

    const Guid& GetUuid() const override { return UUID(); }
    player::ContainerModel& GetContainer() override { return *this; }
    bool IsComplete() const override;
    bool IsClear() const override { return IsEmpty(); }
    void Clear() override;
    void SpendReceipt() override;

    bool IsCellSuitable(const ItemAsset& asset, int cellId) const override;
    int GetItemStackSize(const ItemAsset& asset) const override;
    int Swap(int destCellId, ContainerModel& srcContainer, int srcCellId, bool isStack = true) override;
    bool CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId) override;

private:
    bool TestCanPut(const ItemAsset& asset, int cellId);
    bool TestCanTake(int cellId);
    // What the order asks for in that cell; empty when it is nothing.
    const player::Ingredient* LineOf(int cellId) const;
    // Whether the item is worn. If so, the player is told.
    static bool IsBroken(const player::InventoryItem& item);
    bool IsWanted(int destCellId, const ContainerModel& srcContainer, int srcCellId) const;

    bool _isOverflow = false, _isTake = false, isSealed = false;
    std::vector<player::Ingredient> _receipt;
};

}

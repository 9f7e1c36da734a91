#pragma once
#include "game/orders/ICollectable.h"
#include "game/player/containers/ContainerModel.h"

namespace orders {

// Cell i takes what line i of an order asks for: only that thing, whole, and no more than that many, unless the order allows more.
// Without IsTake a line that is full stays so. While the order's work goes on, nothing comes out.
class CollectableContainer : public player::ContainerModel, public ICollectableContainer
{
public:
    using ItemAsset = player::ItemAsset;

    CollectableContainer();
    // From here on it serves that order. What lies in it stays.
    CollectableContainer& Initialize(std::vector<player::Ingredient> receipt, bool isOverflow, bool isTake);
    bool IsTake() const { return _isTake; }
    // The order's work begins, or is over.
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
    // What a line asks for; none for a cell without a line.
    const player::Ingredient* LineOf(int cellId) const;
    // Tells the player, too.
    static bool IsBroken(const player::InventoryItem& item);
    bool IsWanted(int destCellId, const ContainerModel& srcContainer, int srcCellId) const;

    bool _isOverflow = false, _isTake = false, isSealed = false;
    std::vector<player::Ingredient> _receipt;
};

}

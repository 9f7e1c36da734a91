/*
 * Holds what the player hands in for an order and decides, cell by cell, what may go in, come out
 * or be swapped. The callbacks set in the constructor carry the rules for putting and taking,
 * while the overrides for swapping and stack size put the receipt's limits on top of the base
 * container. TestCanPut, TestCanTake and IsWanted find the receipt line by cell index. Until
 * Initialize has set a receipt there are no lines, so TestCanPut refuses everything and IsComplete
 * stays false.
 */
#include "game/orders/CollectableContainer.h"
#include "game/player/containers/PlayerDataDbRepository.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace orders {

using player::Ingredient;
using player::ItemPtr;

// Registered before any save is read.
static const bool isKnown = (player::PlayerDataDbRepository::RegisterKind<CollectableContainer>(player::ContainerType::Collectable), true);

CollectableContainer::CollectableContainer()
{
    CanPutItemInCellCallback = {this, &CollectableContainer::TestCanPut};
    CanTakeItemOutOfCellCallback = {this, &CollectableContainer::TestCanTake};
}
CollectableContainer& CollectableContainer::Initialize(std::vector<Ingredient> receipt, bool isOverflow, bool isTake)
{
    _receipt = std::move(receipt);
    _isOverflow = isOverflow;
    _isTake = isTake;
    return *this;
}

// ---------------------------------------------------------------- the order

bool CollectableContainer::IsComplete() const
{
    int cell = 0;
    // The cell counter keeps step with the lines because all_of goes through them in order. More
    // than asked is fine: 7 pieces complete a line of 5.
    return !_receipt.empty() && !IsEmpty() && std::ranges::all_of(_receipt, [&](const Ingredient& line) {
        const ItemPtr item = (*this)[cell++];
        return item && &item->ItemAsset() == line.Item && item->Amount() >= line.Count;
    });
}
void CollectableContainer::Clear()
{
    for (int cell = 0; cell < Size(); cell++)
        _repository->RemoveItem(*this, cell);
}
void CollectableContainer::SpendReceipt()
{
    int cell = 0;
    // Takes no more than is there: for a line of 5, a cell with 7 keeps 2 and one with 3 goes down
    // to 0. A different item is left alone, and the counter still moves on.
    for (const auto& [asset, count] : _receipt)
        if (const ItemPtr item = (*this)[cell++]; item && &item->ItemAsset() == asset)
            item->SetAmount(item->Amount() - std::min(count, item->Amount()));
}

// ---------------------------------------------------------------- its cells

const Ingredient* CollectableContainer::LineOf(int cellId) const { return cellId >= 0 && cellId < int(_receipt.size()) ? &_receipt[cellId] : nullptr; }
bool CollectableContainer::TestCanPut(const ItemAsset& asset, int cellId)
{
    const Ingredient* line = LineOf(cellId);
    return line && (line->Item == &asset || ItemAsset::IsEmpty(asset));
}
bool CollectableContainer::TestCanTake(int cellId)
{
    // Answered first, so that the amount below is read only from a cell with something in it.
    if (IsCellEmpty(cellId))
        return true;
    const Ingredient* line = LineOf(cellId);
    // Without _isTake, 3 of 5 can still be taken back, but 5 of 5 can't. A cell beyond the receipt
    // has no line, so only the seal locks it.
    return !isSealed && (_isTake || !line || (*this)[cellId]->Amount() < line->Count);
}
bool CollectableContainer::IsBroken(const player::InventoryItem& item)
{
    if (!item.ItemAsset().IsBreackable() || item.DurabilityNormalized() >= 1)
        return false;
    ui::NotificationHelper::PushInfoUI("notify.ui.trade.broken");
    return true;
}

int CollectableContainer::GetItemStackSize(const ItemAsset& asset) const
{
    constexpr int manyMore = 999;
    // Things that can break keep the base class's stack size, whatever the overflow flag and the
    // receipt say.
    if (asset.IsBreackable())
        return ContainerModel::GetItemStackSize(asset);
    if (_isOverflow)
        return manyMore;
    auto line = std::ranges::find(_receipt, &asset, &Ingredient::Item);
    // An item that no line asks for gets 0, which leaves it no room in IsCellSuitable.
    return line == _receipt.end() ? 0 : line->Count;
}
// The cell may hold more than the order asks for by now. Then it has no room either.
bool CollectableContainer::IsCellSuitable(const ItemAsset& asset, int cellId) const
{
    const ItemPtr item = (*this)[cellId];
    return item && CanPut(asset, cellId) && item->Amount() < GetItemStackSize(asset) && (item->IsEmpty() || &item->ItemAsset() == &asset);
}
bool CollectableContainer::IsWanted(int destCellId, const ContainerModel& srcContainer, int srcCellId) const
{
    const ItemPtr moving = srcContainer[srcCellId];
    const Ingredient* line = LineOf(destCellId);
    // The wear test comes last because it shows a message: the player is told only when the item
    // is otherwise the right one. CanSwap and Swap both come through here.
    return moving && line && line->Item == &moving->ItemAsset() && !IsBroken(*moving);
}
bool CollectableContainer::CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId)
{
    return IsWanted(destCellId, srcContainer, srcCellId) && ContainerModel::CanSwap(destCellId, srcContainer, srcCellId);
}
int CollectableContainer::Swap(int destCellId, ContainerModel& srcContainer, int srcCellId, bool isStack)
{
    // -1 stands for a refused swap; the base class isn't called then.
    return IsWanted(destCellId, srcContainer, srcCellId) ? ContainerModel::Swap(destCellId, srcContainer, srcCellId, isStack) : -1;
}

}

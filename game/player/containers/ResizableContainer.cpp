/*
 * Lets a container grow when it has no room, with the repository doing the work on the cells.
 * GetSuitableCell is therefore more than a query, since it may enlarge the container. Mail builds
 * on that: it puts each new stack into an empty or added cell, and closes the gaps after a swap.
 */
#include "game/player/containers/ResizableContainer.h"
#include "game/core/Dependency.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/items/ItemAsset.h"
#include "game/save/DataBaseManager.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace player {

// CanResize() ensures that the upper limit is at least 1. With a MaxSize of 10 and 8 cells, a
// request for 5 adds 2 and returns 8.
int ResizableContainer::Expand(int cellsCount) { return CanResize() ? _repository->Expand(*this, std::clamp(cellsCount, 1, MaxSize - Size())) : -1; }
void ResizableContainer::Decrease(int cellsCount) { _repository->Decrease(*this, std::min(cellsCount, Size() - 1)); }
int ResizableContainer::GetSuitableCell(const ItemAsset& asset, int& countAvailable, std::span<const int> excludeCells)
{
    int cell = ContainerModel::GetSuitableCell(asset, countAvailable, excludeCells);
    if (cell >= 0 || !CanResize())
        return cell;
    cell = Expand();
    if (!IsCellSuitable(asset, cell))
        return -1;
    countAvailable = GetItemStackSize(asset);
    return cell;
}

ItemPtr Mail::InstantiateItem(int, const ItemAsset& asset, int count, float durabilityNormalized)
{
    int cell = GetEmptyCell();
    if (cell < 0)
        cell = Expand();
    services::AnalyticsHelper::Store::store_storage_add(asset.GetElementName(), count);
    The<save::DataBaseManager>().SaveGameData();
    return ResizableContainer::InstantiateItem(cell, asset, count, durabilityNormalized);
}
ItemPtr Mail::AddLootbox(const ItemAsset& asset, int count)
{
    int available;
    int cell = GetSuitableCell(asset, available);
    ItemPtr stack = cell < 0 ? InventoryItem::GetEmpty() : (*this)[cell];
    if (stack->IsEmpty())
        return InstantiateItem(0, asset, count);
    // With room for 3 and a count of 5, 3 go onto the stack and 2 become a new one. The first
    // stack is returned.
    int added = std::min(available, count);
    stack->SetAmount(stack->Amount() + added);
    if (added < count)
        InstantiateItem(0, asset, count - added);
    return stack;
}
void Mail::AddResources(const ItemAsset& asset, int count)
{
    // A stack size of 0 would keep the loop going for ever, hence at least 1. A size of 20 and a
    // count of 50 give stacks of 20, 20 and 10.
    for (int size = std::max(1, GetItemStackSize(asset)); count > 0; count -= size)
        InstantiateItem(0, asset, std::min(size, count));
    The<save::DataBaseManager>().SaveGameData();
}
void Mail::OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other)
{
    ResizableContainer::OnSwapped(mine, myCellId, others, otherCellId, other);
    // This may move stacks to other cells, so the cell numbers passed in may be outdated
    // afterwards.
    _repository->UpdateContainer(*this);
}

}

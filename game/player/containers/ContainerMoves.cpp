/*
 * Fills cells, makes new stacks, and moves, merges and sorts them. A move enters at Swap, which
 * asks CanSwap for permission; SwapInternal then splits a stack that is too large, adds to one of
 * the same item, or lets the two change places. Both containers get OnSwapped once the cells are
 * set. Order matters throughout, because a new amount or a new item in a cell calls handlers at
 * once, and a stack may leave its cell during such a call.
 */
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/player/items/ItemAsset.h"

// Adding, removing and moving items. After each move every item is in exactly one cell.
namespace player {

void ContainerModel::SetItem(int cellId, const ItemPtr& item)
{
    ItemPtr old = (*this)[cellId], fresh = item; // `item` may be the cell's own
    if (!old)
        throw std::out_of_range(Format("cell {0} of a container with {1}", cellId, size));
    if (!old->IsEmpty())
    {
        // Detached here and attached again below, so that setting a cell to its own stack leaves
        // one handler and not two.
        if (old->ItemAsset().IsBreackable())
            old->OnBrokeDownEvent.Remove(this, &ContainerModel::OnItemBroken);
        // Raised while the repository still has the old stack in this cell; Add follows when the
        // new one is in place.
        if (!IsSorting_crutch)
            ContainerItemEvent.Raise(*old, ContainerItemEventType::Remove);
    }
    _repository->UpdateItemLocation(*this, cellId, fresh);
    if (!fresh->IsEmpty())
    {
        if (fresh->ItemAsset().IsBreackable())
            fresh->OnBrokeDownEvent.Add(this, &ContainerModel::OnItemBroken);
        if (!IsSorting_crutch)
            ContainerItemEvent.Raise(*fresh, ContainerItemEventType::Add);
    }
}
void ContainerModel::DestroyItem(int cellId)
{
    if (CanTake(cellId))
        _repository->RemoveItem(*this, cellId);
}

// ---------------------------------------------------------------- new items

ItemPtr ContainerModel::InstantiateItem(int cellId, const ItemAsset& asset, int count, float durabilityNormalized)
{
    return IsCellEmpty(cellId) ? _repository->AddItem(asset, count, durabilityNormalized, Guid::New(), *this, cellId) : InventoryItem::GetEmpty();
}
// With a stack size of 10, a stack of 7 and an empty cell, a count of 12 gives 3 to the stack and
// makes a new one of 9. Pieces that join a stack take on its wear; durabilityNormalized counts for
// new stacks only. A count of 0 returns −1.
int ContainerModel::InstantiateItem(const ItemAsset& asset, int& count, float durabilityNormalized)
{
    int cell = -1;
    while (count > 0)
    {
        int available;
        cell = GetSuitableCell(asset, available);
        int take = std::min(available, count);
        // Without room the loop would not end. What was added before stays, and count holds the
        // rest.
        if (cell < 0 || take <= 0)
            return -1;
        if (ItemPtr stack = (*this)[cell]; stack->IsEmpty())
            InstantiateItem(cell, asset, take, durabilityNormalized);
        else
        {
            stack->SetAmount(stack->Amount() + take);
            SetItem(cell, stack);
        }
        count -= take;
    }
    return cell;
}

// ---------------------------------------------------------------- moves

int ContainerModel::Swap(int destCellId, ContainerModel& srcContainer, int srcCellId, bool isStack)
{
    ItemPtr moving = srcContainer[srcCellId];
    // A backpack has the same Guid as its container, so here it would go into itself.
    if (!moving || moving->UUID() == uuid)
        return -1;
    auto here = weak_from_this().lock(), there = srcContainer.weak_from_this().lock(); // keeps both: when a backpack is taken off, its container is destroyed
    return CanSwap(destCellId, srcContainer, srcCellId) ? SwapInternal(srcContainer, srcCellId, destCellId, isStack) : 0;
}
bool ContainerModel::CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId)
{
    if (CanPutItemFromOtherContainerCallback && !CanPutItemFromOtherContainerCallback(srcContainer))
        return false;
    // Within one container the handlers for single cells aren't asked, only the range is checked.
    return &srcContainer == this ? destCellId >= 0 && destCellId < size : CanExchange(destCellId, srcContainer, srcCellId);
}
bool ContainerModel::CanExchange(int destCellId, ContainerModel& srcContainer, int srcCellId)
{
    ItemPtr moving = srcContainer[srcCellId], target = (*this)[destCellId];
    // Both directions are asked, since target goes back into the source's cell.
    return moving && target && moving->UUID() != uuid && CanTake(destCellId) && CanPut(moving->ItemAsset(), destCellId)
        && srcContainer.CanPut(target->ItemAsset(), srcCellId) && srcContainer.CanTake(srcCellId);
}

int ContainerModel::SwapInternal(ContainerModel& srcContainer, int srcCellId, int destCellId, bool isStack)
{
    ItemPtr moving = srcContainer[srcCellId], target = (*this)[destCellId];
    // Two empty cells end here too, because they hold the same empty item.
    if (moving == target) // onto itself
        return 0;
    if (isStack && target->IsEmpty() && moving->Amount() > GetItemStackSize(moving->ItemAsset()))
        return TakePart(srcContainer, srcCellId, destCellId);
    if (isStack && target->ItemAsset().IsStackable() && target->ItemAsset().GetId() == moving->ItemAsset().GetId())
        return Merge(srcContainer, srcCellId, destCellId);
    return Exchange(srcContainer, srcCellId, destCellId);
}
// Moves as many pieces as fit into one cell. The others stay where they are.
int ContainerModel::TakePart(ContainerModel& srcContainer, int srcCellId, int destCellId)
{
    ItemPtr moving = srcContainer[srcCellId];
    int moved = GetItemStackSize(moving->ItemAsset());
    if (moved <= 0)
        return 0;
    // Of 25 pieces with a stack size of 10, 10 go into a new stack with the same wear and a Guid
    // of its own, and 15 stay.
    ItemPtr part = _repository->AddItem(moving->ItemAsset(), moved, moving->DurabilityNormalized(), Guid::New(), *this, destCellId);
    moving->SetAmount(moving->Amount() - moved);
    OnSwapped(part, destCellId, moving, srcCellId, srcContainer);
    srcContainer.OnSwapped(moving, srcCellId, part, destCellId, *this);
    return moved;
}
int ContainerModel::Merge(ContainerModel& srcContainer, int srcCellId, int destCellId)
{
    ItemPtr moving = srcContainer[srcCellId], target = (*this)[destCellId];
    // With a stack size of 10, a target of 7 and a source of 5, 3 pieces move and 2 stay. A target
    // at or above the stack size gives 0 or less.
    int moved = std::min(GetItemStackSize(moving->ItemAsset()) - target->Amount(), moving->Amount());
    if (moved <= 0)
        return 0;
    if (moved < moving->Amount())
    {
        moving->SetAmount(moving->Amount() - moved);
        srcContainer.SetItem(srcCellId, moving);
    }
    else
    {
        srcContainer.DestroyItem(srcCellId);
        if (srcContainer[srcCellId] == moving) // within one container a stack can be moved even if it may not be taken out
            srcContainer._repository->RemoveItem(srcContainer, srcCellId);
        // OnSwapped must get what is in the source's cell now.
        moving = InventoryItem::GetEmpty();
    }
    target->SetAmount(target->Amount() + moved);
    SetItem(destCellId, target);
    OnSwapped(target, destCellId, moving, srcCellId, srcContainer);
    srcContainer.OnSwapped(moving, srcCellId, target, destCellId, *this);
    return moved;
}

// Reports an exchange by which the player gets or loses something.
static void Track(const InventoryItem& moving, const InventoryItem& target, const ContainerModel& from, const ContainerModel& to)
{
    bool isPlayers = ResourceTrackingService::IsTracked(to.Type());
    if (&from == &to || to.Type() == ContainerType::None || (isPlayers && ResourceTrackingService::IsTracked(from.Type())))
        return;
    // When 5 pieces come to the player for 2 of another item, +5 and −2 are reported; when they
    // leave him, the signs turn.
    int sign = isPlayers ? 1 : -1;
    if (Ref<ResourceTrackingService> tracking = core::Dependency::Get<ResourceTrackingService>())
    {
        tracking->ChangeResource(moving.ItemAsset().GetId(), sign * moving.Amount());
        tracking->ChangeResource(target.ItemAsset().GetId(), -sign * target.Amount());
    }
}
int ContainerModel::Exchange(ContainerModel& srcContainer, int srcCellId, int destCellId)
{
    ItemPtr moving = srcContainer[srcCellId], target = (*this)[destCellId];
    // Until the next line target is in both cells. The local pointer keeps moving alive after its
    // cell is overwritten.
    srcContainer.SetItem(srcCellId, target);
    SetItem(destCellId, moving);
    OnSwapped(moving, destCellId, target, srcCellId, srcContainer);
    srcContainer.OnSwapped(target, srcCellId, moving, destCellId, *this);
    Track(*moving, *target, srcContainer, *this);
    // Comes after both cells are set: each repository then forgets the stack that went to the
    // other.
    if (srcContainer._repository != _repository)
    {
        srcContainer._repository->ClearItemData(*moving);
        _repository->ClearItemData(*target);
    }
    // 5 pieces for 2 give 3; an empty source gives minus the target's amount.
    return moving->Amount() - target->Amount();
}
void ContainerModel::OnSwapped(const ItemPtr&, int, const ItemPtr&, int, ContainerModel&) {}

// ---------------------------------------------------------------- sorting

void ContainerModel::UnionStackItems(std::span<ContainerModel* const> containers)
{
    // Keeps the stacks alive to the end: a used-up one may leave its cell in SetAmount, while
    // `open` has plain pointers to them.
    std::vector<ItemPtr> all;
    for (ContainerModel* container : containers)
        for (const ItemPtr& item : container->GetItems())
            all.push_back(item);
    std::unordered_map<int, std::vector<InventoryItem*>> open; // by item ids: stacks that have room
    for (const ItemPtr& item : all)
    {
        if (item->IsStackFull())
            continue;
        auto& earlier = open[item->ItemAsset().GetId()];
        for (InventoryItem* other : earlier)
        {
            // With a stack size of 10, an earlier 7 and a later 5 become 10 and 2. A stack above
            // its size has a negative amount to full, so it gives instead of taking: 15 and 3
            // become 10 and 8.
            int given = std::min(other->AmountToFull(), item->Amount());
            other->SetAmount(other->Amount() + given);
            item->SetAmount(item->Amount() - given);
            if (item->Amount() <= 0)
                break;
        }
        std::erase_if(earlier, [](InventoryItem* other) { return other->IsStackFull(); });
        if (item->Amount() > 0)
            earlier.push_back(item.get());
    }
}
void ContainerModel::Sort(const Selector& selector, bool isAscending)
{
    ContainerModel* me = this;
    UnionStackItems({&me, 1});
    _repository->Sort(selector, isAscending, {&me, 1});
}
// The id only orders items with the same sort: a sort of 3 and an id of 42 give 300042. This needs
// ids below 100000.
int ContainerModel::ItemSortSelector(const InventoryItem& item) { return item.ItemAsset().GetSort() * 100000 + item.ItemAsset().GetId(); }

}

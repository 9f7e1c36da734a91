/*
 * Sets a container up, passes on news of its cells and works out where items fit. The stacks
 * themselves stay in the repository, so InitContainer must come before any reading. A cell outside
 * the size reads as null, and the search for room relies on that: IsCellSuitable judges one cell,
 * and the methods after it go through the row with its answer.
 */
#include "game/player/containers/ContainerModel.h"
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/items/EquipableItems.h"

// Making and reading containers, and finding room in them. ContainerMoves.cpp has everything that changes them.
namespace player {

static void CheckSize(int size, bool mayBeEmpty)
{
    if (size <= 0 && !mayBeEmpty)
        throw std::invalid_argument(Format("Creating cantainer with size {0}. Size of container must be 1 or greater. (size)", size));
}
void ContainerModel::InitContainer(IItemsRepository& repository, const Guid& uuid, int size, ContainerType type)
{
    // Throws before any field is set, so a refused call changes nothing.
    CheckSize(size, type == ContainerType::Mail);
    _repository = &repository;
    this->uuid = uuid;
    this->size = size;
    this->type = type;
}
void ContainerModel::UpdateContainer(int size, ContainerType type)
{
    // Unlike in InitContainer, a refillable container may be without cells here.
    CheckSize(size, type == ContainerType::Mail || type == ContainerType::Refillable);
    this->size = size;
    this->type = type;
}
void ContainerModel::Destroy()
{
    // Comes first, so that notices about cells during the removal are dropped by
    // Repository_ContentUpdatedEvent.
    isInited = false;
    _repository->RemoveContainer(*this);
}
void ContainerModel::Repository_ContentUpdatedEvent(int cellId, InventoryItem& item)
{
    if (!isInited)
        return;
    // The stack's own listeners hear of the change before those of the container.
    item.UpdateItem();
    OnCellContentChanged(cellId, item);
}
// SetItem attaches this to breakable stacks, and detaches it when they are replaced.
void ContainerModel::OnItemBroken(InventoryItem& item)
{
    if (type == ContainerType::PlayerProperty && dynamic_cast<const WeaponItemAsset*>(&item.ItemAsset()))
        if (Ref<PlayerManager> player = core::Dependency::Get<PlayerManager>())
            player->OnWeaponBroken(item.ItemAsset());
}

// ---------------------------------------------------------------- reading

ItemPtr ContainerModel::operator[](int cellId) const { return cellId >= 0 && cellId < size ? _repository->GetItem(*this, cellId) : nullptr; }
std::vector<ItemPtr> ContainerModel::GetItems() const { return _repository->GetItems(*this); }
int ContainerModel::FilledCellsCount() const { return size - int(GetEmptyCells().size()); }
bool ContainerModel::IsCellEmpty(int cellId) const
{
    // A cell that doesn't exist gives null and counts as not empty, which keeps InstantiateItem
    // from filling it.
    ItemPtr item = (*this)[cellId];
    return item && item->IsEmpty();
}
int ContainerModel::GetCell(const InventoryItem& item) const { return _repository->GetCell(*this, item); }
std::vector<int> ContainerModel::GetEmptyCells() const
{
    std::vector<int> cells;
    for (int i = 0; i < size; i++)
        if (IsCellEmpty(i))
            cells.push_back(i);
    return cells;
}
int ContainerModel::GetEmptyCell() const
{
    for (int i = 0; i < size; i++)
        if (IsCellEmpty(i))
            return i;
    return -1;
}
std::string ContainerModel::ToString() const
{
    std::string text;
    // Two cells give, for example, "[0:Empty] [1:Rope (3)]".
    for (int i = 0; i < size; i++)
        text += Format(i ? " [{0}:{1}]" : "[{0}:{1}]", i, (*this)[i]->ToString());
    return text;
}

// ---------------------------------------------------------------- finding room

bool ContainerModel::CanPut(const ItemAsset& asset, int cellId) const
{
    return ItemAsset::IsEmpty(asset) || !CanPutItemInCellCallback || CanPutItemInCellCallback(asset, cellId);
}
bool ContainerModel::CanTake(int cellId) const { return !CanTakeItemOutOfCellCallback || CanTakeItemOutOfCellCallback(cellId); }

int ContainerModel::GetItemStackSize(const ItemAsset& asset) const { return asset.GetStackSize(); }
// A stack can be larger than its size, as in the mail. Then it has no room either.
bool ContainerModel::IsCellSuitable(const ItemAsset& asset, int cellId) const
{
    ItemPtr item = (*this)[cellId];
    if (!item || !CanPut(asset, cellId))
        return false;
    return item->IsEmpty() || (item->ItemAsset().GetId() == asset.GetId() && item->AmountToFull() > 0);
}
std::vector<int> ContainerModel::GetSuitableCells(const ItemAsset& asset, CellSelectionMode mode) const
{
    std::vector<int> cells;
    // One comparison serves two modes: EmptyOnly needs true on both sides, NotEmptyOnly false on
    // both.
    for (int i = 0; i < size; i++)
        if (mode == CellSelectionMode::All || (mode == CellSelectionMode::EmptyOnly) == IsCellEmpty(i))
            if (IsCellSuitable(asset, i))
                cells.push_back(i);
    return cells;
}
int ContainerModel::GetSuitableCell(const ItemAsset& asset, int& countAvailable, std::span<const int> excludeCells)
{
    // Only the second choice, because a started stack further back wins. With a stack size of 10
    // and two cells, the first empty and the second with 7, the result is cell 1 with room for 3.
    int empty = -1;
    countAvailable = 0;
    for (int i = 0; i < size; i++)
    {
        if (std::find(excludeCells.begin(), excludeCells.end(), i) != excludeCells.end() || !IsCellSuitable(asset, i))
            continue;
        if (ItemPtr item = (*this)[i]; !item->IsEmpty())
        {
            countAvailable = GetItemStackSize(asset) - item->Amount();
            return i;
        }
        if (empty < 0)
            empty = i;
    }
    if (empty >= 0)
        countAvailable = GetItemStackSize(asset);
    return empty;
}
bool ContainerModel::IsSpaceContains(const ItemAsset& asset, int count) const
{
    // An empty cell counts as a whole stack, since the empty item has amount 0. With a stack size
    // of 10, a stack of 7 and one empty cell, a count of 12 goes down to 9, then to −1, and fits.
    for (int cell : GetSuitableCells(asset))
        if (count > 0)
            count -= GetItemStackSize(asset) - (*this)[cell]->Amount();
    return count <= 0;
}

}

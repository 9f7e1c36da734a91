#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/save/ContainerType.h"

// Containers of items. A ContainerModel has the rules, an IItemsRepository knows what lies in which cell, and the player's repository writes it into the save.
// Every move goes through ContainerModel::Swap, and every change of a cell through SetItem.
namespace player {

struct IItemsRepository;
using save::ContainerType;

enum class ContainerItemEventType { Add, Remove };
enum class CellSelectionMode { All, EmptyOnly, NotEmptyOnly };

// A row of cells: pockets, a chest, what a corpse has on it. Each cell holds one stack, and an empty one holds InventoryItem::GetEmpty().
// Repositories create and destroy containers. Others refer to them by a Ref.
class ContainerModel : public Mortal, public std::enable_shared_from_this<ContainerModel>
{
public:
    ContainerModel() = default;
    ContainerModel(const ContainerModel&) = delete;
    ContainerModel& operator=(const ContainerModel&) = delete;
    // Throws std::invalid_argument for a container without cells. Only a mail can be one.
    virtual void InitContainer(IItemsRepository& repository, const Guid& uuid, int size, ContainerType type);
    // From here on the container raises events about its cells.
    virtual void InitEvents() { isInited = true; }
    // Called by its repository, when its size has changed.
    void UpdateContainer(int size, ContainerType type);
    // Removes the container, with everything in it.
    virtual void Destroy();

    // ---- events
    // Called by its repository, when a cell was set or its stack has changed.
    void Repository_ContentUpdatedEvent(int cellId, InventoryItem& item);
    Event<int, InventoryItem&> CellContentChanged;
    // Raised when a stack was put into a cell, or taken out of one. While two stacks change places, one is in both cells for a moment.
    Event<InventoryItem&, ContainerItemEventType> ContainerItemEvent;

    // ---- rules of its owner; an empty handler allows everything, and CanPutItemInCellCallback isn't asked when a cell is emptied
    Handler<bool(ContainerModel&)> CanPutItemFromOtherContainerCallback;
    Handler<bool(const ItemAsset&, int)> CanPutItemInCellCallback;
    Handler<bool(int)> CanTakeItemOutOfCellCallback;
    // Its name, or a key of the texts.
    std::string NameKey;
    // Set while the container is sorted. Then ContainerItemEvent isn't raised.
    bool IsSorting_crutch = false;

    // ---- reading
    const Guid& UUID() const { return uuid; }
    int Size() const { return size; }
    ContainerType Type() const { return type; }
    // Empty for a cell that the container doesn't have.
    ItemPtr operator[](int cellId) const;
    // All stacks, without the empty cells.
    std::vector<ItemPtr> GetItems() const;
    int FilledCellsCount() const;
    bool IsFull() const { return FilledCellsCount() == size; }
    bool IsEmpty() const { return size > 0 && FilledCellsCount() == 0; }
    bool IsCellEmpty(int cellId) const;
    int GetCell(const InventoryItem& item) const;
    std::vector<int> GetEmptyCells() const;
    // The first empty cell; −1 when all are filled.
    int GetEmptyCell() const;

    // ---- finding room
    virtual bool IsCellSuitable(const ItemAsset& asset, int cellId) const;
    std::vector<int> GetSuitableCells(const ItemAsset& asset, CellSelectionMode mode = CellSelectionMode::All) const;
    // The first stack that can take more of the item, or else the first empty cell; −1 when there is none. `countAvailable`: how many pieces fit there.
    virtual int GetSuitableCell(const ItemAsset& asset, int& countAvailable, std::span<const int> excludeCells = {});
    virtual bool IsSpaceContains(const ItemAsset& asset, int count) const;
    // The most pieces of the item that a move puts into one cell.
    virtual int GetItemStackSize(const ItemAsset& asset) const;

    // ---- changing
    // Only changes this cell: a stack that comes from another cell is still in that one, too.
    virtual void SetItem(int cellId, const ItemPtr& item);
    // Makes a new stack. When the cell is taken, nothing happens, and it returns the empty item.
    virtual ItemPtr InstantiateItem(int cellId, const ItemAsset& asset, int count = 1, float durabilityNormalized = 1);
    // Fills stacks, then empty cells. Returns the last cell; −1 when there isn't room for all pieces: then `count` is what is left over.
    virtual int InstantiateItem(const ItemAsset& asset, int& count, float durabilityNormalized = 1);
    // Moves a stack here. With `isStack` it is added to a stack of the same item, as far as it fits; otherwise the two change places.
    // Returns how many pieces came, minus those that went; 0 when it isn't allowed, −1 when the source has no such cell, or for a backpack into itself.
    virtual int Swap(int destCellId, ContainerModel& srcContainer, int srcCellId, bool isStack = true);
    virtual bool CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId);
    // Destroys a stack, if it may be taken out.
    virtual void DestroyItem(int cellId);
    // Fills each stack from later ones of the same item.
    static void UnionStackItems(std::span<ContainerModel* const> containers);
    using Selector = std::function<int(const InventoryItem&)>;
    // Merges stacks, and moves them to the front, the highest keys first.
    void Sort(const Selector& selector = ItemSortSelector, bool isAscending = false);
    static int ItemSortSelector(const InventoryItem& item);
    // Called after each move, on both containers, with the item that is now in this one's cell, and the one in the other's.
    virtual void OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other);

    virtual std::string ToString() const;

protected:
    virtual int SwapInternal(ContainerModel& srcContainer, int srcCellId, int destCellId, bool isStack);
    virtual void OnCellContentChanged(int cellId, InventoryItem& item) { CellContentChanged.Raise(cellId, item); }
    virtual void OnItemBroken(InventoryItem& item);
    bool CanPut(const ItemAsset& asset, int cellId) const;
    bool CanTake(int cellId) const;
    // Whether the rules of both containers allow that two stacks change places.
    bool CanExchange(int destCellId, ContainerModel& srcContainer, int srcCellId);

    IItemsRepository* _repository = nullptr;

private:
    int TakePart(ContainerModel& srcContainer, int srcCellId, int destCellId);
    int Merge(ContainerModel& srcContainer, int srcCellId, int destCellId);
    int Exchange(ContainerModel& srcContainer, int srcCellId, int destCellId);

    Guid uuid;
    int size = 0;
    ContainerType type = ContainerType::None;
    bool isInited = false;
};

}

#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/save/ContainerType.h"

// Cells with things in them. Containers have the rules, a repository keeps what lies where, and the player's one writes it into the save.
// Every move goes through ContainerModel::Swap, and every change of a cell through SetItem.
namespace player {

struct IItemsRepository;
using save::ContainerType;

enum class ContainerItemEventType { Add, Remove };
enum class CellSelectionMode { All, EmptyOnly, NotEmptyOnly };

// A row of cells: pockets, a chest, what a corpse has on it. Each cell holds one stack, an empty one InventoryItem::GetEmpty().
// Repositories make containers, and end them; whoever keeps one has a Ref.
class ContainerModel : public Mortal, public std::enable_shared_from_this<ContainerModel>
{
public:
    ContainerModel() = default;
    ContainerModel(const ContainerModel&) = delete;
    ContainerModel& operator=(const ContainerModel&) = delete;
    // Throws std::invalid_argument for one without cells; only a mail may have none.
    virtual void InitContainer(IItemsRepository& repository, const Guid& uuid, int size, ContainerType type);
    // From here on it tells of what changes in its cells.
    virtual void InitEvents() { isInited = true; }
    // Its repository gives it another size.
    void UpdateContainer(int size, ContainerType type);
    // Ends it, with all that is in it.
    virtual void Destroy();

    // ---- what it tells
    // For its repository: a cell was written, or its stack changed.
    void Repository_ContentUpdatedEvent(int cellId, InventoryItem& item);
    Event<int, InventoryItem&> CellContentChanged;
    // A stack was put into a cell, or taken out of one. While two change places, one of them is there twice for a moment.
    Event<InventoryItem&, ContainerItemEventType> ContainerItemEvent;

    // ---- what its owner decides; without a word everything is allowed, and emptying a cell always is
    Handler<bool(ContainerModel&)> CanPutItemFromOtherContainerCallback;
    Handler<bool(const ItemAsset&, int)> CanPutItemInCellCallback;
    Handler<bool(int)> CanTakeItemOutOfCellCallback;
    // A key of the texts, or a name.
    std::string NameKey;
    // While it is sorted ContainerItemEvent is silent.
    bool IsSorting_crutch = false;

    // ---- reading
    const Guid& UUID() const { return uuid; }
    int Size() const { return size; }
    ContainerType Type() const { return type; }
    // Empty for a cell that it doesn't have.
    ItemPtr operator[](int cellId) const;
    // Without empty cells.
    std::vector<ItemPtr> GetItems() const;
    int FilledCellsCount() const;
    bool IsFull() const { return FilledCellsCount() == size; }
    bool IsEmpty() const { return size > 0 && FilledCellsCount() == 0; }
    bool IsCellEmpty(int cellId) const;
    int GetCell(const InventoryItem& item) const;
    std::vector<int> GetEmptyCells() const;
    // The first; −1 when all are taken.
    int GetEmptyCell() const;

    // ---- where a thing fits
    virtual bool IsCellSuitable(const ItemAsset& asset, int cellId) const;
    std::vector<int> GetSuitableCells(const ItemAsset& asset, CellSelectionMode mode = CellSelectionMode::All) const;
    // The first stack that can take more of it, or else the first empty cell, and how many fit there; −1 when there is none.
    virtual int GetSuitableCell(const ItemAsset& asset, int& countAvailable, std::span<const int> excludeCells = {});
    virtual bool IsSpaceContains(const ItemAsset& asset, int count) const;
    // The most of it that a move puts into one cell.
    virtual int GetItemStackSize(const ItemAsset& asset) const;

    // ---- changing
    // Only the cell: where the stack came from stays as it is.
    virtual void SetItem(int cellId, const ItemPtr& item);
    // A new stack; the empty one, and nothing happens, when the cell is taken.
    virtual ItemPtr InstantiateItem(int cellId, const ItemAsset& asset, int count = 1, float durabilityNormalized = 1);
    // Fills stacks, then empty cells. Gives the last cell; −1 when there was too little room for `count`, which keeps what is left over.
    virtual int InstantiateItem(const ItemAsset& asset, int& count, float durabilityNormalized = 1);
    // Moves a stack here. `isStack`: onto its like it is added, as far as it fits; otherwise the two change places.
    // Gives how many pieces came, less those that went; 0 when it isn't allowed, −1 for a backpack into itself.
    virtual int Swap(int destCellId, ContainerModel& srcContainer, int srcCellId, bool isStack = true);
    virtual bool CanSwap(int destCellId, ContainerModel& srcContainer, int srcCellId);
    // When it may be taken out.
    virtual void DestroyItem(int cellId);
    // Fills each stack from later ones of the same thing.
    static void UnionStackItems(std::span<ContainerModel* const> containers);
    using Selector = std::function<int(const InventoryItem&)>;
    // Merges stacks, and moves them to the front, the highest keys first.
    void Sort(const Selector& selector = ItemSortSelector, bool isAscending = false);
    static int ItemSortSelector(const InventoryItem& item);
    // After each move, on both containers: what is now in my cell, and what in the other.
    virtual void OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other);

    virtual std::string ToString() const;

protected:
    virtual int SwapInternal(ContainerModel& srcContainer, int srcCellId, int destCellId, bool isStack);
    virtual void OnCellContentChanged(int cellId, InventoryItem& item) { CellContentChanged.Raise(cellId, item); }
    virtual void OnItemBroken(InventoryItem& item);
    bool CanPut(const ItemAsset& asset, int cellId) const;
    bool CanTake(int cellId) const;
    // Whether both owners allow that two stacks change places.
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

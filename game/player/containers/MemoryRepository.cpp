/*
 * Keeps containers and their stacks in memory, in three maps that must agree: the containers by
 * uuid, the cells of each container, and the place of each stack. A container is registered first,
 * which gives it cells; after that UpdateItemLocation puts stacks into cells and notes where they
 * lie. Changes of a stack come back through the callback set there, and a used-up stack leaves its
 * cell first and the map second. Listeners of a cell are told after both are updated.
 */
#include "game/player/containers/MemoryRepository.h"
#include "engine/base/Text.h"
#include "game/player/items/EquipableItems.h"

namespace player {

// ---------------------------------------------------------------- containers

void MemoryRepository::Register(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type)
{
    // Checked before anything changes, so a duplicate leaves the first container as it was.
    if (FindContainer(uuid))
        throw std::invalid_argument(Format("there is a container {0} already", uuid.ToText()));
    made->InitContainer(*this, uuid, size, type);
    _containers[uuid] = made;
    // The cells share one empty item, so an empty cell holds that item and not null.
    _storage[made.get()].assign(size, InventoryItem::GetEmpty());
}
void MemoryRepository::AddContainer(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type)
{
    Register(made, uuid, size, type);
    Announce(*made);
}
void MemoryRepository::Announce(ContainerModel& container)
{
    container.InitEvents();
    ContainerEvent.Raise(container, ContainerItemEventType::Add);
}
ContainerModel* MemoryRepository::FindContainer(const Guid& uuid) const
{
    auto found = _containers.find(uuid);
    return found == _containers.end() ? nullptr : found->second.get();
}
std::vector<Ref<ContainerModel>> MemoryRepository::GetContainers() const
{
    std::vector<Ref<ContainerModel>> containers;
    for (auto& [uuid, container] : _containers)
        containers.push_back(container.get());
    return containers;
}
void MemoryRepository::RemoveContainer(ContainerModel& container)
{
    // Erasing the map entry may drop the last other owner while the container is still in use
    // here.
    std::shared_ptr<ContainerModel> alive = container.shared_from_this();
    for (int i = 0; i < container.Size(); i++)
        RemoveItem(container, i);
    // Listeners can still look the container up, since its entries go afterwards.
    ContainerEvent.Raise(container, ContainerItemEventType::Remove);
    _storage.erase(&container);
    _containers.erase(container.UUID());
}

void MemoryRepository::UpdateContainer(ContainerModel& container, int size, ContainerType type) { container.UpdateContainer(size, type); }
// Returns the index of the first new cell: 5 cells and 2 more give 5, and the size becomes 7.
int MemoryRepository::Expand(ContainerModel& container, int cellsCount)
{
    Cells& cells = CellsOf(container);
    int first = int(cells.size());
    cells.resize(first + cellsCount, InventoryItem::GetEmpty());
    UpdateContainer(container, int(cells.size()), container.Type());
    return first;
}
void MemoryRepository::Decrease(ContainerModel& container, int cellsCount)
{
    Cells& cells = CellsOf(container);
    // Stops at the first stack from the end, so fewer cells may go than were asked for. Of [A,
    // empty, B, empty] with a count of 3, one cell goes.
    for (; cellsCount > 0 && !cells.empty() && cells.back()->IsEmpty(); cellsCount--)
        cells.pop_back();
    UpdateContainer(container, int(cells.size()), container.Type());
}
void MemoryRepository::UpdateContainer(ContainerModel& container)
{
    // Moves the stacks to the front and keeps their order. In [A, empty, B], B is written to cell
    // 1 and for a moment lies in both cells, until the second loop empties cell 2.
    int next = 0;
    for (int i = 0; i < container.Size(); i++)
        if (ItemPtr item = container[i]; !item->IsEmpty())
        {
            if (next != i)
                container.SetItem(next, item);
            next++;
        }
    for (; next < container.Size(); next++)
        if (!container.IsCellEmpty(next))
            container.SetItem(next, InventoryItem::GetEmpty());
}

// ---------------------------------------------------------------- stacks

ItemPtr MemoryRepository::AddItem(const ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid, ContainerModel& container, int cellId)
{
    ItemPtr item = dynamic_cast<const ContainerItemAsset*>(&asset) ? std::make_shared<ContainerInventoryItem>(asset, count, durabilityNormalized, uuid)
                                                                   : std::make_shared<InventoryItem>(asset, count, durabilityNormalized, uuid);
    container.SetItem(cellId, item);
    return item;
}
void MemoryRepository::UpdateItemLocation(ContainerModel& container, int cellId, const ItemPtr& item)
{
    // Throws std::out_of_range for a foreign container or a cell beyond its size. The cell the
    // stack came from is not emptied here; that is up to the caller.
    CellsOf(container).at(cellId) = item;
    if (!item->IsEmpty())
    {
        // The callback is set when the stack is first seen, and later moves change just its place.
        // UpdateItem is virtual, so this reaches the override of a derived class.
        if (!ContainsItem(*item))
            item->ItemDataChangedCallback = {this, &MemoryRepository::UpdateItem};
        _items[item.get()] = {item, {&container, cellId}};
    }
    Tell(container, cellId, *item);
}
// Calls the one container directly, since there may be a hundred listeners otherwise.
void MemoryRepository::Tell(ContainerModel& container, int cellId, InventoryItem& item)
{
    ContentUpdatedEvent.Raise(container, cellId, item);
    container.Repository_ContentUpdatedEvent(cellId, item);
}
void MemoryRepository::UpdateItem(InventoryItem& item)
{
    auto found = _items.find(&item);
    if (found == _items.end())
        return;
    // Copied, since RemoveItem erases the entry that `found` points to.
    auto [container, cellId] = found->second.location;
    std::shared_ptr<ContainerModel> alive = container->shared_from_this(); // some containers are destroyed when they are emptied
    if (item.IsBroken() || item.Amount() <= 0)
        RemoveItem(*container, cellId);
    // After a removal this is the empty item, or null if the container went as well.
    if (ItemPtr now = GetItem(*container, cellId))
        Tell(*container, cellId, *now);
}
void MemoryRepository::RemoveItem(ContainerModel& container, int cellId)
{
    // This pointer keeps the stack alive once the cell and the map have let it go.
    ItemPtr item = GetItem(container, cellId);
    if (!item || item->IsEmpty())
        return;
    container.SetItem(cellId, InventoryItem::GetEmpty());
    ClearItemData(*item);
}
void MemoryRepository::RemoveItem(InventoryItem& item)
{
    ItemLocation location = _items.at(&item).location;
    RemoveItem(*location.Container, location.CellId);
}

// Null means that there is no such container or cell; an empty cell gives the empty item.
ItemPtr MemoryRepository::GetItem(const ContainerModel& container, int cellId) const
{
    auto cells = _storage.find(&container);
    return cells != _storage.end() && cellId >= 0 && cellId < int(cells->second.size()) ? cells->second[cellId] : nullptr;
}
ItemPtr MemoryRepository::GetItem(const Guid& uuid) const
{
    // Searches the usual container types of GetItems, so a stack in a container of another type
    // isn't found. The result is then the empty item, not null.
    for (const ItemPtr& item : GetItems())
        if (item->UUID() == uuid)
            return item;
    return InventoryItem::GetEmpty();
}
int MemoryRepository::GetCell(const ContainerModel& container, const InventoryItem& item) const
{
    auto place = _items.find(&item);
    return place != _items.end() && place->second.location.Container == &container ? place->second.location.CellId : -1;
}
std::vector<ItemPtr> MemoryRepository::GetItems(std::span<const ContainerType> types) const
{
    static constexpr ContainerType usual[]{ContainerType::PlayerProperty, ContainerType::Storage, ContainerType::Corp, ContainerType::Mail};
    if (types.empty())
        types = usual;
    std::vector<ItemPtr> items;
    for (auto& [key, place] : _items)
        if (std::find(types.begin(), types.end(), place.location.Container->Type()) != types.end())
            items.push_back(place.item);
    return items;
}
std::vector<ItemPtr> MemoryRepository::GetItems(const ContainerModel& container) const
{
    std::vector<ItemPtr> items;
    for (const ItemPtr& item : CellsOf(container))
        if (!item->IsEmpty())
            items.push_back(item);
    return items;
}

void MemoryRepository::Sort(const ContainerModel::Selector& selector, bool isAscending, std::span<ContainerModel* const> containers)
{
    std::vector<std::pair<int, ItemPtr>> items;
    for (auto& [uuid, container] : _containers)
        if (std::find(containers.begin(), containers.end(), container.get()) != containers.end())
            for (const ItemPtr& item : GetItems(*container))
                items.emplace_back(selector(*item), item);
    // Stacks with equal keys keep the order in which they were collected, in both directions.
    std::stable_sort(items.begin(), items.end(), [=](auto& a, auto& b) { return isAscending ? a.first < b.first : a.first > b.first; });

    // The flag goes back to false on every way out, even when a swap throws.
    struct Silence
    {
        std::span<ContainerModel* const> containers;
        void Set(bool value) { for (ContainerModel* container : containers) container->IsSorting_crutch = value; }
        explicit Silence(std::span<ContainerModel* const> of) : containers(of) { Set(true); }
        ~Silence() { Set(false); }
    } silence(containers);
    size_t next = 0;
    for (ContainerModel* container : containers)
        for (int i = 0; i < container->Size() && next < items.size(); i++, next++)
        {
            ItemPtr& item = items[next].second;
            if ((*container)[i] == item)
                continue;
            // Read anew for each stack, since earlier swaps may have moved it. In ascending order,
            // [B, empty, A] becomes [A, empty, B] and then [A, B, empty], so the gaps end up last.
            ItemLocation from = _items.at(item.get()).location;
            container->Swap(i, *from.Container, from.CellId, false);
        }
}

}

/*
 * Declares a repository that holds stacks in memory and is also the base of one that saves them.
 * Its virtual methods call each other, so an override changes what the base methods do: RemoveItem
 * ends in ClearItemData, and Expand and Decrease end in UpdateContainer. The protected part lets a
 * derived class do work of its own between registering a container and announcing it.
 */
#pragma once
#include "engine/base/OrderedMap.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/items/Ingredient.h"

namespace player {

// Items that aren't saved: the loot of temporary places, and what other raiders carry.
class MemoryRepository : public Mortal, public IItemsRepository
{
public:
    std::vector<Ref<ContainerModel>> GetContainers() const override;
    void RemoveContainer(ContainerModel& container) override;
    void UpdateContainer(ContainerModel& container) override;
    void UpdateContainer(ContainerModel& container, int size, ContainerType type) override;
    int Expand(ContainerModel& container, int cellsCount) override;
    void Decrease(ContainerModel& container, int cellsCount) override;

    ItemPtr AddItem(const ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid, ContainerModel& container, int cellId) override;
    bool ContainsItem(const InventoryItem& item) const override { return _items.contains(&item); }
    ItemPtr GetItem(const ContainerModel& container, int cellId) const override;
    ItemPtr GetItem(const Guid& uuid) const override;
    int GetCell(const ContainerModel& container, const InventoryItem& item) const override;
    // An empty list of types stands for the four usual ones, not for all.
    std::vector<ItemPtr> GetItems(std::span<const ContainerType> types = {}) const override;
    std::vector<ItemPtr> GetItems(const ContainerModel& container) const override;
    void UpdateItem(InventoryItem& item) override;
    void UpdateItemLocation(ContainerModel& container, int cellId, const ItemPtr& item) override;
    void RemoveItem(ContainerModel& container, int cellId) override;
    void RemoveItem(InventoryItem& item) override;
    // Forgets the stack but leaves its cell alone, so the cell has to be emptied first.
    void ClearItemData(InventoryItem& item) override { _items.erase(&item); }
    void Sort(const ContainerModel::Selector& selector, bool isAscending, std::span<ContainerModel* const> containers) override;

protected:
    using Cells = std::vector<ItemPtr>;
    void AddContainer(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type) override;
    ContainerModel* FindContainer(const Guid& uuid) const override;
    // Gives the container its cells, without raising events.
    void Register(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type);
    void Announce(ContainerModel& container);
    // Throws std::out_of_range for a container of another repository.
    Cells& CellsOf(const ContainerModel& container) { return _storage.at(&container); }
    const Cells& CellsOf(const ContainerModel& container) const { return _storage.at(&container); }

private:
    void Tell(ContainerModel& container, int cellId, InventoryItem& item);

    // Owns the containers. The other maps refer to them by address, so an entry here is erased
    // after the container's cells.
    OrderedMap<Guid, std::shared_ptr<ContainerModel>> _containers;
    std::unordered_map<const ContainerModel*, Cells> _storage;
    struct Place { ItemPtr item; ItemLocation location; };
    // Holds the stacks that aren't empty, each with its latest place. The shared pointer in Place
    // keeps the address that serves as the key valid.
    OrderedMap<const InventoryItem*, Place> _items;
};

}

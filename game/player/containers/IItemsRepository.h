#pragma once
#include "game/player/containers/ContainerModel.h"

namespace player {

// Has the cells of containers, and knows where each stack lies.
//     auto& chest = repository.AddContainer<ContainerModel>(12, ContainerType::Storage);
struct IItemsRepository
{
    virtual ~IItemsRepository() = default;

    // Raised when a cell was set, or its stack has changed.
    Event<ContainerModel&, int, InventoryItem&> ContentUpdatedEvent;
    Event<ContainerModel&, ContainerItemEventType> ContainerEvent;

    // ---- containers
    template<class T> T& AddContainer(int size, ContainerType type) { return AddContainer<T>(Guid::New(), size, type); }
    // Throws std::invalid_argument when there is a container with that Guid.
    template<class T> T& AddContainer(const Guid& uuid, int size, ContainerType type)
    {
        auto made = std::make_shared<T>();
        AddContainer(made, uuid, size, type);
        return *made;
    }
    // None when there is no such container, or it is no T.
    template<class T> Ref<T> GetContainer(const Guid& uuid) const { return dynamic_cast<T*>(FindContainer(uuid)); }
    bool HasContainer(const Guid& uuid) const { return FindContainer(uuid); }
    // In the order in which they were added.
    virtual std::vector<Ref<ContainerModel>> GetContainers() const = 0;
    // Removes a container, with everything in it.
    virtual void RemoveContainer(ContainerModel& container) = 0;
    // Moves the container's stacks to the front, in their order.
    virtual void UpdateContainer(ContainerModel& container) = 0;
    virtual void UpdateContainer(ContainerModel& container, int size, ContainerType type) = 0;
    // Adds cells at the end. Returns the first of them.
    virtual int Expand(ContainerModel& container, int cellsCount) = 0;
    // Removes cells at the end, which must be empty.
    virtual void Decrease(ContainerModel& container, int cellsCount) = 0;

    // ---- stacks
    virtual ItemPtr AddItem(const ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid, ContainerModel& container, int cellId) = 0;
    virtual bool ContainsItem(const InventoryItem& item) const = 0;
    virtual ItemPtr GetItem(const ContainerModel& container, int cellId) const = 0;
    // The empty item when there is none.
    virtual ItemPtr GetItem(const Guid& uuid) const = 0;
    virtual int GetCell(const ContainerModel& container, const InventoryItem& item) const = 0;
    // All stacks in containers of these types. Without types: in what the player has and stores, in the mail, and in corpses.
    virtual std::vector<ItemPtr> GetItems(std::span<const ContainerType> types = {}) const = 0;
    virtual std::vector<ItemPtr> GetItems(const ContainerModel& container) const = 0;
    // Called when a stack has changed. One that is used up, or worn out, leaves its cell.
    virtual void UpdateItem(InventoryItem& item) = 0;
    // Called by ContainerModel::SetItem. It doesn't empty the cell from which the stack came.
    virtual void UpdateItemLocation(ContainerModel& container, int cellId, const ItemPtr& item) = 0;
    virtual void RemoveItem(ContainerModel& container, int cellId) = 0;
    virtual void RemoveItem(InventoryItem& item) = 0;
    // Forgets a stack that belongs to another repository now.
    virtual void ClearItemData(InventoryItem& item) = 0;
    // Sorts the stacks of all these containers together. The first ones fill the first container.
    virtual void Sort(const ContainerModel::Selector& selector, bool isAscending, std::span<ContainerModel* const> containers) = 0;

protected:
    virtual void AddContainer(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type) = 0;
    virtual ContainerModel* FindContainer(const Guid& uuid) const = 0;
};

}

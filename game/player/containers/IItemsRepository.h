#pragma once
#include "game/player/containers/ContainerModel.h"

namespace player {

// Keeps the cells of containers, and knows where each stack lies.
//     auto& chest = repository.AddContainer<ContainerModel>(12, ContainerType::Storage);
struct IItemsRepository
{
    virtual ~IItemsRepository() = default;

    // A cell was written, or its stack changed.
    Event<ContainerModel&, int, InventoryItem&> ContentUpdatedEvent;
    Event<ContainerModel&, ContainerItemEventType> ContainerEvent;

    // ---- containers
    template<class T> T& AddContainer(int size, ContainerType type) { return AddContainer<T>(Guid::New(), size, type); }
    // Throws std::invalid_argument when there is one with that identity.
    template<class T> T& AddContainer(const Guid& uuid, int size, ContainerType type)
    {
        auto made = std::make_shared<T>();
        AddContainer(made, uuid, size, type);
        return *made;
    }
    // None when there is none, or another kind.
    template<class T> Ref<T> GetContainer(const Guid& uuid) const { return dynamic_cast<T*>(FindContainer(uuid)); }
    bool HasContainer(const Guid& uuid) const { return FindContainer(uuid); }
    // In the order in which they came.
    virtual std::vector<Ref<ContainerModel>> GetContainers() const = 0;
    // With all that is in it.
    virtual void RemoveContainer(ContainerModel& container) = 0;
    // Moves its stacks to the front, in their order.
    virtual void UpdateContainer(ContainerModel& container) = 0;
    virtual void UpdateContainer(ContainerModel& container, int size, ContainerType type) = 0;
    // Gives the first new cell.
    virtual int Expand(ContainerModel& container, int cellsCount) = 0;
    // Takes off the last cells, which must be empty.
    virtual void Decrease(ContainerModel& container, int cellsCount) = 0;

    // ---- stacks
    virtual ItemPtr AddItem(const ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid, ContainerModel& container, int cellId) = 0;
    virtual bool ContainsItem(const InventoryItem& item) const = 0;
    virtual ItemPtr GetItem(const ContainerModel& container, int cellId) const = 0;
    // The empty one when there is none.
    virtual ItemPtr GetItem(const Guid& uuid) const = 0;
    virtual int GetCell(const ContainerModel& container, const InventoryItem& item) const = 0;
    // All that lie in containers of these types; without any, in what the player has, stores, left on a corpse or finds in the mail.
    virtual std::vector<ItemPtr> GetItems(std::span<const ContainerType> types = {}) const = 0;
    virtual std::vector<ItemPtr> GetItems(const ContainerModel& container) const = 0;
    // A stack has changed; one that is used up, or worn out, leaves its cell.
    virtual void UpdateItem(InventoryItem& item) = 0;
    // What ContainerModel::SetItem does last. Elsewhere the stack stays listed.
    virtual void UpdateItemLocation(ContainerModel& container, int cellId, const ItemPtr& item) = 0;
    virtual void RemoveItem(ContainerModel& container, int cellId) = 0;
    virtual void RemoveItem(InventoryItem& item) = 0;
    // Forgets a stack that belongs to another repository now.
    virtual void ClearItemData(InventoryItem& item) = 0;
    // Over all these containers together: the first stacks in order fill the first container.
    virtual void Sort(const ContainerModel::Selector& selector, bool isAscending, std::span<ContainerModel* const> containers) = 0;

protected:
    virtual void AddContainer(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type) = 0;
    virtual ContainerModel* FindContainer(const Guid& uuid) const = 0;
};

}

#pragma once
#include "game/player/containers/ContainerModel.h"
#include "game/player/inspectors/IItemInspector.h"

namespace player {

// Finds items in all containers of certain types.
//     ItemsInspector food([](const InventoryItem& item) { return item.ItemAsset().IsUsable(); }, repository, {ContainerType::Storage});
class ItemsInspector : public Mortal, public IItemInspector
{
public:
    ItemsInspector(Predicate itemSelector, IItemsRepository& repository, std::vector<ContainerType> containerTypes);

    Event<InventoryItem&> OnItemBrokeDownEvent;
    // Searches all containers anew.
    void Validate();
    bool IsItemCompatable(const InventoryItem& item) const override { return _itemSelectorCallback(item); }
    std::vector<ItemPtr> GetAllItems(const Predicate& predicate) const override;
    ItemPtr FindCompatableItem(const Predicate& predicate, const Order& order) const override;
    bool HasCompatableItem(const Predicate& predicate = {}) const override;

protected:
    virtual void Item_OnBrokeDownEvent(InventoryItem& item) { OnItemBrokeDownEvent.Raise(item); }

private:
    bool IsWatched(const ContainerModel& container) const;
    void Add(InventoryItem& item);
    void Remove(InventoryItem& item);
    void Repository_ContainerEvent(ContainerModel& container, ContainerItemEventType type);
    void Repository_ContentUpdatedEvent(ContainerModel& container, int cellId, InventoryItem& item);
    void Container_ContainerItemEvent(InventoryItem& item, ContainerItemEventType type);

    Predicate _itemSelectorCallback;
    std::vector<ItemPtr> _items;                                // an item that is being moved is there twice for a moment
    std::vector<ContainerType> _containerTypes;
    IItemsRepository& _repository;
};

// Also tells the player when one of the items breaks. Stands ready: nothing in the game uses it yet.
class MainPlayerItemInspector : public ItemsInspector
{
public:
    using ItemsInspector::ItemsInspector;

protected:
    void Item_OnBrokeDownEvent(InventoryItem& item) override;
};

}

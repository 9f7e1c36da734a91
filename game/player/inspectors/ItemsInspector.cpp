/*
 * Keeps a list of the fitting items in all containers of the watched types, and keeps it current
 * through events instead of searching at each query. The repository announces new containers, the
 * containers announce items that come and go, and Add and Remove carry that over into the list.
 * Changes within a cell are only passed on, as the list itself stays the same. Validate builds the
 * list from nothing.
 */
#include "game/player/inspectors/ItemsInspector.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inspectors/Search.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace player {

ItemsInspector::ItemsInspector(Predicate itemSelector, IItemsRepository& repository, std::vector<ContainerType> containerTypes)
    : _itemSelectorCallback(std::move(itemSelector)), _containerTypes(std::move(containerTypes)), _repository(repository)
{
    _repository.ContainerEvent.Add(this, &ItemsInspector::Repository_ContainerEvent);
    _repository.ContentUpdatedEvent.Add(this, &ItemsInspector::Repository_ContentUpdatedEvent);
    // Containers that are there already go through the same handler as later ones, so both get
    // their subscription in one place. The handler adds no items; that is left to Validate.
    for (const Ref<ContainerModel>& container : _repository.GetContainers())
        Repository_ContainerEvent(*container, ContainerItemEventType::Add);
    Validate();
}
bool ItemsInspector::IsWatched(const ContainerModel& container) const
{
    return std::find(_containerTypes.begin(), _containerTypes.end(), container.Type()) != _containerTypes.end();
}
void ItemsInspector::Validate()
{
    // Remove takes out one entry for each call, so the loop also ends when an item is listed
    // twice.
    while (!_items.empty())
        Remove(*_items.back());
    for (const Ref<ContainerModel>& container : _repository.GetContainers())
        if (IsWatched(*container))
            for (const ItemPtr& item : container->GetItems())
                if (IsItemCompatable(*item) && IsUsable(*item))
                    Add(*item);
}

void ItemsInspector::Add(InventoryItem& item)
{
    // The list needs shared ownership, so the item must itself be held by a shared pointer.
    _items.push_back(item.shared_from_this());
    if (item.ItemAsset().IsBreackable())
        item.OnBrokeDownEvent.Add(this, &ItemsInspector::Item_OnBrokeDownEvent);
}
void ItemsInspector::Remove(InventoryItem& item)
{
    auto found = std::find_if(_items.begin(), _items.end(), [&](const ItemPtr& each) { return each.get() == &item; });
    if (found == _items.end())
        return;
    // Before the erase, since the list may hold the last pointer to the item and `item` would then
    // refer to nothing.
    item.OnBrokeDownEvent.Remove(this, &ItemsInspector::Item_OnBrokeDownEvent);
    // Only the first entry goes. While an item is being moved, the entry for its new place has to
    // remain.
    _items.erase(found);
}
void ItemsInspector::Repository_ContainerEvent(ContainerModel& container, ContainerItemEventType type)
{
    if (type == ContainerItemEventType::Add && IsWatched(container))
        container.ContainerItemEvent.Add(this, &ItemsInspector::Container_ContainerItemEvent);
}
void ItemsInspector::Repository_ContentUpdatedEvent(ContainerModel& container, int, InventoryItem& item)
{
    // An amount that changes inside a cell comes this way. The list needs no update, because it
    // holds the item itself and not a copy.
    if (IsWatched(container) && IsItemCompatable(item))
        ContentChangedEvent.Raise(item);
}
void ItemsInspector::Container_ContainerItemEvent(InventoryItem& item, ContainerItemEventType type)
{
    if (!IsItemCompatable(item))
        return;
    // The list is brought up to date before the event, because listeners query it at once:
    // AmmoItemInspector calls HasAmmo in its handler. Each type other than Add counts as removal.
    type == ContainerItemEventType::Add ? Add(item) : Remove(item);
    ContentChangedEvent.Raise(item);
}

std::vector<ItemPtr> ItemsInspector::GetAllItems(const Predicate& predicate) const { return All(_items, predicate); }
ItemPtr ItemsInspector::FindCompatableItem(const Predicate& predicate, const Order& order) const { return FirstUsable(_items, predicate, order); }
// Without a predicate the selector is used, as an empty std::function would throw when called.
bool ItemsInspector::HasCompatableItem(const Predicate& predicate) const { return Any(_items, predicate ? predicate : _itemSelectorCallback); }

void MainPlayerItemInspector::Item_OnBrokeDownEvent(InventoryItem& item)
{
    // The base method raises OnItemBrokeDownEvent, so its listeners run before the message is
    // shown.
    ItemsInspector::Item_OnBrokeDownEvent(item);
    ui::NotificationHelper::PushErrorUI("notify.ui.item_destroy", item.ItemAsset().GetLocalizedName());
}

}

/*
 * Keeps a list of the items in a fixed set of containers that pass the selector, and follows the
 * cell changes of those containers. A change that concerns such an item, or that empties a cell,
 * makes BuildCache read all the containers again. The list answers GetAllItems and
 * HasCompatableItem, while FindCompatableItem reads the containers directly.
 */
#include "game/player/inspectors/ContainerDependingItemInspector.h"
#include "game/player/inspectors/Search.h"

namespace player {

ContainerDependingItemInspector::ContainerDependingItemInspector(Predicate selector, std::vector<Ref<ContainerModel>> containers)
    : _itemSelectorCallback(std::move(selector)), _containers(std::move(containers))
{
    // Each container must be set at this point, as it is used without a test; AllItems does skip
    // empty references later.
    for (Ref<ContainerModel> container : _containers)
        container->CellContentChanged.Add(this, &ContainerDependingItemInspector::Container_CellContentChanged);
    BuildCache();
}
std::vector<ItemPtr> ContainerDependingItemInspector::AllItems() const
{
    std::vector<ItemPtr> items;
    for (const Ref<ContainerModel>& container : _containers)
        if (container)
            for (const ItemPtr& item : container->GetItems())
                items.push_back(item);
    return items;
}
void ContainerDependingItemInspector::BuildCache()
{
    // The old items are let go before the list is replaced; otherwise an item that stays would get
    // the handler a second time with each rebuild.
    for (const ItemPtr& item : _itemsCahce)
        item->OnBrokeDownEvent.Remove(this, &ContainerDependingItemInspector::BuildCache);
    _itemsCahce = All(AllItems(), _itemSelectorCallback);
    for (const ItemPtr& item : _itemsCahce)
        item->OnBrokeDownEvent.Add(this, &ContainerDependingItemInspector::BuildCache);
}
// When an item has left a cell, `item` is the empty item: the one that has left is still in the list then.
void ContainerDependingItemInspector::Container_CellContentChanged(int, InventoryItem& item)
{
    if (IsItemCompatable(item))
        ContentChangedEvent.Raise(item);
    // The empty item doesn't tell which item has left, so each emptied cell leads to a rebuild,
    // even if the item that lay there was of no interest.
    if (IsItemCompatable(item) || item.IsEmpty())
        BuildCache();
}

std::vector<ItemPtr> ContainerDependingItemInspector::GetAllItems(const Predicate& predicate) const { return All(_itemsCahce, predicate); }
ItemPtr ContainerDependingItemInspector::FindCompatableItem(const Predicate& predicate, const Order& order) const { return FirstUsable(AllItems(), predicate, order); }
bool ContainerDependingItemInspector::HasCompatableItem(const Predicate& predicate) const { return Any(_itemsCahce, predicate ? predicate : _itemSelectorCallback); }

}

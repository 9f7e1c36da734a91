/*
 * Offers the inspector interface over a list of containers that is handed over once and stays the
 * same afterwards. Queries are served from a list of fitting items that is rebuilt on changes, or
 * from the containers themselves.
 */
#pragma once
#include "game/player/containers/ContainerModel.h"
#include "game/player/inspectors/IItemInspector.h"

namespace player {

// Finds items in certain containers only.
class ContainerDependingItemInspector : public Mortal, public IItemInspector
{
public:
    ContainerDependingItemInspector(Predicate selector, std::vector<Ref<ContainerModel>> containers);

    bool IsItemCompatable(const InventoryItem& item) const override { return _itemSelectorCallback(item); }
    std::vector<ItemPtr> GetAllItems(const Predicate& predicate) const override;
    ItemPtr FindCompatableItem(const Predicate& predicate, const Order& order) const override;
    bool HasCompatableItem(const Predicate& predicate = {}) const override;

private:
    std::vector<ItemPtr> AllItems() const;
    void BuildCache();
    void Container_CellContentChanged(int cellId, InventoryItem& item);

    Predicate _itemSelectorCallback;
    // The order counts: items are gathered container by container, and of equal items a search
    // takes the first.
    std::vector<Ref<ContainerModel>> _containers;
    // Shares ownership of the items, so one that has left its cell stays alive until the next
    // rebuild.
    std::vector<ItemPtr> _itemsCahce;
};

}

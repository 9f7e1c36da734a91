/*
 * Serves one kind of item without any container behind it: amount and durability are fixed at
 * construction, and predicates and orders are ignored. It raises no ContentChangedEvent itself, as
 * its supply doesn't change.
 */
#pragma once
#include "game/player/inspectors/IItemInspector.h"

namespace player {

// Has an endless number of one item: each call makes a new stack.
class InfinityItemInspector : public IItemInspector
{
public:
    InfinityItemInspector(const ItemAsset& itemAsset, int amount, float durability) : _itemAsset(itemAsset), _amount(amount), _durability(durability) {}

    bool IsItemCompatable(const InventoryItem& item) const override;
    std::vector<ItemPtr> GetAllItems(const Predicate&) const override { return {Make()}; }
    ItemPtr FindCompatableItem(const Predicate&, const Order&) const override { return Make(); }
    bool HasCompatableItem(const Predicate& = {}) const override { return true; }

private:
    // Taking from one stack doesn't touch the next: with an amount of 10, a caller that uses up 4
    // still gets 10 from the next call.
    ItemPtr Make() const { return std::make_shared<InventoryItem>(_itemAsset, _amount, _durability, Guid()); }

    // Only a reference, so the asset must outlive the inspector.
    const ItemAsset& _itemAsset;
    int _amount;
    float _durability;
};

}

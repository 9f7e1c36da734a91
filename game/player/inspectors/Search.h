/*
 * Holds the searches that the inspectors share, as plain functions over a list of items. They read
 * the list and give back pointers to the same items, not copies. The pointers in the list and the
 * predicate must be set, as both are used without a test.
 */
#pragma once
#include "game/player/inspectors/IItemInspector.h"

namespace player {

// ---- searching a list of items

inline bool IsUsable(const InventoryItem& item) { return item.Amount() > 0 && item.Durability() > 0; }
inline std::vector<ItemPtr> All(const std::vector<ItemPtr>& items, const IItemInspector::Predicate& predicate)
{
    std::vector<ItemPtr> found;
    // Keeps the order of the list, on which FirstUsable's choice between equal items depends.
    std::copy_if(items.begin(), items.end(), std::back_inserter(found), [&](const ItemPtr& item) { return predicate(*item); });
    return found;
}
inline bool Any(const std::vector<ItemPtr>& items, const IItemInspector::Predicate& predicate)
{
    // False for an empty list, whatever the predicate.
    return std::any_of(items.begin(), items.end(), [&](const ItemPtr& item) { return predicate(*item); });
}
// The item with the lowest number in `order`; of equal ones the first.
inline ItemPtr FirstUsable(const std::vector<ItemPtr>& items, const IItemInspector::Predicate& predicate, const IItemInspector::Order& order)
{
    // Stays null when nothing fits. With amounts 0, 30, 7 and 7 as the order, the 0 is passed over
    // as unusable, and the first 7 wins because the comparison is strict.
    ItemPtr first;
    for (const ItemPtr& item : items)
        if (IsUsable(*item) && predicate(*item) && (!first || order(*item) < order(*first)))
            first = item;
    return first;
}

}

#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/ItemKinds.h"

// Inspectors find the items for one purpose: ammunition, tools, what a quest counts. They follow all changes by themselves.
namespace player {

struct IItemInspector
{
    using Predicate = std::function<bool(const InventoryItem&)>;
    using Order = std::function<int(const InventoryItem&)>;

    virtual ~IItemInspector() = default;
    Event<InventoryItem&> ContentChangedEvent;
    virtual bool IsItemCompatable(const InventoryItem& item) const = 0;
    virtual std::vector<ItemPtr> GetAllItems(const Predicate& predicate) const = 0;
    // The usable item that fits and comes first in `order`, with the lowest number; empty when there is none.
    virtual ItemPtr FindCompatableItem(const Predicate& predicate, const Order& order) const = 0;
    // Without a predicate: whether there is any item for this purpose.
    virtual bool HasCompatableItem(const Predicate& predicate = {}) const = 0;
};

struct IToolInspector : IItemInspector
{
    // The tool in the hand, or else one of the highest tier, and of these the most worn; empty when there is none.
    virtual ItemPtr FindCompatableTool(ToolType type, int minToolTier) const = 0;
    virtual bool HasCompatableTool(ToolType type, int minToolTier) const = 0;
};

struct IAmmoItemInspector : IItemInspector
{
    // Raised with true when there is ammunition again, and with false when there is none left.
    Event<bool> AmmoStateChangedEvent;
    virtual const ItemAsset& AmmoAsset() const = 0;
    virtual void SetAmmoAsset(const ItemAsset& value) = 0;
    virtual bool HasAmmo() const = 0;
    // The smallest stack; the empty item when there is none.
    virtual ItemPtr FindAmmoItem() const = 0;
    virtual int GetAmount() const = 0;
    virtual void UseAmmo(int count) = 0;
};

}

#pragma once
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/ItemKinds.h"

// Views of the things that are there for one job: ammunition, tools, what a quest counts. They follow every change by themselves.
namespace player {

struct IItemInspector
{
    using Predicate = std::function<bool(const InventoryItem&)>;
    using Order = std::function<int(const InventoryItem&)>;

    virtual ~IItemInspector() = default;
    Event<InventoryItem&> ContentChangedEvent;
    virtual bool IsItemCompatable(const InventoryItem& item) const = 0;
    virtual std::vector<ItemPtr> GetAllItems(const Predicate& predicate) const = 0;
    // The lowest in order of those that can be used; empty when there is none.
    virtual ItemPtr FindCompatableItem(const Predicate& predicate, const Order& order) const = 0;
    // Without a predicate: any that fits the job.
    virtual bool HasCompatableItem(const Predicate& predicate = {}) const = 0;
};

struct IToolInspector : IItemInspector
{
    // The one in the hand, or else the best, and of these the most worn; empty when there is none.
    virtual ItemPtr FindCompatableTool(ToolType type, int minToolTier) const = 0;
    virtual bool HasCompatableTool(ToolType type, int minToolTier) const = 0;
};

struct IAmmoItemInspector : IItemInspector
{
    // There is some again, or there is none left.
    Event<bool> AmmoStateChangedEvent;
    virtual const ItemAsset& AmmoAsset() const = 0;
    virtual void SetAmmoAsset(const ItemAsset& value) = 0;
    virtual bool HasAmmo() const = 0;
    // The smallest stack; the empty one when there is none.
    virtual ItemPtr FindAmmoItem() const = 0;
    virtual int GetAmount() const = 0;
    virtual void UseAmmo(int count) = 0;
};

}

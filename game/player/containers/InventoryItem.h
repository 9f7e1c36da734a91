#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"
#include <memory>

namespace player {

class ContainerModel;
class ItemAsset;

// Some pieces of one thing, all equally worn, that lie together in one cell. Two stacks are never the same, whatever is in them.
// Who keeps one (an ItemPtr) may still ask what it was after it has left its cell.
class InventoryItem : public std::enable_shared_from_this<InventoryItem>
{
public:
    // Those that lie in cells are made by repositories. The durability is a share of the whole; what can't break is always whole.
    InventoryItem(const player::ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid);
    virtual ~InventoryItem() = default;
    InventoryItem(const InventoryItem&) = delete;
    InventoryItem& operator=(const InventoryItem&) = delete;
    // What lies in every empty cell: one for all, and nothing changes it.
    static const std::shared_ptr<InventoryItem>& GetEmpty();

    // Somebody should look at it again: it, or its cell, has changed.
    Event<InventoryItem&> ItemUpdatedEvent;
    // Each time its durability is set while it is broken.
    Event<InventoryItem&> OnBrokeDownEvent;
    // For the repository that has it. The second hears of a new amount before it is there, and by how much it differs.
    Handler<InventoryItem&> ItemDataChangedCallback;
    Handler<InventoryItem&, int> ItemAmountChangedCallback;

    const Guid& UUID() const { return uuid; }
    const player::ItemAsset& ItemAsset() const { return itemAsset; }
    int Amount() const { return _amount; }
    // Any number; a stack without pieces leaves its cell at once.
    void SetAmount(int value);
    int Durability() const { return _durability; }
    // Held between 0 and what the thing can have; without any left, the stack leaves its cell.
    void SetDurability(int value);

    bool IsEmpty() const;
    // Exactly: one that is above its size is not full.
    bool IsStackFull() const;
    int AmountToFull() const;
    bool CanEquip() const;
    bool IsBroken() const;
    float DurabilityNormalized() const;

    virtual std::string ToString() const;
    virtual void UpdateItem() { ItemUpdatedEvent.Raise(*this); }
    // It is put on, or taken off.
    virtual void Equip() {}
    virtual void Unequip() {}

private:
    const Guid uuid;
    const player::ItemAsset& itemAsset;
    int _amount, _durability = 0;
};
using ItemPtr = std::shared_ptr<InventoryItem>;

// A backpack or a belt. Its cells are there while it is worn, as a container with the same identity.
class ContainerInventoryItem : public InventoryItem
{
public:
    using InventoryItem::InventoryItem;

    // None while it isn't worn.
    Ref<ContainerModel> Container;
    void Equip() override;
    // Its cells end, with whatever is still in them.
    void Unequip() override;
};

}

#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"
#include <memory>

namespace player {

class ContainerModel;
class ItemAsset;

// A stack: some pieces of one item, all equally worn, in one cell. Each stack has a Guid of its own.
// An ItemPtr stays valid when the stack has left its cell.
class InventoryItem : public std::enable_shared_from_this<InventoryItem>
{
public:
    // Stacks in cells are made by repositories. The durability is a share of the whole; items that can't break are always whole.
    InventoryItem(const player::ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid);
    virtual ~InventoryItem() = default;
    InventoryItem(const InventoryItem&) = delete;
    InventoryItem& operator=(const InventoryItem&) = delete;
    // The item in every empty cell. There is only one, and it never changes.
    static const std::shared_ptr<InventoryItem>& GetEmpty();

    // Raised when the stack, or its cell, has changed.
    Event<InventoryItem&> ItemUpdatedEvent;
    // Raised each time when its durability is set and nothing is left of it.
    Event<InventoryItem&> OnBrokeDownEvent;
    // Set by its repository. The second one is called before the amount changes, with the difference.
    Handler<InventoryItem&> ItemDataChangedCallback;
    Handler<InventoryItem&, int> ItemAmountChangedCallback;

    const Guid& UUID() const { return uuid; }
    const player::ItemAsset& ItemAsset() const { return itemAsset; }
    int Amount() const { return _amount; }
    // Any number. A stack without pieces leaves its cell at once.
    void SetAmount(int value);
    int Durability() const { return _durability; }
    // Limited to what the item can have. At 0 the stack leaves its cell.
    void SetDurability(int value);

    bool IsEmpty() const;
    // False for a stack that is larger than its size.
    bool IsStackFull() const;
    int AmountToFull() const;
    bool CanEquip() const;
    bool IsBroken() const;
    float DurabilityNormalized() const;

    virtual std::string ToString() const;
    virtual void UpdateItem() { ItemUpdatedEvent.Raise(*this); }
    // Called when the item is put on, and when it is taken off.
    virtual void Equip() {}
    virtual void Unequip() {}

private:
    const Guid uuid;
    const player::ItemAsset& itemAsset;
    int _amount, _durability = 0;
};
using ItemPtr = std::shared_ptr<InventoryItem>;

// A backpack or a belt. While it is worn it has cells, in a container with the same Guid.
class ContainerInventoryItem : public InventoryItem
{
public:
    using InventoryItem::InventoryItem;

    // None while it isn't worn.
    Ref<ContainerModel> Container;
    void Equip() override;
    // Destroys the cells, with whatever is still in them.
    void Unequip() override;
};

}

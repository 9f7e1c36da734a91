#pragma once
#include <memory>

namespace actors { class ActorAction; }

namespace player {

class InventoryItem;

// A way of using items that several kinds can share.
struct IOnUseBehaviour
{
    virtual ~IOnUseBehaviour() = default;
    // Whether the item can be used now. When it can't, the player may be told why.
    virtual bool CanUse() const = 0;
    virtual void OnUse(InventoryItem& item) const = 0;
    virtual std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const = 0;
};

}

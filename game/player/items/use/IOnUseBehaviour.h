#pragma once
#include <memory>

namespace actors { class ActorAction; }

namespace player {

class InventoryItem;

// A way of using things that isn't their own.
struct IOnUseBehaviour
{
    virtual ~IOnUseBehaviour() = default;
    // Whether they can be used now; when not, it may tell the player why.
    virtual bool CanUse() const = 0;
    virtual void OnUse(InventoryItem& item) const = 0;
    virtual std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const = 0;
};

}

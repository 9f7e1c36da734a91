#pragma once
#include "game/player/items/use/IOnUseBehaviour.h"

namespace player {

class TransmuteItemAsset;

// Fills an empty bottle, when the player stands in the water of a wild place.
class OnBottleUseBahaviour : public IOnUseBehaviour
{
public:
    explicit OnBottleUseBahaviour(const TransmuteItemAsset& bottle) : _current(bottle) {}
    bool CanUse() const override;
    void OnUse(InventoryItem& item) const override;
    std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const override;

private:
    const TransmuteItemAsset& _current;
};

}

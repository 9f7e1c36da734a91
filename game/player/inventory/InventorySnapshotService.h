#pragma once
#include "engine/base/Guid.h"
#include "game/core/IInitializable.h"
#include <vector>

namespace player {

// Remembers what is in the player's containers, to find changes that didn't come through the functions for them.
class InventorySnapshotService : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    // Called after a regular change. The containers are read again half a second later.
    void Reset();
    // Called when the player goes to another place. Tells analytics when anything differs, and stores the present contents.
    void Compare();

private:
    struct ItemModel
    {
        int Item = 0, Count = 0;
        bool operator==(const ItemModel&) const = default;
    };
    // The items in one container, in their order.
    struct ContainerModel
    {
        Guid UUID;
        std::vector<ItemModel> Slots;
        bool operator==(const ContainerModel&) const = default;
    };
    static std::optional<std::vector<ContainerModel>> TakeSnapshot();
    void Forget();

    std::optional<std::vector<ContainerModel>> _containers;      // none before they are first read
    int resetAt = -1;                                            // frame of the last change
};

}

#pragma once
#include "engine/base/Guid.h"
#include "game/core/IInitializable.h"
#include <vector>

namespace player {

// Remembers what lies in the player's containers, to find out whether anything changes past the operations that are meant for it.
class InventorySnapshotService : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    // Something changed in the right way: half a second later everything is looked at again.
    void Reset();
    // The player goes to another place. Tells analytics when anything is different, and keeps what is there now.
    void Compare();

private:
    struct ItemModel
    {
        int Item = 0, Count = 0;
        bool operator==(const ItemModel&) const = default;
    };
    // What lies in one container, in its order.
    struct ContainerModel
    {
        Guid UUID;
        std::vector<ItemModel> Slots;
        bool operator==(const ContainerModel&) const = default;
    };
    static std::optional<std::vector<ContainerModel>> TakeSnapshot();
    void Forget();

    std::optional<std::vector<ContainerModel>> _containers;      // none before the first look
    int resetAt = -1;                                            // frame of the last change
};

}

#pragma once
#include "game/player/containers/ContainerModel.h"

namespace player { enum class EquipmentSlot; }

namespace windows {

// Moves all items between a box and the player's bags, and tells when the contents of one of them change.
class BoxMoves : public Mortal
{
public:
    // Raised when something changes in the box, in the bags, or in what is worn. While all items are moved, it is only raised once, at the end.
    Event<> OnChange;

    // Starts to watch the box and the bags. Without a box, only the bags.
    void Follow(Ref<player::ContainerModel> box);
    void Leave();
    // Takes as much as the player has room for, and tells him when something stays. True when the box is empty then.
    bool TakeAll();
    // Puts as much as possible from the backpack and the pockets into the box.
    void PutAll();

private:
    void Listen(player::ContainerModel* container, bool value);
    void OnCellChange(int, player::InventoryItem&) { Tell(); }
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem&);
    void Tell();

    Ref<player::ContainerModel> _box, _backpack, _belt;
    bool _isMoving = false;
};

}

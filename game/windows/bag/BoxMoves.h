#pragma once
#include "game/player/containers/ContainerModel.h"

namespace player { enum class EquipmentSlot; }

namespace windows {

// A box beside the player's bags: moves everything at once, and tells when something has changed on one of the sides.
class BoxMoves : public Mortal
{
public:
    // In the box, the pockets or the backpack, whichever is worn by then. While all is moved, it is told once, at the end.
    Event<> OnChange;

    // None: the box is missing, and only the bags are followed.
    void Follow(Ref<player::ContainerModel> box);
    void Leave();
    // As much as finds room with the player, who hears when something stays. Says whether the box is empty then.
    bool TakeAll();
    // From the backpack and the pockets.
    void PutAll();

private:
    void Listen(player::ContainerModel* container, bool value);
    void OnCellChange(int, player::InventoryItem&) { Tell(); }
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem&);
    void Tell();

    Ref<player::ContainerModel> _box, _backpack;
    bool _isMoving = false;
};

}

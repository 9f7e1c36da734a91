#pragma once
#include "game/player/containers/ContainerModel.h"
#include <map>
#include <set>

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
    // As much as finds room with the player, the rarest first, and not what he has just put in, unless there is nothing else. He hears when something stays.
    // Says whether the box is empty then.
    bool TakeAll();
    // From the backpack and the pockets.
    void PutAll();

private:
    void Listen(player::ContainerModel* container, bool value);
    void OnCellChange(int, player::InventoryItem&) { Tell(); }
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem&);
    void Tell();
    // What the player has put into a box that isn't his; nothing when that is all there is.
    std::set<const player::ItemAsset*> PutIn() const;

    Ref<player::ContainerModel> _box, _backpack;
    std::map<const player::ItemAsset*, int> _found;              // what lay in the box before that
    bool _isMoving = false, _isToldWhatStays = false;
};

}

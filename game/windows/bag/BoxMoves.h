#pragma once
#include "game/player/containers/ContainerModel.h"
#include "game/player/items/Ingredient.h"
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
    // As much as finds room with the player: what his task wants, then the rarest, and not what he has just put in, unless nothing else can come. He hears what stays.
    // Says whether the box is empty then.
    bool TakeAll();
    // From the backpack and the pockets. He hears what a full box leaves there.
    void PutAll();

private:
    void Listen(player::ContainerModel* container, bool value);
    void OnCellChange(int, player::InventoryItem&);
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem&);
    void Tell();
    void ForgetRest();
    using Kinds = std::set<const player::ItemAsset*>;
    // What the player has put into a box that isn't his.
    Kinds PutIn() const;
    void TakeBut(const Kinds& left, std::vector<player::Ingredient> wanted);

    Ref<player::ContainerModel> _box, _backpack;
    std::map<const player::ItemAsset*, int> _found;              // what lay in the box before that
    std::map<const player::ItemAsset*, int> _rest;               // what he was told that stays there
    bool _isMoving = false, _isToldWhatStays = false;
};

}

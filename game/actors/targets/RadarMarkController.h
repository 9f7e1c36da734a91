#pragma once
#include "game/Game.h"

namespace actors {

// How the radar shows a thing.
enum class RadarMarkType
{
    Empty, Bed, Berries, Box, Branch, Clay, CraftingTable, Elevator, Enemy, EnemyDeath, Fiber, FriendlyAnimal, Iron, Mushroom, Stone, Sulfur,
    Trap, Tree, EnemyOut, FriendlyAnimalOut, PlayerCorp, StoneSmall, Trade
};

// Stands on a target that the radar shows for as long as it is on. So far it only says how.
class RadarMarkController : public Component
{
public:
    RadarMarkType Type() const { return _radarMarkType; }

private:
    RadarMarkType _radarMarkType = RadarMarkType::Empty; // Empty: not at all
};

}

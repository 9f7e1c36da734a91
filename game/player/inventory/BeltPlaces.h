#pragma once
#include "game/Game.h"

namespace player {

class ContainerModel;
class Inventory;
class InventoryItem;

// Where things lay on the belt when the player died, so that they lie there again once he has fetched them.
struct BeltPlaces
{
    // Before he loses all.
    static void Remember(const Inventory& things);
    // Onto the belt, out of what he lost. Gives whether it lay there, and nothing else does now.
    static bool PutBack(const Inventory& things, ContainerModel& lost, const InventoryItem& item);
};

}

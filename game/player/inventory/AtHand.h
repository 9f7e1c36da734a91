#pragma once
#include "game/player/items/Ingredient.h"
#include <span>

// What the player can use where he is: at home, that includes what lies in his boxes.
namespace player {

int CountAtHand(int itemId);
// Only what he carries.
int CountCarried(int itemId);
void SpendAtHand(std::span<const Ingredient> resources);

}

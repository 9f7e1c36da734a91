#pragma once
#include "game/Game.h"
#include "game/player/items/Ingredient.h"
#include <span>

// What the player can use where he is. At home that includes the items in his boxes.
namespace player {

class ContainerModel;
class ToolItemAsset;

// All from which an order can be filled: backpack and pockets, at home his boxes, and last the belt.
std::vector<Ref<ContainerModel>> BagsAtHand();
int CountAtHand(int itemId);
// What the player lacks of these items.
std::vector<Ingredient> MissingAtHand(std::vector<Ingredient> needed);
// The same, but with the items in his boxes, wherever he is.
std::vector<Ingredient> MissingOwned(std::vector<Ingredient> needed);
void SpendAtHand(std::span<const Ingredient> resources);
// The weakest of all tools in the game for which `willDo` is true; empty when there is none.
const ToolItemAsset* WeakestTool(const std::function<bool(const ToolItemAsset&)>& willDo);
// The weakest tool that yields this resource, when the player has none that does, not even in a box; otherwise empty.
const ToolItemAsset* MissingToolFor(const ItemAsset& resource);

}

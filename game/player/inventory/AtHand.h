#pragma once
#include "game/Game.h"
#include "game/player/items/Ingredient.h"
#include <span>

// What the player can use where he is: at home, that includes what lies in his boxes.
namespace player {

class ContainerModel;
class ToolItemAsset;

// First the bags that he carries.
std::vector<Ref<ContainerModel>> BagsAtHand();
int CountAtHand(int itemId);
// What he lacks of them.
std::vector<Ingredient> MissingAtHand(std::vector<Ingredient> needed);
// The same with what lies in his boxes, wherever he is.
std::vector<Ingredient> MissingOwned(std::vector<Ingredient> needed);
void SpendAtHand(std::span<const Ingredient> resources);
// The weakest tool that will do, of all that there are; or none.
const ToolItemAsset* WeakestTool(const std::function<bool(const ToolItemAsset&)>& willDo);
// The weakest tool that gets that out of trees and rocks, when he has none that does, wherever it lies; none: he can get it.
const ToolItemAsset* MissingToolFor(const ItemAsset& resource);

}

#pragma once
#include "game/player/items/Ingredient.h"
#include <span>

// What the player can use where he is: at home, that includes what lies in his boxes.
namespace player {

class ContainerModel;
class ToolItemAsset;

int CountAtHand(int itemId);
// Only what he carries.
int CountCarried(int itemId);
// With what lies in his boxes, wherever he is.
int CountOwned(int itemId);
// What he lacks of them.
std::vector<Ingredient> MissingAtHand(std::vector<Ingredient> needed);
// The same with what lies in his boxes, wherever he is.
std::vector<Ingredient> MissingOwned(std::vector<Ingredient> needed);
void SpendAtHand(std::span<const Ingredient> resources);
// Whether all of it finds room there.
bool HasRoomAtHand(std::span<const Ingredient> things);
// Whether a box of his where he is has any for it.
bool HasRoomInBox(const ItemAsset& asset);
// Into his bags, and the rest into his boxes. Gives how many found no room.
int GiveAtHand(const ItemAsset& asset, int count);
// Whether what he makes finds room in his bags, if need be where its parts lay.
bool HasRoomToMake(const ItemAsset& made, int amount, std::span<const Ingredient> parts);
// What he hears whose bags are too full for what lies there.
const char* WhyNoRoomFor(const ContainerModel& box);
// The weakest tool that gets that out of trees and rocks; none: no tool does.
const ToolItemAsset* WeakestToolFor(const ItemAsset& resource);
// The same, when he has none that does, wherever it lies; none: he can get it.
const ToolItemAsset* MissingToolFor(const ItemAsset& resource);
// Into that cell, as much as it takes: first what he carries, then what lies in his boxes. Gives how many came.
int MoveAtHand(const ItemAsset& asset, ContainerModel& to, int cellId);

}

#pragma once
#include "game/player/items/Ingredient.h"

// What would be lacking once something is spent on something else.
namespace quests {

struct ICollectable;

// Of what that still takes, what he has.
std::vector<player::Ingredient> SpentOn(const ICollectable& order);
// Of what is wanted: that of which too little would be left once something else is spent.
std::vector<player::Ingredient> TakenFrom(std::vector<player::Ingredient> wanted, const std::vector<player::Ingredient>& spent);
// Bars and planks, for example: what is only gathered comes again.
bool IsMade(const player::Ingredient& thing);
bool HasAll(const player::Ingredient& wanted);
// Whether that takes bars or planks that the lift still wants.
bool SpendsMadeForLift(const std::vector<player::Ingredient>& spent);
// Whether he has all that it wants of those; or all that it wants at all, and nothing like that is left here.
bool TakesFromLift(const std::vector<player::Ingredient>& spent);

// Nobody thinks of the lift while he spends what it wants, or what goes into that: how much he would then lack for it. Empty: nothing.
// `made`: the thing, building or order that he gets for it; 0: a night.
std::string LackAfter(const std::vector<player::Ingredient>& spent, int made = 0);
// "For the lift you would then lack 4 stones", of what he has together for it. Empty: nothing.
std::string SayTakenFromLift(const std::vector<player::Ingredient>& spent, int made);
// The same for what he works for, unless it asks for just that: "You would then lack 12 iron bars for this: Iron maul".
std::string SayLackOfTask(const std::vector<player::Ingredient>& spent, int made = 0);
// Both. Empty: nothing, or a task asks him for what he makes.
std::string SayLack(const std::vector<player::Ingredient>& spent, int made);

}

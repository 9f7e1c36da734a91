#pragma once
#include "game/core/StageIDs.h"
#include "game/player/items/Ingredient.h"
#include <string>
#include <vector>

// Where things come from, as far as the player can get there now.
namespace quests {

struct Source
{
    std::string Line;                                    // "The stone waste has alloy ore and coal for that"
    bool IsNow = false;                                  // else it opens later, or is new again in a while
    bool IsReady = false;                                // all parts are there: it only has to be made
    core::StageIDs Place{};                              // Main: no certain one
};
// Of the rarest that can be had now, or else of the rarest. At least one is asked for.
Source SourceOf(std::vector<player::Ingredient> things);
// What has to be gathered for a thing that is made, without what the player owns already; of others, the thing itself.
std::vector<player::Ingredient> GatheredFor(const player::Ingredient& thing);

}

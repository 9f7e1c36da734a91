#pragma once
#include "game/Game.h"
#include "game/core/StageIDs.h"
#include "game/player/items/Ingredient.h"

namespace player { class BlueprintAsset; }

namespace quests {

// What the player still lacks for something, and the next step to get it.
struct Lack
{
    enum class Step { None, Gather, Make, Wait, Fetch };

    std::vector<player::Ingredient> Things;              // the missing items; empty when nothing is missing
    Step Next = Step::None;
    player::Ingredient Part;                             // what the next step brings: the first of Things, or a part of it
    player::Ingredient For;                              // what the player needs Part for; without an item when he needs Part itself
    core::StageIDs Place = core::StageIDs::Main;         // where the next step is possible; Map: nearly everywhere; Main: the player needn't go anywhere
    Ref<SceneObject> At;                                 // when the player is in that place: the nearest object that gives Part, or the bench

    // Whether the player finds Part in this place; to ask when Place is Map. True for all places when he lacks nothing.
    bool IsIn(core::StageIDs place) const;
    // Such as "The red forest has iron ore".
    std::string SayWhere() const;
};
Lack LackOf(const std::vector<player::Ingredient>& needed);
// The material for `count` pieces of what the recipe makes. A bench that the player needs for that, but doesn't have, is one of the parts.
std::vector<player::Ingredient> PartsFor(const player::BlueprintAsset& recipe, int count = 1);

}

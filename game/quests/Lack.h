#pragma once
#include "game/Game.h"
#include "game/core/StageIDs.h"
#include "game/player/items/Ingredient.h"

namespace player { class BlueprintAsset; }

namespace quests {

// What is still missing for something, and the next step towards it. Tasks, windows and whoever gathers by himself all ask for the same.
struct Lack
{
    enum class Step { None, Gather, Make, Wait, Fetch };

    std::vector<player::Ingredient> Things;              // without what he owns; none: nothing is missing
    Step Next = Step::None;
    player::Ingredient Part;                             // what that brings: the first of them, or a part of it
    core::StageIDs Place = core::StageIDs::Main;         // where; Map: nearly everywhere
    Ref<SceneObject> At;                                 // if he is there: the nearest that gives it, or the bench

    // Whether he gets it there, when it comes from nearly everywhere. Who lacks nothing may go anywhere.
    bool IsIn(core::StageIDs place) const;
    // "The Red forest has iron ore"
    std::string SayWhere() const;
};
Lack LackOf(const std::vector<player::Ingredient>& needed);
// What so many take. A bench that he lacks is one of the parts.
std::vector<player::Ingredient> PartsFor(const player::BlueprintAsset& recipe, int count = 1);

}

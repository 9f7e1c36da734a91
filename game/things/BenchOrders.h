#pragma once
#include "game/Game.h"

namespace config { enum class CraftPlaceTypes; }
namespace player { class BuildBlueprintAsset; class CraftBlueprintAsset; }

// The orders at the player's benches.
namespace things {

// An order at a bench. It comes from the bench itself while the player is at home, and otherwise from the save.
struct Ordered
{
    const player::CraftBlueprintAsset* Recipe;
    int Done, Left;                                      // finished pieces, which wait at the bench, and pieces still to be made
    Ref<SceneObject> Bench;                              // none when the player isn't at home
};
// Begins with the orders of which something is done.
std::vector<Ordered> AllOrdered();
// The player's bench of that type; none when he has none, or isn't at home.
Ref<SceneObject> BenchFor(config::CraftPlaceTypes place);
// The recipe for a bench of that type when the player lacks one; empty when there is one at home, or none is needed.
const player::BuildBlueprintAsset* MissingBenchFor(config::CraftPlaceTypes place);
// False when a bench of that type is needed, but neither stands at home nor can be built.
bool IsMadeAnywhere(config::CraftPlaceTypes place);

}

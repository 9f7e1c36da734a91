#pragma once
#include "game/Game.h"

namespace config { enum class CraftPlaceTypes; }
namespace player { class BuildBlueprintAsset; class CraftBlueprintAsset; }

// What the player has ordered at his benches.
namespace things {

// At home one looks at the benches; far from there one knows how they were left.
struct Ordered
{
    const player::CraftBlueprintAsset* Recipe;
    int Done, Left;                                      // what is done waits there to be fetched
    Ref<SceneObject> Bench;                              // at home
};
std::vector<Ordered> AllOrdered();
// Where that is made, at home.
Ref<SceneObject> BenchFor(config::CraftPlaceTypes place);
// How to build the bench for that; none: one stands at home, or it takes none.
const player::BuildBlueprintAsset* MissingBenchFor(config::CraftPlaceTypes place);
// The game's data may lack the bench.
bool IsMadeAnywhere(config::CraftPlaceTypes place);

}

#pragma once
#include "game/interaction/building/WallLocation.h"
#include <functional>
#include <optional>
#include <vector>

namespace interaction {

// What a wall costs there: nothing where one stands already, no answer where none can stand.
using WallPrice = std::function<std::optional<float>(const WallLocation&)>;
// The cheapest row of walls that keeps everybody from the lift: from one side of the bunker round its front to the other, one
// after another, within so many cells of the lift. Empty when there is none.
std::vector<WallLocation> FindRing(world::Cell extents, const WallPrice& price);

}

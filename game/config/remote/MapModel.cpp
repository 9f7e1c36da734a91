/*
 * Takes over a map as a whole or not at all: when it is refused, the present one stays unchanged.
 */
#include "game/config/remote/MapModel.h"
#include <algorithm>
#include <cmath>

namespace config {

bool MapModel::Apply(const MapModel& source)
{
    // Costs are divided by the walk factor.
    bool isWalkable = std::isfinite(source.DistanceToWalkFactor) && float(source.DistanceToWalkFactor) > 0;
    // This also holds for an empty list, which is why that is tested separately.
    bool standsSomewhere = std::all_of(source.Locations.begin(), source.Locations.end(), [](const StageModel& stage) { return !stage.Points.empty(); });
    if (!isWalkable || source.Locations.empty() || !standsSomewhere)
        return false;
    *this = source;
    return true;
}

}

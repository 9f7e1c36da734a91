#pragma once
#include "game/save/tables/LocationsDb.h"

namespace save {

// The record of a place; none when it doesn't exist. Nothing is younger than `now`: what was dated by a clock that was ahead begins with it.
std::optional<LocationDataRecord> FindLocation(int location, DateTime now);

}

#pragma once
#include "game/save/tables/LocationsDb.h"

namespace save {

// The record of a place; nothing when the place doesn't exist. A date that lies after `now`, from a clock that was ahead, is replaced by `now`, also in the save.
std::optional<LocationDataRecord> FindLocation(int location, DateTime now);

}

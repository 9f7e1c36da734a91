/*
 * Looks up a place through the callback of LocationsDb::GetRecords, which runs before that call
 * returns; without a readable row `found` stays empty.
 */
#include "game/save/tables/LocationAge.h"
#include "game/core/times/Age.h"

namespace save {

std::optional<LocationDataRecord> FindLocation(int location, DateTime now)
{
    std::optional<LocationDataRecord> found;
    LocationsDb::GetRecords([&](const std::string& name, int seed, int64_t time) {
        found = {seed, DateTime::FromFileTime(time)};
        // Name and seed are passed on unchanged because UpdateRecord writes all three columns.
        if (core::ClampToNow(found->CreationTime, now))
            LocationsDb::UpdateRecord(location, name, seed, found->CreationTime.ToFileTime());
    }, location);
    return found;
}

}

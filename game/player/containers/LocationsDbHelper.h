#pragma once
#include "game/save/tables/LocationsDb.h"

namespace player {

// Places that are on the map for a while.
struct LocationsDbHelper
{
    static save::LocationDataRecord GenerateDataRecord();
    // The place is there from now on; its world grows at the first visit.
    static save::LocationDataRecord CreateDataRecord(int stageDbId);
    // The place closes, and everything in it is gone.
    static void DeleteDataRecord(int stageDbId);
    // What lives, grows and lies there. The place itself stays.
    static void DeleteThings(int stageDbId);
    static void RemovePlayerCorp();
};

}

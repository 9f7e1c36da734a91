#pragma once
#include "game/save/tables/LocationsDb.h"

namespace player {

// Creates and deletes the saved data of places that are on the map for a while.
struct LocationsDbHelper
{
    static save::LocationDataRecord GenerateDataRecord();
    // Opens a place. Its world is generated at the first visit.
    static save::LocationDataRecord CreateDataRecord(int stageDbId);
    // Closes a place, and deletes everything in it.
    static void DeleteDataRecord(int stageDbId);
    // Deletes what lives, grows and lies in a place, but not the place itself.
    static void DeleteThings(int stageDbId);
    static void RemovePlayerCorp();
};

}

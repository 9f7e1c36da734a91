#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"
#include "game/save/DatabaseLocation.h"

namespace save {

// The places that exist, with the seeds and the dates of their generation. Dates are as DateTime::ToFileTime gives them.
struct LocationsDb
{
    static void GetRecords(const std::function<void(std::string name, int rSeed, int64_t creationTime)>& processRecordCallback, int location);
    static bool HasRecord(int location);
    static int AddRecord(int location, int rSeed, DateTime creationTime);
    static void UpdateRecord(int location, std::string_view name, int rSeed, int64_t creationTime);
    static void DeleteRecord(int location);
};

struct LocationDataRecord
{
    int RandomSeed = 0;
    DateTime CreationTime;
};

}

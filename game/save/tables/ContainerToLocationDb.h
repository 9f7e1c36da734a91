#pragma once
#include "game/save/RowNumber.h"

namespace save {

// Which containers stand in which place, so that they go with it.
struct ContainerToLocationDb
{
    static void GetRecords(const std::function<void(std::string uuid)>& processRecordCallback, int location);
    // Gives the new row's number.
    static int AddRecord(int location, std::string_view uuid);
    static void DeleteRecord(std::string_view uuid);
    static void DeleteRecordsByLocation(int location);

    static inline RowNumber rowNumber{"ContainerToLocation", "rowid"};
};

}

#pragma once
#include "game/save/RowNumber.h"

namespace save {

// The place of each container. When a place is deleted, its containers are, too.
struct ContainerToLocationDb
{
    static void GetRecords(const std::function<void(std::string uuid)>& processRecordCallback, int location);
    // Returns the new row's number.
    static int AddRecord(int location, std::string_view uuid);
    static void DeleteRecord(std::string_view uuid);
    static void DeleteRecordsByLocation(int location);

    static inline RowNumber rowNumber{"ContainerToLocation", "rowid"};
};

}

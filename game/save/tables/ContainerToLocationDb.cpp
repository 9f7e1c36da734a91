/*
 * Links containers to places by rows of UUID and location, read for one place at a time and
 * changed through the queue.
 */
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat getRecords("SELECT UUID FROM ContainerToLocation WHERE Location = '{0}'");
const core::FastFormat addRecord("INSERT INTO ContainerToLocation (rowid, UUID, Location) VALUES ('{0}', '{1}', '{2}');");
const core::FastFormat deleteRecord("DELETE FROM ContainerToLocation WHERE UUID = '{0}'");
const core::FastFormat deleteRecords("DELETE FROM ContainerToLocation WHERE Location = '{0}'");
}

void ContainerToLocationDb::GetRecords(const std::function<void(std::string)>& processRecordCallback, int location) { ReadRows(getRecords.ToString(location), processRecordCallback); }
int ContainerToLocationDb::AddRecord(int location, std::string_view uuid)
{
    // The number is taken now and written as the rowid, so the caller knows the row before the
    // queued statement has run.
    int row = rowNumber.Next();
    Queue(addRecord.ToString(row, uuid, location));
    return row;
}
void ContainerToLocationDb::DeleteRecord(std::string_view uuid) { Queue(deleteRecord.ToString(uuid)); }
// Removes only the links. The containers themselves stay in their own table until they are deleted
// there.
void ContainerToLocationDb::DeleteRecordsByLocation(int location) { Queue(deleteRecords.ToString(location)); }

}

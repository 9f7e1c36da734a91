/*
 * Reads and writes the rows of Locations, one place at a time by its Id. GetRecords and HasRecord
 * ask the database at once; the other functions queue their statements. The caller chooses the
 * number of a place, so AddRecord only hands it back.
 */
#include "game/save/tables/LocationsDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
const core::FastFormat getRecords("SELECT Name, RSeed, CreationTime FROM Locations WHERE Id = '{0}'");
const core::FastFormat hasRecord("SELECT COUNT(*) FROM Locations WHERE Id = '{0}'");
const core::FastFormat addRecord("INSERT INTO Locations (Id, Name, RSeed, CreationTime) VALUES ({0}, '{1}', '{2}', '{3}');");
const core::FastFormat updateRecord("UPDATE Locations SET Name = '{1}', RSeed = '{2}', CreationTime = '{3}' WHERE Id = '{0}';");
const core::FastFormat deleteRecord("DELETE FROM Locations WHERE Id = '{0}'");
}

void LocationsDb::GetRecords(const std::function<void(std::string, int, int64_t)>& processRecordCallback, int location) { ReadRows(getRecords.ToString(location), processRecordCallback); }
// COUNT(*) gives a row even when no place matches, so there is a number to compare: 0 means that
// the place doesn't exist.
bool LocationsDb::HasRecord(int location) { return The<DataBaseManager>().ExecuteQueryScalar<int>(hasRecord.ToString(location)) > 0; }
int LocationsDb::AddRecord(int location, int rSeed, DateTime creationTime)
{
    // The stored name is derived from the number by way of DatabaseLocation, so callers don't pass
    // one.
    Queue(addRecord.ToString(location, DatabaseLocation(location), rSeed, creationTime.ToFileTime()));
    return location;
}
void LocationsDb::UpdateRecord(int location, std::string_view name, int rSeed, int64_t creationTime) { Queue(updateRecord.ToString(location, name, rSeed, creationTime)); }
void LocationsDb::DeleteRecord(int location) { Queue(deleteRecord.ToString(location)); }

}

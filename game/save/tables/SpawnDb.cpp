/*
 * Does for creatures in the Spawns table what EnvironmentDb does for scenery: reads call back at
 * once, writes are queued, and AddRecord fixes the new number before its insert is queued. The
 * difference lies in the rotation, which is one float here, so the wrapper reads that field with
 * NumberField and accepts whole numbers too.
 */
#include "game/save/tables/SpawnDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
// The order of the columns is that of CreateMethod's parameters, which ReportRow fills by index.
const core::FastFormat getRecords("SELECT Name, Id, Position, Angle, Params FROM Spawns WHERE Location = '{0}'");
const core::FastFormat addRecord("INSERT INTO Spawns (Id, Name, Position, Angle, Location, Params) VALUES ('{0}', '{1}', '{2}', '{3}', '{4}', '{5}');");
const core::FastFormat updateRecord("UPDATE Spawns SET Params = '{1}' WHERE Id = '{0}'");
const core::FastFormat deleteRecord("DELETE FROM Spawns WHERE Id = '{0}'");
const core::FastFormat deleteRecords("DELETE FROM Spawns WHERE Location = '{0}'");
const char* const clearEntitys = "DELETE FROM Entitys WHERE EntityType = 'SPN' AND EntityId NOT IN (SELECT Id FROM Spawns);";
}

// A single angle is read as (0, angle, 0).
void SpawnDb::GetRecords(const ILocationDataRepository::CreateMethod& createMethod, int location) { ReadRows(getRecords.ToString(location), createMethod); }
int SpawnDb::AddRecord(std::string_view spawnName, Vector3 position, float angle, int location, std::span<const Value> paramSet)
{
    int id = rowNumber.Next();
    // In this insert the place comes before the parameters, unlike in EnvironmentDb; the arguments
    // must follow the placeholders.
    Queue(addRecord.ToString(id, spawnName, DataBaseManager::Vector3ToString(position), DataBaseManager::FloatToString(angle), location, DataBaseManager::AggregateParams(paramSet)));
    return id;
}
void SpawnDb::UpdateRecord(int id, std::span<const Value> paramSet) { Queue(updateRecord.ToString(id, DataBaseManager::AggregateParams(paramSet))); }
void SpawnDb::DeleteRecord(int id) { Queue(deleteRecord.ToString(id)); }
void SpawnDb::DeleteRecordsByLocation(int location)
{
    Queue(deleteRecords.ToString(location));
    // Works only after the delete above: SPN parameters go when their number is no longer in
    // Spawns, whichever place it belonged to.
    Queue(clearEntitys);
}

int64_t SpawnDbWrapper::AddRecord(const LocationData& data)
{
    return SpawnDb::AddRecord(Field<std::string>(data, SPAWN_NAME_FIELD), Field<Vector3>(data, POSITION_FIELD), float(NumberField(data, ROTATION_FIELD)),
                              int(NumberField(data, LOCATION_FIELD)), ListField(data, PARAMS_FIELD));
}

}

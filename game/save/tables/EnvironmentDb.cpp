/*
 * Reads placed things from the Environment table at once through ReadRows, and turns inserts,
 * updates and deletes into SQL text that goes to Queue. AddRecord takes the number from rowNumber
 * before it queues the insert, so the caller can use it right away. The wrapper's AddRecord
 * unpacks a LocationData into typed arguments; a missing or wrong field throws before a number is
 * taken.
 */
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
// ReportRow reads columns by index, so they must stand in the order of CreateMethod's parameters:
// Value holds the position, Angle the rotation.
const core::FastFormat getRecords("SELECT Prefabs, Id, Value, Angle, Params FROM Environment WHERE Location = '{0}'");
const core::FastFormat addRecord("INSERT INTO Environment (Id, Prefabs, Value, Angle, Params, Location) VALUES ('{0}', '{1}', '{2}', '{3}', '{4}', '{5}');");
const core::FastFormat updateRecord("UPDATE Environment SET Params = '{1}' WHERE Id = '{0}'");
const core::FastFormat deleteRecord("DELETE FROM Environment WHERE Id = '{0}'");
const core::FastFormat deleteRecords("DELETE FROM Environment WHERE Location = '{0}'");
const char* const clearEntitys = "DELETE FROM Entitys WHERE EntityType = 'ENV' AND EntityId NOT IN (SELECT Id FROM Environment);";
}

void EnvironmentDb::GetRecords(const ILocationDataRepository::CreateMethod& createMethod, int location) { ReadRows(getRecords.ToString(location), createMethod); }
int EnvironmentDb::AddRecord(std::string_view prefab, Vector3 position, Vector3 rotation, int location, std::span<const Value> paramSet)
{
    int id = rowNumber.Next();
    Queue(addRecord.ToString(id, prefab, DataBaseManager::Vector3ToString(position), DataBaseManager::Vector3ToString(rotation), DataBaseManager::AggregateParams(paramSet), location));
    return id;
}
void EnvironmentDb::UpdateRecord(int id, std::span<const Value> paramSet) { Queue(updateRecord.ToString(id, DataBaseManager::AggregateParams(paramSet))); }
void EnvironmentDb::DeleteRecord(int id) { Queue(deleteRecord.ToString(id)); }
void EnvironmentDb::DeleteRecordsByLocation(int location)
{
    // This delete has to be queued first, because clearEntitys finds leftover ENV parameters by
    // the numbers that Environment no longer has.
    Queue(deleteRecords.ToString(location));
    Queue(clearEntitys);
}

int64_t EnvironmentDbWrapper::AddRecord(const LocationData& data)
{
    return EnvironmentDb::AddRecord(Field<std::string>(data, PREFAB_NAME_FIELD), Field<Vector3>(data, POSITION_FIELD), Field<Vector3>(data, ROTATION_FIELD),
                                    int(NumberField(data, LOCATION_FIELD)), ListField(data, PARAMS_FIELD));
}

}

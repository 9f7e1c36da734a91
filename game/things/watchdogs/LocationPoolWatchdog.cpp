/*
 * Keeps the table rows of pooled things in step with the things. AddClientData writes a row and
 * gives its number to the client. Update and delete find the row by that number, and do nothing
 * for a client with -1, which has no row. The cache finds a client by the same number. Subclasses
 * set their table in Created; without one, nothing is written.
 */
#include "game/things/watchdogs/LocationPoolWatchdog.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/SpawnDb.h"

namespace things {

using interaction::WatchdogClientComponent;
using namespace save;

COMPONENT(LocationPoolWatchdog)
COMPONENT(EnemyPoolWatchdog)
COMPONENT(EnviropmentPoolWatchdog)

// Both tables have the same names for their fields, except for the thing's name.
LocationData LocationPoolWatchdog::Fields(WatchdogClientComponent& client) const
{
    const SceneObject& object = client.Object();
    return {{SpawnDbWrapper::POSITION_FIELD, object.Position()}, {SpawnDbWrapper::ROTATION_FIELD, RotationOf(object)}, {SpawnDbWrapper::PARAMS_FIELD, client.GetParams()}};
}
void LocationPoolWatchdog::AddClientData(WatchdogClientComponent& client)
{
    if (!Repository())
        return;
    LocationData data = Fields(client);
    // The name and the location are set only when the row is made; UpdateClientData doesn't send
    // them.
    data[NameField()] = client.PoolableObject()->ID().ToString();
    data[SpawnDbWrapper::LOCATION_FIELD] = int(Location());
    client.UpdateRowId(Repository()->AddRecord(data));
}
void LocationPoolWatchdog::UpdateClientData(WatchdogClientComponent& client)
{
    if (!Repository() || client.DataBaseRowId() == -1)
        return;
    LocationData data = Fields(client);
    data[SpawnDbWrapper::ROWID_FIELD] = client.DataBaseRowId();
    Repository()->UpdateRecord(data);
}
// Deletes the row's parameters, too: another thing may get its number later.
void LocationPoolWatchdog::DeleteClientData(WatchdogClientComponent& client)
{
    if (!Repository() || client.DataBaseRowId() == -1)
        return;
    Repository()->DeleteRecord({{SpawnDbWrapper::ROWID_FIELD, client.DataBaseRowId()}});
    EntitysDb::DeleteRecords(client.DataBaseRowId(), EntityType());
}

void LocationPoolWatchdog::AddClientToCache(WatchdogClientComponent& client)
{
    // A later client with the same number takes the entry over.
    if (client.DataBaseRowId() != -1)
        _dbId2WatchdogClientCache[client.DataBaseRowId()] = client;
}
void LocationPoolWatchdog::RemoveClientFromCache(WatchdogClientComponent& client)
{
    auto found = _dbId2WatchdogClientCache.find(client.DataBaseRowId());
    // By now the entry may belong to a newer client with the same number, and that one must stay.
    if (found != _dbId2WatchdogClientCache.end() && found->second.Get() == &client)
        _dbId2WatchdogClientCache.erase(found);
}
Ref<WatchdogClientComponent> LocationPoolWatchdog::GetClientFromCache(int64_t dataBaseRowId) const
{
    auto found = _dbId2WatchdogClientCache.find(dataBaseRowId);
    return found == _dbId2WatchdogClientCache.end() ? nullptr : found->second;
}

void EnemyPoolWatchdog::Created()
{
    LocationPoolWatchdog::Created();
    SetRepository(std::make_unique<SpawnDbWrapper>());
}
const char* EnemyPoolWatchdog::NameField() const { return SpawnDbWrapper::SPAWN_NAME_FIELD; }
void EnviropmentPoolWatchdog::Created()
{
    LocationPoolWatchdog::Created();
    SetRepository(std::make_unique<EnvironmentDbWrapper>());
}
const char* EnviropmentPoolWatchdog::NameField() const { return EnvironmentDbWrapper::PREFAB_NAME_FIELD; }

}

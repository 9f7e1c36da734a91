#include "game/save/tables/LocationsDb.h"
#include "engine/base/Guid.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/SpawnDb.h"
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
bool LocationsDb::HasRecord(int location) { return The<DataBaseManager>().ExecuteQueryScalar<int>(hasRecord.ToString(location)) > 0; }
int LocationsDb::AddRecord(int location, int rSeed, DateTime creationTime)
{
    Queue(addRecord.ToString(location, DatabaseLocation(location), rSeed, creationTime.ToFileTime()));
    return location;
}
void LocationsDb::UpdateRecord(int location, std::string_view name, int rSeed, int64_t creationTime) { Queue(updateRecord.ToString(location, name, rSeed, creationTime)); }
void LocationsDb::DeleteRecord(int location) { Queue(deleteRecord.ToString(location)); }

LocationDataRecord LocationsDbHelper::GenerateDataRecord() { return {int(DeviceTime().Ticks()), DeviceTime()}; }
LocationDataRecord LocationsDbHelper::CreateDataRecord(int stageDbId)
{
    LocationDataRecord record = GenerateDataRecord();
    LocationsDb::AddRecord(stageDbId, 0, record.CreationTime);
    return record;
}
void LocationsDbHelper::DeleteDataRecord(int stageDbId)
{
    PlayerDataDb& player = The<PlayerDataDb>();
    auto open = player.GetObject<std::map<int, bool>>(PP::MAP_LOCATIONS_OPEN);
    open[stageDbId] = false;
    player.SetObject(PP::MAP_LOCATIONS_OPEN, open);

    LocationsDb::DeleteRecord(stageDbId);
    SpawnDb::DeleteRecordsByLocation(stageDbId);
    EnvironmentDb::DeleteRecordsByLocation(stageDbId);
    ContainerToLocationDb::GetRecords([](const std::string& uuid) {
        const Ref<player::Inventory> inventory = core::Game().Inventory;
        const std::optional<Guid> identity = Guid::TryParse(uuid);
        if (Ref<player::ContainerModel> container = inventory && identity ? inventory->GetContainer(*identity) : nullptr)
            container->Destroy();
    }, stageDbId);
    ContainerToLocationDb::DeleteRecordsByLocation(stageDbId);
}
void LocationsDbHelper::RemovePlayerCorp()
{
    if (Ref<player::Inventory> inventory = core::Game().Inventory)
        inventory->DestroyContainers(ContainerType::Corp);
    for (const char* key : {PP::PLAYER_CORP_LOCATION, PP::PLAYER_CORP_UUID, PP::PLAYER_CORP_POSITION, PP::PLAYER_CORP_ROTATION})
        The<PlayerDataDb>().Delete(key);
}

}

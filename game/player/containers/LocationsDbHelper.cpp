/*
 * Adds and removes the save rows of a location, together with the things tied to it in other
 * tables. Deleting goes from the open flag to the location's own row, and then to spawns,
 * environment and containers, all found by the same stageDbId. The helper has no state of its own
 * and works on the save and the current game's inventory.
 */
#include "game/player/containers/LocationsDbHelper.h"
#include "engine/base/Guid.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/SpawnDb.h"

namespace player {

using namespace save;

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
    // This map is a copy, so the change counts once SetObject stores it. The entry stays in it as
    // false.
    auto open = player.GetObject<std::map<int, bool>>(PP::MAP_LOCATIONS_OPEN);
    open[stageDbId] = false;
    player.SetObject(PP::MAP_LOCATIONS_OPEN, open);

    LocationsDb::DeleteRecord(stageDbId);
    DeleteThings(stageDbId);
}
void LocationsDbHelper::DeleteThings(int stageDbId)
{
    SpawnDb::DeleteRecordsByLocation(stageDbId);
    EnvironmentDb::DeleteRecordsByLocation(stageDbId);
    // These rows lead to the containers, so they are deleted after the containers. A uuid that
    // can't be parsed, or a missing inventory, skips the container.
    ContainerToLocationDb::GetRecords([](const std::string& uuid) {
        const Ref<player::Inventory> inventory = core::Game().Inventory;
        const std::optional<Guid> identity = Guid::TryParse(uuid);
        if (Ref<ContainerModel> container = inventory && identity ? inventory->GetContainer(*identity) : nullptr)
            container->Destroy();
    }, stageDbId);
    ContainerToLocationDb::DeleteRecordsByLocation(stageDbId);
}
void LocationsDbHelper::RemovePlayerCorp()
{
    if (Ref<player::Inventory> inventory = core::Game().Inventory)
        inventory->DestroyContainers(ContainerType::Corp);
    // The keys are deleted even if there is no inventory.
    for (const char* key : {PP::PLAYER_CORP_LOCATION, PP::PLAYER_CORP_UUID, PP::PLAYER_CORP_POSITION, PP::PLAYER_CORP_ROTATION})
        The<PlayerDataDb>().Delete(key);
}

}

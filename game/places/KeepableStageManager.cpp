/*
 * Runs a place that outlives the visit: a saved record gives the seed, and the flag
 * needGenerateNewEnvironment decides between new creatures and stored ones. Init must come first,
 * since it reads the record and raises the flag, which derived classes may then lower. Launch
 * makes a missing record, seeds the shared random generator and hands over to the base. A mark in
 * the player's data spans the time from Launch to OnStageActivated, so a making that was cut short
 * is noticed at the next Launch.
 */
#include "game/places/KeepableStageManager.h"
#include "engine/base/Random.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/StageIDs.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/player/PlayerCorp.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/LocationAge.h"
#include "game/world/StageParams.h"
#include "game/world/land/PrefabScatterer.h"

namespace places {

using core::Game;
using player::LocationsDbHelper;
using player::PlayerCorp;
using save::LocationsDb;

COMPONENT(KeepableStageManager, _dataBaseId)

static std::string GrowsKey(save::DatabaseLocation place) { return Format(save::PP::LOCATION_GROWS, NameOf(place)); }

void KeepableStageManager::OnAwake()
{
    GeneralStageManager::OnAwake();
    stageParams = Object().Get<world::StageParams>();
}

// ---------------------------------------------------------------- the saved record

void KeepableStageManager::Init(int id)
{
    GeneralStageManager::Init(id);
    // True until a derived Init, which calls this one first, decides otherwise. Without such an
    // override the creatures are spawned anew at each visit.
    needGenerateNewEnvironment = true;
    stageParams->ReadData(int(_dataBaseId));
    _dataRecord = save::FindLocation(int(_dataBaseId), Now());
}
DateTime KeepableStageManager::Now() const { return DeviceTime(); }
save::LocationDataRecord KeepableStageManager::GenerateDataRecord() const { return RecordOf(Now()); }
void KeepableStageManager::CreateDataRecord()
{
    // The record in memory and the saved row get the same seed and time, so that a later visit can
    // find the seed this one was made with.
    _dataRecord = GenerateDataRecord();
    LocationsDb::AddRecord(int(_dataBaseId), _dataRecord->RandomSeed, _dataRecord->CreationTime);
}
void KeepableStageManager::DeleteDataRecord()
{
    // Once the record is reset, Launch takes the place for one that was never made and creates a
    // new record.
    _dataRecord.reset();
    LocationsDb::DeleteRecord(int(_dataBaseId));
    LocationsDbHelper::DeleteThings(int(_dataBaseId));
    if (Ref<player::ContainerModel> things = PlayerCorp::Things(); PlayerCorp::LiesIn(core::StageIDs(StageID())) && (!things || things->IsEmpty()))
        RemovePlayerCorp();
}

// ---------------------------------------------------------------- loot

player::IItemsRepository& KeepableStageManager::EnviropmentContainersRepository() const { return Game().Inventory->PermanentRepository(); }
void KeepableStageManager::OnContainerCreated(const Guid& guid) { save::ContainerToLocationDb::AddRecord(int(_dataBaseId), guid.ToText()); }
void KeepableStageManager::OnContainerDeleted(const Guid& guid) { save::ContainerToLocationDb::DeleteRecord(guid.ToText()); }

// ---------------------------------------------------------------- launching

Routine KeepableStageManager::Launch()
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    const std::string grows = GrowsKey(_dataBaseId);
    // The mark is still there, so the last making never reached OnStageActivated. The half-made
    // things go, but the record stays: the land comes from the same seed again.
    if (_dataRecord && player.Has(grows))
    {
        LocationsDbHelper::DeleteThings(int(_dataBaseId));
        needGenerateNewEnvironment = true;
    }
    if (!_dataRecord)
        CreateDataRecord();
    // Set before anything is made. A place that is only restored gets no mark, so closing the game
    // then costs it nothing.
    if (needGenerateNewEnvironment)
        player.SetBool(grows, true);
    // From here on all shared draws follow the place's seed. The former generator is kept aside
    // until the base launch has ended.
    const Random chance = std::exchange(SharedRandom(), Random(_dataRecord->RandomSeed));
    for (const Ref<interaction::KeepablePoolWatchdogComponent>& watchdog : Object().GetAllInChildren<interaction::KeepablePoolWatchdogComponent>())
        watchdog->SetLocation(_dataBaseId);
    co_await GeneralStageManager::Launch();
    SharedRandom() = chance;                             // else all that is drawn after each visit would be the same, such as the next forest
}
void KeepableStageManager::OnStageActivated()
{
    The<save::PlayerDataDb>().Delete(GrowsKey(_dataBaseId)); // before the base opens windows: if one of them fails, the place still counts as complete
    GeneralStageManager::OnStageActivated();
}

Routine KeepableStageManager::SpawnEnemys(std::vector<Box> boxes)
{
    // Exactly one way is taken: spawning on top of stored creatures would double them.
    if (IsNeedSpawnNewEnemys())
        co_await SpawnNewEnemys(std::move(boxes));
    else
        co_await RestoreEnemys();
}
Routine KeepableStageManager::SpawnNewEnemys(std::vector<Box> boxes) { co_await GeneralStageManager::SpawnEnemys(std::move(boxes)); }
Routine KeepableStageManager::RestoreEnemys()
{
    Game().Enemys->Load(_dataBaseId);
    co_await NextFrame();
}

}

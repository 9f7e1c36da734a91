/*
 * Decides for each kind of place whether the player finds it new or as he left it, and where he
 * comes in. The saved kinds let the base Init read the record and then set
 * needGenerateNewEnvironment from it, which the base Launch obeys later. A saved seed of 0 stands
 * for a place that is still to be made. Entry points are drawn before the base Launch, and the
 * player is shown just before the load screen goes.
 */
#include "game/places/LocationStageManagers.h"
#include "engine/base/Random.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/LocationAge.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/StageParams.h"
#include "game/world/land/EnviropmentManager.h"

namespace places {

using save::DatabaseLocation;
using world::StageParams;

COMPONENT(LocationStageManager)
COMPONENT(TownshipStageManager)
COMPONENT(ForestStageManager)
COMPONENT(NonRecreatableStageManager)
COMPONENT(GasStationStageManager)
COMPONENT(TemporaryStageManager, recreatableObjects)

// ---------------------------------------------------------------- forests

EnterPosition ForestStageManager::GetEnterPosition()
{
    EnterPosition drawn = LocationStageManager::GetEnterPosition();
    // Remembered for SpawnEnemys, so the draw has to come before the enemies are spawned.
    _playerEnterPositionId = drawn.SpawnAreaId;
    return drawn;
}
Routine ForestStageManager::Launch()
{
    Vector3 point = GetEnterPosition().Point;
    co_await LocationStageManager::Launch();
    SetPlayerLocalPosition(point);
}
Routine ForestStageManager::SpawnEnemys(std::vector<Box> boxes)
{
    // With id 2 and four boxes, the box at index 2 goes and 0, 1 and 3 stay. The first id of -1,
    // or one beyond the list, leaves all boxes.
    if (_playerEnterPositionId >= 0 && size_t(_playerEnterPositionId) < boxes.size())
        boxes.erase(boxes.begin() + _playerEnterPositionId);
    co_await LocationStageManager::SpawnEnemys(std::move(boxes));
}
void ForestStageManager::OnPrepareBeforeLoadScreenOff()
{
    LocationStageManager::OnPrepareBeforeLoadScreenOff();
    ShowPlayer();
}

// ---------------------------------------------------------------- saved places

// The way in is drawn before the place's seed is set, so that it is another one each time.
Routine EnteredStageManager::Launch()
{
    SetPlayerLocalPosition(GetEnterPosition().Point);
    co_await KeepableStageManager::Launch();
}
void EnteredStageManager::OnPrepareBeforeLoadScreenOff()
{
    KeepableStageManager::OnPrepareBeforeLoadScreenOff();
    ShowPlayer();
}

void NonRecreatableStageManager::Init(int id)
{
    KeepableStageManager::Init(id);
    // The first visit finds no record, so everything is made and Launch saves one. Later visits
    // find it and restore.
    needGenerateNewEnvironment = !_dataRecord;
}

// The map asks for a new place by saving a record without a seed.
static bool HasBeenMade(const std::optional<save::LocationDataRecord>& place) { return place && place->RandomSeed != 0; }
static bool IsOver(const save::LocationDataRecord& gasStation)
{
    constexpr int _minutesForLifetime = 60;              // by TimeManager's clock
    // Exactly 60 minutes is not over yet, 61 is. Both times must come from the same clock, which
    // is why the gas station overrides Now, from which its records are dated.
    return The<core::TimeManager>().Time() - gasStation.CreationTime > TimeSpan::FromMinutes(_minutesForLifetime);
}
bool IsAsLeft(core::StageIDs stage)
{
    // Stage and saved place are matched by name. A stage without a saved place of that name gives
    // no record, hence false.
    const std::optional<DatabaseLocation> place = ParseEnum<DatabaseLocation>(NameOf(stage));
    const std::optional<save::LocationDataRecord> record = place ? save::FindLocation(int(*place), DateTime::Max()) : std::nullopt;
    // The hour counts for the gas station alone: made 30 minutes ago it is as left, made 61
    // minutes ago it is not. Other places need just a record with a seed.
    return HasBeenMade(record) && (place != DatabaseLocation::GasStation || !IsOver(*record));
}
void GasStationStageManager::Init(int id)
{
    KeepableStageManager::Init(id);
    // Runs after the base Init has read the parameters and the record, so that both can be dropped
    // together. DeleteDataRecord empties _dataRecord, which makes the flag below true and lets
    // Launch create a record with a new time.
    if (!_dataRecord || IsOver(*_dataRecord))
    {
        StageParams()->DeleteAll();
        DeleteDataRecord();
    }
    needGenerateNewEnvironment = !_dataRecord;
}
// A time of no kind would be saved as one of the device's zone, hours away.
DateTime GasStationStageManager::Now() const { return The<core::TimeManager>().Time().WithKind(DateTimeKind::Utc); }

void TemporaryStageManager::Init(int id)
{
    KeepableStageManager::Init(id);
    // Three cases: no record, which Launch will create; a record with seed 0, which is filled in
    // below; a record with a seed, which is restored.
    needGenerateNewEnvironment = !HasBeenMade(_dataRecord);
    if (_dataRecord && needGenerateNewEnvironment)
    {
        // The seed is made from the creation time already saved, and that time is kept, so making
        // the place does not move its date.
        _dataRecord = RecordOf(_dataRecord->CreationTime);
        save::LocationsDb::UpdateRecord(int(_dataBaseId), NameOf(_dataBaseId), _dataRecord->RandomSeed, _dataRecord->CreationTime.ToFileTime());
    }
    if (needGenerateNewEnvironment)
        CountGeneration();
}
void TemporaryStageManager::CountGeneration()
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    const std::string key = Format(save::PP::LOCATION_GENERATE_COUNT, NameOf(_dataBaseId));
    // A missing count reads as 1, so the value read is the number of this generation. The fifth
    // reads 5, stores 6 and is reported; the sixth reads 6 and is not.
    int count = player.GetInt(key, 1);
    player.SetInt(key, count + 1);
    if (count != 5)
        return;
    if (_dataBaseId == DatabaseLocation::AbandonedCamp)
        services::AnalyticsHelper::Location::enter_camp_5();
    if (_dataBaseId == DatabaseLocation::Cargo)
        services::AnalyticsHelper::Location::enter_cargo_5();
}
void TemporaryStageManager::ActivateOnLoadFinish()
{
    KeepableStageManager::ActivateOnLoadFinish();
    // Seeded by the clock and not by the place, so that the objects switched on below do not
    // repeat their draws. The flag is raised for the same reason and must be set before they wake.
    SharedRandom() = Random(int32_t(DeviceTime().Ticks()));
    needGenerateNewEnvironment = true;
    for (const Ref<SceneObject>& object : recreatableObjects)
        object->SetActive(true);
}

}

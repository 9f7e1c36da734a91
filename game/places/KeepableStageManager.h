#pragma once
#include "game/places/GeneralStageManager.h"
#include "game/save/DatabaseLocation.h"
#include "game/save/tables/LocationsDb.h"

namespace world { class StageParams; }

namespace places {

// A place that is saved. Its record has the seed, from which the same land is made at each visit; its creatures and things have rows of their own. When the game is
// closed while the place is being made, that begins anew at the next visit.
class KeepableStageManager : public GeneralStageManager
{
public:
    save::DatabaseLocation DataBaseId() const { return _dataBaseId; }
    // Whether its creatures and things are new at this visit.
    bool NeedGenerateNewEnvironment() const { return needGenerateNewEnvironment; }
    const Ref<world::StageParams>& StageParams() const { return stageParams; }
    // A container with loot belongs to this place now, and is deleted with it. OnContainerDeleted takes that back; nothing in the game calls it yet.
    void OnContainerCreated(const Guid& guid);
    void OnContainerDeleted(const Guid& guid);
    player::IItemsRepository& EnviropmentContainersRepository() const override;

    void Init(int stageId) override;
    Routine Launch() override;
    void OnStageActivated() override;

protected:
    void OnAwake() override;
    Routine SpawnEnemys(std::vector<Box> boxes) override;
    // The time, by the clock by which the place grows old.
    virtual DateTime Now() const;
    // A new record. Its seed is made of the present time.
    virtual save::LocationDataRecord GenerateDataRecord() const;
    virtual void CreateDataRecord();
    // Also deletes all creatures and things of the place. The player's body stays as long as something is in it.
    virtual void DeleteDataRecord();
    virtual bool IsNeedSpawnNewEnemys() const { return needGenerateNewEnvironment; }
    virtual Routine SpawnNewEnemys(std::vector<Box> boxes);
    virtual Routine RestoreEnemys();
    static save::LocationDataRecord RecordOf(DateTime time) { return {int(time.Ticks()), time}; }

    save::DatabaseLocation _dataBaseId = save::DatabaseLocation::Home;
    std::optional<save::LocationDataRecord> _dataRecord;
    bool needGenerateNewEnvironment = true;

private:
    Ref<world::StageParams> stageParams;
};

}

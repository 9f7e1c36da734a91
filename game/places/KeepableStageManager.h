#pragma once
#include "game/places/GeneralStageManager.h"
#include "game/save/DatabaseLocation.h"
#include "game/save/tables/LocationsDb.h"

namespace world { class StageParams; }

namespace places {

// A place that outlasts a restart. Its record has the seed from which its land grows alike at each visit; its creatures and things have rows
// of their own. Whoever closes the game while the place grows finds it whole the next time: it begins again.
class KeepableStageManager : public GeneralStageManager
{
public:
    save::DatabaseLocation DataBaseId() const { return _dataBaseId; }
    // Whether this visit finds everything new.
    bool NeedGenerateNewEnvironment() const { return needGenerateNewEnvironment; }
    const Ref<world::StageParams>& StageParams() const { return stageParams; }
    // Loot that lies here goes with the place.
    void OnContainerCreated(const Guid& guid);
    void OnContainerDeleted(const Guid& guid);
    player::IItemsRepository& EnviropmentContainersRepository() const override;

    void Init(int stageId) override;
    Routine Launch() override;
    void OnStageActivated() override;

protected:
    void OnAwake() override;
    Routine SpawnEnemys(std::vector<Box> boxes) override;
    // By the clock that the place goes by.
    virtual DateTime Now() const;
    // Of now: the seed follows from the time.
    virtual save::LocationDataRecord GenerateDataRecord() const;
    virtual void CreateDataRecord();
    // With all that was here. The player's body stays, as long as there is something in it.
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

#pragma once
#include "game/core/StageIDs.h"
#include "game/places/KeepableStageManager.h"

// The kinds of places beyond home: how long each stays as it was, and where the player comes in.
namespace places {

// Whether whoever goes there now finds it as it was left; and whoever is there, whether he found it so.
bool IsAsLeft(core::StageIDs stage);

// New at each visit, as far as the player is never seen here: forests are.
class LocationStageManager : public GeneralStageManager {};
class TownshipStageManager : public GeneralStageManager {};

// New at each visit. Nobody waits where the player comes in.
class ForestStageManager : public LocationStageManager
{
public:
    Routine Launch() override;
    void OnPrepareBeforeLoadScreenOff() override;

protected:
    EnterPosition GetEnterPosition() override;
    Routine SpawnEnemys(std::vector<Box> boxes) override;

private:
    int _playerEnterPositionId = -1;
};

// The saved ones come in at any of their points.
class EnteredStageManager : public KeepableStageManager
{
public:
    Routine Launch() override;
    void OnPrepareBeforeLoadScreenOff() override;
};

// Once it was there, it stays as it is left.
class NonRecreatableStageManager : public EnteredStageManager
{
public:
    void Init(int stageId) override;
};

// New some time after it was.
class GasStationStageManager : public EnteredStageManager
{
public:
    void Init(int stageId) override;

protected:
    DateTime Now() const override;
};

// On the map for some hours. The map asks for a new one by a record without a seed.
class TemporaryStageManager : public EnteredStageManager
{
public:
    void Init(int stageId) override;

protected:
    void ActivateOnLoadFinish() override;

private:
    void CountGeneration();
    std::vector<Ref<SceneObject>> recreatableObjects;    // what they bring is new at each visit
};

}

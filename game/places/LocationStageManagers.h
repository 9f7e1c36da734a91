#pragma once
#include "game/core/StageIDs.h"
#include "game/places/KeepableStageManager.h"

// The kinds of places other than home. They differ in how long they stay as the player left them, and in where he comes in.
namespace places {

// Whether the player would find that place as he left it. For the place where he is: whether he would, if he left now and came back.
bool IsAsLeft(core::StageIDs stage);

// New at each visit. Not used by themselves: they never show the player.
class LocationStageManager : public GeneralStageManager {};
class TownshipStageManager : public GeneralStageManager {};

// New at each visit. The enemies' area where the player comes in is empty.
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

// A saved place that the player enters at a random one of its points.
class EnteredStageManager : public KeepableStageManager
{
public:
    Routine Launch() override;
    void OnPrepareBeforeLoadScreenOff() override;
};

// Made once, and from then on as the player leaves it.
class NonRecreatableStageManager : public EnteredStageManager
{
public:
    void Init(int stageId) override;
};

// New when an hour has passed since it was made.
class GasStationStageManager : public EnteredStageManager
{
public:
    void Init(int stageId) override;

protected:
    DateTime Now() const override;
};

// On the map for some hours. It is new when the map has opened it again.
class TemporaryStageManager : public EnteredStageManager
{
public:
    void Init(int stageId) override;

protected:
    void ActivateOnLoadFinish() override;

private:
    void CountGeneration();
    std::vector<Ref<SceneObject>> recreatableObjects;    // switched on last, so that what they place is new at each visit
};

}

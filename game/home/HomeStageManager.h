#pragma once
#include "game/places/KeepableStageManager.h"

namespace building { class BuildingManager; }

namespace home {

class ElevatorInteractionBehaviour;

// The player's home, by day and at night. He goes on where he stopped playing; in a new game, and after his death, he comes up with the lift.
class HomeStageManagerBase : public places::KeepableStageManager
{
public:
    // What the player has built there; none in a scene without a BuildingManager.
    const Ref<building::BuildingManager>& Buildings() const { return buildings; }
    void SelfRegisterBuildingManager(Ref<building::BuildingManager> value) { buildings = value; }
    // Where the player is, which is saved without the height. While he comes up with the lift, it is the point before it.
    Vector3 PlayerLocalPosition() const override;
    void SetPlayerLocalPosition(Vector3 value) override;

    void Init(int stageId) override;
    Routine Launch() override;
    void OnPrepareBeforeLoadScreenOff() override;
    void OnStageActivated() override;

protected:
    void OnAfterTerrainGenerated() override;
    bool IsNeedSpawnNewEnemys() const override;
    Vector3 GetPlayerCorpCreationPosition() const override;

private:
    void ElevatorStart(bool isPlayerDead);
    void ElevatorFinish();

    Ref<building::BuildingManager> buildings;
    Ref<ElevatorInteractionBehaviour> _elevatorBehaviour;                // none in a home without a lift
    bool _needStartElevetor = false;                     // the player comes up with the lift, but that hasn't begun
    bool isRiding = false;
};

// Home by day.
class HomeStageManagerMain : public HomeStageManagerBase
{
public:
    // Moves the player's saved position to the entrance: otherwise he would come back at the border where he has left.
    void OnStageExit() override;
};

}

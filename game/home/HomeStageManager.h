#pragma once
#include "game/places/KeepableStageManager.h"

namespace building { class BuildingManager; }

namespace home {

class ElevatorInteractionBehaviour;

// The player's home, by day and at night: what lies in its boxes is at hand, and where one stopped playing one goes on. Whoever is new here, or
// has died, comes up with the lift.
class HomeStageManagerBase : public places::KeepableStageManager
{
public:
    // What the player has built there; none while it is made by hand.
    const Ref<building::BuildingManager>& Buildings() const { return buildings; }
    void SelfRegisterBuildingManager(Ref<building::BuildingManager> value) { buildings = value; }
    // Saved with the player. It is never above the ground, nor in the lift.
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
    bool _needStartElevetor = false;                     // until the ride begins
    bool isRiding = false;
};

// By day.
class HomeStageManagerMain : public HomeStageManagerBase
{
public:
    // Who walks away comes back before the lift, not in the wood behind it.
    void OnStageExit() override;
};

}

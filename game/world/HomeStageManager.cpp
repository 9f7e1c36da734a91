/*
 * Runs the player's home: his position lives in the saved player data, and what he built is loaded
 * once the terrain is there. Launch decides whether he begins at the lift, the steps before the
 * loading screen goes turn him round, and activation clears both the death flag and that decision.
 */
#include "game/world/HomeStageManager.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/watchdogs/PoolWatchdog.h"

namespace world {

using save::PP;

COMPONENT(HomeStageManagerMain)

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }

// Height is not kept: (3, 1, 7) comes back as (3, 0, 7), with z stored under the key that ends in
// Y.
Vector3 HomeStageManagerBase::PlayerLocalPosition() const { return {Data().GetFloat(PP::PLAYER_POS_X), 0, Data().GetFloat(PP::PLAYER_POS_Y)}; }
void HomeStageManagerBase::SetPlayerLocalPosition(Vector3 value)
{
    Data().SetFloat(PP::PLAYER_POS_X, value.x);
    Data().SetFloat(PP::PLAYER_POS_Y, value.z);
}
bool HomeStageManagerBase::IsNeedSpawnNewEnemys() const { return core::Game().Runner->IsFirstRun(); }

void HomeStageManagerBase::Init(int id)
{
    KeepableStageManager::Init(id);
    needGenerateNewEnvironment = core::Game().Runner->IsFirstRun();
}
Routine HomeStageManagerBase::Launch()
{
    // Has to be read here, while the flag from his death still stands; OnStageActivated sets it to
    // 0. On a first run or after a death the old position is replaced by the origin.
    _needStartElevetor = core::Game().Runner->IsFirstRun() || Data().GetInt(PP::IS_PLAYER_DEAD) == 1;
    if (_needStartElevetor)
        SetPlayerLocalPosition({});
    if (buildings)
        buildings->Pool().Object().Get<save::KeepablePoolWatchdogComponent>()->SetNeedSaveData(true);
    co_await KeepableStageManager::Launch();
}
void HomeStageManagerBase::OnAfterTerrainGenerated()
{
    KeepableStageManager::OnAfterTerrainGenerated();
    if (buildings)
        buildings->Load();
}

// From the lift he looks into the yard.
void HomeStageManagerBase::OnPrepareBeforeLoadScreenOff()
{
    KeepableStageManager::OnPrepareBeforeLoadScreenOff();
    ShowPlayer();
    // Warping him to where he already stands changes only the direction he faces.
    if (Ref<actors::PlayerController> player = _needStartElevetor ? PlayerHere() : nullptr)
        player->Warp(player.Object().Position(), {0, 0, -1});
}
void HomeStageManagerBase::OnStageActivated()
{
    KeepableStageManager::OnStageActivated();
    Data().SetInt(PP::IS_PLAYER_DEAD, 0);
    _needStartElevetor = false;
}

}

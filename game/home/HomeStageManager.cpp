/*
 * Brings the player home, either to his saved position or up with the lift. Launch decides on the
 * ride, OnPrepareBeforeLoadScreenOff places him in the cage behind the loading screen, and
 * OnStageActivated starts it or goes straight to ElevatorFinish. The saved position and the flag
 * of his death connect one visit with the next. The foes left over from a night are also settled
 * here, against the buildings, when the terrain is ready.
 */
#include "game/home/HomeStageManager.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/building/BuildingManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/Pools.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/home/ElevatorInteractionBehaviour.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/player/PlayerManager.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace home {

using core::Game;
using places::KeepableStageManager;
using save::PP;

COMPONENT(HomeStageManagerMain)

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }

// ---------------------------------------------------------------- coming home

Vector3 HomeStageManagerBase::PlayerLocalPosition() const { return {Data().GetFloat(PP::PLAYER_POS_X), 0, Data().GetFloat(PP::PLAYER_POS_Y)}; }
void HomeStageManagerBase::SetPlayerLocalPosition(Vector3 value)
{
    // During the ride the given value is ignored and the point before the lift is saved, converted
    // to the stage's own space. A game that ends meanwhile then goes on outside the cage.
    if (isRiding)
        value = Object().FromWorld().Point(_elevatorBehaviour->PlayerFollowTransform()->Position());
    if (PlayerLocalPosition() == Vector3(value.x, 0, value.z))
        return;                                          // called every second: while the player stands still nothing is written
    Data().SetFloat(PP::PLAYER_POS_X, value.x);
    Data().SetFloat(PP::PLAYER_POS_Y, value.z);
}
bool HomeStageManagerBase::IsNeedSpawnNewEnemys() const { return Game().Runner->IsFirstRun(); }

void HomeStageManagerBase::Init(int id)
{
    KeepableStageManager::Init(id);
    needGenerateNewEnvironment = Game().Runner->IsFirstRun();
}
Routine HomeStageManagerBase::Launch()
{
    // The death flag is cleared in OnStageActivated, not here, so a game that ends while loading
    // still brings the player up with the lift next time.
    _needStartElevetor = Game().Runner->IsFirstRun() || Data().GetInt(PP::IS_PLAYER_DEAD) == 1;
    // Replaces the place where he died, so that he isn't put back there.
    if (_needStartElevetor)
        SetPlayerLocalPosition({});
    if (buildings)
        buildings->Pool().Object().Get<interaction::KeepablePoolWatchdogComponent>()->SetNeedSaveData(true);
    co_await KeepableStageManager::Launch();
}
// All of this is written in one transaction, so that a game that is cut off doesn't damage the house twice for one night.
void HomeStageManagerBase::OnAfterTerrainGenerated()
{
    KeepableStageManager::OnAfterTerrainGenerated();
    if (!buildings)
        return;
    // Load has to come before ProccessAfterNight, which works on the buildings that were brought
    // back. The counts are deleted last, once they have been used.
    buildings->Load();
    buildings->ProccessAfterNight(Data().GetInt(PP::NIGHT_ENEMY_AMOUNT), Data().GetInt(PP::NIGHT_ENEMY_TOTAL_HP));
    Data().Delete(PP::NIGHT_ENEMY_TOTAL_HP);
    Data().Delete(PP::NIGHT_ENEMY_AMOUNT);
}

// ---------------------------------------------------------------- the lift

// In the lift the player faces the yard.
void HomeStageManagerBase::OnPrepareBeforeLoadScreenOff()
{
    KeepableStageManager::OnPrepareBeforeLoadScreenOff();
    Ref<BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    if (bunker && bunker->InteractionController())
        _elevatorBehaviour = bunker->InteractionController().Object().Get<ElevatorInteractionBehaviour>();
    // A home without a lift can't offer the ride: the player is then shown at once, even in a new
    // game or after his death.
    _needStartElevetor = _needStartElevetor && _elevatorBehaviour;
    if (_elevatorBehaviour)
        _elevatorBehaviour->SetUnderground(_needStartElevetor);
    // With a ride ahead he isn't shown yet; the cage's PlayerOn does that when it has arrived.
    if (!_needStartElevetor)
        return ShowPlayer();
    if (Ref<actors::PlayerController> player = PlayerHere())
        player->Warp(_elevatorBehaviour->PlayerSpawnParent()->Position(), {0, 0, -1});
    // The camera follows the jump while the loading screen still hides it.
    if (Game().CameraController)
        Game().CameraController->Warp();
}
void HomeStageManagerBase::OnStageActivated()
{
    KeepableStageManager::OnStageActivated();
    Data().SetInt(PP::IS_PLAYER_DEAD, 0);
    // The flag is taken and cleared in one step. A ride has two causes, the first run and a death,
    // so if it isn't the first run, the player has died.
    if (std::exchange(_needStartElevetor, false))
        return ElevatorStart(!Game().Runner->IsFirstRun());
    ElevatorFinish();
}
void HomeStageManagerBase::ElevatorStart(bool isPlayerDead)
{
    // Has to be set before the next line: the empty position given there is then replaced by the
    // point before the lift. Otherwise the origin would be saved.
    isRiding = true;
    SetPlayerLocalPosition({});
    core::QuestTrigger::OnActivate.Raise(false);
    Game().InputManager->SetIsGameInputEnable(false);
    _elevatorBehaviour->OnAnimationStart();
    // Set before AnimationTriggerUp, as the clips of that animation lead to this call. isRiding
    // ends here, and from then on the player's real position is saved again.
    _elevatorBehaviour->OnFinishCallback = {this, [this, isPlayerDead] {
        isRiding = false;
        if (isPlayerDead)
            ui::NotificationHelper::PushInfoUI("notify.ui.revival");
        ElevatorFinish();
    }};
    _elevatorBehaviour->AnimationTriggerUp();
}
void HomeStageManagerBase::ElevatorFinish()
{
    FinalizePlayerInit();
    // The obstacle goes up after the player has walked out; earlier it would stand in his way.
    if (_elevatorBehaviour)
        _elevatorBehaviour->SetObstacleActive(true);
    core::QuestTrigger::OnActivate.Raise(true);
    The<player::PlayerManager>().TryShowLevelCapPopup();
}

void HomeStageManagerMain::OnStageExit()
{
    HomeStageManagerBase::OnStageExit();
    SetPlayerLocalPosition(GetEnterPosition().Point);
}

// The player's body never lies in the lift, where nobody can reach it.
Vector3 HomeStageManagerBase::GetPlayerCorpCreationPosition() const
{
    // Measured from the world's origin. A player who dies 3 units from it leaves his body at the
    // point before the lift; at 5 units the base class chooses the place.
    constexpr float round = 4;
    Ref<actors::PlayerController> player = PlayerHere();
    return _elevatorBehaviour && player && Length(player.Object().Position()) < round ? _elevatorBehaviour->PlayerFollowTransform()->Position() : KeepableStageManager::GetPlayerCorpCreationPosition();
}

}

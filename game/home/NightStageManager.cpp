/*
 * Runs a night at home, in which enemies come in waves for the lift and the player. Launch
 * prepares everything with the enemies paused, and Begin lets them go once the stage is active and
 * the start has been announced. The night ends once: either the last wave is cleared, or
 * OnDefenceFailed accepts the first of the lift's destruction, the player's death and his leaving.
 * isComplete and isFailed keep these ends apart. The outcome and the remaining foes are saved
 * along the way, so that a game that is cut off can still be settled, and BunkerManager shows the
 * result.
 */
#include "game/home/NightStageManager.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/traps/TrapController.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/QuestTrigger.h"
#include "game/core/StageIDs.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/night/MonsterAttackUI.h"
#include "game/world/land/EnviropmentManager.h"

namespace windows { class GameWindowController; }

namespace home {

using actors::EnemyManager;
using actors::Spawn;
using actors::SpawnQueue;
using core::Const;
using core::Game;
using core::SrvLogger;
using save::PP;
using enum DefendProgressState;
namespace Tell = services::AnalyticsHelper::Night;

COMPONENT(NightStageManager, CHANCE_OF_ENEMY_RECEIVE_PLAYER_AS_TARGET)

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }
static int PlayerHealth() { return The<player::PlayerManager>().HealthAttribute().CurrentValue(); }
static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }

EnemyManager& NightStageManager::Enemies() { return *Game().Enemys; }
BunkerManager& NightStageManager::Bunker() { return *The<run::GameEngine>().BunkerManager(); }
// Gives nothing while the lift's health is full, since BunkerManager has no timer then.
Ref<core::ITimer> NightStageManager::HealthTimer() { return The<core::ITimerManager>().GetTimer(Const::ELEVATOR_HP_TIMER_NAME); }
int NightStageManager::GetSpawnConfigIndex() const { return Bunker().LevelAttribute().CurrentValue(); }
SpawnQueue NightStageManager::GetSpawnQueue() const { return SpawnQueue::OfNight(GetSpawnConfigIndex()); }

Ref<actors::ICombatTarget> NightStageManager::GetDefaultEnemyTarget() const
{
    Ref<actors::PlayerController> player = PlayerHere();
    // Rolled anew at each call. With a chance of 0.3, a value of 0.25 picks the player and 0.7 the
    // lift. Without a player here it is the lift.
    return player && SharedRandom().Value() < CHANCE_OF_ENEMY_RECEIVE_PLAYER_AS_TARGET ? player->SelfTargetComponent() : Bunker().ElevatorTarget();
}

void NightStageManager::PostDefenceProgressAnalyticsEvent(const std::string& name) const
{
    // Rounded to whole seconds: 89.6 is reported as 90.
    const int seconds = RoundToInt((DeviceTime() - _attackStartTime).TotalSeconds());
    Tell::defend_progress(GetSpawnConfigIndex(), name, Bunker().HealthAttribute().CurrentValue(), PlayerHealth(), seconds, PlayerLevel());
}

// ---------------------------------------------------------------- coming and going

// From here on the next run begins at home, whatever happens.
Routine NightStageManager::Launch()
{
    // Paused before the first wait, so that no enemy appears while the base class is still
    // loading; Begin lifts the pause.
    Enemies().IsPaused = true;
    co_await HomeStageManagerBase::Launch();
    The<player::PlayerManager>().CanPostAgroSoundEvents = false;
    The<save::Whereabouts>().GoInto(core::StageIDs::Home);

    EnemyManager& enemies = Enemies();
    enemies.OnNextWaveStartEvent.Add(this, &NightStageManager::OnWaveStart);
    enemies.OnWaveClearedEvent.Add(this, &NightStageManager::OnWaveClearedEvent);
    enemies.OnEnemySpawnedEvent.Add(this, &NightStageManager::Enemys_ObjectPlacedEvent);
    enemies.Object().Get<interaction::KeepablePoolWatchdogComponent>()->SetNeedSaveData(false);
    // The health of the whole night's foes, from which OnEnemyCountChanged takes away those that
    // are defeated.
    _totalEnemyHP = enemies.SpawnHPTotal();
    // The damageable element belongs to BunkerManager's model, which outlasts this stage.
    // OnBeforeStageSceneUnloaded therefore has to remove the handler again.
    if (const auto& lift = Bunker().InteractionController())
        lift->DamageableElement()->OnDeadEvent.Add(this, &NightStageManager::Elevator_DeadEvent);
    if (_attackUI)
        _attackUI.Object().SetActive(true);
    // Comes last, because Begin saves _totalEnemyHP and needs the handlers in place.
    ProcessBegin();
}
void NightStageManager::OnStageActivated()
{
    HomeStageManagerBase::OnStageActivated();
    core::QuestTrigger::OnActivate.Raise(false);
    // Stops the recovery for the night; OnStageDeactivated resumes it. A timer that begins later,
    // when an unhurt lift is hit, isn't paused here, but AddElevatorHP checks for the night
    // itself.
    if (Ref<core::ITimer> timer = HealthTimer())
        timer->Pause(true);
    isActivated = true;
}
void NightStageManager::OnStageDeactivated()
{
    HomeStageManagerBase::OnStageDeactivated();
    if (Ref<core::ITimer> timer = HealthTimer())
        timer->Pause(false);
}
void NightStageManager::OnBeforeStageSceneUnloaded()
{
    // Done before the base class unloads the scene, while the lift's controller can still be
    // reached.
    if (const auto& lift = Bunker().InteractionController())
        lift->DamageableElement()->OnDeadEvent.Remove(this, &NightStageManager::Elevator_DeadEvent);
    HomeStageManagerBase::OnBeforeStageSceneUnloaded();
}

// ---------------------------------------------------------------- the fight

void NightStageManager::ProcessBegin()
{
    SrvLogger::PostSoundEventGlobal(Const::MUSIC_DANGER);
    // Both ways lead to ReadeSetGo; without the panel there is no announcement to wait for.
    if (_attackUI)
        _attackUI->ShowStart({this, &NightStageManager::ReadeSetGo});
    else
        ReadeSetGo();
}
void NightStageManager::ReadeSetGo() { Start(Begin()); }
// Waits until the loading screen has gone. A night that has begun counts as lost when the game ends, so the player must have seen it begin.
Routine NightStageManager::Begin()
{
    co_await Until([this] { return isActivated; });
    if (isFailed)                                        // the player has already left
        co_return;
    // Left before NIGHT_FINISHED is written, so a night without enemies doesn't count as lost.
    if (Enemies().SpawnAmountTotal() == 0)
    {
        LogError(Format("nobody comes for a lift of level {0}", GetSpawnConfigIndex()));
        co_await NextFrame();
        Game().Runner->ExitStage();
        co_return;
    }
    // The foes are saved before the night is marked as Started. A game that ends right afterwards
    // finds the full number for the damage to the house.
    RememberFoes();
    Data().SetInt(PP::NIGHT_FINISHED, int(NightState::Started));
    _attackStartTime = DeviceTime();
    // Released after the state is saved and the clock has started, so that the first wave finds
    // both ready.
    Enemies().IsPaused = false;

    Ref<core::PoolMonitor> scenery = The<core::PoolsManager>().GetMonitor<core::EnviropmentPool>();
    // Counts the traps of each kind that are active in the scenery. Kinds with a count of 0 aren't
    // reported, and without that pool there are none.
    for (const config::TrapModel& trap : The<player::ItemsDatabase>().Source().Traps)
        if (const size_t count = scenery ? scenery->GetActiveObjects({core::StringPoolIdentifier(trap.prefabId)}).Copy().size() : 0)
            Tell::defend_trap(GetSpawnConfigIndex(), trap.prefabId, int(count), PlayerLevel());
    PostDefenceProgressAnalyticsEvent(std::string(NameOf(start)));
}
void NightStageManager::RememberFoes() const
{
    // With 20 foes in the night and 7 defeated, 13 are saved. HomeStageManagerBase uses both
    // numbers for the damage to the buildings.
    Data().SetInt(PP::NIGHT_ENEMY_AMOUNT, Enemies().SpawnAmountTotal() - _defeatedEnemys);
    Data().SetInt(PP::NIGHT_ENEMY_TOTAL_HP, _totalEnemyHP);
}

// Enemies know of the player from the beginning. Those that appear outside the borders walk in.
void NightStageManager::Enemys_ObjectPlacedEvent(Spawn& spawn)
{
    Ref<actors::ActorController> foe = spawn.Controller();
    if (auto* model = dynamic_cast<player::EnemyModelBase*>(foe->Model().Get()))
        model->IsPlayerSeen = true;
    foe->MovementModule()->StartMoving(Game().Enviropment->ClampPoint(foe.Object().Position()));
}
void NightStageManager::OnWaveStart(int waveIndex)
{
    // Waves are counted from 0 here and from 1 in analytics, so index 0 is reported as wave 1.
    PostDefenceProgressAnalyticsEvent(Format("{0}_{1}", wave_start, waveIndex + 1));
    SrvLogger::PostSoundEventGlobal(Const::MUSIC_COMBAT);
    if (_attackUI)
        _attackUI->OnWaveStart(waveIndex, Enemies().WaveAmountTotal());
}
void NightStageManager::OnWaveClearedEvent(int waveIndex)
{
    PostDefenceProgressAnalyticsEvent(Format("{0}_{1}", wave_finish, waveIndex + 1));
    // A wave can still be reported as cleared after the night was lost; it must not turn the
    // defeat into a victory.
    if (isFailed)
        return;
    if (Enemies().IsSpawnQueueCompleted)
    {
        Start(OnDefenceSuccess());
        return;
    }
    if (_attackUI)
        _attackUI->OnWaveCleared(waveIndex);
    SrvLogger::PostSoundEventGlobal(Const::MUSIC_DANGER);
}
void NightStageManager::OnEnemyCountChanged(int, int, bool isAdded, SceneObject& spawn)
{
    // This is also called when an enemy appears, which changes nothing in the number still to be
    // beaten.
    if (isAdded)
        return;
    _defeatedEnemys++;
    // The maximum is taken off, not what the foe had left, because the total was made for unhurt
    // foes: 500 less a foe of 40 gives 460.
    if (auto foe = spawn.GetInChildren<interaction::IDamageableInteractionController>(true))
        _totalEnemyHP -= foe->DamageableElement()->Health().MaxValue();
    // Saved after each defeated foe, so that a game that is cut off counts just those that remain.
    RememberFoes();
}

// ---------------------------------------------------------------- the end of the night

void NightStageManager::StopPlayer()
{
    ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    SetTimeScale(1);                                     // he may just have been asked whether he wants to leave
    // A dead player stays active, so that his fall can still be seen.
    if (Ref<actors::PlayerController> player = PlayerHere(); player && !player->IsDead())
        player->SetActive(false);
    Game().InputManager->SetIsGameInputEnable(false);
}
// Moves the camera from the player to the lift.
Routine NightStageManager::AnimateMoveCameraToElevator()
{
    const Ref<SceneObject>& lift = Bunker().ElevatorObject();
    // Without a lift the camera goes to the stage's own object.
    if (Game().CameraController)
        Game().CameraController->SetTarget(lift ? lift : &Object());
    co_await Seconds(1.5f);
}

Routine NightStageManager::OnDefenceSuccess()
{
    // Set before the first wait. About 4.55 seconds pass until the window opens (0.8 + 1.25 + 1.5
    // + 1), and a death or a broken lift in that time must not count as a defeat.
    isComplete = true;
    StopPlayer();
    Data().Delete(PP::NIGHT_ENEMY_TOTAL_HP);
    Data().Delete(PP::NIGHT_ENEMY_AMOUNT);
    // Also saved before the waits: if the game ends during them, the victory is still there for
    // OpenNightWindow. The deleted foes mean no damage to the house.
    Data().SetInt(PP::NIGHT_FINISHED, int(NightState::Victory));
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::Misc, {.Text = "night_waveses_cleared"});
    SrvLogger::PostSoundEventGlobal(Const::MUSIC_EXPLORER);
    // Sent before the victory window raises the lift's level, so it carries the level of the night
    // that was fought.
    PostDefenceProgressAnalyticsEvent(std::string(NameOf(finish_success)));
    co_await Seconds(0.8f);
    if (_attackUI)
        _attackUI->ShowDefenceComplete();
    co_await Seconds(1.25f);
    co_await AnimateMoveCameraToElevator();
    co_await Seconds(1);
    Bunker().OpenNightVictoryWindow(false);
}

// Returns true just for the call that ends the night. Several causes can come together, such as
// the player falling as the lift breaks, and the later ones get false and show no second result.
bool NightStageManager::OnDefenceFailed()
{
    if (isComplete || isFailed)
        return false;
    isFailed = true;
    RememberFoes();                                      // the night may not have begun yet
    StopPlayer();
    if (_attackUI)
        _attackUI->HideAll();
    Enemies().SetAllSpawnsActive(false);
    actors::TrapController::IsSleep = true;
    return true;
}
void NightStageManager::Elevator_DeadEvent()
{
    if (!OnDefenceFailed())
        return;
    // Restored at once, not 1.5 seconds later with the window, so the lift isn't left at no health
    // meanwhile. The progress event below reports 1 as well.
    Bunker().HealthAttribute().SetCurrentValue(1);
    PostDefenceProgressAnalyticsEvent(std::string(NameOf(finish_destroy)));
    Start(ShowDestroyedElevator());
}
Routine NightStageManager::ShowDestroyedElevator()
{
    co_await AnimateMoveCameraToElevator();
    Bunker().OpenNightDefeatWindow(false);
}
// The player's body lies at home in the morning.
void NightStageManager::OnPlayerDead(float itemDestroyChance)
{
    // The result is kept, not acted on at once: the body has to be saved even if the night had
    // already been won or lost for another reason.
    const bool isDefeat = OnDefenceFailed();
    if (SavePlayerCorp(itemDestroyChance))
        Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(core::StageIDs::Home));
    if (!isDefeat)
        return;
    PostDefenceProgressAnalyticsEvent(std::string(NameOf(finish_death)));
    Tell::player_death_night(PlayerLevel());
    Start(ShowFallenPlayer());
}
Routine NightStageManager::ShowFallenPlayer()
{
    // Leaves time to see the player fall before the window covers it.
    co_await Seconds(3.5f);
    Bunker().OpenNightDefeatWindow(false);
}

// ---------------------------------------------------------------- leaving the night

void NightStageManager::OnStageExit()
{
    if (isFailed)
        return;
    // The fight stands still while the player is asked. Both answers have to set the time scale
    // back to 1: `stay` does it here, LeaveNight on its own.
    SetTimeScale(0);
    Tell::defend_window_exit_open(GetSpawnConfigIndex(), Bunker().HealthAttribute().CurrentValue(), PlayerHealth());
    Handler<> stay(this, [this] {
        SetTimeScale(1);
        Tell::defend_window_exit_close();
        // After a won night he is sent back to his saved position, away from the border where he
        // asked to leave.
        if (isComplete)
            ReturnPlayerToPosition(PlayerLocalPosition());
    });
    // A night that is won can't be left: confirming and cancelling both mean staying. Otherwise he
    // can choose, and yes means defeat.
    if (isComplete)
        ui::WindowsManager::Open<ui::SimplePopupController>(ui::SimplePopupConfig{.OnConfirm = stay, .OnCancel = stay, .Title = "window.confirmation.title.escape",
            .Description = ui::Localization::Get("hud.night.finish"), .BtnConfirmText = "window.confirmation.button.ok"}, true);
    else
        ui::WindowsManager::Open<ui::SimpleDoublePopupController>(ui::SimpleDoublePopupConfig{.TitleText = "window.confirmation.title.escape", .DescriptionText = "window.confirmation.message.escape_location",
            .YesText = "window.confirmation.button.yes", .NoText = "window.confirmation.button.no", .OnYesClick = {this, &NightStageManager::LeaveNight}, .OnNoClick = stay}, true);
}
void NightStageManager::LeaveNight()
{
    SetTimeScale(1);
    OnDefenceFailed();
    // Replaces the home that Launch had set as the place where the next run begins.
    The<save::Whereabouts>().GoToMap();
    Data().SetInt(PP::LOADING_SPEC_ID, Const::PICTURE_AFTER_DEFEAT);
    // Sent before the defeat window, which sets the lift's health to 1, so that it reports the
    // health at the moment of leaving.
    Tell::defend_window_exit_quit(GetSpawnConfigIndex(), Bunker().HealthAttribute().CurrentValue(), PlayerHealth());
    Bunker().OpenNightDefeatWindow(false);
    PostDefenceProgressAnalyticsEvent(std::string(NameOf(finish_exit)));
}
void NightStageManager::ReturnPlayerToPosition(Vector3 position)
{
    Game().InputManager->SetIsGameInputEnable(false);
    // Input is off while he walks, so that the player can't steer against it, and comes back on
    // arrival. The position is in the stage's own space and is turned into a world point first.
    if (Ref<actors::PlayerController> player = PlayerHere())
        player->MovementModule()->StartMoving(Object().WorldMatrix().Point(position), {&*Game().InputManager, [] { Game().InputManager->SetIsGameInputEnable(true); }});
}

}

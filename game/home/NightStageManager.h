#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/home/HomeStageManager.h"

namespace actors { class EnemyManager; class Spawn; }
namespace windows { class MonsterAttackUI; }

namespace home {

class BunkerManager;

// The steps of a night in analytics. Those of waves are followed by the wave's number.
enum class DefendProgressState { start, wave_start, wave_finish, finish_success, finish_death, finish_destroy, finish_exit };

// Home under attack. Waves of enemies come for the lift, or for the player. The night is won when all are dead. It is lost when the lift breaks, and when the
// player dies, leaves, or closes the game; in the last case he sees the result at the next start.
class NightStageManager : public HomeStageManagerBase
{
public:
    // Whether the night is won, or lost. The first result counts.
    bool IsComplete() const { return isComplete; }
    bool IsFailed() const { return isFailed; }
    bool IsDecided() const override { return isComplete || isFailed; }
    // The lift's level, by which the waves are chosen.
    int GetSpawnConfigIndex() const;
    // What a new enemy attacks: the lift, or by chance the player.
    Ref<actors::ICombatTarget> GetDefaultEnemyTarget() const override;
    void SelfRegisterMonsterAttackUI(Ref<windows::MonsterAttackUI> ui) { _attackUI = ui; }

    Routine Launch() override;
    void OnStageActivated() override;
    void OnStageDeactivated() override;
    void OnBeforeStageSceneUnloaded() override;
    // Asks the player first, because leaving means that the night is lost.
    void OnStageExit() override;
    void OnPlayerDead(float itemDestroyChance) override;

protected:
    bool IsNeedSpawnNewEnemys() const override { return true; }
    actors::SpawnQueue GetSpawnQueue() const override;
    void OnEnemyCountChanged(int count, int total, bool isAdded, SceneObject& spawn) override;
    virtual void ProcessBegin();
    virtual void OnWaveStart(int waveIndex);

private:
    static actors::EnemyManager& Enemies();
    static BunkerManager& Bunker();
    static Ref<core::ITimer> HealthTimer();
    void PostDefenceProgressAnalyticsEvent(const std::string& name) const;
    void RememberFoes() const;

    // ---- the fight
    void ReadeSetGo();
    Routine Begin();
    void Enemys_ObjectPlacedEvent(actors::Spawn& spawn);
    void OnWaveClearedEvent(int waveIndex);

    // ---- the end of the night
    void StopPlayer();
    Routine OnDefenceSuccess();
    // Ends the night as lost; false when it has ended already.
    bool OnDefenceFailed();
    void Elevator_DeadEvent();
    void LeaveNight();
    void ReturnPlayerToPosition(Vector3 position);
    Routine AnimateMoveCameraToElevator();
    Routine ShowDestroyedElevator();
    Routine ShowFallenPlayer();

    float CHANCE_OF_ENEMY_RECEIVE_PLAYER_AS_TARGET = 0.25f;
    Ref<windows::MonsterAttackUI> _attackUI;             // none: nothing announces the waves
    DateTime _attackStartTime;
    int _defeatedEnemys = 0, _totalEnemyHP = 0;          // how many are dead; the full health of those who live or are still to come
    bool isComplete = false, isFailed = false, isActivated = false;
};

}

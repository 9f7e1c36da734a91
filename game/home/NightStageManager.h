#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/home/HomeStageManager.h"

namespace actors { class EnemyManager; class Spawn; }
namespace windows { class MonsterAttackUI; }

namespace home {

class BunkerManager;

// How far the defence is, as analytics calls it. Waves add their number.
enum class DefendProgressState { start, wave_start, wave_finish, finish_success, finish_death, finish_destroy, finish_exit };

// Home under attack. Waves of foes come for the lift, or for the player. Once all are dead the night is won; it is lost when the lift
// breaks, and when the player falls or leaves. Whoever closes the game meanwhile has lost it, too: home hears of it at the next start.
class NightStageManager : public HomeStageManagerBase
{
public:
    // Whatever comes first counts.
    bool IsComplete() const override { return isComplete; }
    bool IsFailed() const { return isFailed; }
    // The level of the lift, by which the waves are chosen.
    int GetSpawnConfigIndex() const;
    // Now and then the player, else the lift.
    Ref<actors::ICombatTarget> GetDefaultEnemyTarget() const override;
    void SelfRegisterMonsterAttackUI(Ref<windows::MonsterAttackUI> ui) { _attackUI = ui; }

    Routine Launch() override;
    void OnStageActivated() override;
    void OnStageDeactivated() override;
    void OnBeforeStageSceneUnloaded() override;
    // Asks first: the night is lost then.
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
    static Ref<core::ITimer> Mending();
    void PostDefenceProgressAnalyticsEvent(const std::string& name) const;
    void RememberFoes() const;

    // ---- the fight
    void ReadeSetGo();
    Routine Begin();
    void Enemys_ObjectPlacedEvent(actors::Spawn& spawn);
    void OnWaveClearedEvent(int waveIndex);

    // ---- its end
    void StopPlayer();
    Routine OnDefenceSuccess();
    // False when it has ended already.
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
    int _defeatedEnemys = 0, _totalEnemyHP = 0;          // the health of those who still live, or are to come
    bool isComplete = false, isFailed = false, isActivated = false;
};

}

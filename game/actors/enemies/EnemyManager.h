#pragma once
#include "game/actors/enemies/Spawn.h"
#include "game/actors/enemies/SpawnQueue.h"
#include "game/core/pools/Pools.h"
#include "game/save/DatabaseLocation.h"

namespace interaction { class KeepablePoolWatchdogComponent; }

namespace actors {

// Whoever lets enemies come, wave by wave.
struct IEnemySpawner
{
    virtual ~IEnemySpawner() = default;
    Event<int, int, bool, SceneObject&> OnSpawnAmountChangedEvent;   // how many live, of how many; whether this one has come, or died
    Event<int> OnNextWaveStartEvent;                                 // which
    virtual int SpawnAmountTotal() const = 0;
    virtual int SpawnAmountAlive() const = 0;
    // Nobody comes meanwhile.
    bool IsPaused = false;
};

// The enemies of a place: lets them come as a queue says, or as they were saved, and knows who lives.
class EnemyManager : public Component, public IEnemySpawner
{
public:
    Event<Spawn&> OnEnemySpawnedEvent;
    Event<int> OnWaveClearedEvent;                       // nobody of any wave is left
    // While so many live, the rest of a part of a wave stays away; -1: any number.
    int EnemyLimit = -1;
    // All have come, or nobody will any more.
    bool IsSpawnQueueCompleted = false;

    const Ref<core::EnemyPool>& Pool() const { return pool; }
    const std::vector<Ref<Spawn>>& Spawns() const { return _spawns; }
    int SpawnAmountAlive() const override { return int(_spawns.size()); }
    // ---- of the present queue
    int SpawnAmountTotal() const override { return amountTotal; }
    int SpawnHPTotal() const { return healthTotal; }
    int WaveAmountTotal() const { return _spawnQueue ? _spawnQueue->WavesCount() : 0; }

    // Into the boxes, each wave once the last one is dead. One queue at a time.
    void StartSpawner(std::vector<Box> boxes, SpawnQueue queue);
    void StopSpawner();
    // All at once.
    void SpawnImmediately(const std::vector<Box>& boxes, SpawnQueue queue);
    // Somewhere on the ground below them; nobody, where none is free.
    void CreateSpawnInBounds(const std::vector<Box>& boxes, const core::IPoolIdentifier& key);
    // One of that kind, alive at that place; none for an unknown key.
    virtual Ref<SceneObject> Pop(const core::IPoolIdentifier& key, Vector3 position, Quaternion rotation);
    // Brings back who was saved there.
    void Load(save::DatabaseLocation location);
    // Lets them act, or not. Those who are still to come never do once they were stopped.
    virtual void SetAllSpawnsActive(bool active);
    // Nobody is left, alive or to come.
    void ReleaseAll();
    // All go back to where they came, and look elsewhere.
    void ResetSpawnsPositions();

protected:
    virtual Routine SpawnCoroutine(std::vector<Box> boxes);
    virtual void OnSpawnFinished();

private:
    void Created() override;
    void Destroyed() override { StopSpawner(); }
    bool Take(SpawnQueue queue);
    void OnWaveSpawnComplete(int waveIndex, const std::vector<Box>& boxes);
    Routine WaitUntilCleared(int waveIndex, std::vector<Box> boxes);
    std::optional<Vector3> FindEntrance(const std::vector<Box>& boxes) const;
    void BringHeldUp(const std::vector<Box>& boxes);
    void OnDead(ActorController& actor);

    Ref<core::EnemyPool> pool;
    Ref<interaction::KeepablePoolWatchdogComponent> _watchdog;
    std::vector<Ref<Spawn>> _spawns;                     // who lives, in the order of coming
    std::shared_ptr<const SpawnQueue> _spawnQueue;
    int amountTotal = 0, healthTotal = 0;
    RoutineHandle _spawnCoroutine;
};

// Lets creatures come as soon as it is there: into its boxes, as the game's data says.
// It belongs below what is switched on when the place has grown: earlier nobody there would come to life.
class EnemySpawnArea : public Component
{
    void Created() override;
    std::vector<Box> _bounds;
    int _spawnConfigID = 0;
    bool _needSave = false, _hasLoot = true;             // whether they are saved with the place, and leave something
};

}

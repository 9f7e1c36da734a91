#pragma once
#include "game/actors/enemies/Spawn.h"
#include "game/actors/enemies/SpawnQueue.h"
#include "game/core/pools/Pools.h"
#include "game/save/DatabaseLocation.h"

namespace interaction { class KeepablePoolWatchdogComponent; }

namespace actors {

// Lets enemies come, wave by wave.
struct IEnemySpawner
{
    virtual ~IEnemySpawner() = default;
    Event<int, int, bool, SceneObject&> OnSpawnAmountChangedEvent;   // how many live; how many there are in all; whether this one has come or died; its object
    Event<int> OnNextWaveStartEvent;                                 // the number of the wave, from 0
    virtual int SpawnAmountTotal() const = 0;
    virtual int SpawnAmountAlive() const = 0;
    // While this is set nobody comes.
    bool IsPaused = false;
};

// The enemies of a place: lets them come by a queue, or out of the save, and knows which of them live.
class EnemyManager : public Component, public IEnemySpawner
{
public:
    Event<Spawn&> OnEnemySpawnedEvent;
    Event<int> OnWaveClearedEvent;                       // nobody is left; with the number of the wave
    // At most so many live at once: whoever of a sub-wave would come beyond that never does. -1: no limit.
    int EnemyLimit = -1;
    // Nobody else will come.
    bool IsSpawnQueueCompleted = false;

    const Ref<core::EnemyPool>& Pool() const { return pool; }
    const std::vector<Ref<Spawn>>& Spawns() const { return _spawns; }
    int SpawnAmountAlive() const override { return int(_spawns.size()); }
    // ---- the totals of the present queue
    int SpawnAmountTotal() const override { return amountTotal; }
    int SpawnHPTotal() const { return healthTotal; }
    int WaveAmountTotal() const { return _spawnQueue ? _spawnQueue->WavesCount() : 0; }

    // Lets a queue come into the boxes, each wave when the one before is dead. There is one queue at a time.
    void StartSpawner(std::vector<Box> boxes, SpawnQueue queue);
    void StopSpawner();
    // All at once.
    void SpawnImmediately(const std::vector<Box>& boxes, SpawnQueue queue);
    // One enemy, on free ground somewhere in the boxes; nobody when there is none.
    void CreateSpawnInBounds(const std::vector<Box>& boxes, const core::IPoolIdentifier& key);
    // One enemy at that place; none for an unknown key.
    virtual Ref<SceneObject> Pop(const core::IPoolIdentifier& key, Vector3 position, Quaternion rotation);
    // Brings back the enemies that were saved in that place.
    void Load(save::DatabaseLocation location);
    // Whether that has happened: whoever was saved is here already.
    bool IsLoaded() const { return isLoaded; }
    // Switches all of them on or off. Off also ends the queue: whoever was still to come never does.
    virtual void SetAllSpawnsActive(bool active);
    // Removes all of them, and ends the queue.
    void ReleaseAll();
    // Puts all of them back to where they came, and turns them by chance.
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
    std::vector<Ref<Spawn>> _spawns;                     // those that live, in the order in which they came
    std::shared_ptr<const SpawnQueue> _spawnQueue;
    int amountTotal = 0, healthTotal = 0;
    bool isLoaded = false;
    RoutineHandle _spawnCoroutine;
};

// Lets the creatures of a place come into its boxes, by a list of the game's data, as soon as it is created. It has to be below an object that is switched
// on when the place has grown (_objectsToActivateOnLoadFinish), as in content/places/scenery.json.
class EnemySpawnArea : public Component
{
    void Created() override;
    std::vector<Box> _bounds;
    int _spawnConfigID = 0;
    bool _needSave = false, _hasLoot = true;             // whether they are saved with the place, and only come when that is new; whether they have loot
};

}

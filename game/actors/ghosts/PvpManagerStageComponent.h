#pragma once
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/ghosts/PvpProviders.h"
#include "game/core/pools/IPoolIdentifier.h"
#include "game/world/StageManager.h"

namespace actors {

class EnemyFakePvpController;

// Lets other people into a place. All of a visit are made up once the place is there, and wait out of sight. Then they come one by one,
// while the player is there and online.
class PvpManagerStageComponent : public world::StageManagerComponentBase, public IEnemySpawner
{
public:
    int SpawnAmountTotal() const override { return int(_enemys.size()); }
    int SpawnAmountAlive() const override { return int(_spawnedEnemys.size()); }
    // Who comes here; empty when nobody does.
    const Location* LocationModel() const { return _locationModel ? &*_locationModel : nullptr; }

    // All of this visit, also those who are still to come or have gone.
    std::vector<Ref<EnemyFakePvpController>> Everybody() const;

    // Lets him in there. He is known by his number, from 0 on.
    Ref<SceneObject> Pop(const core::IPoolIdentifier& id, Vector3 position);
    // He has left, and doesn't come back.
    void Push(SceneObject& go);
    // Lets those who are there act, or not.
    void SetAllSpawnsActive(bool isActive);

    void OnStageActivated(bool isActive) override;
    void OnStageSceneUnload() override;

private:
    void Started() override;
    void Update() override;
    void Init();
    void Generate(const Location& location);
    Vector3 FindSpawnPosition() const;
    void OnDead(ActorController& actor);
    void Remove(SceneObject& ghost);

    std::vector<Box> _spawnAreas;                        // within the place: by SpawnPoints, the first being BottomLeft
    std::optional<Location> _locationModel;
    OrderedMap<core::IPoolIdentifier, Ref<EnemyFakePvpController>> _enemys;
    std::vector<Ref<EnemyFakePvpController>> _spawnedEnemys; // who is there now
    int _currentEnemyIndex = 0;                          // who comes next
    float untilNext = 0;                                 // seconds
    Ref<SceneObject> _ghostsParent;                      // where they wait
    double _activateTime = 0;
};

}

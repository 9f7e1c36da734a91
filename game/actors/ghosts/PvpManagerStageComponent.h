#pragma once
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/ghosts/PvpProviders.h"
#include "game/core/pools/IPoolIdentifier.h"
#include "game/world/StageManager.h"

namespace actors {

class EnemyFakePvpController;

// Lets other raiders into a place. All those of a visit are made when the place is there, and wait out of sight. Then they come one by one, while the player is
// there and online.
class PvpManagerStageComponent : public world::StageManagerComponentBase, public IEnemySpawner
{
public:
    int SpawnAmountTotal() const override { return int(_enemys.size()); }
    int SpawnAmountAlive() const override { return int(_spawnedEnemys.size()); }
    // The settings for this place; empty when nobody comes here.
    const Location* LocationModel() const { return _locationModel ? &*_locationModel : nullptr; }

    // All raiders of this visit, also those who are still to come or have left.
    std::vector<Ref<EnemyFakePvpController>> Everybody() const;

    // Lets a raider in at that position. The id is his number in this visit, from 0 on.
    Ref<SceneObject> Pop(const core::IPoolIdentifier& id, Vector3 position);
    // A raider has left for good.
    void Push(SceneObject& go);
    // Switches the raiders who are there on or off.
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

    std::vector<Box> _spawnAreas;                        // one for each SpawnPoints, from BottomLeft on
    std::optional<Location> _locationModel;
    OrderedMap<core::IPoolIdentifier, Ref<EnemyFakePvpController>> _enemys;
    std::vector<Ref<EnemyFakePvpController>> _spawnedEnemys; // who is there now
    int _currentEnemyIndex = 0;                          // who comes next
    float untilNext = 0;                                 // seconds
    Ref<SceneObject> _ghostsParent;                      // where they wait
    double _activateTime = 0;
};

}

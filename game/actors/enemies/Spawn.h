#pragma once
#include "game/core/pools/PoolableObject.h"

namespace actors { class ActorController; }

namespace actors {

// An enemy that comes from a pool. It is asked for by its alias.
class Spawn : public core::PoolableObject
{
public:
    core::IPoolIdentifier GetPrefabPoolIdentifier() const override { return core::StringPoolIdentifier(_alias); }
    Ref<ActorController> Controller() const;
    // Where it belongs from now on.
    void RememberSpawnPosition() { _spawnPosition = Object().Position(); }
    void WarpToSpawnPoint();

private:
    std::string _alias;
    Vector3 _spawnPosition;
};

}

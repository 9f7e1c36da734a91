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
    void RememberSpawnPosition();
    void WarpToSpawnPoint();
    // Unseen it has neither gone anywhere nor struck for ten seconds, though it could. Asked each frame.
    bool IsHeldUp();

private:
    std::string _alias;
    Vector3 _spawnPosition;
    Vector3 heldUpAt;                                    // where it last got on, and when
    double heldUpSince = 0;
};

}

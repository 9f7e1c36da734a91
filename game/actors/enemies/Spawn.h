#pragma once
#include "game/core/pools/PoolableObject.h"

namespace actors { class ActorController; }

namespace actors {

// An enemy in its pool, where the alias is its key.
class Spawn : public core::PoolableObject
{
public:
    core::IPoolIdentifier GetPrefabPoolIdentifier() const override { return core::StringPoolIdentifier(_alias); }
    Ref<ActorController> Controller() const;
    // Takes its present position for the one to which WarpToSpawnPoint leads.
    void RememberSpawnPosition();
    void WarpToSpawnPoint();
    // Whether it is stuck: for ten seconds, or for twenty before the player's eyes, it has neither moved nor acted although it is switched on. Has to be called in
    // each frame.
    bool IsHeldUp();

private:
    std::string _alias;
    Vector3 _spawnPosition;
    Vector3 heldUpAt;                                    // where it last made progress, and when
    double heldUpSince = 0;
};

}

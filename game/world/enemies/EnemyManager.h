#pragma once
#include "game/core/pools/Pools.h"

namespace world {

// Owns the enemies of a place. So far it only hands them out.
class EnemyManager : public Component
{
public:
    const Ref<core::EnemyPool>& Pool() const { return pool; }
    // One of that kind, alive at that place; none for an unknown key.
    virtual Ref<SceneObject> Pop(const core::IPoolIdentifier& key, Vector3 position, Quaternion rotation);

private:
    void Created() override;
    Ref<core::EnemyPool> pool;
};

}

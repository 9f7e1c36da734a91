#pragma once
#include "game/actors/body/AppearanceController.h"
#include "game/core/pools/PoolableObject.h"

namespace actors {

// A creature's looks. A place with an EnemySkinChanger can replace them until the creature goes back to its pool.
class EnemyAppearanceController : public AppearanceController, public core::IPoolable
{
public:
    void Init(const core::IPoolIdentifier& id) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void Created() override;

    std::string _enemyAlias;                             // its name in EnemySkinChanger; empty: the key of its pool
    std::shared_ptr<Mesh> _initialMesh;                  // its own looks
};

}

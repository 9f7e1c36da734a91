/*
 * Registers itself with the game and passes requests for enemies on to the pool beside it. Without
 * a pool, or when the pool gives nothing, Pop returns null.
 */
#include "game/world/enemies/EnemyManager.h"
#include "game/core/CurrentGame.h"

namespace world {

COMPONENT(EnemyManager)

void EnemyManager::Created()
{
    pool = Object().Get<core::EnemyPool>();
    core::Game().SelfRegisterEnemys(this);
}
Ref<SceneObject> EnemyManager::Pop(const core::IPoolIdentifier& key, Vector3 position, Quaternion rotation)
{
    Ref<core::PoolableObject> enemy = pool ? pool->Pop(key, position, rotation) : nullptr;
    return enemy ? &enemy.Object() : nullptr;
}

}

/*
 * Small components that do their work at one moment of a place's life. SceneLight and
 * ActivationOrder act as soon as they are created. PoolReserver waits for the stage manager's
 * launch event, so a manager must be registered with the game by the time it starts; otherwise it
 * reserves nothing.
 */
#include "game/world/StageComponents.h"
#include "engine/picture/Light.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"

namespace world {

using core::Game;

COMPONENT(KeeperStageComponent)
COMPONENT(PoolReserver, _reserve)
COMPONENT(SceneLight)
COMPONENT(ActivationOrder, _objects)

void PoolReserver::Started()
{
    if (Ref<StageManager> stage = Game().StageManager)
        stage->OnLaunchCompleteEvent.Add(this, &PoolReserver::OnLaunchComplete);
}
void PoolReserver::OnLaunchComplete()
{
    core::PoolsManager& pools = The<core::PoolsManager>();
    Ref<core::ObjectPoolBase> enemies = pools.GetPool<core::EnemyPool>().Get(), scenery = pools.GetPool<core::EnviropmentPool>().Get();
    for (const ReserveStruct& each : _reserve)
    {
        core::StringPoolIdentifier id(each.PrefabId);
        // What the enemies' pool doesn't know is reserved in the scenery's, without a test there.
        // With neither pool the loop below doesn't run.
        Ref<core::ObjectPoolBase> pool = enemies && enemies->TestID(id) ? enemies : scenery;
        for (int i = 0; pool && i < each.Count; i++)
            pool->Reserve(id);
    }
}

void SceneLight::Created() { Game().SelfRegisterMainLight(Object().Get<Sun>()); }
void ActivationOrder::Created()
{
    for (const Ref<SceneObject>& object : _objects)
        object->SetActive(true);
}

}

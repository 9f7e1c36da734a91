#include "game/world/HomeStageManager.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/save/watchdogs/PoolWatchdog.h"

namespace world {

COMPONENT(HomeStageManagerMain)

Routine HomeStageManagerBase::Launch()
{
    if (buildings)
    {
        buildings->Pool().Object().Get<save::KeepablePoolWatchdogComponent>()->SetNeedSaveData(true);
        buildings->Load();
    }
    co_await GeneralStageManager::Launch();
}

}

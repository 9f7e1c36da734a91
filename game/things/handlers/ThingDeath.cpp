/*
 * Decides what happens when boards, a mine or a trap's remains die. The boards' handler switches
 * _blockable off when they come out of the pool, and on again at death or reset. The mine's
 * handler hands over to its controller. The last one gives the thing back to its pool and then
 * puts a prefab in its place.
 */
#include "game/actors/targets/ITarget.h"
#include "game/actors/traps/TrapController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/things/handlers/ThingHandlers.h"
#include "game/world/StageManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace things {

using interaction::BaseInteractionInfo;

COMPONENT(DoorBlockerDeathHandler, _blockable)
COMPONENT(MineTrapDeathHandler, _mineController)
COMPONENT(RuineDeathHandler, _brokenTrapPrefabId)

// ---- doors
void DoorBlockerDeathHandler::OnPop(core::PoolableObject& po)
{
    actors::DeathHandlerComponentBase::OnPop(po);
    _blockable->SetActive(false);
}
void DoorBlockerDeathHandler::OnReset() { _blockable->SetActive(true); }
void DoorBlockerDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    // Only the report depends on the cast: _blockable is switched on for a target of another type,
    // too.
    if (auto* door = dynamic_cast<actors::IWorkTarget*>(info.Target.Get()))
        services::AnalyticsHelper::Game::door_open(core::Game().StageManager->SceneName(), door->MinToolTier(), info.SourceName);
    _blockable->SetActive(true);
}

void MineTrapDeathHandler::OnDeath(BaseInteractionInfo&, const interaction::ModelContainer&) { _mineController->Explode(); }
void RuineDeathHandler::OnDeath(BaseInteractionInfo&, const interaction::ModelContainer&)
{
    // Read before Release, because a thing back in its pool may no longer stand here.
    Vector3 place = Object().Position();
    Quaternion rotation = Object().Rotation();
    PObject()->Release();
    Ref<core::EnviropmentPool> scenery = The<core::PoolsManager>().GetPool<core::EnviropmentPool>();
    if (_brokenTrapPrefabId.empty() || !scenery)
        return;
    // Lasts to the end of the method, so the prefab is placed while saving is off for the
    // scenery's pool.
    const interaction::ScopedSaving saving(scenery.Object(), false);
    core::Game().Enviropment->PlacePrefabSimple(core::StringPoolIdentifier(_brokenTrapPrefabId), place, rotation);
}

}

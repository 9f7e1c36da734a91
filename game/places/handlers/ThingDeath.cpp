/*
 * Carries out what follows when a thing's health has run out: a door is opened up, a wall's brick
 * is broken, a mine explodes, a lost bunker is noted in the player's data, and a broken trap is
 * swapped for its remains. The handlers share no state; each works on its own object, on the model
 * it is given or on the game's managers. Doors and walls also send a report to analytics.
 */
#include "game/actors/targets/ITarget.h"
#include "game/actors/traps/TrapController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/places/building/BrickBase.h"
#include "game/places/handlers/DeathHandlers.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/BuildingAsset.h"
#include "game/save/PP.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/StageManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace places {

using interaction::BaseInteractionInfo;
using interaction::IConstructionInteractionModelElement;

COMPONENT(DoorBlockerDeathHandler, _blockable)
COMPONENT(ConstructionWallDeathHandler)
COMPONENT(BunkerDeathHandler)
COMPONENT(MineTrapDeathHandler, _mineController)
COMPONENT(RuineDeathHandler, _brokenTrapPrefabId)

// ---- doors
void DoorBlockerDeathHandler::OnPop(core::PoolableObject& po)
{
    DeathHandlerComponentBase::OnPop(po);
    // Switched off for as long as the blocker stands before it. OnReset and OnDeath both switch it
    // on again, so it isn't left off when the blocker goes either way.
    _blockable->SetActive(false);
}
void DoorBlockerDeathHandler::OnReset() { _blockable->SetActive(true); }
void DoorBlockerDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer&)
{
    // A target of another kind only skips the report; the way is opened all the same.
    if (auto* door = dynamic_cast<actors::IWorkTarget*>(info.Target.Get()))
        services::AnalyticsHelper::Game::door_open(core::Game().StageManager->SceneName(), door->MinToolTier(), info.SourceName);
    _blockable->SetActive(true);
}

void ConstructionWallDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    auto* wall = model->GetElement<IConstructionInteractionModelElement>();
    // A wall without a brick has nothing to report or to break.
    if (!wall || !wall->Brick())
        return;
    const int bunkerLevel = The<save::PlayerDataDb>().GetInt(save::PP::ELEVATOR_LEVEL), playerLevel = The<player::PlayerManager>().LevelAttribute().CurrentValue();
    // Sent before SetBroken, so the report names the brick as it stood.
    services::AnalyticsHelper::Night::defend_wall_destroyed(bunkerLevel, wall->Brick()->Asset->Prefab()->Name(), info.SourceName, playerLevel);
    wall->Brick()->SetBroken();
}

// The night tells of the rest.
void BunkerDeathHandler::OnDeath(BaseInteractionInfo&, const interaction::ModelContainer&)
{
    constexpr int arrivalAfterDefeat = 3;
    // Only stored here; nothing is loaded or shown at this point.
    The<save::PlayerDataDb>().SetInt(save::PP::LOADING_SPEC_ID, arrivalAfterDefeat);
}

void MineTrapDeathHandler::OnDeath(BaseInteractionInfo&, const interaction::ModelContainer&) { _mineController->Explode(); }
void RuineDeathHandler::OnDeath(BaseInteractionInfo&, const interaction::ModelContainer&)
{
    // Both are copied before Release: once the object is back in its pool, its place can no longer
    // be relied on.
    Vector3 place = Object().Position();
    Quaternion rotation = Object().Rotation();
    PObject()->Release();
    Ref<core::EnviropmentPool> scenery = The<core::PoolsManager>().GetPool<core::EnviropmentPool>();
    // Tested after the release, so a trap without remains still disappears.
    if (_brokenTrapPrefabId.empty() || !scenery)
        return;
    Ref<interaction::KeepablePoolWatchdogComponent> watchdog = scenery.Object().Get<interaction::KeepablePoolWatchdogComponent>();
    // Saving is switched off just while the remains are placed, which keeps them out of the save.
    // It is switched on again only if it was on before, so a watchdog that was already off stays
    // off.
    bool isSaved = watchdog && watchdog->NeedSaveData();
    if (isSaved)
        watchdog->SetNeedSaveData(false);
    core::Game().Enviropment->PlacePrefabSimple(core::StringPoolIdentifier(_brokenTrapPrefabId), place, rotation);
    if (isSaved)
        watchdog->SetNeedSaveData(true);
}

}

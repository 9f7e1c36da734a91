/*
 * Remembers where a pooled enemy started and watches whether it gets on. RememberSpawnPosition
 * sets the place and starts the watch, so it has to run before the others mean anything. IsHeldUp
 * then moves the watch along, and WarpToSpawnPoint leads back.
 */
#include "game/actors/enemies/Spawn.h"
#include "engine/frame/Clock.h"
#include "game/actors/ActorController.h"
#include "game/actors/MovementModules.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PoolableObjectList.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/StageManager.h"

namespace actors {

COMPONENT(Spawn, _alias)

struct EnemyPoolObjectList : core::PoolableObjectList { bool AssetFilter(const core::PoolableObject& model) const override { return IsReady<Spawn>(model); } };
ASSET(EnemyPoolObjectList)

Ref<ActorController> Spawn::Controller() const { return Object().Get<ActorController>(); }

void Spawn::RememberSpawnPosition()
{
    _spawnPosition = heldUpAt = Object().Position();
    heldUpSince = Time();
}
bool Spawn::IsHeldUp()
{
    constexpr double Unseen = 10, Seen = 20;             // seconds
    constexpr float Step = 0.5f;                         // metres: who is pressed against others moves a little, too
    const Ref<ActorController> actor = Controller();
    const Vector3 here = Object().Position();
    // The distance counts from the last remembered spot, not from the last frame, so slow walking
    // adds up to progress as well.
    if (!actor->IsEnabled() || actor->ActionController()->IsActing() || Distance(here, heldUpAt) > Step)
    {
        heldUpAt = here;
        heldUpSince = Time();
    }
    // Still since second 100, it counts as stuck after 110 out of the picture, but after 120 in
    // it.
    return Time() > heldUpSince + (IsInPicture(here) ? Seen : Unseen);
}
void Spawn::WarpToSpawnPoint()
{
    Ref<MovementModuleBase> movement = Controller() ? Controller()->MovementModule() : nullptr;
    if (!movement)
        return;
    Vector3 from = Object().Position();
    movement->Warp(_spawnPosition);
    Object().SetPosition(_spawnPosition);                // Warp has no effect on somebody who is switched off
    // The length is squared: only a return of more than about 0.32 metres is reported.
    if (SquaredLength(Object().Position() - from) > 0.1f && core::Game().StageManager)
        services::AnalyticsHelper::Mobs::mob_returned(core::Game().StageManager->SceneName(), ID().ToString());
}

}

/*
 * Makes whoever stands behind a noise the creature's target. Trigger events lead to Hear, which
 * acts only when the other object has a NoiseController with an EnemyTarget, and an
 * EnemyController takes it as a manhunt target.
 */
#include "game/actors/creatures/NoiseReceiverController.h"
#include "engine/physics/Collider.h"
#include "game/actors/NoiseController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/CombatTargets.h"

namespace actors {

COMPONENT(NoiseReceiverController, _actorController)

void NoiseReceiverController::Hear(Collider& other) const
{
    // The creature's own object is left out, or its own noise could give it a target.
    Ref<NoiseController> noise = &other.Object() != &Object() ? other.Object().Get<NoiseController>() : nullptr;
    if (!noise || !noise->EnemyTarget() || !_actorController)
        return;
    if (auto* creature = dynamic_cast<EnemyController*>(_actorController.Get()))
        creature->SetManhuntTarget(noise->EnemyTarget(), false);
    else
        _actorController->SetTarget(noise->EnemyTarget());
}

}

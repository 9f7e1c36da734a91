/*
 * Strikes once per stay outside the pool. The first Update after OnPop gathers the colliders
 * within Radius and sends a message to each interaction controller found there, with a power that
 * falls along DistanceInterpolation. Whoever pops the object has to fill in its fields before that
 * Update runs. OnPush then clears the exclusions and the handler and restores the curve that was
 * kept in Created.
 */
#include "game/actors/traps/ExplosionController.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Physics.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/IInteractionController.h"

namespace actors {

using namespace interaction;

COMPONENT(ExplosionController, Radius, Power, DistanceInterpolation, LayerMask, SoundEventName, ArmorDamageFactor)

void ExplosionController::PostSoundEvent() { core::SrvLogger::PostSoundEvent(SoundEventName, Object()); }

void ExplosionController::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    _isExploded = false;
}
// Resets what was set for this explosion, since the pool gives the object out again.
void ExplosionController::OnPush()
{
    IPoolable::OnPush();
    ExcludeInteractionControllers.clear();
    AdditionalInteractionInfo = {};
    DistanceInterpolation = usualInterpolation;
}
float ExplosionController::ShareAt(float distanceNormalized) const
{
    const std::vector<Vector2>& curve = DistanceInterpolation;
    // The points must stand in rising order of x. With the default curve a distance of 0.25 lies
    // between (0, 1) and (1, 0), which gives 1 + (0 - 1) * 0.25 / 1 = 0.75.
    auto next = std::ranges::find_if(curve, [&](Vector2 point) { return point.x >= distanceNormalized; });
    // A collider's centre can lie outside the radius although its edge is inside, so the distance
    // may exceed 1; the last point then counts. Without any points the power stays whole.
    if (next == curve.end())
        return curve.empty() ? 1 : curve.back().y;
    if (next == curve.begin())
        return next->y;
    Vector2 before = next[-1];
    return before.y + (next->y - before.y) * (distanceNormalized - before.x) / (next->x - before.x);
}

void ExplosionController::Update()
{
    if (std::exchange(_isExploded, true))
        return;
    PostSoundEvent();
    std::vector<Ref<IInteractionController>> spared = ExcludeInteractionControllers;
    for (const Ref<Collider>& collider : OverlapSphere(Object().Position(), Radius, LayerMask))
        for (const Ref<ICombatTarget>& target : collider ? collider.Object().GetAll<ICombatTarget>() : std::vector<Ref<ICombatTarget>>())
        {
            Ref<IInteractionController> controller = target->InteractionController();
            if (!controller || std::ranges::find(spared, controller) != spared.end())
                continue;
            // A body with several colliders shares one controller, so it is struck once, by the
            // distance of the collider that came first.
            spared.push_back(controller);
            float distance = Distance(Object().Position(), collider.Object().Position()) / Radius;
            BaseInteractionInfo info(this, SourceName, target);
            info.AddElement(DamagePowerInfoElement{RoundToInt(ShareAt(distance) * float(Power))});
            info.AddElement(ExplosionInfoElement{distance, 0});
            info.AddElement(ArmorDamageInfoElement{ArmorDamageFactor, InteractionBodyPart::All});
            AdditionalInteractionInfo(info);
            controller->Interact(info);
        }
    AdditionalInteractionInfo = {};
}

}

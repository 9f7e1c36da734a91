/*
 * Turns steps and actions into the radius of a sphere collider that starts at nothing. An action's
 * noise is set outright and marked new; until the next fixed step quieter steps can't shrink it,
 * and from then on the radius fades.
 */
#include "game/actors/NoiseController.h"
#include "engine/physics/Collider.h"
#include "game/actors/targets/CombatTargets.h"

namespace actors {

COMPONENT(NoiseController, _maxWalkNoiseRadius, _enemyTarget, _curve)

void NoiseController::Created()
{
    _collider = Object().Get<SphereCollider>();
    _collider->SetRadius(0);
}

// Below the first point its y holds, beyond the last the last one's. With (0, 0), (0.5, 0.2) and
// (1, 1), 0.75 gives 0.6.
static float At(const std::vector<Vector2>& curve, float x)
{
    if (curve.empty())
        return x;
    for (size_t i = 1; i < curve.size(); i++)
        if (x < curve[i].x)
            return std::lerp(curve[i - 1].y, curve[i].y, std::max(0.f, x - curve[i - 1].x) / (curve[i].x - curve[i - 1].x));
    return curve.back().y;
}
void NoiseController::SetLocomotionNoise(float speedNormalized)
{
    float radius = At(_curve, speedNormalized) * _maxWalkNoiseRadius;
    if (!isNew || radius > _collider->Radius())
        _collider->SetRadius(radius);
}
void NoiseController::SetActionNoise(float radius)
{
    _collider->SetRadius(radius);
    isNew = true;
}

// A new noise keeps its size for one step, since the physics of a step come after this.
void NoiseController::FixedUpdate()
{
    if (!std::exchange(isNew, false) && _collider->Radius() > 0)
        _collider->SetRadius(std::max(0.f, _collider->Radius() - FixedDeltaTime * NOISE_FADE_SPEED));
}

}

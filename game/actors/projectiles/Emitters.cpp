/*
 * Takes effects or projectiles from the EffectsPool at the emitter's own position, turned towards
 * a target point or, without one, as the emitter itself is turned. Projectiles come switched off,
 * get their values and are only then switched on, because Projectile::Enabled works out the flight
 * time from them.
 */
#include "game/actors/projectiles/Emitters.h"
#include "engine/base/Random.h"
#include "game/actors/projectiles/Projectile.h"
#include "game/core/pools/PopFrom.h"

namespace actors {

COMPONENT(Emitter, _prefab)
COMPONENT(ParticlesEmitter)
COMPONENT(ProjectileEmitter, _countMin, _countMax, _scatteringAngle, _angleRundomizer, _speedFactor)

Quaternion Emitter::RotationTo(const std::optional<Vector3>& targetPosition) const
{
    if (!targetPosition)
        return Object().Rotation();
    Vector3 way = *targetPosition - Object().Position();
    // A target at the emitter's own place gives no direction to look in.
    return Length(way) > 1e-5f ? LookRotation(way) : Quaternion{};
}

void ParticlesEmitter::Emit(std::optional<Vector3> targetPosition)
{
    core::PopFrom<core::EffectsPool>(_prefab, Object().Position(), RotationTo(targetPosition));
}

void ProjectileEmitter::Emit(std::optional<Vector3> targetPosition)
{
    Random& chance = SharedRandom();
    int count = chance.Range(_countMin, _countMax + 1);
    Quaternion straight = RotationTo(targetPosition);
    for (int i = 0; i < count; i++)
    {
        // The fan is divided by count: 4 projectiles and 40 degrees give the later three -10, 0
        // and 10, before the chance deviation.
        float yaw = i == 0 ? 0 : chance.Range(-_angleRundomizer, _angleRundomizer) + _scatteringAngle * float(i) / float(count) - _scatteringAngle * 0.5f;
        auto shot = core::PopFrom<core::EffectsPool, Projectile>(_prefab, Object().Position(), straight * Rotation(0, yaw, 0), nullptr, false);
        if (!shot)
            return;
        shot->SpeedOffset = chance.Range(-_speedFactor, _speedFactor);
        shot->Damage = ProjectileDamage;
        shot->ExposureDistance = ProjectileExposureDistance;
        shot->Source = Source;
        shot.Object().SetActive(true);
    }
}

}

#pragma once
#include "game/Game.h"
#include <optional>

namespace actors {

// Stands at a muzzle or in a hand, and starts effects there.
class Emitter : public Component
{
public:
    // Towards that point; without one, straight ahead.
    virtual void Emit(std::optional<Vector3> targetPosition = {}) = 0;

protected:
    Quaternion RotationTo(const std::optional<Vector3>& targetPosition) const;

    std::string _prefab;                                 // a key of the EffectsPool
};

// Stands ready: no content has one yet.
class ParticlesEmitter : public Emitter
{
public:
    void Emit(std::optional<Vector3> targetPosition = {}) override;
};

// Shoots projectiles, several at once: the first straight, the others as a fan.
class ProjectileEmitter : public Emitter
{
public:
    // Given to each projectile.
    Ref<SceneObject> Source;
    int ProjectileDamage = 0;
    float ProjectileExposureDistance = 0;

    void Emit(std::optional<Vector3> targetPosition = {}) override;

private:
    int _countMin = 1, _countMax = 1;
    float _scatteringAngle = 0, _angleRundomizer = 0;    // degrees: the whole fan, and the chance deviation of each projectile
    float _speedFactor = 0;                              // metres a second: the chance deviation of each projectile's speed
};

}

#pragma once
#include "game/Game.h"

namespace engine { class SphereCollider; }

namespace actors {

class CombatTargetBase;

// How loud somebody is: sets the radius of the sphere collider beside it. Creatures hear him when that touches their NoiseReceiverController.
class NoiseController : public Component
{
public:
    // The target of creatures that have heard it.
    const Ref<CombatTargetBase>& EnemyTarget() const { return _enemyTarget; }
    // The noise of steps at that share of full speed.
    void SetLocomotionNoise(float speedNormalized);
    // The noise of a blow or a shot. It lasts for one physics step at least, however quiet the steps are.
    void SetActionNoise(float radius);

private:
    static constexpr float NOISE_FADE_SPEED = 3.5f;      // metres a second

    void Created() override;
    void FixedUpdate() override;

    float _maxWalkNoiseRadius = 0;
    Ref<CombatTargetBase> _enemyTarget;
    std::vector<Vector2> _curve;                         // loudness by speed, both 0…1, with rising speed; empty: they are equal
    Ref<SphereCollider> _collider;
    bool isNew = false;                                  // the last action's noise has not been in a physics step yet
};

}

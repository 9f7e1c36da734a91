#pragma once
#include "game/Game.h"

namespace engine { class SphereCollider; }

namespace actors {

class CombatTargetBase;

// What can be heard of somebody: the ball beside it is as large as he is loud, and creatures notice when it touches their ears.
class NoiseController : public Component
{
public:
    // Whom those find who come to look.
    const Ref<CombatTargetBase>& EnemyTarget() const { return _enemyTarget; }
    // Of steps, by a share of the full speed.
    void SetLocomotionNoise(float speedNormalized);
    // Of a blow or a shot: steps don't drown it before everybody near has had a chance to hear it.
    void SetActionNoise(float radius);

private:
    static constexpr float NOISE_FADE_SPEED = 3.5f;      // metres a second

    void Created() override;
    void FixedUpdate() override;

    float _maxWalkNoiseRadius = 0;
    Ref<CombatTargetBase> _enemyTarget;
    std::vector<Vector2> _curve;                         // from speed to loudness, both 0…1, in order; none: as loud as fast
    Ref<SphereCollider> _collider;
    bool isNew = false;                                  // no physics step has seen the last action's noise
};

}

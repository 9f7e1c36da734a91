#pragma once
#include "engine/physics/LayerMask.h"
#include "engine/physics/TriggerListener.h"
#include "game/core/pools/PoolableObject.h"

namespace engine { class MeshRenderer; class TrailRenderer; }

namespace actors {

class ActorController;
struct ITarget;

// Flies straight ahead, and strikes the first that it touches and can hurt. Its trigger must be as long as its way in one step of the
// physics. Who shoots takes it from its pool switched off, tells it the four numbers, and switches it on: then it flies.
class Projectile : public core::PoolableObject, public ITriggerListener
{
public:
    int Damage = 0;
    float SpeedOffset = 0;                               // metres a second, on top of its own
    float ExposureDistance = 0;                          // metres that it should get
    Ref<SceneObject> Source;                             // who shot it: an actor, or it hurts nobody

    void TriggerEnter(Collider& collider) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void FixedUpdate() override;
    virtual void OnCollide(Collider& collider, ITarget& target);
    // In so many seconds, instead of what was said before.
    void ReleaseAfter(float seconds);

    bool _isStoped = false;                              // it stuck

private:
    static constexpr float EXPOSURE_DISTANCE_TOLERANCE = 2.5f;

    void Strike(ActorController& shooter, ITarget& target) const;
    Routine Live(float seconds);
    void Show(bool value);

    float _speed = 20;
    LayerMask _collisionDetectionLayerMask;              // what ends its flight without being a target
    float _timeToShowRenderer = 0;                       // seconds until it is seen
    float _rendererShowTime = 0;                         // seconds that it has flown unseen; −1: it is seen
    std::vector<Ref<MeshRenderer>> _renderers;
    bool _isCollided = false;
};

// Sticks in what it hits, for a minute or as long as that is there. What has no place for arrows keeps none.
class ArrowProjectile : public Projectile
{
public:
    void Init(const core::IPoolIdentifier& newId) override;
    void Release() override;

private:
    static constexpr float StuckTime = 60;               // seconds

    void OnCollide(Collider& collider, ITarget& target) override;
    Ref<TrailRenderer> _trail;
};

}

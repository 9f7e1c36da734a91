#pragma once
#include "engine/physics/LayerMask.h"
#include "engine/physics/TriggerListener.h"
#include "game/core/pools/PoolableObject.h"

namespace engine { class MeshRenderer; class TrailRenderer; }

namespace actors {

class ActorController;
struct ITarget;

// Flies straight ahead, and strikes the first target that it touches. Its trigger has to be as long as its way in one step of the physics. To shoot, take one
// from its pool switched off, set the four fields, and switch it on.
class Projectile : public core::PoolableObject, public ITriggerListener
{
public:
    int Damage = 0;
    float SpeedOffset = 0;                               // metres a second, added to its own speed
    float ExposureDistance = 0;                          // metres that it flies
    Ref<SceneObject> Source;                             // who has shot it; without an actor it hurts nobody

    void OnPop() override;
    void TriggerEnter(Collider& collider) override;

protected:
    static constexpr float StuckTime = 60;               // seconds

    void Created() override;
    void Enabled() override;
    void FixedUpdate() override;
    virtual void OnCollide(Collider& collider, ITarget& target);
    // Goes back to its pool after so many seconds. A later call replaces an earlier one.
    void ReleaseAfter(float seconds);

    bool _isStoped = false;                              // it sticks in something

private:
    static constexpr float EXPOSURE_DISTANCE_TOLERANCE = 2.5f;

    void Strike(ActorController& shooter, ITarget& target) const;
    Routine Live(float seconds);
    void Show(bool value);

    float _speed = 20;
    LayerMask _collisionDetectionLayerMask;              // what ends its flight without being a target
    float _timeToShowRenderer = 0;                       // seconds until it is seen
    float _rendererShowTime = 0;                         // seconds that it has flown hidden; −1: it is shown
    std::vector<Ref<MeshRenderer>> _renderers;
    bool _isCollided = false;
};

// Sticks in what it hits, for a minute or as long as that exists. Vanishes where the target has no ArrowAnchor.
class ArrowProjectile : public Projectile
{
public:
    void Init(const core::IPoolIdentifier& newId) override;
    void Release() override;

private:
    void OnCollide(Collider& collider, ITarget& target) override;
    Ref<TrailRenderer> _trail;
};

}

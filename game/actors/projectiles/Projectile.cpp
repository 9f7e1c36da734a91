/*
 * Flies a pooled projectile forward in steps of the physics until a timer, a target or an obstacle
 * ends the flight. OnPop clears the flight state, Enabled starts the timer, FixedUpdate moves the
 * object and shows its renderers after a delay, and TriggerEnter decides what a touch means. A
 * combat target first gets the damage through its interaction controller; then OnCollide releases
 * a plain projectile, while an arrow can stay as a child of what it struck.
 */
#include "game/actors/projectiles/Projectile.h"
#include "engine/physics/Collider.h"
#include "engine/picture/LineRenderer.h"
#include "engine/picture/MeshRenderer.h"
#include "game/actors/ActorController.h"
#include "game/actors/projectiles/BulletTrace.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/core/pools/PoolableObjectList.h"
#include "game/interaction/IInteractionController.h"

namespace actors {

COMPONENT(Projectile, _speed, _collisionDetectionLayerMask, _timeToShowRenderer)
COMPONENT(ArrowProjectile)

struct EffectsPoolObjectList : core::PoolableObjectList
{
    bool AssetFilter(const core::PoolableObject& model) const override
    {
        return IsReady<core::ParticleEffect>(model) || IsReady<BulletTrace>(model) || IsReady<StuckArrow>(model) || IsReady<Projectile>(model);
    }
};
ASSET(EffectsPoolObjectList)

// ---- flying
void Projectile::Created() { _renderers = Object().GetAllInChildren<MeshRenderer>(true); }
void Projectile::OnPop()
{
    PoolableObject::OnPop();
    Show(false);
    _rendererShowTime = 0;
    _isCollided = _isStoped = false;
}
// Also when the player comes back to a place where it sticks in something.
void Projectile::Enabled()
{
    // The time is way over speed: 30 metres at 20 metres a second give (30 + 2.5) / 20 = 1.625
    // seconds. A stuck arrow that is enabled again gets its whole StuckTime anew.
    if (IsPopped())                                      // else the pool is only making the object
        ReleaseAfter(_isStoped ? StuckTime : (ExposureDistance + EXPOSURE_DISTANCE_TOLERANCE) / (_speed + SpeedOffset));
}

void Projectile::ReleaseAfter(float seconds)
{
    // The earlier timer has to stop first, or a stuck arrow would still vanish when its flight
    // time is over.
    StopAllRoutines();
    Start(Live(seconds));
}
Routine Projectile::Live(float seconds)
{
    co_await Seconds(seconds);
    Release();
}
void Projectile::FixedUpdate()
{
    if (!IsPopped())
        return;
    // For an obstacle TriggerEnter only sets this flag; the release follows here, before the
    // projectile moves any further.
    if (_isCollided)
        return Release();
    if (!_isStoped)
        Object().SetPosition(Object().Position() + Object().Forward() * ((_speed + SpeedOffset) * FixedDeltaTime));
    if (_rendererShowTime < 0)
        return;
    _rendererShowTime += FixedDeltaTime;
    if (_rendererShowTime < _timeToShowRenderer)
        return;
    Show(true);
    _rendererShowTime = -1;
}
void Projectile::Show(bool value)
{
    for (const Ref<MeshRenderer>& renderer : _renderers)
        renderer->SetEnabled(value);
}

// ---- hits
void Projectile::TriggerEnter(Collider& collider)
{
    if (_isStoped || _isCollided || !IsPopped())
        return;
    Ref<ActorController> shooter = Source ? Source->Get<ActorController>() : nullptr;
    if (PassesBlows(collider.Object(), Object().Position(), shooter.Get(), shooter ? shooter->Target() : nullptr))
        return;
    Ref<ITarget> target = collider.Object().Get<ITarget>();
    // Without a target, or without an actor who shot, nothing is struck: a layer in the mask ends
    // the flight, and through other things it flies on.
    if (!target || !shooter)
    {
        _isCollided = _collisionDetectionLayerMask.Has(collider.Object().Layer());
        return;
    }
    if (dynamic_cast<ICombatTarget*>(target.Get()))
        Strike(*shooter, *target);
    // The strike runs the target's code, which may already have released this projectile; then
    // OnCollide must not handle it again.
    if (IsPopped())
        OnCollide(collider, *target);
}
void Projectile::Strike(ActorController& shooter, ITarget& target) const
{
    interaction::BaseInteractionInfo info(shooter, shooter.ToString(), target);
    info.AddElement(interaction::DamagePowerInfoElement{Damage});
    info.AddElement(interaction::CollisionInfoElement{{}, Object().Position(), Object().Forward()});
    if (Ref<interaction::IInteractionController> controller = target.InteractionController())
        controller->Interact(info);
}
void Projectile::OnCollide(Collider&, ITarget&) { Release(); }

// ---- arrows
void ArrowProjectile::Init(const core::IPoolIdentifier& newId)
{
    _trail = Object().GetInChildren<TrailRenderer>(true);
    Projectile::Init(newId);
}
void ArrowProjectile::OnCollide(Collider& collider, ITarget& target)
{
    auto* struck = dynamic_cast<ICombatTarget*>(&target);
    if (!collider.Object().IsActive() || (struck && !struck->ArrowAnchor()))
        return Release();                                // the target was killed by it, or is an open lift, where the arrow would hang in the air
    _isStoped = true;
    Object().SetParent(&collider.Object());
    ReleaseWith(collider.Object());
    if (_trail)
        _trail->SetEnabled(false);
    ReleaseAfter(StuckTime);
}
void ArrowProjectile::Release()
{
    // Sticking switched the trail off, so it is switched on again before the arrow goes back,
    // ready for its next flight.
    if (_trail)
        _trail->SetEnabled(true);
    Projectile::Release();
}

}

/*
 * Runs a weapon that is held: works out the numbers of an attack, makes the attack action for it,
 * and shows flash, trace and sleeve when the attack happens. The holder gives the rig a weapon
 * asset and an ammunition inspector after taking it from the pool, and OnPush takes both away.
 * Whether it counts as a firearm depends on the rounds left at that moment, and sounds, trail,
 * effects and the kind of action follow from that. Shotguns and two-handed weapons make wide
 * attacks, turrets use numbers they already have, and bows leave an arrow in the target.
 */
#include "game/actors/props/RigController.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/picture/Particles.h"
#include "engine/picture/PictureCost.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/modules/InteractionModuleBase.h"
#include "game/actors/projectiles/BulletTrace.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/core/pools/PopFrom.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/numbers/ActorModels.h"
#include "game/player/numbers/PropertyUtils.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace actors {

COMPONENT(RigController, _isFirearms, _tracerPoolID, _attackParticlePoolID, _sleeveParticle, _trailParticle, _attackParticlePosition, _offHeandPosition, _rigType, _soundEventName)
COMPONENT(BowController, _arrowPrefab)
COMPONENT(ShotgunController, _bulletAmount, _firingAccuracy)
COMPONENT(TwoHandedMeleController)
COMPONENT(TurretRigController)

static constexpr float NearestTrace = 3.5f, TraceSpeed = 100;

// ---- in and out of the pool
void RigController::Init(const core::IPoolIdentifier& id)
{
    IPoolable::Init(id);
    SetTrailVisible(false);
}
void RigController::OnPush()
{
    IPoolable::OnPush();
    SetTrailVisible(false);
    // Clearing through the setters also drops the cached filter and the listener at the inspector,
    // so the next holder doesn't start with values of this one.
    SetWeaponAsset(nullptr);
    SetAmmoInspector(nullptr);
}

// ---- properties
bool RigController::IsFirearms() const { return _isFirearms && _ammoItemInspector && _ammoItemInspector->HasAmmo(); }
// Not the opposite of IsFirearms: for a melee weapon, or without an inspector, both are false.
bool RigController::IsFirearmsWithoutAmmo() const { return _isFirearms && _ammoItemInspector && !_ammoItemInspector->HasAmmo(); }
// A gun without rounds sounds like a melee weapon. With the name Pistol its attack gives
// Mele_Pistol, and OnEffectBegin posts Weapon_Mele_Pistol; with rounds that is Weapon_Pistol.
std::string RigController::GetSoundEventName(bool isAttack) const { return isAttack && !IsFirearms() ? "Mele_" + _soundEventName : _soundEventName; }

void RigController::SetWeaponAsset(const player::WeaponItemAsset* asset)
{
    _weaponItemAsset = asset;
    ResetFilter();
}
void RigController::SetAmmoInspector(Ref<player::IAmmoItemInspector> inspector)
{
    // The listener has to leave the old inspector before the member changes, or that one would go
    // on calling this rig.
    if (_ammoItemInspector)
        _ammoItemInspector->AmmoStateChangedEvent.Remove(this, &RigController::OnAmmoStateChanged);
    _ammoItemInspector = inspector;
    if (inspector)
        inspector->AmmoStateChangedEvent.Add(this, &RigController::OnAmmoStateChanged);
    ResetFilter();
}
// Built at the first request and then kept, so whatever changes the weapon or whether there is
// ammunition has to reset it. A gun without rounds is filtered as melee.
const player::PropertyFilterSet& RigController::GetFilter()
{
    if (!_filter)
        _filter = {{player::PropertyFilterKey::ITEM_ID, _weaponItemAsset ? _weaponItemAsset->GetId() : 0},
                   {player::PropertyFilterKey::IS_MELE, !_ammoItemInspector || !_ammoItemInspector->HasAmmo()}};
    return *_filter;
}

// ---- striking
ActorActionInfo RigController::GetAttackInfo(player::IActorPropertiesProvider& propertiesProvider)
{
    using player::ActorPropertyType;
    const player::PropertyFilterSet& filter = GetFilter();
    player::ActorPropertyContainer& properties = propertiesProvider.Properties();
    auto get = [&](ActorPropertyType type) { return properties[type].GetValue(filter); };

    float power = get(ActorPropertyType::DamagePower) * get(ActorPropertyType::DamagePowerFactor);
    // The factor is the width of the whole range, half of it to each side: power 100 and factor
    // 0.4 give 100 * 0.8 = 80 to 100 * 1.2 = 120.
    float scatter = get(ActorPropertyType::DamagePowerScatterFactor) * 0.5f;
    return {.PowerMin = RoundToInt(power * (1 - scatter)),
            .PowerMax = RoundToInt(power * (1 + scatter)),
            .CritChance = player::PropertyUtils::RequestCriticalHitChance(properties, filter),
            .CritFactor = player::PropertyUtils::RequestCriticalHitPowerFactor(properties, filter),
            .Distance = get(ActorPropertyType::AttackActionDistanceValue),
            .Interval = get(ActorPropertyType::ActionSpeedFactor),
            .Noise = _weaponItemAsset ? _weaponItemAsset->AttackAction().Noise : 0};
}
bool RigController::HasAmmo() const { return _ammoItemInspector && _ammoItemInspector->HasAmmo(); }

// The provider must not be null here, as its properties are read at once; only the turret's
// version does without it.
std::shared_ptr<WeaponAttackAction> RigController::GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider* propertiesProvider)
{
    auto action = std::make_shared<WeaponAttackAction>(interactionModule, GetAttackInfo(*propertiesProvider), this);
    // The callback asks the inspector anew at each call, so its answer counts the rounds used
    // since the action was made.
    if (IsFirearms())
        action->AdmitNexpLoopCallback = {this, [this] { return HasAmmo(); }};
    return action;
}
std::shared_ptr<WeaponAOEAttackAction> RigController::MakeWideAttack(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider& propertiesProvider)
{
    auto action = std::make_shared<WeaponAOEAttackAction>(interactionModule, GetAttackInfo(propertiesProvider), this);
    // The width of the cone comes from the weapon's Accuracy; without an asset it is 0.
    action->ConeAngle = _weaponItemAsset ? _weaponItemAsset->Accuracy() : 0;
    return action;
}

void RigController::OnAttack(const interaction::BaseInteractionInfo& info)
{
    // Has to be asked before the attack event, whose listener uses up a round: afterwards a shot
    // with the last round would be reported as an attack without ammunition.
    if (IsFirearmsWithoutAmmo() && _weaponItemAsset)
        services::AnalyticsHelper::Player::player_noammo_attack(_weaponItemAsset->GetElementName());
    // CharacterPropController listens to this and calls UseAmmo(1), so the answer of IsFirearms
    // can change across this line.
    InvokeAttackEvent();
    if (!IsFirearms()) // also after the shot that used the last round: it has no flash and no trace
        return;
    CreateFlash();
    // An attack without a point of collision still has its flash, but there is nowhere to draw a
    // trace to.
    if (interaction::CollisionInfoElement collision; info.TryGetElement(collision))
        CreateTrace(collision.Point, TraceSpeed);
    if (CurrentPictureCost().hasTrifles)
        CreateSleeve();
}

// ---- looks and sounds
void RigController::OnEffectBegin() { core::SrvLogger::PostSoundEvent("Weapon_" + GetSoundEventName(true), Object()); }
void RigController::SetTrailVisible(bool visible)
{
    // A gun with rounds shows no trail; once they are used up it is treated as a melee weapon and
    // can show one.
    if (!_trailParticle || IsFirearms())
        return;
    _trailParticle.Object().SetActive(visible);
    visible ? _trailParticle->Play() : _trailParticle->Stop();
}
void RigController::CreateFlash()
{
    if (_attackParticlePosition && !_attackParticlePoolID.empty())
        core::PopFrom<core::EffectsPool, core::ParticleEffect>(_attackParticlePoolID, _attackParticlePosition->Position(), _attackParticlePosition->Rotation());
}
void RigController::CreateTrace(Vector3 endPosition, float traceSpeed)
{
    if (_tracerPoolID.empty() || !_attackParticlePosition)
        return;
    Vector3 start = _attackParticlePosition->Position();
    // Squares are compared, which needs no root: an end 3 metres away gives 9 against 12.25 and
    // gets no trace.
    if (SquaredLength(endPosition - start) < NearestTrace * NearestTrace)
        return;
    if (auto trace = core::PopFrom<core::EffectsPool, BulletTrace>(_tracerPoolID, start, LookRotation(endPosition - start)))
        trace->Init(start, endPosition, traceSpeed);
}
void RigController::CreateSleeve()
{
    if (_sleeveParticle)
        _sleeveParticle->Emit(1);
}

// ---- bows
void BowController::OnAttack(const interaction::BaseInteractionInfo& info)
{
    // Without arrows the bow takes the common way, which ends after the attack event.
    if (!IsFirearms())
        return RigController::OnAttack(info);
    interaction::CollisionInfoElement collision;
    // Without a target or a point of collision the attack event isn't raised either, so the
    // holder's listener uses up no arrow.
    if (!info.Target || !info.TryGetElement(collision))
        return;
    InvokeAttackEvent();
    CreateTrace(collision.Point, TraceSpeed);
    if (_arrowPrefab.empty())
        return;
    auto* fighter = dynamic_cast<ICombatTarget*>(info.Target.Get());
    Ref<SceneObject> holder = fighter ? fighter->ArrowAnchor() : nullptr;
    // Targets that don't fight, and fighters without an ArrowAnchor, carry the arrow on their own
    // transform.
    if (!holder)
        holder = info.Target->Transform();
    const Ref<SkinnedRenderer> skin = fighter ? holder->GetInParents<SkinnedRenderer>() : nullptr;
    const Vector3 place = skin ? skin->Bounds().ClosestPoint(collision.Point) : collision.Point; // the skin of small animals is smaller than their colliders
    // The holder is handed over as the parent while the arrow is taken, because
    // StuckArrow::Enabled reads its parent to be released together with it.
    core::PopFrom<core::EffectsPool>(_arrowPrefab, place, LookRotation(collision.Direction), holder.Get());
}

// ---- shotguns
std::shared_ptr<WeaponAttackAction> ShotgunController::GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider* propertiesProvider)
{
    // Without rounds it strikes like a common weapon, with no cone and no damage that depends on
    // distance.
    if (!IsFirearms())
        return RigController::GetAttackAction(interactionModule, propertiesProvider);
    auto action = MakeWideAttack(interactionModule, *propertiesProvider);
    action->IsDamageDependsFromDistance = true;
    action->AdmitNexpLoopCallback = {this, [this] { return HasAmmo(); }};
    return action;
}
void ShotgunController::CreateTrace(Vector3 endPosition, float traceSpeed)
{
    // This is the straight trace, and so the loop begins at 1: a _bulletAmount of 6 gives one
    // straight trace and up to five scattered ones.
    RigController::CreateTrace(endPosition, traceSpeed);
    if (!AttackParticlePosition())
        return;
    Vector3 muzzle = AttackParticlePosition()->Position();
    for (int i = 1; i < _bulletAmount; i++)
    {
        // The turn is about the vertical axis, so a scattered trace keeps the length of the
        // straight one and ends at the same height.
        Quaternion yaw = RotationAbout({0, 1, 0}, SharedRandom().Range(-_firingAccuracy, _firingAccuracy));
        RigController::CreateTrace(muzzle + yaw * (endPosition - muzzle), traceSpeed);
    }
}

std::shared_ptr<WeaponAttackAction> TwoHandedMeleController::GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider* propertiesProvider)
{
    return MakeWideAttack(interactionModule, *propertiesProvider);
}

// ---- turrets
std::string TurretRigController::GetSoundEventName(bool) const { return RigController::GetSoundEventName(false); }
std::shared_ptr<WeaponAttackAction> TurretRigController::GetAttackAction(Ref<IInteractionModule> interactionModule, player::IActorPropertiesProvider*)
{
    // Takes _aaInfo as it is and asks no properties, so the provider may be null here.
    return std::make_shared<TurretAttackAction>(interactionModule, _aaInfo, this);
}

}

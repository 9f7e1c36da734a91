/*
 * Turns the special attack in an enemy's data into actions, and carries out what each kind of
 * creature does when its action performs. AddModel keeps the model and hands the config to
 * SetDataModel, which fills _specialCombatActionInfo; overrides add what their own attack needs,
 * such as a radius or a projectile's damage. GetActorAction builds an action from that info and
 * hooks callbacks to it, so the data must have come before. The deer differs: it gives no action,
 * and its cloud follows the pool's OnPop and OnPush and the death event.
 */
#include "game/actors/creatures/SpecialAttacks.h"
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/actors/ActorController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/creatures/AreaOfEffectController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/creatures/SpecialActions.h"
#include "game/actors/health/Influences.h"
#include "game/actors/projectiles/Emitters.h"
#include "game/actors/traps/ExplosionController.h"
#include "game/actors/traps/TrapController.h"
#include "game/config/balance/Enemy.h"
#include "game/core/pools/ParticleEffect.h"
#include "game/core/pools/PopFrom.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/IInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"

namespace actors {

COMPONENT(EnemySpecialAttackProviderComponent, _animatorController, _soundEventId, _special)
COMPONENT(ArcherAttackProviderComponent, _emitter)
COMPONENT(EnemyAOESpecialAttackProviderComponent, _areaOfEffectController, _effectLayerMask)
COMPONENT(ScreamerAttackProviderComponent, slowInfluenceId, _waveEffectAlias)
COMPONENT(WarriorAttackProviderComponent, _interactableEnemy, stunInfluenceId, _explodionEffectID)
COMPONENT(SimbiotBearAttackProviderComponent, _influencesContainer, rageInfluenceId)
COMPONENT(SimbiotDeerAttackProviderComponent, _venomCloudTrapController, _dotRemoveAfterDeathTime, _effectPoolID)

// ---- all of them
void EnemySpecialAttackProviderComponent::AddModel(const interaction::ModelContainer& model)
{
    // Set before SetDataModel is called, because the deer's override reads _model to find its life
    // element.
    _model = model;
    if (auto* element = model->GetElement<interaction::EnemyConfigProviderInteractionModelElement>())
        SetDataModel(element->ConfigModel);
}
void EnemySpecialAttackProviderComponent::SetDataModel(const config::EnemyModel& enemy)
{
    if (!enemy.specialAttack)
        return;
    const config::BaseSpecialAttack& attack = *enemy.specialAttack;
    // Damage 50 with factors 0.8 and 1.2 gives a power from 40 to 60. The chance is in percent in
    // the data and a fraction here: 25 becomes 0.25.
    _specialCombatActionInfo = {.PowerMin = RoundToInt(attack.damage * attack.minFactor), .PowerMax = RoundToInt(attack.damage * attack.maxFactor),
                                .CritChance = attack.criticalChance * 0.01f, .CritFactor = attack.criticalFactorBase, .Priority = 1, .Distance = attack.distance,
                                .Interval = attack.castTime, .Noise = attack.noise};
}

void EnemySpecialAttackProviderComponent::ShowSpecial(ActorAction&) { _animatorController->Animator()->SetInteger("Special", _special); }

// ---- archers
void ArcherAttackProviderComponent::SetDataModel(const config::EnemyModel& enemy)
{
    EnemySpecialAttackProviderComponent::SetDataModel(enemy);
    // Without a special attack the emitter keeps the values it has.
    if (!enemy.specialAttack)
        return;
    _emitter->Source = Object();
    _emitter->ProjectileDamage = TruncToInt(enemy.specialAttack->damage);
    _emitter->ProjectileExposureDistance = enemy.specialAttack->distance;
}
std::shared_ptr<ActorAction> ArcherAttackProviderComponent::GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target)
{
    // A copy, since the reach is worked out anew for each target and place; the stored distance
    // must stay as the data gave it.
    ActorActionInfo info = _specialCombatActionInfo;
    info.Distance = ReachInPicture(target, Object().Position(), info.Distance);
    auto shot = std::make_shared<EnemyProjectileAttackAction>(interactionModule, info, _soundEventId + "_Attack2");
    shot->Emmiter = _emitter;
    // The ranged pose is switched on and off by the action itself, so the two callbacks belong
    // together: without the second the animator would stay in it.
    shot->OnStartActionCallback = {this, [this](ActorAction&) { _animatorController->SetRanged(true); }};
    shot->OnFinishActionCallback = {this, [this](ActorAction&) { _animatorController->SetRanged(false); }};
    return shot;
}

// ---- attacks on everybody around
void EnemyAOESpecialAttackProviderComponent::SetDataModel(const config::EnemyModel& enemy)
{
    // One value goes to both the circle and _radius, so the area that is shown and the area
    // searched in OnSpecialAttack have the same size.
    if (enemy.specialAttack)
        _areaOfEffectController->SetRadius(_radius = enemy.specialAttack->debuffRange);
    EnemySpecialAttackProviderComponent::SetDataModel(enemy);
}
std::shared_ptr<ActorAction> EnemyAOESpecialAttackProviderComponent::GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget>)
{
    auto action = std::make_shared<EnemySpecialAOEAction>(interactionModule, _specialCombatActionInfo, _areaOfEffectController, _soundEventId + "_Attack2");
    // The movement begins with the action, while OnSpecialAttack waits for Perform, which comes
    // when the interval is over.
    action->OnStartActionCallback = {this, &EnemyAOESpecialAttackProviderComponent::ShowSpecial};
    action->OnPerformCallback.Add(this, &EnemyAOESpecialAttackProviderComponent::OnSpecialAttack);
    return action;
}
// Does nothing for a null target or one without an influences container, so callers can pass on
// whatever a collider yields.
static void Influence(Ref<ICombatTarget> target, int influence, Component& source)
{
    if (target && target->InfluencesContainer())
        target->InfluencesContainer()->AddInfluence(std::make_shared<InfluenceBase>(influence), source);
}

void ScreamerAttackProviderComponent::OnSpecialAttack(ActorAction& action)
{
    core::PopFrom<core::EffectsPool>(_waveEffectAlias, Object().Position());
    // Each collider takes one of two ways: if an enemy is found on it or its parents, that enemy
    // gets the target of this action, and only otherwise is the slowing tried.
    for (const Ref<Collider>& collider : OverlapSphere(Object().Position(), _radius, _effectLayerMask))
        if (Ref<EnemyController> enemy = collider.Object().GetInParents<EnemyController>())
            enemy->SetManhuntTarget(action.Target, true);
        else
            Influence(collider.Object().Get<ICombatTarget>(), slowInfluenceId, *this);
}

void WarriorAttackProviderComponent::SetDataModel(const config::EnemyModel& enemy)
{
    EnemyAOESpecialAttackProviderComponent::SetDataModel(enemy);
    // The blast has one fixed power, the plain damage cut to a whole number, without the factors
    // for least and most: 37.9 gives 37. With no special attack in the data it is 0, also when an
    // earlier model had one.
    _explodionPower = enemy.specialAttack ? TruncToInt(enemy.specialAttack->damage) : 0;
}
void WarriorAttackProviderComponent::OnSpecialAttack(ActorAction&)
{
    // The centre is the area controller's object, not the creature's own position. The creature
    // itself is passed over, but other enemies on the mask's layers are stunned like everybody
    // else.
    for (const Ref<Collider>& collider : OverlapSphere(_areaOfEffectController.Object().Position(), _radius, _effectLayerMask))
        if (Ref<EnemyController> enemy = collider.Object().GetInParents<EnemyController>(); !enemy || &enemy.Object() != &Object())
            Influence(collider.Object().GetInParents<ICombatTarget>(), stunInfluenceId, *this);
    auto blast = core::PopFrom<core::EffectsPool, ExplosionController>(_explodionEffectID, _areaOfEffectController.Object().Position() + Object().Up() * 1.5f);
    // With no blast to be had from the pool, the stun above has still been given.
    if (!blast)
        return;
    // The blast comes out of a pool, so its fields are written anew each time; assigning the list
    // also replaces any earlier one.
    blast->Radius = _radius;
    blast->Power = _explodionPower;
    blast->Source = this;
    blast->SourceName = Object().Name();
    blast->ExcludeInteractionControllers = {_interactableEnemy};
}

// ---- bears
void SimbiotBearAttackProviderComponent::OnPush()
{
    IPoolable::OnPush();
    // The component is used again for the next creature from the pool, which must be able to fall
    // into a rage of its own.
    _isInRage = false;
}
std::shared_ptr<ActorAction> SimbiotBearAttackProviderComponent::GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget>)
{
    // Until the rage has come, the action offered is the rage; after that it is an ordinary attack
    // with the same power, distance and interval.
    if (_isInRage)
        return std::make_shared<EnemyAttackAction>(interactionModule, _specialCombatActionInfo, _soundEventId + "_Attack1");
    auto rage = std::make_shared<EnemySpecialAction>(interactionModule, _specialCombatActionInfo, _soundEventId + "_Attack2");
    rage->OnStartActionCallback = {this, &SimbiotBearAttackProviderComponent::ShowSpecial};
    rage->OnPerformCallback.Add(this, &SimbiotBearAttackProviderComponent::OnSpecialAttack);
    return rage;
}
void SimbiotBearAttackProviderComponent::OnSpecialAttack()
{
    core::SrvLogger::PostSoundEvent(_soundEventId + "_Attack_Ability_2", Object());
    _influencesContainer->AddInfluence(std::make_shared<InfluenceBase>(rageInfluenceId), this);
    // Set when the rage takes effect, not when its action starts. If the action is broken off
    // during the wait, the next GetActorAction offers the rage again.
    _isInRage = true;
}

// ---- deer
void SimbiotDeerAttackProviderComponent::SetDataModel(const config::EnemyModel& enemy)
{
    EnemySpecialAttackProviderComponent::SetDataModel(enemy);
    // The harmful area is the trap's sphere, so the range in the data decides how far the cloud
    // reaches.
    if (enemy.specialAttack)
        _venomCloudTrapController.Object().Get<SphereCollider>()->SetRadius(enemy.specialAttack->debuffRange);
    if (auto* life = _model->GetElement<interaction::IDamageableInteractionModelElement>())
        life->OnDeadEvent.Add(this, &SimbiotDeerAttackProviderComponent::OnDead);
}
// Switches the trap on for a new life, since ClearCloud left it off, and hangs a pooled effect
// below it. The local pose is cleared so that the effect sits right at the cloud and moves with
// it. If there is no effect to be had, the trap is on all the same.
void SimbiotDeerAttackProviderComponent::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    SceneObject& cloud = _venomCloudTrapController.Object();
    cloud.SetActive(true);
    _venomDOTEffect = core::PopFrom<core::EffectsPool, core::ParticleEffect>(_effectPoolID, {}, {}, &cloud);
    if (_venomDOTEffect)
        _venomDOTEffect.Object().SetLocalPose({}, {});
}
void SimbiotDeerAttackProviderComponent::OnDead()
{
    // Takes itself off the event, so that one death starts the timer once and a later model can
    // add the listener afresh.
    _model->GetElement<interaction::IDamageableInteractionModelElement>()->OnDeadEvent.Remove(this, &SimbiotDeerAttackProviderComponent::OnDead);
    if (_venomDOTEffect)
        _venomDOTEffect.Object().Get<Particles>()->Stop();
    // The effect is stopped at once, but the trap stays active until this time is over, and only
    // ClearCloud switches it off.
    thinning = After(_dotRemoveAfterDeathTime, this, &SimbiotDeerAttackProviderComponent::ClearCloud); // also while the player is away
}
void SimbiotDeerAttackProviderComponent::OnPush()
{
    // Must come before the creature is used again: a timer still running from its last death would
    // switch off the cloud of its next life.
    thinning.Stop();
    ClearCloud();
    IPoolable::OnPush();
}
// Reached from the timer after death and from OnPush, often both for one life. The second call
// does no harm, as the effect is null by then and the cloud is already off.
void SimbiotDeerAttackProviderComponent::ClearCloud()
{
    SceneObject& cloud = _venomCloudTrapController.Object();
    if (_venomDOTEffect && _venomDOTEffect.Object().IsPartOf(cloud)) // else it has ended by itself, and may be another one's now
        _venomDOTEffect->Release();
    _venomDOTEffect = nullptr;
    cloud.SetActive(false);
}

}

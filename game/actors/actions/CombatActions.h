#pragma once
#include "game/actors/actions/ActorAction.h"
#include "game/player/containers/InventoryItem.h"

// Blows and shots. Each time one lands it becomes a message, which tells how strong it was, and who had what in the hand.
namespace actors {

class ProjectileEmitter;
class RigController;

class CombatAction : public ActorAction
{
public:
    CombatAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, std::string soundEventPrefix);
    bool CanStartAction() const override;
    Routine ActionCoroutine() override;
    void Perform(bool isClipEvent) override;
    float GetActionSpeed() const override { return 1 / std::max(ActionInfo.Interval, 0.1f); } // ten blows a second at most
    void Reset() override;
    bool AdmitNextLoop() override;

protected:
    void PostSound() const;                              // at the actor's place
    // Adds what the blow is like, and sends the message.
    virtual void InteractCombatTarget(interaction::BaseInteractionInfo& info);
    // Called once for each blow, whether it has hit anything or not.
    virtual void OnCombatPerform(interaction::BaseInteractionInfo&) {}

    std::string _soundEventPart;
};

// ---- with what is held
class WeaponAttackAction : public CombatAction
{
public:
    player::ItemPtr Item;                                // the weapon, which wears out; empty: nothing wears out
    Handler<bool()> AdmitNexpLoopCallback;               // whether it may strike again; none: always

    WeaponAttackAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, Ref<RigController> rigController);
    Routine WaitForFinished() override;
    void Reset() override;
    bool AdmitNextLoop() override;
    bool CanFollow() const override;
    void EffectBegin() override;
    void EffectEnd() override;
    void OnPrepare() override;

protected:
    void InteractCombatTarget(interaction::BaseInteractionInfo& info) override;
    void OnCombatPerform(interaction::BaseInteractionInfo& info) override;
    void WearOut(const interaction::BaseInteractionInfo& info);
    void PostRigSound(std::string_view suffix) const;
    Ref<RigController> _rigController;
};

// Strikes everybody in a cone before the actor.
class WeaponAOEAttackAction : public WeaponAttackAction
{
public:
    // Finds everybody in a cone.
    using AOECastDelegate = std::vector<Ref<ITarget>>(Vector3 direction, float distance, float coneAngle);
    Handler<AOECastDelegate> AOECastCallback;
    float ConeAngle = 0;
    bool IsDamageDependsFromDistance = false;

    using WeaponAttackAction::WeaponAttackAction;
    void Perform(bool isClipEvent) override;
};

// Paced by a timer in place of an animation.
class TurretAttackAction : public WeaponAttackAction
{
public:
    using WeaponAttackAction::WeaponAttackAction;
    Routine ActionCoroutine() override;
    bool CanFollow() const override { return false; }
    void EffectBegin() override {}
    void EffectEnd() override {}

protected:
    void OnCombatPerform(interaction::BaseInteractionInfo& info) override;
};

// ---- creatures
class EnemyAttackAction : public CombatAction
{
public:
    using CombatAction::CombatAction;
    void EffectBegin() override;
};
class EnemyRangedAttackAction : public EnemyAttackAction
{
public:
    using EnemyAttackAction::EnemyAttackAction;
};
// Only starts a projectile, which does the harm when it hits.
class EnemyProjectileAttackAction : public EnemyRangedAttackAction
{
public:
    Ref<ProjectileEmitter> Emmiter;

    using EnemyRangedAttackAction::EnemyRangedAttackAction;
    void Perform(bool isClipEvent) override;
};

}

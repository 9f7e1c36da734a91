#pragma once
#include "engine/physics/LayerMask.h"
#include "game/actors/modules/CombatModules.h"
#include "game/core/settings/ActorActionInfo.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace config { class EnemyModel; }
namespace core { class ParticleEffect; }
namespace interaction { struct IInteractionController; }

namespace actors {

struct IInfluencesContainer;

class AnimatorController;
class AreaOfEffectController;
class EffectStackTrapController;
class ProjectileEmitter;

// Stands on a creature with a special attack, and makes its action out of the game's data. Derived classes say what the attack does.
class EnemySpecialAttackProviderComponent : public Component, public ICombatActionProvider, public interaction::IWatchdogable
{
public:
    // Not used for special attacks: the action's own distance counts.
    float GetActionDistance(InteractionModuleBase<ICombatTarget>&, Ref<ICombatTarget>) override { return _specialCombatActionInfo.Distance; }
    void AddModel(const interaction::ModelContainer& model) override;
    void RemoveModel() override { _model = nullptr; }

protected:
    virtual void SetDataModel(const config::EnemyModel& enemy);

    // Chooses the movement: the animation machine has several special ones.
    void ShowSpecial(ActorAction& action);

    Ref<AnimatorController> _animatorController;
    std::string _soundEventId;
    int _special = 0;
    ActorActionInfo _specialCombatActionInfo;
    interaction::ModelContainer _model;
};

// ---- from afar
class ArcherAttackProviderComponent : public EnemySpecialAttackProviderComponent
{
public:
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;

private:
    void SetDataModel(const config::EnemyModel& enemy) override;
    Ref<ProjectileEmitter> _emitter;
};

// ---- to all around: a circle warns them
class EnemyAOESpecialAttackProviderComponent : public EnemySpecialAttackProviderComponent
{
public:
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;

protected:
    void SetDataModel(const config::EnemyModel& enemy) override;
    virtual void OnSpecialAttack(ActorAction& action) = 0;

    Ref<AreaOfEffectController> _areaOfEffectController;
    LayerMask _effectLayerMask;                          // the layers on which it looks for others
    float _radius = 0;
};
// Screams: creatures around take its target for theirs, and everybody else around is slowed.
class ScreamerAttackProviderComponent : public EnemyAOESpecialAttackProviderComponent
{
    void OnSpecialAttack(ActorAction& action) override;
    int slowInfluenceId = 0;
    std::string _waveEffectAlias;                        // a key of the EffectsPool
};
// Strikes the ground: everybody around is stunned and hurt.
class WarriorAttackProviderComponent : public EnemyAOESpecialAttackProviderComponent
{
    void SetDataModel(const config::EnemyModel& enemy) override;
    void OnSpecialAttack(ActorAction& action) override;
    Ref<interaction::IInteractionController> _interactableEnemy;
    int stunInfluenceId = 0;
    std::string _explodionEffectID;                      // a key of the EffectsPool
    int _explodionPower = 0;
};

// ---- to itself
// Falls into a rage, once in a life.
class SimbiotBearAttackProviderComponent : public EnemySpecialAttackProviderComponent, public core::IPoolable
{
public:
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;
    void OnPush() override;

private:
    void OnSpecialAttack();
    Ref<IInfluencesContainer> _influencesContainer;
    int rageInfluenceId = 0;
    bool _isInRage = false;
};

// ---- all the time
// Walks in a cloud that harms everybody else in it. The cloud thins out when the creature has died.
class SimbiotDeerAttackProviderComponent : public EnemySpecialAttackProviderComponent, public core::IPoolable
{
public:
    // The cloud needs no action.
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<ICombatTarget>&, Ref<ICombatTarget>) override { return nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void SetDataModel(const config::EnemyModel& enemy) override;
    void OnDead();
    void ClearCloud();
    Ref<EffectStackTrapController> _venomCloudTrapController;
    float _dotRemoveAfterDeathTime = 0;                  // seconds
    std::string _effectPoolID;                           // a key of the EffectsPool
    Ref<core::ParticleEffect> _venomDOTEffect;
    Tween thinning;                                      // after its death
};

}

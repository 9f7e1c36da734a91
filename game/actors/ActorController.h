#pragma once
#include "game/actors/modules/IInteractionModule.h"
#include "game/actors/targets/ITarget.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/player/numbers/ActorModels.h"

namespace engine { class NavigationAgent; }
namespace interaction { class DamageableInteractionControllerBase; }
namespace player { class InventoryItem; }

namespace actors {

class ActionController;
class AnimatorController;
class AppearanceController;
class MovementModuleBase;
class RagdollController;

// Base of everybody who acts: the player, other raiders, creatures. An actor has a target, walks to where it can act on it, and acts; without a
// target it looks for one. What it can do to whom is up to its interaction module, how it gets there to its movement module. It has both from
// Construct until it goes back to its pool. Derived classes build them there, and subscribe to their own health.
class ActorController : public Component, public player::IActorAttributesProvider, public player::IActorPropertiesProvider,
                        public core::IPoolable, public interaction::IWatchdogable, public IInteractionModuleProvider
{
public:
    static constexpr float TARGET_FOLLOW_TOLERANCE = 0.35f;              // metres: it walks so much nearer than its reach
    static constexpr int ACTOR_MAIN_PLAYER_ID = 2158975, ACTOR_FAKE_PVP_ID = 9856321;    // the ids of their models

    ActorController();

    // Raised when it has died.
    Event<ActorController&> OnActorDeadEvent;

    // ---- who it is
    const Ref<player::ActorModelBase>& Model() const { return model; }
    player::ActorAttributeContainer& Attributes() override { return model->Attributes(); }
    player::ActorPropertyContainer& Properties() override { return model->Properties(); }
    // What others aim at when they act on this actor.
    const Ref<ICombatTarget>& SelfTargetComponent() const { return _selfTargetComponent; }
    // Its health; none when nothing can hurt it.
    Ref<interaction::DamageableInteractionControllerBase> SelfDamaegableInteractionController() const;
    bool IsDead() const;
    const Ref<SceneObject>& BubblePosition() const { return _bubblePosition; }
    // Its name in analytics and messages.
    virtual std::string ToString() const = 0;

    // ---- what it does
    const Ref<ITarget>& Target() const { return _target; }
    // While the actor is dead, stunned or suspended this clears the target instead.
    void SetTarget(Ref<ITarget> value);
    // Begins an action without a target, such as eating. False when it can't begin now.
    bool StartAction(std::shared_ptr<ActorAction> action);
    virtual void BreakAction(bool instantly);
    const Ref<actors::ActionController>& ActionController() const { return _actionController; }
    const Ref<actors::AnimatorController>& AnimatorController() const { return _animatorController; }
    const Ref<actors::AppearanceController>& AppearanceController() const { return _appearanceController; }
    Ref<IInteractionModule> InteractionModule() const override { return interactionModule.get(); }
    Ref<MovementModuleBase> MovementModule() const;
    // Switches its behaviour on or off.
    void SetActive(bool isActive) { isActive ? Activate(false) : Deactivate(false); }
    // Sends itself a healing message, which handlers treat like any other. False when it has no health.
    bool Heal(int amount, std::string source, std::shared_ptr<player::InventoryItem> with = nullptr);
    // Whether others can select it as their target.
    void SetSelfTargetActive(bool isActive);

    // ---- for its pool
    void AddModel(const interaction::ModelContainer& container) override;
    void RemoveModel() override { model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    // Like Enabled and Disabled, but only called while the object is out of its pool.
    virtual void VOnEnable() {}
    virtual void VOnDisable() {}
    virtual void Activate(bool fromOnEnable);
    virtual void Deactivate(bool fromOnDisable);

    // The actor has got its model, or loses it: builds the modules and subscribes to the actions, or unsubscribes.
    virtual void Construct(player::ActorModelBase& actorModel);
    virtual void Deconstruct();
    void SetInteractionModule(std::shared_ptr<IInteractionModule> value) { interactionModule = std::move(value); }
    void SetMovementModule(std::shared_ptr<MovementModuleBase> value) { movementModule = std::move(value); }

    // ---- each frame
    // Marks the player as hunted when this actor is after him, and already strikes or is near and in the picture.
    void WarnPlayer() const;
    virtual void UpdateMoving();
    virtual void UpdateAction();
    virtual void InternalStartAction(std::shared_ptr<ActorAction> action);

    // ---- what happens to it
    virtual void TargetChanged(Ref<ITarget> target);
    virtual void OnTargetEmpty();
    virtual void OnStartActionFailed() { SetTarget(nullptr); }
    virtual void OnCantReachTarget(Vector3) {}
    virtual void OnBeginActionEvent(ActorAction&) {}
    virtual void OnActionEvent(ActorAction&) {}
    virtual void OnEndActionEvent(ActorAction&) {}
    virtual void ActionController_OnAttackEffectClipEvent(bool) {}
    // Its health: the value before, the value, its maximum, and its share of that.
    virtual void Interactable_OnInteractableValueChangedEvent(int, int, int, float) {}
    virtual void InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info);
    virtual void OnGetHit();
    virtual void OnDeath();

    Ref<SceneObject> _castOrigin;                        // where its blows start
    Ref<actors::ActionController> _actionController;
    Ref<actors::AnimatorController> _animatorController;
    Ref<actors::AppearanceController> _appearanceController;
    Ref<NavigationAgent> _navMeshAgent;
    Ref<RagdollController> _ragdoll;                     // may be none
    float _baseMovementSpeed = 0;

private:
    Ref<SceneObject> _bubblePosition;                    // where its speech bubbles appear
    Ref<ICombatTarget> _selfTargetComponent;
    Ref<player::ActorModelBase> model;
    std::shared_ptr<IInteractionModule> interactionModule;
    std::shared_ptr<MovementModuleBase> movementModule;
    std::shared_ptr<void> gone[2];                       // the modules of its last life: a call may still be running in them
    Ref<ITarget> _target;
    const player::PropertyFilterSet _normalSpeedFilter;
};

}

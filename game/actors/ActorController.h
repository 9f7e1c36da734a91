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

// Whoever acts by itself: the player's person, other raiders, creatures. It has a target, walks to where it can act on that, and acts;
// without a target it looks for one. What it can do, and how, is up to its modules, which it has from Construct until it goes back to its pool.
// Derived classes build these in Construct, after the base's, and listen to their own health.
class ActorController : public Component, public player::IActorAttributesProvider, public player::IActorPropertiesProvider,
                        public core::IPoolable, public interaction::IWatchdogable, public IInteractionModuleProvider
{
public:
    static constexpr float TARGET_FOLLOW_TOLERANCE = 0.35f;              // that much nearer than it has to, it comes
    static constexpr int ACTOR_MAIN_PLAYER_ID = 2158975, ACTOR_FAKE_PVP_ID = 9856321;    // of their models

    ActorController();

    // It has died.
    Event<ActorController&> OnActorDeadEvent;

    // ---- who it is
    const Ref<player::ActorModelBase>& Model() const { return model; }
    player::ActorAttributeContainer& Attributes() override { return model->Attributes(); }
    player::ActorPropertyContainer& Properties() override { return model->Properties(); }
    // What others act on.
    const Ref<ICombatTarget>& SelfTargetComponent() const { return _selfTargetComponent; }
    // Its health; none when nothing can hurt it.
    Ref<interaction::DamageableInteractionControllerBase> SelfDamaegableInteractionController() const;
    bool IsDead() const;
    const Ref<SceneObject>& BubblePosition() const { return _bubblePosition; }
    // How analytics and messages call it.
    virtual std::string ToString() const = 0;

    // ---- what it does
    const Ref<ITarget>& Target() const { return _target; }
    // The dead, stunned and suspended have none.
    void SetTarget(Ref<ITarget> value);
    // One that needs no target, such as eating. False: it can't now.
    bool StartAction(std::shared_ptr<ActorAction> action);
    virtual void BreakAction(bool instantly);
    const Ref<actors::ActionController>& ActionController() const { return _actionController; }
    const Ref<actors::AnimatorController>& AnimatorController() const { return _animatorController; }
    const Ref<actors::AppearanceController>& AppearanceController() const { return _appearanceController; }
    Ref<IInteractionModule> InteractionModule() const override { return interactionModule.get(); }
    Ref<MovementModuleBase> MovementModule() const;
    // Lets it act, or not.
    void SetActive(bool isActive) { isActive ? Activate(false) : Deactivate(false); }
    // As others are healed: one sees it, and armour and influences have their say. False when nothing can hurt it.
    bool Heal(int amount, std::string source, std::shared_ptr<player::InventoryItem> with = nullptr);
    // Whether others can pick it.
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
    // Only while it is out of its pool.
    virtual void VOnEnable() {}
    virtual void VOnDisable() {}
    virtual void Activate(bool fromOnEnable);
    virtual void Deactivate(bool fromOnDisable);

    // Makes it able to act, and the reverse.
    virtual void Construct(player::ActorModelBase& actorModel);
    virtual void Deconstruct();
    void SetInteractionModule(std::shared_ptr<IInteractionModule> value) { interactionModule = std::move(value); }
    void SetMovementModule(std::shared_ptr<MovementModuleBase> value) { movementModule = std::move(value); }

    // ---- each frame
    // The player is told when it is after him, and he sees that or is struck.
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

    Ref<SceneObject> _castOrigin;                        // its blows start there
    Ref<actors::ActionController> _actionController;
    Ref<actors::AnimatorController> _animatorController;
    Ref<actors::AppearanceController> _appearanceController;
    Ref<NavigationAgent> _navMeshAgent;
    Ref<RagdollController> _ragdoll;                     // may be none
    float _baseMovementSpeed = 0;

private:
    Ref<SceneObject> _bubblePosition;                    // what it says appears there
    Ref<ICombatTarget> _selfTargetComponent;
    Ref<player::ActorModelBase> model;
    std::shared_ptr<IInteractionModule> interactionModule;
    std::shared_ptr<MovementModuleBase> movementModule;
    std::shared_ptr<void> gone[2];                       // the last life's modules: a call may still run in them
    Ref<ITarget> _target;
    const player::PropertyFilterSet _normalSpeedFilter;
};

}

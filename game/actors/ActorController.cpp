/*
 * Drives an actor that picks a target, walks to it and acts on it. In each frame, Update lets the
 * movement module run first and then, if the actor stands and has no action, asks the interaction
 * module for an action that suits the target. Both modules go away when the actor returns to its
 * pool, which can happen in the middle of a call, so code checks them again after calling out.
 * Construct and Deconstruct connect and disconnect the events of the action controller. Damage and
 * healing reach the actor through the interaction controller of its own target component.
 */
#include "game/actors/ActorController.h"
#include "engine/navigation/NavigationAgent.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/RagdollController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/targets/InteractionSocket.h"
#include "game/actors/targets/TargetBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"

namespace actors {

using player::MovementType;

COMPONENT(ActorController, _castOrigin, _bubblePosition, _actionController, _animatorController, _selfTargetComponent)

ActorController::ActorController() : _normalSpeedFilter(player::PropertyFilterKey::MOVEMENT_TYPE, MovementType::Normal) {}

// ---- its life
void ActorController::Created()
{
    _baseMovementSpeed = core::Game().Settings().Get<float>("PlayerMaxSpeed");
    _navMeshAgent = Object().Get<NavigationAgent>();
    _appearanceController = Object().Get<actors::AppearanceController>();
    _ragdoll = Object().GetInChildren<RagdollController>();
    if (auto self = SelfDamaegableInteractionController())
        self->OnInteractEvent.Add(this, &ActorController::InteractionController_OnInteractEvent);
}
void ActorController::Enabled()
{
    if (PObject())
        VOnEnable();
    Activate(true);
    SetTarget(nullptr);
}
void ActorController::Disabled()
{
    if (PObject())
        VOnDisable();
    Deactivate(true);
}
void ActorController::Activate(bool fromOnEnable)
{
    // Enabled passes true, since the component is being enabled already; other callers have it
    // switched on here.
    if (!fromOnEnable)
        SetEnabled(true);
    if (movementModule)
        movementModule->SetActive(true);
}
void ActorController::Deactivate(bool fromOnDisable)
{
    if (movementModule)
        movementModule->SetActive(false);
    // This clears the target too, so a disabled actor doesn't resume its old fight when it is
    // enabled again.
    BreakAction(true);
    if (_animatorController)
        _animatorController->SetIdle();
    if (!fromOnDisable)
        SetEnabled(false);
}

void ActorController::AddModel(const interaction::ModelContainer& container)
{
    // The model still belongs to the element in the container; without such an element, it becomes
    // a null pointer.
    auto* element = container->GetElement<interaction::IActorInteractionModelElement>();
    model = element ? &element->ActorModel() : nullptr;
}
void ActorController::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    if (!_ragdoll)
        return;
    // An actor from the pool may have died before, so its body has to leave the ragdoll state.
    _ragdoll->SwitchColliders(true);
    _ragdoll->SetRagdollActive(false, {});
}
void ActorController::OnPush()
{
    if (_appearanceController)
        _appearanceController->ClearRenderers();
    if (_animatorController)
        _animatorController->OnReset();
    IPoolable::OnPush();
    if (interactionModule)
        interactionModule->Reset();
    // The old modules stay alive here until the next push replaces them, so that a method of
    // theirs that is still running doesn't lose its object.
    gone[0] = std::exchange(interactionModule, nullptr);
    gone[1] = std::exchange(movementModule, nullptr);
}

void ActorController::Construct(player::ActorModelBase&)
{
    // Each handler added here is removed in Deconstruct, so a new one has to be entered in both
    // places. The action controller must be set by now; it isn't checked.
    _actionController->BeginActionEvent.Add(this, &ActorController::OnBeginActionEvent);
    _actionController->PerformActionEvent.Add(this, &ActorController::OnActionEvent);
    _actionController->EndActionEvent.Add(this, &ActorController::OnEndActionEvent);
    _actionController->OnAttackEffectClipEvent.Add(this, &ActorController::ActionController_OnAttackEffectClipEvent);
    _actionController->BreakAction(false);
    SetSelfTargetActive(true);
    // Others find the actor by its model.
    if (auto self = SelfDamaegableInteractionController(); self && self->ModelContainer())
        self->ModelContainer()->AddElement(std::make_shared<interaction::ActorControllerProviderInteractionModelElement>(this));
}
void ActorController::Deconstruct()
{
    if (_actionController)
    {
        _actionController->BeginActionEvent.Remove(this, &ActorController::OnBeginActionEvent);
        _actionController->PerformActionEvent.Remove(this, &ActorController::OnActionEvent);
        _actionController->EndActionEvent.Remove(this, &ActorController::OnEndActionEvent);
        _actionController->OnAttackEffectClipEvent.Remove(this, &ActorController::ActionController_OnAttackEffectClipEvent);
    }
    _selfTargetComponent->OnReset();
}

Ref<MovementModuleBase> ActorController::MovementModule() const { return movementModule.get(); }

// ---- its target
void ActorController::SetTarget(Ref<ITarget> value)
{
    if (value == _target)
        return;
    // A dead or inactive actor takes no target. The old one is dropped without TargetChanged, so
    // this breaks neither an action nor a walk.
    if (IsDead() || (_actionController && _actionController->IsInactive()))
    {
        _target = nullptr;
        return;
    }
    _target = value;
    TargetChanged(value);
}
void ActorController::TargetChanged(Ref<ITarget>)
{
    // Action and walk were meant for the old target. Setting the same target again doesn't get
    // here, so it interrupts nothing.
    if (_actionController)
        _actionController->BreakAction(false);
    if (movementModule)
        movementModule->BreakMoving();
}
void ActorController::OnTargetEmpty() { SetTarget(interactionModule->SuggestTarget()); }

// ---- each frame
void ActorController::Update()
{
    if (!movementModule || !_actionController)
        return;
    movementModule->UpdateSpeed(_normalSpeedFilter);
    if (_actionController->IsInactive())
        return movementModule->BreakMoving();
    UpdateMoving();
    // The walk may have ended in OnUpdate and called back into this actor, which can have lost its
    // module since.
    if (movementModule)
        UpdateAction();
}
void ActorController::UpdateMoving() { movementModule->OnUpdate(); }

void ActorController::UpdateAction()
{
    if (movementModule->IsMoving() || _actionController->HasAction())
        return;
    std::shared_ptr<ActorAction> action;
    if (_target && _target->IsSelectable())
        action = interactionModule->GetCompatableAction(_target);
    // There is an action only if there is a target, so the target needs no check below. Walking
    // aims a little closer than the action reaches, so that small movements of the target don't
    // put it out of range: with a distance of 2 and a tolerance of 0.5, it would aim for 1.5.
    if (!action)
        SetTarget(nullptr);
    else if (_target->IsInInteractionDistance(Object().Position(), action->ActionInfo.Distance))
        InternalStartAction(action);
    else
        movementModule->StartMoving(_target, action->ActionInfo.Distance - TARGET_FOLLOW_TOLERANCE, {this, [this, action] { InternalStartAction(action); }});
    // Goes on only when the target was given up above. The module is checked because starting an
    // action may have sent the actor back to its pool.
    if (_target || !movementModule)
        return;

    OnTargetEmpty();
    if (_target || movementModule->IsMoving())
        return;
    // With no target to be found, the actor walks to its socket, if it has one.
    if (std::shared_ptr<InteractionSocket> socket = interactionModule->GetSocket(); socket && !_target)
        movementModule->StartMoving(socket->Position(), {this, [this] { SetTarget(nullptr); }});
}
void ActorController::InternalStartAction(std::shared_ptr<ActorAction> action)
{
    if (action)
        _actionController->StartAction(_target, std::move(action));
    else
        SetTarget(nullptr);
    // A start that was refused shows only in that nothing is acting afterwards. A null action gets
    // here as well.
    if (_actionController && !_actionController->IsActing())
        OnStartActionFailed();
}
// Starts the action without a target, whatever the actor is aiming at.
bool ActorController::StartAction(std::shared_ptr<ActorAction> action) { return _actionController->StartAction(nullptr, std::move(action)); }
void ActorController::BreakAction(bool instantly)
{
    if (_actionController)
        _actionController->BreakAction(instantly);
    // If there was a target, TargetChanged breaks the action once more, but gently; the call above
    // has already applied `instantly`.
    SetTarget(nullptr);
}

void ActorController::WarnPlayer() const
{
    // Matters only while this actor's target is the player. The flag is only raised here, never
    // lowered.
    const Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>();
    if (!_target || !player || !player->Controller() || _target != player->Controller()->SelfTargetComponent())
        return;
    constexpr float Head = 1.5f, Soon = 4;               // metres; seconds
    const Vector3 foot = Object().Position();
    // Near means that the actor could cover the distance in less than four seconds: at a speed of
    // 3, closer than 12 metres.
    const bool isNear = Distance(foot, player->Controller().Object().Position()) < Soon * movementModule->MovementSpeed();
    // Someone near counts only if his feet or head are in the picture, but one who is already
    // acting counts from anywhere.
    if ((isNear && (IsInPicture(foot) || IsInPicture(foot + Vector3{0, Head, 0}))) || _actionController->IsActing())
        player->HasAgro = true;
}

// ---- health and death
Ref<interaction::DamageableInteractionControllerBase> ActorController::SelfDamaegableInteractionController() const
{
    if (!_selfTargetComponent)
        return nullptr;
    // Gives a null pointer when the controller isn't one that can take damage, so callers have to
    // check.
    return dynamic_cast<interaction::DamageableInteractionControllerBase*>(_selfTargetComponent->InteractionController().Get());
}
bool ActorController::IsDead() const
{
    auto self = SelfDamaegableInteractionController();
    auto* element = self ? self->DamageableElement() : nullptr;
    // An actor without a damageable element counts as alive.
    return element && element->IsDead();
}
bool ActorController::Heal(int amount, std::string source, std::shared_ptr<player::InventoryItem> with)
{
    auto self = SelfDamaegableInteractionController();
    if (!self)
        return false;
    // Healing takes the same way as damage, as an interaction with the actor's own target
    // component.
    interaction::BaseInteractionInfo info(this, std::move(source), _selfTargetComponent);
    info.AddElement(interaction::HealingInfoElement{amount, Object().Position()});
    if (with)
        info.AddElement(interaction::ItemInfoElement{std::move(with)});
    self->Interact(info);
    // True means that the healing was passed on, not that health has risen.
    return true;
}
void ActorController::SetSelfTargetActive(bool isActive)
{
    if (_selfTargetComponent)
        _selfTargetComponent.Object().SetActive(isActive);
}

void ActorController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    interaction::DamagePowerInfoElement damage;
    // Interactions without damage, such as those from Heal, cause neither a reaction nor a sound.
    if (!info.TryGetElement(damage) || damage.Power <= 0)
        return;
    OnGetHit();
    if (!IsDead() && !info.HasElement<interaction::InfluenceInfoElement>()) // who dies cries otherwise, and poison has a sound of its own
        core::SrvLogger::PostSoundEvent(SelfDamaegableInteractionController()->GetSoundEventId() + "_Hit", Object());
}
void ActorController::OnGetHit()
{
    if (_animatorController)
        _animatorController->OnGetHit();
}
void ActorController::OnDeath()
{
    // Listeners are told first, while the target and the action are still there; Deactivate clears
    // both.
    OnActorDeadEvent.Raise(*this);
    Deactivate(false);
    if (movementModule)
        movementModule->OnDeath();
    if (_appearanceController)
        _appearanceController->SetSilhouette(false);
}

}

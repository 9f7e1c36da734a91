/*
 * Takes one action at a time from its start through its loops to its end. StartAction stores the
 * action and starts RunLoops, which raises the begin event, waits for the action's coroutine and
 * raises the end event for each loop. Meanwhile clips report their moments through the operations
 * at the end, which hand them to the present action. Breaking, stunning and a normal end all meet
 * in FinalizeAction. SetSource has to come before the first action, which copies the actor from
 * it.
 */
#include "game/actors/actions/ActionController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Operations.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/targets/ITarget.h"

namespace actors {

COMPONENT(ActionController, _component, _lookAtTransform)
OPERATIONS(ActionController, Hit, HitEnd, ActionClipEnd, WeaponPrepare, AttackBegin, AttackEnd)

void ActionController::Created() { _animatorController = Object().Get<actors::AnimatorController>(); }
void ActionController::SetSource(Ref<Component> actor)
{
    _component = actor;
    _lookAtTransform = actor ? &actor->Object() : nullptr;
}

// ---- beginning and ending
bool ActionController::StartAction(Ref<ITarget> target, std::shared_ptr<ActorAction> next)
{
    if (IsInactive() || hasAction)
        return false;
    action = next ? std::move(next) : ActorAction::GetEmptyAction();
    action->Target = target;
    action->Source = _component;
    // Actions are used again: without Remove, each blow would count several times.
    action->OnPerformCallback.Remove(this, &ActionController::Action_OnPerform);
    action->OnPerformCallback.Add(this, &ActionController::Action_OnPerform);
    hasAction = true;
    // A refusal still runs OnFinish, though OnStart was never called, and frees the controller for
    // the next action. No end event is raised, as nothing was acting yet.
    if (!action->CanStartAction())
    {
        FinalizeAction();
        return true;
    }
    int number = ++count;
    action->OnStart();
    // OnStart may have ended this action. If it began as number 5, its end made the count 6 and a
    // following action 7, so any difference means that this one is over.
    if (number != count)
        return true;
    RoutineHandle started = Start(RunLoops(action, number));
    // The action may be over by the time Start returns; keeping its handle then could replace that
    // of a later action.
    if (number == count)
        _actionCoroutine = started;
    return true;
}
// Listeners may break this action and begin another one. `number` shows that; then this routine ends at once.
Routine ActionController::RunLoops(std::shared_ptr<ActorAction> running, int number)
{
    do
    {
        if (!CanBegin(*running))
            break;
        // The former loop, or the former use of this action, left this true.
        running->IsLoopFinished = false;
        running->InteractionBegin();
        BeginActionEvent.Raise(*running);
        if (number != count)
            co_return;
        running->AnimatorController = _animatorController;
        if (_animatorController)
            _animatorController->SetActionSpeed(running->GetActionSpeed());
        SetIsActing(true);
        isHitWaiting = true;

        co_await running->ActionCoroutine();

        // Closed before the end is announced, so that a late Hit from the clip doesn't land
        // between two loops.
        isHitWaiting = false;
        running->InteractionEnd();
        EndActionEvent.Raise(*running);
        if (number != count)
            co_return;
    } while (running->AdmitNextLoop());
    // The last loop has already announced its end. Were he still acting, FinalizeAction would call
    // InteractionEnd and raise EndActionEvent a second time.
    SetIsActing(false);
    FinalizeAction();
}
// The empty action can only begin near its target; all others can always.
bool ActionController::CanBegin(const ActorAction& running) const
{
    return !ActorAction::IsEmpty(running)
        || (running.Target && running.Target->IsInInteractionDistance(Object().Position(), running.ActionInfo.Distance));
}
// Ends the present action, which must exist. The local pointer keeps it alive while it and the
// listeners are told.
void ActionController::FinalizeAction()
{
    std::shared_ptr<ActorAction> ending = action;
    if (_isActing)
    {
        ending->InteractionEnd();
        EndActionEvent.Raise(*ending);
    }
    ending->IsLoopFinished = true;
    ending->OnFinish();
    // From here on the number held by RunLoops is out of date, so it can't take itself for the
    // present action's routine.
    count++;
    _actionCoroutine.Stop();
    if (_animatorController)
        _animatorController->SetAiming(false);
    SetIsActing(false);
    hasAction = isHitWaiting = false;
    action = nullptr;
}
void ActionController::BreakAction(bool instant)
{
    if (!action)
        return;
    if (!instant && _isActing)
    {
        // The present loop runs to its end. An action that isn't acting yet has no loop to finish,
        // so it ends at once even without `instant`, and without OnBreak.
        action->IsLooping = false;
        return;
    }
    if (_isActing)
        action->OnBreak();
    FinalizeAction();
}

void ActionController::SetIsActing(bool value)
{
    // The animator hears only of changes, so setting false twice on the way to the end tells it
    // once.
    if (std::exchange(_isActing, value) != value && _animatorController)
        _animatorController->OnAction(value);
}
void ActionController::Suspend(float seconds)
{
    if (!hasAction)
        _suspendTime = Time() + seconds;
}
void ActionController::SetIsInactive(bool value)
{
    if (std::exchange(_isInactive, value) == value)
        return;
    // The flag is already set here, so a listener that answers the break with StartAction is
    // refused.
    if (value)
        BreakAction(true);
    if (!_animatorController)
        return;
    _animatorController->BreakAiming();
    _animatorController->SetIsStunned(value);
}

// All actors share the empty action, so another actor may have performed it.
void ActionController::Action_OnPerform(ActorAction& performed)
{
    if (action.get() == &performed)
        PerformActionEvent.Raise(performed);
}

// ---- looking at the target
void ActionController::Update()
{
    const Ref<ITarget> target = _isActing && action->NeedLookAtTarget ? action->Target : nullptr;
    if (_animatorController && _animatorController->Animator())
    {
        auto* struck = dynamic_cast<ICombatTarget*>(target.Get());
        // Without a combat target the aim is cleared, also in the frames after the action has
        // ended.
        _animatorController->Animator()->SetAim(struck ? struck->AimTransform() : nullptr);
    }
    if (!target || !_lookAtTransform)
        return;
    // A target at his own spot gives no direction; he then keeps the way he faces.
    Vector3 direction = target->GetInteractionDirection(_lookAtTransform->Position());
    // Doesn't turn him when he already looks there: everything that hangs on him would count as moved.
    if (SquaredLength(direction) >= 1e-10f && SquaredLength(direction - _lookAtTransform->Forward()) > 1e-8f)
        _lookAtTransform->SetRotation(LookRotation(direction));
}
void ActionController::ResetLookAt()
{
    if (_lookAtTransform)
        _lookAtTransform->SetLocalRotation({});
}

// ---- called by clips; the action may end by it, so `told` keeps it until it has returned
bool ActionController::IsOwnClip() const { return !_animatorController || !_animatorController->IsTakingUpWork(); }
void ActionController::Hit()
{
    // Hit, HitEnd and ActionClipEnd are dropped while the animator is taking up work; the other
    // operations don't ask. Only Hit also needs a running loop.
    if (std::shared_ptr<ActorAction> told = action; told && isHitWaiting && IsOwnClip())
        told->Perform(true);
}
void ActionController::HitEnd()
{
    if (std::shared_ptr<ActorAction> told = action; told && IsOwnClip())
        told->PerformEnd();
}
void ActionController::ActionClipEnd()
{
    // Only marks the loop as finished; ending the action is left to RunLoops.
    if (action && IsOwnClip())
        action->IsLoopFinished = true;
}
void ActionController::WeaponPrepare()
{
    if (std::shared_ptr<ActorAction> told = action)
        told->OnPrepare();
}
void ActionController::AttackBegin()
{
    if (std::shared_ptr<ActorAction> told = action)
        told->EffectBegin();
    // Raised even without an action, so listeners hear of each swing that a clip reports.
    OnAttackEffectClipEvent.Raise(true);
}
void ActionController::AttackEnd()
{
    if (std::shared_ptr<ActorAction> told = action)
        told->EffectEnd();
    OnAttackEffectClipEvent.Raise(false);
}

}

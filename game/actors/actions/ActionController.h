#pragma once
#include "game/actors/actions/ActorAction.h"

namespace actors {

// Runs an actor's actions, one at a time. Clips call its operations by name: Hit, HitEnd, ActionClipEnd, WeaponPrepare, AttackBegin, AttackEnd.
class ActionController : public Component
{
public:
    Event<ActorAction&> BeginActionEvent, EndActionEvent;    // for each loop
    Event<ActorAction&> PerformActionEvent;                  // for each blow that lands
    Event<bool> OnAttackEffectClipEvent;                     // true when the effect of a swing begins, false when it ends

    // The actor whose actions these are, and who turns to their targets; none: nobody acts.
    void SetSource(Ref<Component> actor);
    // Takes up the action, or the empty one when there is none. False, and nothing happens, while it is busy, stunned or suspended. An action that is taken up can still
    // refuse to start: IsActing() tells.
    bool StartAction(Ref<ITarget> target, std::shared_ptr<ActorAction> action);
    // Ends the action at once, or after the present loop.
    virtual void BreakAction(bool instant);
    // Lets no action begin for so many seconds. Does nothing while there is an action.
    void Suspend(float seconds);
    // Whether it is stunned or suspended.
    bool IsInactive() const { return _isInactive || Time() < _suspendTime; }
    // Stuns the actor, or lets him act again.
    void SetIsInactive(bool value);
    void ResetLookAt();

    // Empty when there is none.
    const std::shared_ptr<ActorAction>& Action() const { return action; }
    bool HasAction() const { return hasAction; }
    bool IsActing() const { return _isActing; }
    // Whether a loop runs: only then do its blows land.
    bool IsHitWaiting() const { return isHitWaiting; }
    // −1 without an action.
    int CurrentActionPriority() const { return hasAction ? action->ActionInfo.Priority : -1; }
    const Ref<actors::AnimatorController>& AnimatorController() const { return _animatorController; }

    // ---- called by clips
    void Hit();
    void HitEnd();
    void ActionClipEnd();
    void WeaponPrepare();
    void AttackBegin();
    void AttackEnd();

private:
    bool IsOwnClip() const;
    void Created() override;
    void Update() override;
    Routine RunLoops(std::shared_ptr<ActorAction> running, int number);
    bool CanBegin(const ActorAction& running) const;
    void FinalizeAction();
    void SetIsActing(bool value);
    void Action_OnPerform(ActorAction& performed);

    Ref<actors::AnimatorController> _animatorController;
    Ref<Component> _component;                           // the actor
    Ref<SceneObject> _lookAtTransform;                   // what turns to the target
    std::shared_ptr<ActorAction> action;
    bool _isInactive = false, hasAction = false, _isActing = false, isHitWaiting = false;
    int count = 0;                                       // counts actions begun and ended, so that a routine knows whether its action is still the present one
    RoutineHandle _actionCoroutine;
    double _suspendTime = 0;
};

}

#pragma once
#include "game/actors/actions/ActorAction.h"

namespace actors {

// Runs an actor's actions, one at a time. Clips call its operations by name: Hit, HitEnd, ActionClipEnd, WeaponPrepare, AttackBegin, AttackEnd.
class ActionController : public Component
{
public:
    Event<ActorAction&> BeginActionEvent, EndActionEvent;    // each loop
    Event<ActorAction&> PerformActionEvent;                  // each blow that lands
    Event<bool> OnAttackEffectClipEvent;                     // it begins, or ends

    // Who acts, and turns to the target; none: nobody.
    void SetSource(Ref<Component> actor);
    // Without an action the empty one. Busy, stunned or suspended, it does nothing, and says false; whether it acts now, IsActing tells.
    bool StartAction(Ref<ITarget> target, std::shared_ptr<ActorAction> action);
    // At once, or after this loop.
    virtual void BreakAction(bool instant);
    // For so many seconds nothing new begins. Not while there is an action.
    void Suspend(float seconds);
    // Stunned or suspended.
    bool IsInactive() const { return _isInactive || Time() < _suspendTime; }
    // Stuns it, or ends that.
    void SetIsInactive(bool value);
    void ResetLookAt();

    // Empty when there is none.
    const std::shared_ptr<ActorAction>& Action() const { return action; }
    bool HasAction() const { return hasAction; }
    bool IsActing() const { return _isActing; }
    // A loop runs, so blows count.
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
    Ref<Component> _component;                           // who acts
    Ref<SceneObject> _lookAtTransform;                   // what turns to the target
    std::shared_ptr<ActorAction> action;
    bool _isInactive = false, hasAction = false, _isActing = false, isHitWaiting = false;
    int count = 0;                                       // of actions begun and ended: whether one is still the same
    RoutineHandle _actionCoroutine;
    double _suspendTime = 0;
};

}

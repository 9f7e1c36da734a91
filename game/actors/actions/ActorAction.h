#pragma once
#include "game/core/settings/ActorActionInfo.h"

namespace interaction { class BaseInteractionInfo; }

// What actors do to targets: one action at a time, in loops that animations pace.
namespace actors {

using core::ActorActionInfo;

class AnimatorController;
struct IInteractionModule;
struct ITarget;

// One thing that somebody does: a blow, a stroke of work, a bite. By itself it only lasts as long as its animation.
class ActorAction
{
public:
    // Finds what lies between the actor and the target, and makes the message to it; empty when nothing is hit.
    using InteractionCast = std::shared_ptr<interaction::BaseInteractionInfo>(Ref<ITarget> target, Vector3 targetPosition, float distance, Ref<Component> source);
    static constexpr float CAST_DISTANCE_BONUS = 3.5f;   // the target may have moved a little

    // It reaches everything, and does nothing.
    explicit ActorAction(Ref<IInteractionModule> interactionModule);
    ActorAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo);
    virtual ~ActorAction() = default;
    ActorAction(const ActorAction&) = delete;
    ActorAction& operator=(const ActorAction&) = delete;

    // Stands in where there is nothing to do. There is one for all.
    static const std::shared_ptr<ActorAction>& GetEmptyAction();
    static bool IsEmpty(const ActorAction& action) { return &action == GetEmptyAction().get(); }

    ActorActionInfo ActionInfo;
    // ---- given by who runs it
    Ref<Component> Source;                               // who acts
    Ref<ITarget> Target;                                 // may be none
    Ref<actors::AnimatorController> AnimatorController;
    // ---- given by who made it; none of them has to be
    Handler<InteractionCast> InteractionCastCallback;
    Event<ActorAction&> OnPerformCallback;
    Handler<bool()> CanStartActionCallback, BreakCondition;
    Handler<ActorAction&> OnStartActionCallback, OnFinishActionCallback;
    // ---- how it goes
    bool IsLooping = false;                              // again and again
    bool IsPerformed = false;                            // in this loop
    bool IsLoopFinished = true;                          // its animation has ended
    bool NeedLookAtTarget = true;

    void OnStart() { OnStartActionCallback(*this); }
    void OnFinish() { OnFinishActionCallback(*this); }

    virtual bool CanStartAction() const { return !CanStartActionCallback || CanStartActionCallback(); }
    // Whether its actor may walk after the target.
    virtual bool CanFollow() const { return true; }
    virtual int GetPower() const { return ActionInfo.GetPower(); }
    virtual float GetActionSpeed() const { return 1; }

    // One loop. Meanwhile the animation tells when to do what.
    virtual Routine ActionCoroutine();
    virtual Routine WaitForFinished();
    virtual void InteractionBegin() {}
    virtual void OnPrepare() {}
    virtual void EffectBegin() {}
    // The blow lands. `isClipEvent`: the animation says so.
    virtual void Perform(bool isClipEvent);
    virtual void PerformEnd() { IsPerformed = true; }
    virtual void EffectEnd() {}
    virtual void InteractionEnd() {}
    // Whether another loop follows.
    virtual bool AdmitNextLoop();
    virtual void OnBreak() {}
    virtual void Reset() {}

    // The message to the target, with the power of this blow; empty when nothing is hit.
    virtual std::shared_ptr<interaction::BaseInteractionInfo> CastTarget(Ref<ITarget> target, Vector3 targetPosition);

protected:
    Ref<IInteractionModule> _interactionModule;          // who made it, and delivers its messages
};

}

#pragma once
#include "game/core/settings/ActorActionInfo.h"

namespace interaction { class BaseInteractionInfo; }

// What actors do to targets: one action at a time, in loops that animations pace.
namespace actors {

using core::ActorActionInfo;

class AnimatorController;
struct IInteractionModule;
struct ITarget;

// One thing that an actor does: a blow, a stroke of work, a meal. This base only lasts as long as its animation; derived classes say what it does.
class ActorAction
{
public:
    // Makes the message to whatever the action meets first on its way to the target. The message's Target is none when that is no target.
    using InteractionCast = std::shared_ptr<interaction::BaseInteractionInfo>(Ref<ITarget> target, Vector3 targetPosition, float distance, Ref<Component> source);
    static constexpr float CAST_DISTANCE_BONUS = 3.5f;   // metres that a blow reaches beyond its distance, since the target may have moved

    // An action that reaches every distance and does nothing.
    explicit ActorAction(Ref<IInteractionModule> interactionModule);
    ActorAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo);
    virtual ~ActorAction() = default;
    ActorAction(const ActorAction&) = delete;
    ActorAction& operator=(const ActorAction&) = delete;

    // Used in place of a missing action. All share this one.
    static const std::shared_ptr<ActorAction>& GetEmptyAction();
    static bool IsEmpty(const ActorAction& action) { return &action == GetEmptyAction().get(); }

    ActorActionInfo ActionInfo;
    // ---- set by the ActionController that runs it
    Ref<Component> Source;                               // who acts
    Ref<ITarget> Target;                                 // may be none
    Ref<actors::AnimatorController> AnimatorController;
    // ---- set by whoever made it; each may be none
    Handler<InteractionCast> InteractionCastCallback;
    Event<ActorAction&> OnPerformCallback;
    Handler<bool()> CanStartActionCallback, BreakCondition;
    Handler<ActorAction&> OnStartActionCallback, OnFinishActionCallback;
    // ---- its state
    bool IsLooping = false;                              // another loop follows each one, as long as AdmitNextLoop allows
    bool IsPerformed = false;                            // the blow of this loop has landed
    bool IsLoopFinished = true;                          // the animation of this loop has ended
    bool NeedLookAtTarget = true;

    void OnStart() { OnStartActionCallback(*this); }
    void OnFinish() { OnFinishActionCallback(*this); }

    virtual bool CanStartAction() const { return !CanStartActionCallback || CanStartActionCallback(); }
    // Whether the actor may follow a target that walks away. Stands ready: nothing in the game asks for it yet.
    virtual bool CanFollow() const { return true; }
    virtual int GetPower() const { return ActionInfo.GetPower(); }
    virtual float GetActionSpeed() const { return 1; }

    // Runs one loop. The operations below are called meanwhile, most of them by the animation.
    virtual Routine ActionCoroutine();
    virtual Routine WaitForFinished();
    virtual void InteractionBegin() {}
    virtual void OnPrepare() {}
    virtual void EffectBegin() {}
    // Called when the blow lands. `isClipEvent`: an event of the animation calls it, not the action itself.
    virtual void Perform(bool isClipEvent);
    virtual void PerformEnd() { IsPerformed = true; }
    virtual void EffectEnd() {}
    virtual void InteractionEnd() {}
    // Whether another loop follows.
    virtual bool AdmitNextLoop();
    virtual void OnBreak() {}
    virtual void Reset() {}

    // Makes the message of this blow, with its power. Empty without an InteractionCastCallback.
    virtual std::shared_ptr<interaction::BaseInteractionInfo> CastTarget(Ref<ITarget> target, Vector3 targetPosition);

protected:
    Ref<IInteractionModule> _interactionModule;          // the module that made it, and that delivers its messages
};

}

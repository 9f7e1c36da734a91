#pragma once
#include "game/Game.h"

namespace interaction { class BaseInteractionInfo; }

// Decides for an actor which targets it can act on, what it does to them, and whom its blows meet.
namespace actors {

class ActorAction;
class InteractionSocket;
struct ITarget;

struct IInteractionModule : Mortal
{
    virtual ~IInteractionModule() = default;
    virtual void OnUpdate() = 0;
    // The actor has begun or ended a loop of an action.
    virtual void OnActionBegin(ActorAction& action) = 0;
    virtual void OnActionEnd(ActorAction& action) = 0;
    // Hands a finished message to its target.
    virtual void OnInteract(interaction::BaseInteractionInfo& iInfo) = 0;
    virtual bool IsTargetCompatable(Ref<ITarget> target) const = 0;
    // A target for an actor without one; may be none.
    virtual Ref<ITarget> SuggestTarget() = 0;
    // The action for that target, ready to start; empty when there is nothing to do to it now.
    virtual std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) = 0;
    // Where an actor without a target should go; empty: it stays.
    virtual std::shared_ptr<InteractionSocket> GetSocket() = 0;
    // The actor goes back to its pool.
    virtual void Reset() = 0;
};

struct IInteractionModuleProvider
{
    virtual ~IInteractionModuleProvider() = default;
    virtual Ref<IInteractionModule> InteractionModule() const = 0;
};

}

#pragma once
#include "game/Game.h"

namespace interaction { class BaseInteractionInfo; }

// What decides for an actor: which targets it can act on, what it does to them, and whom its blows meet.
namespace actors {

class ActorAction;
class InteractionSocket;
struct ITarget;

struct IInteractionModule : Mortal
{
    virtual ~IInteractionModule() = default;
    virtual void OnUpdate() = 0;
    // Its actor starts and ends a loop of an action.
    virtual void OnActionBegin(ActorAction& action) = 0;
    virtual void OnActionEnd(ActorAction& action) = 0;
    // Hands a finished message to its target.
    virtual void OnInteract(interaction::BaseInteractionInfo& iInfo) = 0;
    virtual bool IsTargetCompatable(Ref<ITarget> target) const = 0;
    // For an actor that has none; may be none.
    virtual Ref<ITarget> SuggestTarget() = 0;
    // What to do to the target now; empty: nothing.
    virtual std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) = 0;
    // Where to go without a target; empty: nowhere.
    virtual std::shared_ptr<InteractionSocket> GetSocket() = 0;
    // Its actor goes back to its pool.
    virtual void Reset() = 0;
};

struct IInteractionModuleProvider
{
    virtual ~IInteractionModuleProvider() = default;
    virtual Ref<IInteractionModule> InteractionModule() const = 0;
};

}

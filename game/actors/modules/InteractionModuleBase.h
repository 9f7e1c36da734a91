#pragma once
#include "engine/physics/LayerMask.h"
#include "game/actors/actions/ActorAction.h"
#include "game/actors/modules/IInteractionModule.h"

namespace player { class ActorModelBase; }

namespace actors {

template<class T> class InteractionModuleBase;

// Makes the actions for one kind of target, T.
template<class T> struct IActorActionProvider
{
    virtual ~IActorActionProvider() = default;
    // Empty when nothing can be done to the target.
    virtual std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<T>& interactionModule, Ref<T> target) = 0;
    // From how many metres away the action can be done.
    virtual float GetActionDistance(InteractionModuleBase<T>& interactionModule, Ref<T> target) = 0;
};

// Hands the message to its target's controller, and gives the target back; none when the message has no target.
Ref<ITarget> Deliver(interaction::BaseInteractionInfo& iInfo);

// A module for one kind of target, T. The provider makes the actions; the module finds out what their blows meet.
template<class T> class InteractionModuleBase : public IInteractionModule
{
public:
    // Raised after each message with the target that got it; none when the blow met nobody.
    Event<Ref<ITarget>> OnTargetInteractEvent;

    // In this order: the actor's numbers (may be none), the object that acts, the layers that stop its blows, and the point where these start.
    InteractionModuleBase(Ref<player::ActorModelBase> actorModel, Ref<SceneObject> controllerTransform, LayerMask interactionLayerMask,
                          Ref<SceneObject> interactionPointTransform, std::shared_ptr<IActorActionProvider<T>> actionProvider)
        : _actorModel(actorModel), _controllerTransform(controllerTransform), _interactionLayerMask(interactionLayerMask),
          _interactionPointTransform(interactionPointTransform), _actionProvider(std::move(actionProvider)) {}

    std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) override
    {
        std::shared_ptr<ActorAction> action = _actionProvider->GetActorAction(*this, dynamic_cast<T*>(target.Get()));
        if (action)
            action->InteractionCastCallback = {this, &InteractionModuleBase::InteractionCast};
        return action;
    }
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override { OnTargetInteractEvent.Raise(Deliver(iInfo)); }
    std::shared_ptr<InteractionSocket> GetSocket() override { return nullptr; }
    Ref<ITarget> SuggestTarget() override { return nullptr; }
    void OnUpdate() override {}
    void Reset() override {}
    void OnActionBegin(ActorAction&) override {}
    void OnActionEnd(ActorAction&) override {}

protected:
    // Makes the message to whatever a blow meets first on its way to `targetPosition`.
    virtual std::shared_ptr<interaction::BaseInteractionInfo> InteractionCast(Ref<ITarget> target, Vector3 targetPosition, float maxDistance, Ref<Component> source) = 0;

    const Ref<player::ActorModelBase> _actorModel;
    const Ref<SceneObject> _controllerTransform;
    const LayerMask _interactionLayerMask;
    const Ref<SceneObject> _interactionPointTransform;
    const std::shared_ptr<IActorActionProvider<T>> _actionProvider;
};

}

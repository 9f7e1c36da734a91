#pragma once
#include "game/actors/modules/InteractionModuleBase.h"
#include "game/actors/targets/AutoWorkStageComponent.h"
#include "game/player/items/ItemKinds.h"

namespace player { class ItemAsset; struct IToolInspector; }

namespace actors {

struct IPropController;
struct IWorkTarget;

// Makes actions on what can be worked on.
struct IWorkActionProvider : IActorActionProvider<IWorkTarget>
{
    // Whether its actor can take that many of something.
    virtual bool CanWork(const player::ItemAsset& itemAsset, int count) const = 0;
};

// The thing says what is done to it; the tool for that comes into the hand, or nothing does.
class BaseWorkActionProvider : public IWorkActionProvider, public Mortal
{
public:
    using CanGeather = bool(const player::ItemAsset&, int);
    // The last one may be none: then there is always room.
    BaseWorkActionProvider(std::shared_ptr<IPropController> propController, Ref<player::IToolInspector> toolInspector, Handler<CanGeather> canGeatherCallback);

    bool CanWork(const player::ItemAsset& itemAsset, int count) const final;
    float GetActionDistance(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target) override;
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target) override;

private:
    void TakeTool(ActorAction& action);

    const std::shared_ptr<IPropController> _propController;
    const Ref<player::IToolInspector> _toolInspector;
    const Handler<CanGeather> _canGeatherCallback;
};

// Who has no room for what a thing gives is told so, and doesn't begin.
class MainPlayerWorkActionProvider : public BaseWorkActionProvider
{
public:
    using BaseWorkActionProvider::BaseWorkActionProvider;
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target) override;
};

// Lets an actor work: one thing at a time, which nobody else can work on meanwhile. What stands in the way of a stroke doesn't stop it.
class WorkInteractionModule : public InteractionModuleBase<IWorkTarget>
{
public:
    using ProblemType = AutoWorkStageComponent::ProblemType;

    WorkInteractionModule(Ref<player::ActorModelBase> actorModel, Ref<SceneObject> controllerTransform, LayerMask interactionLayerMask,
                          Ref<SceneObject> interactionPointTransform, Ref<player::IToolInspector> toolInspector, std::shared_ptr<IWorkActionProvider> actionProvider);

    bool IsTargetCompatable(Ref<ITarget> target) const override;
    void OnActionBegin(ActorAction& action) override;
    void OnActionEnd(ActorAction& action) override;
    // The nearest thing to gather, in places where that is known.
    Ref<ITarget> SuggestTarget() override;
    // Why the last search found nothing.
    ProblemType GetTargetProblem() const { return _autoWorkProblem; }
    bool TestToHaveCompatableTool(const IWorkTarget& target) const;

protected:
    std::shared_ptr<interaction::BaseInteractionInfo> InteractionCast(Ref<ITarget> target, Vector3 targetPosition, float maxDistance, Ref<Component> source) override;
    virtual bool CanGeatherResource(IWorkTarget& target);

private:
    // The gravest problem counts.
    void SetTargetProblem(ProblemType problem);

    const Ref<player::IToolInspector> _toolInspector;
    const std::shared_ptr<IWorkActionProvider> _workProvider;
    ProblemType _autoWorkProblem = ProblemType::None;
};

// Says that it was the player.
class PlayerWorkInteractionModule : public WorkInteractionModule
{
public:
    using WorkInteractionModule::WorkInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
};

}

#pragma once
#include "game/actors/modules/InteractionModuleBase.h"
#include "game/actors/targets/AutoWorkStageComponent.h"
#include "game/player/items/ItemKinds.h"

namespace player { class ItemAsset; struct IToolInspector; }

namespace actors {

struct IPropController;
struct IWorkTarget;

// Makes the actions for things that can be worked on.
struct IWorkActionProvider : IActorActionProvider<IWorkTarget>
{
    // Whether the actor has room for so many of that item.
    virtual bool CanWork(const player::ItemAsset& itemAsset, int count) const = 0;
};

// The thing that is worked on makes the action. When that starts, the actor takes the tool for it into his hand, or works with empty hands.
class BaseWorkActionProvider : public IWorkActionProvider, public Mortal
{
public:
    using CanGeather = bool(const player::ItemAsset&, int);
    // `canGeatherCallback` says whether there is room for an item; none: there always is.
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

// For the player: without room for what the thing gives the action doesn't start, and he is told why.
class MainPlayerWorkActionProvider : public BaseWorkActionProvider
{
public:
    using BaseWorkActionProvider::BaseWorkActionProvider;
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target) override;
};

// Lets an actor work on one thing at a time, which is locked for all others meanwhile. Unlike blows, strokes of work are not stopped by what stands between.
class WorkInteractionModule : public InteractionModuleBase<IWorkTarget>
{
public:
    using ProblemType = AutoWorkStageComponent::ProblemType;

    WorkInteractionModule(Ref<player::ActorModelBase> actorModel, Ref<SceneObject> controllerTransform, LayerMask interactionLayerMask,
                          Ref<SceneObject> interactionPointTransform, Ref<player::IToolInspector> toolInspector, std::shared_ptr<IWorkActionProvider> actionProvider);

    bool IsTargetCompatable(Ref<ITarget> target) const override;
    void OnActionBegin(ActorAction& action) override;
    void OnActionEnd(ActorAction& action) override;
    // The nearest thing to gather, in places with an AutoWorkStageComponent.
    Ref<ITarget> SuggestTarget() override;
    // Why the last search found nothing.
    ProblemType GetTargetProblem() const { return _autoWorkProblem; }
    bool TestToHaveCompatableTool(const IWorkTarget& target) const;

protected:
    std::shared_ptr<interaction::BaseInteractionInfo> InteractionCast(Ref<ITarget> target, Vector3 targetPosition, float maxDistance, Ref<Component> source) override;
    virtual bool CanGeatherResource(IWorkTarget& target);

private:
    // Keeps the gravest problem of a search.
    void SetTargetProblem(ProblemType problem);

    const Ref<player::IToolInspector> _toolInspector;
    const std::shared_ptr<IWorkActionProvider> _workProvider;
    ProblemType _autoWorkProblem = ProblemType::None;
};

// Adds to each message that it was the player who worked.
class PlayerWorkInteractionModule : public WorkInteractionModule
{
public:
    using WorkInteractionModule::WorkInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
};

}

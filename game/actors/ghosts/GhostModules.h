#pragma once
#include "game/actors/modules/CombatModules.h"
#include "game/actors/modules/WorkInteractionModule.h"

// What other raiders can do.
namespace actors {

class ContainerInteractionControllerBase;

enum class InteractionState { Normal, RunAway };

// Has a module for each state, and passes everything on to that of the present one.
class StateMachineInteractionModule final : public IInteractionModule
{
public:
    Event<InteractionState> OnStateChangedEvent;

    StateMachineInteractionModule(std::unique_ptr<IInteractionModule> normal, std::unique_ptr<IInteractionModule> runAway) : _states{std::move(normal), std::move(runAway)} {}
    InteractionState State() const { return _state; }
    void SetState(InteractionState value);

    bool IsTargetCompatable(Ref<ITarget> target) const override { return Now().IsTargetCompatable(target); }
    std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) override { return Now().GetCompatableAction(target); }
    std::shared_ptr<InteractionSocket> GetSocket() override { return Now().GetSocket(); }
    Ref<ITarget> SuggestTarget() override { return Now().SuggestTarget(); }
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override { Now().OnInteract(iInfo); }
    void OnUpdate() override { Now().OnUpdate(); }
    void OnActionBegin(ActorAction& action) override { Now().OnActionBegin(action); }
    void OnActionEnd(ActorAction& action) override { Now().OnActionEnd(action); }
    void Reset() override;

private:
    IInteractionModule& Now() const { return *_states[size_t(_state)]; }

    InteractionState _state = InteractionState::Normal;
    const std::array<std::unique_ptr<IInteractionModule>, 2> _states;
};

// For a raider who runs away: has no targets, only a way out.
class RunAwayInteractionModule final : public IInteractionModule
{
public:
    explicit RunAwayInteractionModule(Ref<SceneObject> controllerTransform) : _controllerTransform(controllerTransform) {}
    bool IsTargetCompatable(Ref<ITarget>) const override { return true; }
    std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget>) override { return nullptr; }
    // Beyond the border of the place, at a point that can be reached.
    std::shared_ptr<InteractionSocket> GetSocket() override;
    Ref<ITarget> SuggestTarget() override { return nullptr; }
    void OnInteract(interaction::BaseInteractionInfo&) override {}
    void OnUpdate() override {}
    void OnActionBegin(ActorAction&) override {}
    void OnActionEnd(ActorAction&) override {}
    void Reset() override {}

private:
    const Ref<SceneObject> _controllerTransform;
};

// Adds to each message that it was a raider who struck.
class FakePvPCombatInteractionModule : public CharacterCombatInteractionModule
{
public:
    using CharacterCombatInteractionModule::CharacterCombatInteractionModule;
    // Repeats blows while the foe is within reach; the base would ask the player's attack button.
    std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) override;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
};
class FakePVPCharacterWorkInteractionModule : public WorkInteractionModule
{
public:
    using WorkInteractionModule::WorkInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
    // No way leads to that target: never suggests it again.
    void GiveUp(ITarget& target) { givenUp.push_back(target); }

private:
    // False also for what somebody else works on.
    bool CanGeatherResource(IWorkTarget& target) override;
    std::vector<Ref<ITarget>> givenUp;
};

// Lets a raider look through chests, which takes him `lootAnimationTime` seconds.
class FakePVPWorkActionProvider : public BaseWorkActionProvider
{
public:
    FakePVPWorkActionProvider(std::shared_ptr<IPropController> propController, Ref<player::IToolInspector> toolInspector, Handler<CanGeather> canGeatherCallback, float lootAnimationTime)
        : BaseWorkActionProvider(std::move(propController), toolInspector, std::move(canGeatherCallback)), _lootAnimationTime(lootAnimationTime) {}
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target) override;

private:
    const float _lootAnimationTime;
};

// The chest, crate or body that this target belongs to; none for other targets.
Ref<ContainerInteractionControllerBase> ContainerOf(const Ref<ITarget>& target);

}

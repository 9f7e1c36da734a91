#pragma once
#include "game/actors/modules/CombatModules.h"
#include "game/actors/modules/WorkInteractionModule.h"

namespace interaction { class ContainerInteractionControllerBase; }

// What the other people on the way can do.
namespace quests {

enum class InteractionState { Normal, RunAway };

// Does what the module of its state does.
class StateMachineInteractionModule final : public actors::IInteractionModule
{
public:
    Event<InteractionState> OnStateChangedEvent;

    StateMachineInteractionModule(std::unique_ptr<IInteractionModule> normal, std::unique_ptr<IInteractionModule> runAway) : _states{std::move(normal), std::move(runAway)} {}
    InteractionState State() const { return _state; }
    void SetState(InteractionState value);

    bool IsTargetCompatable(Ref<actors::ITarget> target) const override { return Now().IsTargetCompatable(target); }
    std::shared_ptr<actors::ActorAction> GetCompatableAction(Ref<actors::ITarget> target) override { return Now().GetCompatableAction(target); }
    std::shared_ptr<actors::InteractionSocket> GetSocket() override { return Now().GetSocket(); }
    Ref<actors::ITarget> SuggestTarget() override { return Now().SuggestTarget(); }
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override { Now().OnInteract(iInfo); }
    void OnUpdate() override { Now().OnUpdate(); }
    void OnActionBegin(actors::ActorAction& action) override { Now().OnActionBegin(action); }
    void OnActionEnd(actors::ActorAction& action) override { Now().OnActionEnd(action); }
    void Reset() override;

private:
    IInteractionModule& Now() const { return *_states[size_t(_state)]; }

    InteractionState _state = InteractionState::Normal;
    const std::array<std::unique_ptr<IInteractionModule>, 2> _states;
};

// Nothing but a way out.
class RunAwayInteractionModule final : public actors::IInteractionModule
{
public:
    explicit RunAwayInteractionModule(Ref<SceneObject> controllerTransform) : _controllerTransform(controllerTransform) {}
    bool IsTargetCompatable(Ref<actors::ITarget>) const override { return true; }
    std::shared_ptr<actors::ActorAction> GetCompatableAction(Ref<actors::ITarget>) override { return nullptr; }
    // Through the wall round the place, where one can get there.
    std::shared_ptr<actors::InteractionSocket> GetSocket() override;
    Ref<actors::ITarget> SuggestTarget() override { return nullptr; }
    void OnInteract(interaction::BaseInteractionInfo&) override {}
    void OnUpdate() override {}
    void OnActionBegin(actors::ActorAction&) override {}
    void OnActionEnd(actors::ActorAction&) override {}
    void Reset() override {}

private:
    const Ref<SceneObject> _controllerTransform;
};

// Says that it was one of them.
class FakePvPCombatInteractionModule : public actors::CharacterCombatInteractionModule
{
public:
    using CharacterCombatInteractionModule::CharacterCombatInteractionModule;
    // Strikes on while the foe is within reach, whatever the player's buttons say.
    std::shared_ptr<actors::ActorAction> GetCompatableAction(Ref<actors::ITarget> target) override;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
};
class FakePVPCharacterWorkInteractionModule : public actors::WorkInteractionModule
{
public:
    using WorkInteractionModule::WorkInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
    // There is no way to it: it isn't suggested again.
    void GiveUp(actors::ITarget& target) { givenUp.push_back(target); }

private:
    // What somebody else works on is his.
    bool CanGeatherResource(actors::IWorkTarget& target) override;
    std::vector<Ref<actors::ITarget>> givenUp;
};

// Looks through a chest for as long as that one takes.
class FakePVPWorkActionProvider : public actors::BaseWorkActionProvider
{
public:
    FakePVPWorkActionProvider(std::shared_ptr<actors::IPropController> propController, Ref<player::IToolInspector> toolInspector, Handler<CanGeather> canGeatherCallback, float lootAnimationTime)
        : BaseWorkActionProvider(std::move(propController), toolInspector, std::move(canGeatherCallback)), _lootAnimationTime(lootAnimationTime) {}
    std::shared_ptr<actors::ActorAction> GetActorAction(actors::InteractionModuleBase<actors::IWorkTarget>& interactionModule, Ref<actors::IWorkTarget> target) override;

private:
    const float _lootAnimationTime;
};

// The chest, crate or body that somebody works on; none when it is something else.
Ref<interaction::ContainerInteractionControllerBase> ContainerOf(const Ref<actors::ITarget>& target);

}

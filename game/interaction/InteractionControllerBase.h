#pragma once
#include "game/interaction/IInteractionController.h"

namespace interaction {

class InteractionBehaviour;

// Takes the messages to its thing, and tells the handlers beside it, in their order. It has a model while the thing is out of its pool.
class InteractionControllerBase : public Component, public IInteractionController, public core::IPoolable, public IWatchdogable
{
public:
    const interaction::ModelContainer& ModelContainer() const override { return _model; }
    virtual void SetModelContainer(const interaction::ModelContainer& value) { _model = value; }
    void AddModel(const interaction::ModelContainer& model) override { SetModelContainer(model); }
    void RemoveModel() override { SetModelContainer(nullptr); }

    std::string Description() const override;
    void UpdateDescription(const std::string& newDescription) override;
    void Interact(BaseInteractionInfo& info) override;
    void OnBeginInteract() override {}
    void OnEndInteract() override {}
    std::string GetSoundEventId() const override { return _soundEventId; }

protected:
    void Created() override;
    void OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer& model);

private:
    std::string _soundEventId;
    std::vector<Ref<IOnAfterInteractHandler>> _onAfterInteractHandlers;
    interaction::ModelContainer _model;
};

// Something to work on: to gather from, to open, to craft at. It may have a behaviour beside it, and quests hear of each stroke.
class WorkInteractionControllerBase : public InteractionControllerBase
{
public:
    void Interact(BaseInteractionInfo& info) override;
    void OnBeginInteract() override;
    void OnEndInteract() override;
    void OnPush() override;

protected:
    void Created() override;
    // None when nothing is seen of the work.
    const Ref<interaction::InteractionBehaviour>& InteractionBehaviour() const { return _interactionBehaviour; }

private:
    Ref<interaction::InteractionBehaviour> _interactionBehaviour;
};

// Something of that kind that can be damaged, too. What that does to it is up to the damage handler and the death handler beside it.
template<class Kind> class Damageable : public Kind, public IDamageableInteractionController
{
public:
    // Until it is dead.
    bool IsSelectable() const override;
    IDamageableInteractionModelElement* DamageableElement() const override;
    void OnDead(BaseInteractionInfo& info) override;

protected:
    void Created() override;
    const Ref<IDamageHandler>& DamageHandler() const { return _damageHandler; }
    // It may die of it. False when it has died before.
    bool Suffer(BaseInteractionInfo& info, const interaction::ModelContainer& model);

private:
    Ref<IDamageHandler> _damageHandler;
    Ref<IDeathHandler> _deathHandler;
};
class DamageableWorkController : public Damageable<WorkInteractionControllerBase> {};

// The dead take no messages.
class DamageableInteractionControllerBase : public Damageable<InteractionControllerBase>
{
public:
    // Each time its health is set, also to what it was: the value before, the value, its maximum, and its share of that.
    Event<int, int, int, float> OnInteractableValueChangedEvent;
    // Each time its health is set and it is dead.
    Event<> OnDeadEvent;
    void InvokeDeadEvent() { OnDeadEvent.Raise(); }

    void SetModelContainer(const interaction::ModelContainer& value) override;
    void Interact(BaseInteractionInfo& info) override;

protected:
    virtual void Health_OnValueChangedEvent(int previous, int current, int max, float normalized);
};

}

#pragma once
#include "game/interaction/IInteractionController.h"

namespace interaction {

class InteractionBehaviour;

// Base of all controllers: passes messages on to the IOnAfterInteractHandlers beside it, in their order.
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

// For things to work on: to gather from, to open, to craft at. Tasks hear of each stroke. An InteractionBehaviour beside it shows the work.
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

// Adds to a kind of controller that its thing can be damaged. What a blow does is up to the IDamageHandler and the IDeathHandler beside it.
template<class Kind> class Damageable : public Kind, public IDamageableInteractionController
{
public:
    // True until the thing is dead.
    bool IsSelectable() const override;
    IDamageableInteractionModelElement* DamageableElement() const override;
    void OnDead(BaseInteractionInfo& info) override;

protected:
    void Created() override;
    const Ref<IDamageHandler>& DamageHandler() const { return _damageHandler; }
    // Lets the message do its harm, and the thing die of it. False when it was dead before.
    bool Suffer(BaseInteractionInfo& info, const interaction::ModelContainer& model);

private:
    Ref<IDamageHandler> _damageHandler;
    Ref<IDeathHandler> _deathHandler;
};
class DamageableWorkController : public Damageable<WorkInteractionControllerBase> {};

// For what can be damaged, but not worked on. Ignores all messages when it is dead.
class DamageableInteractionControllerBase : public Damageable<InteractionControllerBase>
{
public:
    // Raised each time the health is set, also to the same value: the value before, the value, its maximum, and its share of that.
    Event<int, int, int, float> OnInteractableValueChangedEvent;
    // Raised each time the health is set while it is dead.
    Event<> OnDeadEvent;
    void InvokeDeadEvent() { OnDeadEvent.Raise(); }

    void SetModelContainer(const interaction::ModelContainer& value) override;
    void Interact(BaseInteractionInfo& info) override;

protected:
    virtual void Health_OnValueChangedEvent(int previous, int current, int max, float normalized);
};

}

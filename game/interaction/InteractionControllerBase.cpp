/*
 * Takes a message through a thing: first the harm and perhaps the death, then OnInteractEvent,
 * then the handlers beside it, and for things to work on the quest trigger last. Listeners thus
 * read results, not intentions. DamageableInteractionControllerBase does the harm in its own
 * Interact; Damageable only offers Suffer, which a work controller has to call itself. The model
 * may go away at any of these steps, so it is passed on as a copy.
 */
#include "game/interaction/InteractionControllerBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/QuestTrigger.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/languages/Localization.h"

namespace interaction {

COMPONENT(InteractionControllerBase, _soundEventId)

// ---- all things
void InteractionControllerBase::Created() { _onAfterInteractHandlers = Object().GetAll<IOnAfterInteractHandler>(); }

std::string InteractionControllerBase::Description() const { return _model ? ui::Localization::Get(_model->NameLocalizationKey()) : ""; }
void InteractionControllerBase::UpdateDescription(const std::string& newDescription)
{
    if (_model)
        _model->UpdateLocalizationKey(newDescription);
}

void InteractionControllerBase::Interact(BaseInteractionInfo& info)
{
    OnInteractEvent.Raise(info);
    // The copy is made after the event, so it is empty if a listener has taken the model away.
    // From then on all handlers get the same one.
    OnAfterInteract(info, interaction::ModelContainer(ModelContainer()));
}
void InteractionControllerBase::OnAfterInteract(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    for (const Ref<IOnAfterInteractHandler>& handler : _onAfterInteractHandlers)
        handler->OnAfterInteract(info, model);
}

// ---- things to work on
void WorkInteractionControllerBase::Created()
{
    InteractionControllerBase::Created();
    _interactionBehaviour = Object().Get<interaction::InteractionBehaviour>();
}
void WorkInteractionControllerBase::Interact(BaseInteractionInfo& info)
{
    InteractionControllerBase::Interact(info);
    // Info points to the caller's own message, so a listener mustn't keep it.
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::GameObjectInteract, {.Info = &info});
}
void WorkInteractionControllerBase::OnBeginInteract()
{
    if (_interactionBehaviour)
        _interactionBehaviour->OnInteractionStart();
}
void WorkInteractionControllerBase::OnEndInteract()
{
    if (_interactionBehaviour)
        _interactionBehaviour->OnInteractionFinish();
}
void WorkInteractionControllerBase::OnPush()
{
    if (_interactionBehaviour)
        _interactionBehaviour->OnReset();
    InteractionControllerBase::OnPush();
}

// ---- things that can be damaged
template<class Kind> void Damageable<Kind>::Created()
{
    Kind::Created();
    _damageHandler = this->Object().template Get<IDamageHandler>();
    _deathHandler = this->Object().template Get<IDeathHandler>();
}
template<class Kind> IDamageableInteractionModelElement* Damageable<Kind>::DamageableElement() const
{
    return this->ModelContainer() ? this->ModelContainer()->template GetElement<IDamageableInteractionModelElement>() : nullptr;
}
template<class Kind> bool Damageable<Kind>::IsSelectable() const
{
    auto* element = DamageableElement();
    return element && !element->IsDead();
}
template<class Kind> void Damageable<Kind>::OnDead(BaseInteractionInfo& info)
{
    interaction::ModelContainer model = this->ModelContainer(); // keeps the model until the end, also when the thing goes back to its pool meanwhile
    _deathHandler->OnDeath(info, model);
}
template<class Kind> bool Damageable<Kind>::Suffer(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    // The element belongs to the model and is used again after the damage. The caller must
    // therefore pass its own copy of the current model, which keeps the element alive if the thing
    // is pooled meanwhile.
    auto* element = DamageableElement();
    if (!element || element->IsDead())
        return false;
    _damageHandler->Damage(info, model);
    // It was alive above, so OnDead is called by the killing blow and not by later ones. That blow
    // returns true as well, and its effects are still shown.
    if (element->IsDead())
        OnDead(info);
    return true;
}
// The bodies of the template are in this file, so another Kind needs its own line here, or it
// won't link.
template class Damageable<InteractionControllerBase>;
template class Damageable<WorkInteractionControllerBase>;

void DamageableInteractionControllerBase::SetModelContainer(const interaction::ModelContainer& value)
{
    // The same model again would only drop the listener and add it anew.
    if (value == ModelContainer())
        return;
    // DamageableElement() reads the current model: the old one has to be left before the base
    // stores the new one, and the new one joined after. With an empty value only the first half
    // happens.
    if (auto* element = DamageableElement())
        element->Health().OnValueChangedEvent.Remove(this, &DamageableInteractionControllerBase::Health_OnValueChangedEvent);
    InteractionControllerBase::SetModelContainer(value);
    if (auto* element = DamageableElement())
        element->Health().OnValueChangedEvent.Add(this, &DamageableInteractionControllerBase::Health_OnValueChangedEvent);
}
void DamageableInteractionControllerBase::Health_OnValueChangedEvent(int previous, int current, int max, float normalized)
{
    OnInteractableValueChangedEvent.Raise(previous, current, max, normalized);
    // The element is asked for after the event, since a listener may have removed the model.
    if (auto* element = DamageableElement(); element && element->IsDead())
        OnDeadEvent.Raise();
}

void DamageableInteractionControllerBase::Interact(BaseInteractionInfo& info)
{
    if (Suffer(info, interaction::ModelContainer(ModelContainer()))) // keeps the model until the end, also when the thing goes back to its pool meanwhile
        InteractionControllerBase::Interact(info);
}

}

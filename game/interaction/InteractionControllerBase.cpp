#include "game/interaction/InteractionControllerBase.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsProxy.h"
#include "game/ui/languages/Localization.h"

namespace interaction {

COMPONENT(InteractionControllerBase, _soundEventId)

// ---- anything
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
    OnAfterInteract(info, save::ModelContainer(ModelContainer()));
}
void InteractionControllerBase::OnAfterInteract(BaseInteractionInfo& info, const save::ModelContainer& model)
{
    for (const Ref<IOnAfterInteractHandler>& handler : _onAfterInteractHandlers)
        handler->OnAfterInteract(info, model);
}

// ---- what can be damaged
void DamageableInteractionControllerBase::Created()
{
    InteractionControllerBase::Created();
    _damageHandler = Object().Get<IDamageHandler>();
    _deathHandler = Object().Get<IDeathHandler>();
}

IDamageableInteractionModelElement* DamageableInteractionControllerBase::DamageableElement() const
{
    return ModelContainer() ? ModelContainer()->GetElement<IDamageableInteractionModelElement>() : nullptr;
}
bool DamageableInteractionControllerBase::IsSelectable() const
{
    auto* element = DamageableElement();
    return element && !element->IsDead();
}
void DamageableInteractionControllerBase::SetModelContainer(const save::ModelContainer& value)
{
    if (value == ModelContainer())
        return;
    if (auto* element = DamageableElement())
        element->Health().OnValueChangedEvent.Remove(this, &DamageableInteractionControllerBase::Health_OnValueChangedEvent);
    InteractionControllerBase::SetModelContainer(value);
    if (auto* element = DamageableElement())
        element->Health().OnValueChangedEvent.Add(this, &DamageableInteractionControllerBase::Health_OnValueChangedEvent);
}
void DamageableInteractionControllerBase::Health_OnValueChangedEvent(int previous, int current, int max, float normalized)
{
    OnInteractableValueChangedEvent.Raise(previous, current, max, normalized);
    if (auto* element = DamageableElement(); element && element->IsDead())
        OnDeadEvent.Raise();
}

void DamageableInteractionControllerBase::Interact(BaseInteractionInfo& info)
{
    save::ModelContainer model = ModelContainer(); // it lasts until the end, also when the thing goes back to its pool meanwhile
    auto* element = DamageableElement();
    if (!element || element->IsDead())
        return;
    _damageHandler->Damage(info, model);
    if (element->IsDead())
        OnDead(info);
    InteractionControllerBase::Interact(info);
}
void DamageableInteractionControllerBase::OnDead(BaseInteractionInfo& info)
{
    save::ModelContainer model = ModelContainer();
    _deathHandler->OnDeath(info, model);
}

// ---- what can be worked on
void WorkInteractionControllerBase::Created()
{
    InteractionControllerBase::Created();
    _interactionBehaviour = Object().Get<interaction::InteractionBehaviour>();
}
void WorkInteractionControllerBase::Interact(BaseInteractionInfo& info)
{
    InteractionControllerBase::Interact(info);
    if (const auto& quests = core::Game().Quests)
        quests->PostQuestTrigger(quests::QuestTriggerType::GameObjectInteract, {.Info = &info});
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

}

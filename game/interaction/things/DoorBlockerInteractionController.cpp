/*
 * Wears down a door's boards stroke by stroke. OnPop puts a new damageable element into the model
 * and OnPush drops the model, so damage lasts for one stay outside the pool. In between, Interact
 * hands the stroke to the damage handler, and when the element is then dead, OnDead informs the
 * death handler and the behaviour.
 */
#include "game/interaction/things/DoorBlockerInteractionController.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"

namespace interaction {

COMPONENT(DoorBlockerInteractionController, _hitCount)
COMPONENT(NPCInteractionController)

void DoorBlockerInteractionController::Created()
{
    WorkInteractionControllerBase::Created();
    _damageHandeler = Object().Get<IDamageHandler>();
    _deathHandeler = Object().Get<IDeathHandler>();
}
void DoorBlockerInteractionController::OnPop(core::PoolableObject& po)
{
    WorkInteractionControllerBase::OnPop(po);
    // A watchdog client may already have given a model, as AddModel comes before OnPop. That
    // container is kept and gets the element too.
    if (!ModelContainer())
        SetModelContainer(std::make_shared<InteractionModelContainerBase>());
    ModelContainer()->AddElement(std::make_shared<DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(_hitCount)));
}
void DoorBlockerInteractionController::OnPush()
{
    WorkInteractionControllerBase::OnPush();
    RemoveModel();
}

IDamageableInteractionModelElement* DoorBlockerInteractionController::DamageableElement() const
{
    return ModelContainer() ? ModelContainer()->GetElement<IDamageableInteractionModelElement>() : nullptr;
}
bool DoorBlockerInteractionController::IsSelectable() const
{
    auto* element = DamageableElement();
    return element && !element->IsDead();
}
void DoorBlockerInteractionController::Interact(BaseInteractionInfo& info)
{
    if (auto* element = DamageableElement())
    {
        // `element` is a plain pointer into the model. If a handler sends the object back to its
        // pool, OnPush drops the model, and this copy keeps the element alive for IsDead below.
        save::ModelContainer model = ModelContainer();   // it lasts until the end
        if (_damageHandeler)
            _damageHandeler->Damage(info, model);
        if (SoundInfoElement sound; info.TryGetElement(sound))
        {
            // `sound` is a local copy, so the changed one has to be put back into `info`.
            sound.SoundEventPostfix = GetSoundEventId();
            info.AddElement(sound);
        }
        if (element->IsDead())
            OnDead(info);
    }
    WorkInteractionControllerBase::Interact(info);
}
void DoorBlockerInteractionController::OnDead(BaseInteractionInfo& info)
{
    save::ModelContainer model = ModelContainer();
    _deathHandeler->OnDeath(info, model);
    if (InteractionBehaviour())
        InteractionBehaviour()->OnDead();
}

}

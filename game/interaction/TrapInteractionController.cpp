/*
 * Passes each interaction with a living trap to the damage handler and, once its health is gone,
 * to the death handler; Created must have fetched both from the trap's object before.
 */
#include "game/interaction/TrapInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"

namespace interaction {

COMPONENT(TrapInteractionController)

void MantrapInteractionModelElement::SetIsAffected(bool value)
{
    // The exchange yields the old value, so setting the same state twice raises the event only
    // once.
    if (std::exchange(isAffected, value) != value)
        OnElementChangedEvent.Raise(*this);
}

void TrapInteractionController::Created()
{
    WorkInteractionControllerBase::Created();
    _damageHandler = Object().Get<IDamageHandler>();
    _deathHandler = Object().Get<IDeathHandler>();
}
IDamageableInteractionModelElement* TrapInteractionController::DamageableElement() const
{
    return ModelContainer() ? ModelContainer()->GetElement<IDamageableInteractionModelElement>() : nullptr;
}
void TrapInteractionController::Interact(BaseInteractionInfo& info)
{
    save::ModelContainer model = ModelContainer(); // it lasts until the end, also when the trap is taken up meanwhile
    auto* element = DamageableElement();
    if (!element || element->IsDead())
        return;
    _damageHandler->Damage(info, model);
    // Asked again after the damage: since a dead trap was turned away above, this stroke is the
    // one that killed it.
    if (element->IsDead())
        OnDead(info);
    if (info.HasElement<TrapInteractionInfoElement>())
        OnAfterInteract(info, model);
}
void TrapInteractionController::OnDead(BaseInteractionInfo& info)
{
    save::ModelContainer model = ModelContainer();
    _deathHandler->OnDeath(info, model);
}

}

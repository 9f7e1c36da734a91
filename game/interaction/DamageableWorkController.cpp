/*
 * Joins work and damage on one object. The handlers are looked up once at creation, the health is
 * read from the current model, and death is passed on to the death handler.
 */
#include "game/interaction/DamageableWorkController.h"
#include "game/interaction/InteractionModelContainerBase.h"

namespace interaction {

void DamageableWorkController::Created()
{
    WorkInteractionControllerBase::Created();
    _damageHandler = Object().Get<IDamageHandler>();
    _deathHandler = Object().Get<IDeathHandler>();
}
IDamageableInteractionModelElement* DamageableWorkController::DamageableElement() const
{
    // Null while there is no model, or when the model has no health; such a thing cannot be
    // selected either.
    return ModelContainer() ? ModelContainer()->GetElement<IDamageableInteractionModelElement>() : nullptr;
}
bool DamageableWorkController::IsSelectable() const
{
    auto* element = DamageableElement();
    return element && !element->IsDead();
}
void DamageableWorkController::OnDead(BaseInteractionInfo& info)
{
    save::ModelContainer model = ModelContainer();       // it lasts until the end, also when the thing goes back to its pool meanwhile
    // The object needs a death handler beside this component, since it is called without a check.
    _deathHandler->OnDeath(info, model);
}

}

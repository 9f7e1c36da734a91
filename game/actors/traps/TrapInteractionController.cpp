/*
 * Passes messages to a trap on to its damage handling, and announces changes of the jaws' state.
 */
#include "game/actors/traps/TrapInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"

namespace actors {

using interaction::BaseInteractionInfo;
using interaction::TrapInteractionInfoElement;

COMPONENT(TrapInteractionController)

void MantrapInteractionModelElement::SetIsAffected(bool value)
{
    // Setting the same value again raises no event.
    if (std::exchange(isAffected, value) != value)
        OnElementChangedEvent.Raise(*this);
}

void TrapInteractionController::Interact(BaseInteractionInfo& info)
{
    interaction::ModelContainer model = ModelContainer(); // keeps the model until the end, also when the trap is taken up meanwhile
    // The element is looked for after Suffer, so one added on the way counts too.
    if (Suffer(info, model) && info.HasElement<TrapInteractionInfoElement>())
        OnAfterInteract(info, model);
}

}

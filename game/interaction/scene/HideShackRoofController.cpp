/*
 * Shows a placed object while actors are inside the trigger and hides it again after the last has
 * left. Entering and leaving keep the list of colliders, and both go through ShowInside, which
 * acts only on a change.
 */
#include "game/interaction/scene/HideShackRoofController.h"
#include "engine/physics/Collider.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/scene/ConctructionDoorControll.h"

namespace interaction {

COMPONENT(HideShackRoofController, _interactionBehaviour)

void HideShackRoofController::OnPrefabPlaced(SceneObject& placedObject)
{
    _assotiatedGameObject = placedObject;
    placedObject.SetActive(false);
}
// Noises, animals behind the wall and the dead lie under no roof.
void HideShackRoofController::TriggerEnter(Collider& who)
{
    if (!who.Object().Get<ActorControllerProvider>())
        return;
    // Colliders are listed, not actors, so one with two of them is inside until both have left.
    inside.push_back(who);
    // Coming back within the wait cancels the hiding.
    closing.Stop();
    ShowInside(true);
}
void HideShackRoofController::TriggerExit(Collider& who)
{
    // Those that TriggerEnter turned away aren't in the list and change nothing here.
    if (std::erase(inside, Ref<Collider>(who)) == 0 || !inside.empty())
        return;
    // An object that is inactive or leaving can't see the wait through, so it hides at once.
    if (Object().IsActive() && !Object().IsLeaving())
        closing = Start(Close());
    else
        ShowInside(false);
}
// Whoever stands in the door may come back at once.
Routine HideShackRoofController::Close()
{
    co_await Seconds(0.5f);
    ShowInside(false);
}
void HideShackRoofController::ShowInside(bool value)
{
    if (std::exchange(isShown, value) == value)
        return;
    if (_interactionBehaviour)
        value ? _interactionBehaviour->OnInteractionStart() : _interactionBehaviour->OnInteractionFinish();
    if (_assotiatedGameObject)
        _assotiatedGameObject->SetActive(value);
}

}

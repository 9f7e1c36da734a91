/*
 * Keeps a list of the actors' colliders inside the trigger. The first to come opens the view and
 * the last to leave closes it, and ShowInside switches the roof and the placed object together.
 */
#include "game/places/scene/HideShackRoofController.h"
#include "engine/physics/Collider.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/things/ConctructionDoorControll.h"

namespace places {

COMPONENT(HideShackRoofController, _interactionBehaviour)

void HideShackRoofController::OnPrefabPlaced(SceneObject& placedObject)
{
    _assotiatedGameObject = placedObject;
    placedObject.SetActive(false);
}
// Only people count: not noises, bodies, or animals behind the wall.
void HideShackRoofController::TriggerEnter(Collider& who)
{
    if (!who.Object().Get<things::ActorControllerProvider>())
        return;
    if (inside.empty())
        ShowInside(true);
    inside.push_back(who);
}
void HideShackRoofController::TriggerExit(Collider& who)
{
    // A collider that was never listed erases nothing, so an ignored one that leaves can't close
    // the roof over an empty list.
    if (std::erase(inside, Ref<Collider>(who)) > 0 && inside.empty())
        ShowInside(false);
}
void HideShackRoofController::ShowInside(bool value)
{
    // Either part may be missing; the other is still switched.
    if (_interactionBehaviour)
        value ? _interactionBehaviour->OnInteractionStart() : _interactionBehaviour->OnInteractionFinish();
    if (_assotiatedGameObject)
        _assotiatedGameObject->SetActive(value);
}

}

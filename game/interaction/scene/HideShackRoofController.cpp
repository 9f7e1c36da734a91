#include "game/interaction/scene/HideShackRoofController.h"
#include "game/interaction/InteractionBehaviour.h"

namespace interaction {

COMPONENT(HideShackRoofController, _interactionBehaviour)

void HideShackRoofController::OnPrefabPlaced(SceneObject& placedObject)
{
    _assotiatedGameObject = placedObject;
    placedObject.SetActive(false);
}
void HideShackRoofController::TriggerEnter(Collider&)
{
    if (_objectsCounter++ == 0)
        ShowInside(true);
}
void HideShackRoofController::TriggerExit(Collider&)
{
    if (--_objectsCounter == 0)
        ShowInside(false);
}
void HideShackRoofController::ShowInside(bool value)
{
    if (_interactionBehaviour)
        value ? _interactionBehaviour->OnInteractionStart() : _interactionBehaviour->OnInteractionFinish();
    if (_assotiatedGameObject)
        _assotiatedGameObject->SetActive(value);
}

}

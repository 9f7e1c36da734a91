#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/places/placing/PrefabPlacer.h"

namespace interaction { class InteractionBehaviour; }

namespace places {

// Takes the roof off a shack while somebody is in it, and shows what lies there.
class HideShackRoofController : public Component, public ITriggerListener, public IPlacePrefabListener
{
public:
    void OnPrefabPlaced(SceneObject& placedObject) override;

private:
    void TriggerEnter(Collider&) override;
    void TriggerExit(Collider&) override;
    void ShowInside(bool value);

    Ref<interaction::InteractionBehaviour> _interactionBehaviour; // the roof's
    Ref<SceneObject> _assotiatedGameObject;              // what lies in the shack; may be none
    std::vector<Ref<Collider>> inside;                   // who is in it
};

}

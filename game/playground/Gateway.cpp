/*
 * Checks the distance to the Stroller at each update and, once he is near, replaces the whole
 * scene by another.
 */
#include "game/playground/Gateway.h"
#include "engine/object/Scenes.h"
#include "game/playground/Clearing.h"

namespace playground {

void Gateway::Update()
{
    Ref<Stroller> stroller = Find<Stroller>();
    if (isTaken || !stroller || Distance(stroller->Object().Position(), Object().Position()) > _near)
        return;
    // Set first, so that a further update before the object is gone doesn't load the scene again.
    isTaken = true;
    SceneObject* here = &Object();
    // Climbs to the topmost object, so everything beside the gateway goes too.
    while (here->Parent())
        here = here->Parent();
    Destroy(*here);
    LoadScene(_scene);
}

COMPONENT(Gateway, _scene, _near)

}

/*
 * Turns its object the way the main camera faces at each LateUpdate, using the camera found when
 * it was last enabled.
 */
#include "game/world/land/CameraBillboard.h"
#include "engine/picture/Camera.h"
#include "game/core/CurrentGame.h"

namespace world {

COMPONENT(CameraBillboard)

void CameraBillboard::Enabled()
{
    Ref<Camera> camera = core::Game().MainCamera();
    _cameraTransform = camera ? &camera.Object() : nullptr;
}
void CameraBillboard::LateUpdate()
{
    if (_cameraTransform)
        Object().SetRotation(_cameraTransform->Rotation());
}

}

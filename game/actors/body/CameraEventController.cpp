/*
 * Swaps the place's main light, if there is one, for LightCurrentCamera before culling, and back
 * after rendering.
 */
#include "game/actors/body/CameraEventController.h"
#include "engine/picture/Light.h"
#include "game/core/CurrentGame.h"

namespace actors {

COMPONENT(CameraEventController, LightCurrentCamera)

void CameraEventController::Swap(bool isOwn)
{
    if (Ref<Sun> light = core::Game().MainLight)
        light->SetEnabled(!isOwn);
    LightCurrentCamera->SetEnabled(isOwn);
}

}

/*
 * Makes this camera known to the game as its camera controller and its main camera, and names the
 * current player as what it follows.
 */
#include "game/actors/CameraFollowController.h"
#include "engine/picture/Camera.h"
#include "game/core/GameEngine.h"
#include "game/player/PlayerController.h"

namespace actors {

COMPONENT(CameraFollowController)

void CameraFollowController::Created() { core::GameEngine::Instance()->Dependency().SelfRegisterCameraController(this); }
void CameraFollowController::Enabled()
{
    core::GameEngine::Instance()->SelfRegisterMainCamera(Object().Get<Camera>());
    FollowingCamera::Enabled();
}
void CameraFollowController::Destroyed()
{
    if (!core::GameEngine::IsApplicationQuitting())
        core::GameEngine::Instance()->Dependency().SelfRegisterCameraController(nullptr);
}
Ref<SceneObject> CameraFollowController::Target() const
{
    // Asked anew on each call, so a change of the current player needs no registration here; null
    // while there is none.
    Ref<player::PlayerController> player = player::PlayerController::Current();
    return player ? &player.Object() : nullptr;
}

}

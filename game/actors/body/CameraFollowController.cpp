#include "game/actors/body/CameraFollowController.h"
#include "engine/picture/Camera.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerController.h"

namespace actors {

COMPONENT(CameraFollowController)

void CameraFollowController::Created() { core::Game().SelfRegisterCameraController(this); }
void CameraFollowController::Enabled()
{
    core::Game().SelfRegisterMainCamera(Object().Get<Camera>());
    FollowingCamera::Enabled();
}
void CameraFollowController::Destroyed()
{
    if (!core::CurrentGame::IsApplicationQuitting())
        core::Game().SelfRegisterCameraController(nullptr);
}
Ref<SceneObject> CameraFollowController::Target() const
{
    Ref<player::PlayerController> player = player::PlayerController::Current();
    return player ? &player.Object() : nullptr;
}

}

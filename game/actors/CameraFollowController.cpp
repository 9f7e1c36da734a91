#include "game/actors/CameraFollowController.h"
#include "engine/picture/Camera.h"
#include "game/core/GameEngine.h"
#include "game/player/PlayerController.h"

namespace actors {

COMPONENT(CameraFollowController, _distance, _down, _turn, _aim)

void CameraFollowController::Created() { core::GameEngine::Instance()->Dependency().SelfRegisterCameraController(this); }
void CameraFollowController::Enabled()
{
    core::GameEngine::Instance()->SelfRegisterMainCamera(Object().Get<Camera>());
    Warp();
}
void CameraFollowController::Destroyed()
{
    if (!core::GameEngine::IsApplicationQuitting())
        core::GameEngine::Instance()->Dependency().SelfRegisterCameraController(nullptr);
}

Vector3 CameraFollowController::Aim() const
{
    Ref<player::PlayerController> player = player::PlayerController::Current();
    return player ? player.Object().Position() : place;
}
void CameraFollowController::Warp()
{
    place = Aim();
    Look();
}
void CameraFollowController::LateUpdate()
{
    place = Lerp(place, Aim(), 1 - std::exp(-6 * DeltaTime()));
    Look();
}
void CameraFollowController::Look()
{
    Quaternion turn = Rotation(_down, _turn, 0);
    Vector3 eye = place + _aim - turn * Vector3{0, 0, _distance};
    if (Object().Position() == eye && Object().Rotation() == turn)
        return;
    Object().SetRotation(turn);
    Object().SetPosition(eye);
}

}

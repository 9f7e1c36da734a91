#include "game/actors/body/FollowingCamera.h"

namespace actors {

COMPONENT(FollowingCamera, _target, _distance, _down, _turn, _aim)

void FollowingCamera::Warp() { Follow(1); }
void FollowingCamera::LateUpdate() { Follow(1 - std::exp(-6 * DeltaTime())); }
void FollowingCamera::Follow(float share)
{
    if (_target)
        place = Lerp(place, Place(), share);
    Quaternion turn = Rotation(_down, _turn, 0);
    Vector3 eye = place + _aim - turn * Vector3{0, 0, _distance};
    if (Object().Position() == eye && Object().Rotation() == turn)
        return;
    Object().SetRotation(turn);
    Object().SetPosition(eye);
}

}

/*
 * Eases a point towards Place() and sets the camera back from it at a fixed angle.
 */
#include "game/actors/body/FollowingCamera.h"

namespace actors {

COMPONENT(FollowingCamera, _target, _turn, _aim)

void FollowingCamera::Warp() { Follow(1); }
// Depends on the frame's length, so the pace is alike at any frame rate: 1/60 s covers about 15 %.
void FollowingCamera::LateUpdate() { Follow(1 - std::exp(-10 * DeltaTime())); }
void FollowingCamera::Follow(float share)
{
    if (_target)
        place = Lerp(place, Place(), share);
    constexpr float Down = 34, Away = 15.4f;             // degrees; metres
    const Quaternion turn = Rotation(Down, _turn, 0);
    const Vector3 eye = place + _aim - turn * Vector3{0, 0, Away};
    if (Object().Position() == eye && Object().Rotation() == turn)
        return;
    Object().SetRotation(turn);
    Object().SetPosition(eye);
}

}

#include "game/actors/body/FollowingCamera.h"

namespace actors {

COMPONENT(FollowingCamera, _target, _distance, _down, _turn, _aim)

void FollowingCamera::Warp() { Follow(1); }
void FollowingCamera::LateUpdate() { Follow(1 - std::exp(-10 * DeltaTime())); }
void FollowingCamera::LookFromBelow(bool value) { Animate(this, &FollowingCamera::SetLow, low, value ? 1 : 0, 1.5f).SetEase(Ease::InOut); }
void FollowingCamera::Follow(float share)
{
    if (_target)
        place = Lerp(place, Place(), share);
    constexpr float lowest = 12;                         // degrees
    Quaternion turn = Rotation(_down + (lowest - _down) * low, _turn, 0);
    Vector3 eye = place + _aim - turn * Vector3{0, 0, _distance + FARTHER * low};
    if (Object().Position() == eye && Object().Rotation() == turn)
        return;
    Object().SetRotation(turn);
    Object().SetPosition(eye);
}

}

#include "game/actors/body/FollowingCamera.h"

namespace actors {

COMPONENT(FollowingCamera, _target, _turn, _aim)

void FollowingCamera::Warp() { Follow(1); }
void FollowingCamera::LateUpdate() { Follow(1 - std::exp(-10 * DeltaTime())); }
void FollowingCamera::LookFromBelow(bool value) { Animate(this, &FollowingCamera::SetLow, low, value ? 1 : 0, 1.5f).SetEase(Ease::InOut); }
void FollowingCamera::Follow(float share)
{
    if (_target)
        place = Lerp(place, Place(), share);
    constexpr float Down = 34, Lowest = 12;              // degrees
    constexpr float Away = 15.4f, Farthest = 17.2f;      // metres: from below, what stands high is in the picture, too
    const Quaternion turn = Rotation(std::lerp(Down, Lowest, low), _turn, 0);
    const Vector3 eye = place + _aim - turn * Vector3{0, 0, std::lerp(Away, Farthest, low)};
    if (Object().Position() == eye && Object().Rotation() == turn)
        return;
    Object().SetRotation(turn);
    Object().SetPosition(eye);
}

}

#pragma once
#include "game/actors/body/FollowingCamera.h"

namespace actors {

// The camera of a place: follows the player, and the game knows it.
class CameraFollowController : public FollowingCamera
{
private:
    void Created() override;
    void Enabled() override;
    void Destroyed() override;
    Ref<SceneObject> Target() const override;
};

}

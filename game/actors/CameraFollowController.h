#pragma once
#include "game/Game.h"

namespace actors {

// The camera of a place: keeps its distance to the player.
class CameraFollowController : public Component
{
public:
    static constexpr bool UpdatesLast = true;
    // Straight there, without the way between.
    void Warp();

private:
    void Created() override;
    void Enabled() override;
    void Destroyed() override;
    void LateUpdate() override;
    Vector3 Aim() const;
    void Look();

    float _distance = 14.4f, _down = 34, _turn = 0;
    Vector3 _aim{0, 1.05f, 0};                           // what it looks at, beside the player
    Vector3 place;
};

}

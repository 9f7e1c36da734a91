#pragma once
#include "game/Game.h"

namespace actors {

// Keeps its distance to whom it follows.
class FollowingCamera : public Component
{
public:
    static constexpr bool UpdatesLast = true;
    // Goes to the target at once, without the way between.
    void Warp();

protected:
    void Enabled() override { Warp(); }
    void LateUpdate() override;
    // Where it follows to; only asked while there is a target.
    virtual Vector3 Place() { return _target->Position(); }

    Ref<SceneObject> _target;
    float _turn = -8;                                    // degrees, to the east
    Vector3 _aim{0, 1.05f, -1};                          // the point it looks at, seen from the target: nearer to the camera, since the picture shows least on that side

private:
    void Follow(float share);
    Vector3 place;
};

}

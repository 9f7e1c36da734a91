#pragma once
#include "game/Game.h"

namespace engine { class Animator; class LineRenderer; struct BodyPose; }

namespace actors {

// The string of a bow: a line of three points. While a clip has the right hand of whoever holds the bow pin it, its middle is in that
// hand and an arrow lies on it.
class Bowstring : public Component
{
private:
    void Enabled() override;
    void Disabled() override;
    void Follow(const BodyPose& pose);
    void Draw(std::optional<Vector3> hand);

    Ref<SceneObject> _arrow;             // its nock is its origin
    Ref<Animator> holder;
    Ref<LineRenderer> line;
    Vector3 rest;                        // where the middle is when nobody draws
};

}

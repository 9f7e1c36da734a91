#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace windows {

// The nearest path that leads out of the place; none at night, and where there are no ways. The former one stays until another is clearly nearer.
std::optional<Vector3> NearestWayOut(Vector3 from, const std::optional<Vector3>& former = {});

// On the radar: where the nearest path leads out of the place. It waits at the rim until one comes near. At night nobody leaves.
class WayOutMark : public Component, public IStandsOverWorld
{
    void Follow() override;

    std::optional<Vector3> way;
};

}

#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace windows {

// The end of the nearest path that leads out of the place; empty at night, and in places without paths. `former` stays until another one is clearly nearer.
std::optional<Vector3> NearestWayOut(Vector3 from, const std::optional<Vector3>& former = {});

// A mark on the radar for the nearest path out of the place. It stays at the radar's edge until the path comes into its range.
class WayOutMark : public Component, public IStandsOverWorld
{
    void Follow() override;

    std::optional<Vector3> way;
};

}

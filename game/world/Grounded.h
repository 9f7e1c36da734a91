#pragma once
#include "game/Game.h"

namespace world {

// How high the ground lies below or above a place; the place's own height where there is none.
float GroundAt(Vector3 place);
// The same point on what one walks on there, also in a house; none within a step.
std::optional<Vector3> FloorBelow(Vector3 place);

// Stands on the ground, however high that is.
class Grounded : public Component
{
    void Enabled() override;
    void Stand();
};

}

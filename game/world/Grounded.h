#pragma once
#include "game/Game.h"

namespace engine { struct RayHit; }

namespace world {

// The ground below or above a place.
RayHit GroundBelow(Vector3 place);
// How high it lies; the place's own height where there is none.
float GroundAt(Vector3 place);

// Stands on the ground, however high that is.
class Grounded : public Component
{
    void Enabled() override;
    void Stand();
};

}

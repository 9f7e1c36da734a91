#pragma once
#include "game/Game.h"

namespace engine { struct RayHit; }

namespace world {

// The ground below or above a place.
RayHit GroundBelow(Vector3 place);
// The height of that ground; the place's own height where there is none.
float GroundAt(Vector3 place);

// Sets its object on the ground, when it is switched on and again when the whole place is there.
class Grounded : public Component
{
    void Enabled() override;
    void Stand();
};

}

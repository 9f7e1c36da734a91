#include "game/actors/body/Footsteps.h"
#include "engine/object/Operations.h"
#include "engine/sound/Sounds.h"

namespace actors {

COMPONENT(Footsteps)
OPERATIONS(Footsteps, StepLeft, StepRight, StepFrontLeft, StepFrontRight)

// Clips that are hardly seen make no steps.
void Footsteps::Step(float weight)
{
    if (weight > 0.5f)
        PlaySound("Steps", Object());
}

}

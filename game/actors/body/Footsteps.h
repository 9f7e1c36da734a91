#pragma once
#include "game/Game.h"

namespace actors {

// Sounds where a foot comes down: called by the clips of people and animals.
class Footsteps : public Component
{
public:
    void StepLeft(float weight) { Step(weight); }
    void StepRight(float weight) { Step(weight); }
    void StepFrontLeft(float weight) { Step(weight); }
    void StepFrontRight(float weight) { Step(weight); }

private:
    void Step(float weight);
};

}

#pragma once
#include "game/Game.h"

namespace world {

// Marks where something out of the pool of scenery stands when a place begins, down on the ground.
class Planted : public Component
{
    void Started() override;
    std::string _thing;                                  // its name in the pool
};

}

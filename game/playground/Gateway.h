#pragma once
#include "game/Game.h"

namespace playground {

// Leads to another scene: whoever strolls up to it is there.
class Gateway : public Component
{
    std::string _scene;
    float _near = 1.1f;                                  // metres
    bool isTaken = false;
    void Update() override;
};

}

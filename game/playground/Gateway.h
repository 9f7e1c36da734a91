#pragma once
#include "game/Game.h"

namespace playground {

// Loads another scene when the Stroller comes near.
class Gateway : public Component
{
    std::string _scene;
    float _near = 1.1f;                                  // metres
    bool isTaken = false;
    void Update() override;
};

}

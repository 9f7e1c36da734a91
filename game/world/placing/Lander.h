#pragma once
#include "engine/physics/LayerMask.h"
#include "game/Game.h"

namespace world {

// Brings a thing that was placed by hand down to the generated ground. Stands ready: nothing in the game uses it yet.
class Lander : public Component
{
public:
    // Also switches the object on. Nothing happens where there is no ground.
    void Land();

private:
    void Enabled() override;
    LayerMask _terrainMask;
    bool _isLandOnStart = false;
};

}

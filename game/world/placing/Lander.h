#pragma once
#include "engine/physics/LayerMask.h"
#include "game/Game.h"

// What makes things that were placed by hand differ from visit to visit, and fit the ground that has grown under them.
namespace world {

// Comes down to the ground.
class Lander : public Component
{
public:
    // And appears there. Nothing happens where there is no ground.
    void Land();

private:
    void Enabled() override;
    LayerMask _terrainMask;
    bool _isLandOnStart = false;
};

}

#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace windows {

// On the radar: where the nearest path leads out of the place. It waits at the rim until one comes near. At night nobody leaves.
class WayOutMark : public Component, public IStandsOverWorld
{
    void Follow() override;
};

// On the radar at night: one of the sides from which foes come.
class WayInMark : public Component, public IStandsOverWorld
{
    void Follow() override;
    int _area = 0;                                       // which of those where they begin
};

}

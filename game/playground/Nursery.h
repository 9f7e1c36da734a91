#pragma once
#include "game/Game.h"

namespace playground {

// Generates a place without the rest of the game, for looking at it. The same seed gives the same place.
class Nursery : public Component
{
    void Started() override { Start(Grow()); }
    Routine Grow();
    int _seed = 1;                                       // 0: a different place each time
};

}

#pragma once
#include "game/Game.h"

namespace playground {

// Lets a place grow for who only wants to look at it, without the rest of the game. The same seed gives the same place.
class Nursery : public Component
{
    void Started() override { Start(Grow()); }
    Routine Grow();
    int _seed = 1;                                       // 0: another one each time
};

}

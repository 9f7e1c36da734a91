#pragma once
#include "game/Game.h"

namespace playground {

// Bakes a loaf every two seconds, also while the game is closed, and counts its visitors. An example of services, saved values and timers.
class Bakery : public Component
{
private:
    float _secondsPerLoaf = 2;
    void Started() override;
    void TakeOut(int loaves);
};

}

#pragma once
#include "game/Game.h"

namespace windows {

// The edges of its place beat while the player has little health left in a fight, where nobody reads numbers.
class WeaknessGlow : public Component
{
    void Created() override;
    void Update() override;
};

}

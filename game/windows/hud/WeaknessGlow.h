#pragma once
#include "game/Game.h"

namespace windows {

// Lets the edges of the screen pulse while the player has little health in a fight.
class WeaknessGlow : public Component
{
    void Created() override;
    void Update() override;
};

}

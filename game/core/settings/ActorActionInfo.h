#pragma once
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"

namespace core {

// The numbers of one action: a blow, a stroke of a tool, a bite of bread.
struct ActorActionInfo
{
    int PowerMin = 0, PowerMax = 0;
    float CritChance = 0, CritFactor = 0;   // the chance, 0…1, and the factor on the power
    int Priority = 0;
    float Distance = 0;
    float Interval = 0;                     // seconds
    float Noise = 0;                        // metres from which it is heard
    engine::Sprite Sprite;                  // its picture; empty for actions without one

    // Draws the power of one blow, from PowerMin to PowerMax.
    int GetPower() const;
};

}

#pragma once
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"

namespace core {

// The numbers of something that an actor does: a blow, a stroke of a tool, a bite of bread.
struct ActorActionInfo
{
    int PowerMin = 0, PowerMax = 0;
    float CritChance = 0, CritFactor = 0;   // 0…1, and how many times the power
    int Priority = 0;
    float Distance = 0;
    float Interval = 0;                     // seconds
    float Noise = 0;                        // metres
    engine::Sprite Sprite;                  // its picture, if it has one

    // Of one blow: anything from the least to the most.
    int GetPower() const;
};

}

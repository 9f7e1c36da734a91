#pragma once
#include "game/Game.h"

namespace engine { class Rect; }

namespace windows {

// A cloud that drifts over the map. When it has left the map, it starts again after a while.
class CloudMover : public Component
{
private:
    void Created() override { Restart(); }
    void Update() override;
    void Restart();

    float _startPositionOffset = 0;                      // the greatest distance to the left and right of its place at which it starts
    Vector2 _moveDirection{1, 0};
    float _speedMin = 4, _speedMax = 10;                 // canvas units per second
    float _randomDelay = 0;                              // the longest pause before it starts again, in seconds
    Vector2 moved;                                       // the distance from its place
    float _currentSpeed = 0;
    double _pause = 0;                                   // it doesn't move before this time
};

}

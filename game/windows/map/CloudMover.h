#pragma once
#include "game/Game.h"

namespace engine { class Rect; }

namespace windows {

// A cloud that drifts over the map. When it has left what it lies in, it begins anew after a while.
class CloudMover : public Component
{
private:
    void Created() override { Restart(); }
    void Update() override;
    void Restart();

    float _startPositionOffset = 0;                      // it begins so far to either side of its place, at most
    Vector2 _moveDirection{1, 0};
    float _speedMin = 4, _speedMax = 10;                 // units a second
    float _randomDelay = 0;                              // seconds
    Vector2 moved;                                       // from its place
    float _currentSpeed = 0;
    double _pause = 0;                                   // it stays still before
};

}

// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace ui {

// Turns its object while that is active, as a sign that something is going on.
class SimpleRotation : public Component
{
public:
    void Enabled() override;
    void Disabled() override;

    float rotationTime = 0.005f;         // seconds for each degree

private:
    Tween tween;
};

}

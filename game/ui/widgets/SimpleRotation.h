// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace ui {

// Turns as long as it is on: a mark that says that something goes on.
class SimpleRotation : public Component
{
public:
    void Enabled() override;
    void Disabled() override;

    float rotationTime = 0.005f;         // seconds a degree

private:
    Tween tween;
};

}

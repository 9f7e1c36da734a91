#pragma once
#include "engine/canvas/widgets/Slider.h"
#include "game/Game.h"

namespace windows {

// Shows each piece of a stack. The knob lies on the border between those that go, on the left, and those that stay: they are its value.
class StackSlider : public Slider
{
public:
    void Draw(Painter& to, Area area) override;

private:
    static constexpr int MostPieces = 24;                        // more of them melt into two bars
};

}

#pragma once
#include "engine/canvas/widgets/Button.h"
#include "engine/frame/Tween.h"
#include "game/Game.h"

namespace ui {

// Held down, it clicks again and again, ever faster, until it can't be used: for whatever counts.
class HeldButton : public Button
{
    void Disabled() override;
    void OnPointerDown(Pointer& pointer) override;
    void OnPointerUp(Pointer& pointer) override;
    void OnPointerClick(Pointer& pointer) override;
    void Repeat();

    Tween again;
    int repeated = 0;                                    // since it went down
};

}

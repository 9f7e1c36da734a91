#pragma once
#include "game/Game.h"

namespace ui {

// Beside a button of a window that comes up by itself: it comes a moment later. No touch falls on it that was meant for what lay there before,
// and whoever sees it can use it. A thumb that goes on striking meanwhile keeps it away.
class ComesUnasked : public Component
{
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    float _unseen = 0.4f;                                        // seconds
    float _pale = 0;                                             // how far it shows until then
    double opened = 0, comes = 0;
};

}

#pragma once
#include "game/Game.h"

namespace ui {

// Beside the view of a window that comes up by itself: it takes no touches until one has seen it. They were meant for what lay there before.
class ComesUnasked : public Component
{
    void Enabled() override;
    void Update() override;

    float _unseen = 0.4f;                                        // seconds
    double shown = 0;
};

}

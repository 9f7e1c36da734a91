#pragma once
#include "game/Game.h"

namespace engine { class Label; }

namespace debug {

// Shows in a corner how fast the game runs, anew each half a second. There is one at most.
class FpsCounter : public Component
{
public:
    static void Switch(bool on);

private:
    void Created() override;
    void Update() override;

    static inline Ref<FpsCounter> instance;
    Ref<Label> _label;
    int frames = 0;
    float seconds = 0;
};

}

#pragma once
#include "game/Game.h"

namespace engine { class Label; }

namespace debug {

// Shows the frames per second in a corner of the screen, and updates them twice a second. There is at most one of these.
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

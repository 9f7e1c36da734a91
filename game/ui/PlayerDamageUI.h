#pragma once
#include "game/core/MBSingleton.h"

namespace engine { class Rect; }

namespace ui {

// The screen turns red for a moment when the player is hurt.
class PlayerDamageUI : public core::MBSingleton<PlayerDamageUI>
{
public:
    // What was lost, and the share of the health that is left. One flash ends before the next.
    void startAnim(int delta, float value);

private:
    Routine Flash();

    Ref<Rect> canvas;
    RoutineHandle seq;
};

}

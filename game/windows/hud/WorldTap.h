#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace windows {

// Handles taps that no widget takes. The player goes to the touched thing and works on it, like with the work button.
// People who only talk say something.
class WorldTap : public Component, public IPress
{
    void OnPointerUp(Pointer& pointer) override;
};

}

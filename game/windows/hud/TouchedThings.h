#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace windows {

// A short touch on a thing in the world, or on the sign that floats over it, is one on the work button, for that thing. What nothing can be done with says so.
class TouchedThings : public Component, public IPress
{
    void OnPointerUp(Pointer& pointer) override;
};

}

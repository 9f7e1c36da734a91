#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace windows {

// A short touch on a thing in the world is one on the work button, for that thing. Furniture that nothing can be done with says what it is good for.
class TouchedThings : public Component, public IPress
{
    void OnPointerUp(Pointer& pointer) override;
};

}

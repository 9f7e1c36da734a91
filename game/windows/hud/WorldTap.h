#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace windows {

// A tap that no widget takes is for the first thing under the thumb that there is anything to do with: he goes there and does what the work
// button would do. Whoever only talks says something.
class WorldTap : public Component, public IPress
{
    void OnPointerUp(Pointer& pointer) override;
};

}

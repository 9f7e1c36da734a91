#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace windows {

// Where the player stands in a window, as he looks now, on the Photo beside it. A finger turns him.
class PlayerPreviewUI : public Component, public IDrag
{
public:
    void OnDrag(Pointer& pointer) override;
    float _defaultRotationAngle = 0;                             // degrees, each time he appears

private:
    void Enabled() override;
    void Disabled() override;
};

}

#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace windows {

// Shows the player as he looks now, on the Photo beside it. He can be turned with a finger.
class PlayerPreviewUI : public Component, public IDrag
{
public:
    void OnDrag(Pointer& pointer) override;
    float _defaultRotationAngle = 0;                             // in degrees; he turns back to it each time he is shown

private:
    void Enabled() override;
    void Disabled() override;
};

}

#pragma once
#include "game/Game.h"

namespace windows {

// Shown while no cell of pockets and backpack is free. It stands on what is always there, and shows a part of that.
class FullBagMark : public Component
{
    void Enabled() override;
    void Disabled() override;
    void Refresh();
    Ref<SceneObject> _mark;
};

}

#pragma once
#include "game/Game.h"

namespace engine { class Rect; }

namespace windows {

// Lets parts of the window over the world be seen through as long as a foe stands behind them.
class ThinsOverFoes : public Component
{
    void Update() override;
    std::vector<Ref<Rect>> _parts;
};

}

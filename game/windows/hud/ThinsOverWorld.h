#pragma once
#include "game/Game.h"

namespace engine { class Rect; }

namespace windows {

// Lets parts of what lies over the world be seen through as long as something that matters stands behind them. Where one reads, only the ground is named.
class ThinsOverWorld : public Component
{
    void Update() override;
    float OpacityOver(const Rect& part) const;

    std::vector<Ref<Rect>> _parts;
    float _overCreatures = 0.8f, _overThings = 0.8f;     // opacity; so one still reads before snow
};

}

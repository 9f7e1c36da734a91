#pragma once
#include "game/Game.h"

namespace engine { class Plate; }

namespace windows {

// Lets plates over the world be seen through as long as something that matters stands behind them. Their lines stay, and what stands on them: a button that
// can be used never looks as if it couldn't. What a task points at stays as it is.
class ThinsOverWorld : public Component
{
    void Update() override;
    float CoverOver(Plate& part) const;

    std::vector<Ref<Plate>> _parts;
    float _overCreatures = 0.8f, _overThings = 0.8f;     // how much is left of them; so one still reads before snow
};

}

#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/Game.h"

namespace core { enum class ItemRarity; }

namespace windows {

// Round the picture of what is made: how good it will be.
class QualityFrame : public View
{
public:
    // Regular things have none.
    void Show(core::ItemRarity rarity);

    Ref<Plate> frame;
    Ref<Image> mark;
    std::vector<Sprite> _marks;                                  // from rare on
};

}

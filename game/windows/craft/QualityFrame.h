#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/Game.h"

namespace core { enum class ItemRarity; }

namespace windows {

// A frame around the picture of an item that a recipe makes. Shows the item's rarity.
class QualityFrame : public View
{
public:
    // Hidden for regular items.
    void Show(core::ItemRarity rarity);

    Ref<Plate> frame;
    Ref<Image> mark;
    std::vector<Sprite> _marks;                                  // the first one is for the rarity after Regular
};

}

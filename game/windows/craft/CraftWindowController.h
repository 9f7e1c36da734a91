#pragma once
#include "game/config/balance/Item.h"

namespace interaction { class BenchInteractionController; }

namespace windows {

struct CraftWindowConfig
{
    config::CraftPlaceTypes CraftPlace = config::CraftPlaceTypes::None;
    Ref<interaction::BenchInteractionController> Bench;          // then the place is the bench's
};

// Recipes, what one of them needs, and what is being made.
// Nobody has written this window yet: opening it logs that, and gives none.
class CraftWindowController
{
public:
    using Config = CraftWindowConfig;
};

}

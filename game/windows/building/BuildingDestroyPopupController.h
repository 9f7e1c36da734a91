#pragma once
#include "game/Game.h"

namespace player { class InventoryItem; }

namespace windows {

struct BuildingDestroyConfig
{
    std::string ItemId;                                          // for analytics
    std::vector<std::shared_ptr<player::InventoryItem>> Ingredients;
    Handler<> OnYesClick = {}, OnNoClick = {};
};

// Whether to tear something down, and what comes back from it.
// Nobody has written this window yet: opening it logs that, and gives none.
class BuildingDestroyPopupController
{
public:
    using Config = BuildingDestroyConfig;
};

}

#pragma once
#include "game/Game.h"

namespace windows {

// Its tabs.
enum class ShopPanel { Popular = 1, Resources, Equip, Money, Calendar, Storage };

struct ShopWindowSettings
{
    ShopPanel Panel = ShopPanel::Popular;                        // to show first
};

// Everything that can be bought.
// Nobody has written this window yet: opening it logs that, and gives none.
class ShopWindowController
{
public:
    using Settings = ShopWindowSettings;
};

}

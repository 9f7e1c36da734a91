#pragma once
#include "game/Game.h"

namespace player { class ContainerModel; }

namespace windows {

struct LootWindowConfig
{
    Handler<> OnLootFinish = {};                                 // when the window has closed
    std::shared_ptr<player::ContainerModel> Container;
    bool IsEnemy = false;                                        // a body: no arrows to other chests
};

// A chest or a body beside what the player carries.
// Nobody has written this window yet: opening it logs that, and gives none.
class LootWindowController
{
public:
    using Config = LootWindowConfig;
};

}

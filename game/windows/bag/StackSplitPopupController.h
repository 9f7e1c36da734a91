#pragma once
#include "game/Game.h"

namespace player { class ContainerModel; }

namespace windows {

struct StackSplitConfig
{
    int CellId = 0;
    std::shared_ptr<player::ContainerModel> Container;
};

// Divides a stack of things into two.
// Nobody has written this window yet: opening it logs that, and gives none.
class StackSplitPopupController
{
public:
    using Config = StackSplitConfig;
};

}

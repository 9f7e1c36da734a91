#pragma once
#include "game/Game.h"

namespace save { struct GameSaveInfo; }

namespace windows {

struct MergeSaveSettings
{
    Handler<bool> OnSelect = {};                                 // whether the device's own one stays
    std::shared_ptr<const save::GameSaveInfo> Original, Unmerged; // on the device, and from afar
};

// Two saves, of which one stays.
// Nobody has written this window yet: opening it logs that, and gives none.
class MergeSavePopupController
{
public:
    using Settings = MergeSaveSettings;
};

}

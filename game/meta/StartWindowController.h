#pragma once
#include "game/Game.h"

namespace player { enum class PlayerGender; }

namespace meta {

struct StartWindowSettings
{
    Handler<player::PlayerGender> OnGenderChangedCallback = {};
    Handler<> OnStartButtonCallback = {};
    Handler<bool> onLock = {};                                   // set by the window
    bool isFirst = false;                                        // one chooses who one is
};

// The first window: who one is, news, and the button that begins.
// Nobody has written this window yet: opening it logs that, and gives none.
class StartWindowController
{
public:
    using Settings = StartWindowSettings;
};

}

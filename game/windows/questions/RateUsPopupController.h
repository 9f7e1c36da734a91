#pragma once
#include "game/Game.h"

namespace windows {

struct RateUsSettings
{
    Handler<> OnClose = {};
};

// Asks how one likes the game.
// Nobody has written this window yet: opening it logs that, and gives none.
class RateUsPopupController
{
public:
    using Settings = RateUsSettings;
};

}

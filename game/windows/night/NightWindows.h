#pragma once
#include "game/Game.h"

namespace windows {

struct NightResultConfig
{
    bool OnRun = false;                                          // told when the game starts, and not at the end of the night
    Handler<> OnClose = {};
};

// The night is lost.
// Nobody has written this window yet: opening it logs that, and gives none.
class NightDefeatWindowController
{
public:
    using Config = NightResultConfig;
};

// The night is won.
class NightVictoryWindowController
{
public:
    using Config = NightResultConfig;
};

}

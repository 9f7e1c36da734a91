#pragma once
#include "game/Game.h"

namespace meta {

struct StoryWindowConfig
{
    Handler<> onClose = {};
};

// How it all began, in pictures.
// Nobody has written this window yet: opening it logs that, and gives none.
class StoryWindowController
{
public:
    using Config = StoryWindowConfig;
};

}

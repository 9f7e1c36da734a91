#pragma once
#include "game/Game.h"

namespace meta {

struct WelcomePopupConfig
{
    std::string Title, Message, Footer;                          // the texts themselves
    Color FooterColor;
};

// A greeting from afar.
// Nobody has written this window yet: opening it logs that, and gives none.
class WelcomePopupController
{
public:
    using Config = WelcomePopupConfig;
};

}

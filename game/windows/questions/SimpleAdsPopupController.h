#pragma once
#include "game/Game.h"
#include "game/services/AdPlacement.h"

namespace windows {

struct SimpleAdsPopupConfig
{
    Handler<bool> OnBuy = {}, OnAds = {};                        // whether it was paid, or watched to its end
    Handler<> OnClose = {};
    services::AdPlacement Placement{};
    std::string ItemType = "";                                   // why money is spent, for the purse
};

// Something that can be paid for, or had for watching a video.
// Nobody has written this window yet: opening it logs that, and gives none.
class SimpleAdsPopupController
{
public:
    using Config = SimpleAdsPopupConfig;
};

}

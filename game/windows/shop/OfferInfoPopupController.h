#pragma once
#include "game/Game.h"

namespace windows {

struct OfferInfoConfig
{
    std::shared_ptr<class BaseOffer> Offer;
    std::string Source;                                          // where it came up: "start" or "map"
};

// An offer of the shop.
// Nobody has written this window yet: opening it logs that, and gives none.
class OfferInfoPopupController
{
public:
    using Config = OfferInfoConfig;
};

}

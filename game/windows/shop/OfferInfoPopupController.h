#pragma once
#include "game/Game.h"

namespace shop { class BaseOffer; }

namespace windows {

struct OfferInfoConfig
{
    Ref<shop::BaseOffer> Offer;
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

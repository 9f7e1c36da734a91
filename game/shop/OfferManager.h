#pragma once
#include "game/Game.h"

namespace shop {

class BaseOffer;

// What is cheaper for a while. Nobody has written it yet: there is none.
class OfferManager : public Mortal
{
public:
    Event<> OnOfferActivate;
    std::vector<Ref<BaseOffer>> GetActiveOffers() const { return {}; }
    // So many things were made.
    void WriteCraftTrigger(int) {}
};

}

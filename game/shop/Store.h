#pragma once
#include "game/Game.h"
#include <memory>

namespace shop {

struct MerchantProduct {};

// The player's purse. Nobody has written it yet.
struct MerchantInventory
{
    struct Trigger {};
    // The callback hears of each new amount of the product until the trigger is removed.
    std::shared_ptr<Trigger> AddTrigger(const MerchantProduct&, Handler<const MerchantProduct&, int>) { return nullptr; }
    void RemoveTrigger(const std::shared_ptr<Trigger>&) {}
};

// Has the purse, and sells. Nobody has written it yet: there is none, and so no money.
class Store : public Mortal
{
public:
    MerchantInventory Inventory;
    MerchantProduct MoneyProduct;
    int MoneyCount() const { return 0; }
    // Whether there was enough. The texts say what for.
    bool TakeCurrency(std::string_view, std::string_view, int) { return false; }
};

}

#pragma once
#include "game/shop/MerchantInventory.h"

namespace shop {

// Sells for coins, and for whatever else is in the purse.
class MerchantController : public Mortal
{
public:
    MerchantController(MerchantInventory& inventory, const MerchantPurchases& merchantPurchases) : _inventory(inventory), _merchantPurchases(merchantPurchases) {}

    // Raised after each purchase, and after the handler of that purchase.
    Event<const MerchantPurchase&> OnPurchase;
    // Empty until something was bought in this run.
    const MerchantPurchase* LastMerchantPurchase = nullptr;

    // False, and nothing has changed, when there is too little in the purse.
    bool Buy(const MerchantPurchase& purchase, Handler<const MerchantPurchase&> handler = {});
    bool Buy(std::string_view uid, Handler<const MerchantPurchase&> handler = {});
    bool IsAffordable(const MerchantPurchase& purchase) const { return _inventory.IsAffordable(purchase.merchantPrice.Currency); }
    // Empty when there is no such purchase.
    const MerchantPurchase* Find(std::string_view uid) const { return _merchantPurchases.Get(uid); }
    int Count(std::string_view uid) const;
    int Count(const MerchantProduct& product) const { return _inventory.Count(product); }

private:
    MerchantInventory& _inventory;
    const MerchantPurchases& _merchantPurchases;
};

}

#pragma once
#include "game/shop/MerchantInventory.h"

namespace shop {

// Sells for what is in the purse.
class MerchantController : public Mortal
{
public:
    MerchantController(MerchantInventory& inventory, const MerchantPurchases& merchantPurchases) : _inventory(inventory), _merchantPurchases(merchantPurchases) {}

    // After each purchase, and after its own handler.
    Event<const MerchantPurchase&> OnPurchase;
    // None until something was bought in this run.
    const MerchantPurchase* LastMerchantPurchase = nullptr;

    // False, and nothing has changed, when there is too little in the purse.
    bool Buy(const MerchantPurchase& purchase, Handler<const MerchantPurchase&> handler = {});
    bool Buy(std::string_view uid, Handler<const MerchantPurchase&> handler = {});
    bool IsAffordable(const MerchantPurchase& purchase) const { return _inventory.IsAffordable(purchase.merchantPrice.Currency); }
    // None when there is none.
    const MerchantPurchase* Find(std::string_view uid) const { return _merchantPurchases.Get(uid); }
    int Count(std::string_view uid) const;
    int Count(const MerchantProduct& product) const { return _inventory.Count(product); }

private:
    MerchantInventory& _inventory;
    const MerchantPurchases& _merchantPurchases;
};

}

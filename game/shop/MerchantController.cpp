/*
 * Trades what is in the purse for other products. Taking the price is the one step that can
 * refuse, so it comes first; the reports, the products, the save, the handler and the event follow
 * in that order.
 */
#include "game/shop/MerchantController.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include "game/services/analytics/PlayerProperties.h"

namespace shop {

bool MerchantController::Buy(const MerchantPurchase& purchase, Handler<const MerchantPurchase&> handler)
{
    if (!_inventory.Take(purchase.merchantPrice.Currency))
        return false;
    services::PlayerProperties::ReportPurchaseHcSpent(purchase.Price());
    services::PlayerProperties::ReportHasPurchaseHcShop(true);
    _inventory.Give(purchase.Products);
    LastMerchantPurchase = &purchase;
    // By now the price is gone and the products are in, so this save holds both halves of the
    // trade.
    The<save::DataBaseManager>().SaveGameData();
    handler(purchase);
    OnPurchase.Raise(purchase);
    return true;
}
bool MerchantController::Buy(std::string_view uid, Handler<const MerchantPurchase&> handler)
{
    const MerchantPurchase* purchase = Find(uid);
    if (!purchase)
        LogError(Format("nobody sells \"{0}\" for coins", uid));
    return purchase && Buy(*purchase, handler);
}
int MerchantController::Count(std::string_view uid) const
{
    const MerchantProduct* product = _inventory.Find(uid);
    return product ? Count(*product) : 0;
}

}

#include "game/windows/shop/ShopPurchases.h"
#include "engine/canvas/widgets/Label.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/shop/Store.h"

namespace windows {

using services::PlayerCounters;
using shop::Response;
using shop::ShopCellSettings;
using shop::Store;
namespace Tell = services::AnalyticsHelper::Store;

static void TellOf(const auto& event, const std::string& uid, const std::string& price, const char* source)
{
    PlayerCounters::IncrementPurchase();
    event(uid, price, source, The<player::PlayerManager>().LevelAttribute().CurrentValue(), PlayerCounters::PurchaseCount(), PlayerCounters::ConversionCount(), PlayerCounters::Playtime());
}

void ShopPurchases::BuyReal(const ShopCellSettings& settings, const char* source, const char* place, Handler<> then)
{
    static Mortal market;                                // never destroyed, since a payment can take longer than any window is open
    const shop::Goods& goods = *The<Store>().PurchasesReal().Get(settings.realPurchase);
    std::string uid = settings.realPurchase, price = Format("{0:f2}", goods.Price());
    Tell::store_inapp_purchase_start(uid, price, source);
    The<Store>().Market().Buy(goods, {&market, [uid, price, place, then](const shop::Goods&, Response response) {
        if (response != Response::Ok)
            return;
        TellOf(Tell::store_inapp_purchase_complete, uid, price, place);
        then();
    }});
}
bool ShopPurchases::BuyVirtual(const ShopCellSettings& settings) { return The<Store>().Merchant().Buy(settings.virtualPurchase); }
bool ShopPurchases::BuyInShop(const ShopCellSettings& settings)
{
    if (!BuyVirtual(settings))
        return false;
    TellOf(Tell::store_virtual_purchase, settings.virtualPurchase, settings.GetCurrencyCost(), "shop");
    return true;
}

}

/*
 * Sets up everything that buying needs, and gives and takes the player's coins. Initialize must
 * run first, because the coins are counted and changed through the inventory that it builds. Both
 * coin methods end with a save, even when a payment was refused.
 */
#include "game/shop/Store.h"
#include "game/core/Dependency.h"
#include "game/core/tools/SrvLogger.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/ShopCellSettings.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace shop {

ASSET(MerchantProducts, _list)
ASSET(MerchantPurchases, _list)
ASSET(GoodsDataBase, _list)
ASSET(SubscriptionsDataBase, _list)
ASSET(MarketUidsDataBase, _list)
COMPONENT(Store, _goods, _subscriptions, _purchases, _products, _marketUids, cells)

void Store::Initialize(Handler<> onInitialize)
{
    // The order matters: the inventory takes a reference to the market, and the merchant one to
    // the inventory.
    _market = std::make_unique<MarketController>(*_marketUids, std::make_unique<PlatformStoreProvider>(*_goods, *_subscriptions, *_marketUids));
    _inventory = std::make_unique<MerchantInventory>(*_products, The<save::PlayerDataDb>(), *_goods, *_market, cells);
    _merchant = std::make_unique<MerchantController>(*_inventory, *_purchases);
    _market->Initialize();
    onInitialize();
    // The higher step is tried first and ends the method, so 12000 coins report only 9999, 6000
    // report 4999, and 4998 nothing.
    for (int rich : {9999, 4999})
        if (MoneyCount() >= rich)
            return services::AnalyticsHelper::Store::hc_player_value(rich);
}

void Store::GiveCurrency(std::string_view, std::string_view, int count)
{
    _inventory->Give(MoneyProduct(), count);
    ui::NotificationHelper::PushInfoUI("notify.ui.add_money");
    The<save::DataBaseManager>().SaveGameData();
}
bool Store::TakeCurrency(std::string_view, std::string_view, int count)
{
    bool isPaid = _inventory->Take(MoneyProduct(), count);
    if (isPaid)
        core::SrvLogger::PostSoundEventGlobal("UI_Paid");
    The<save::DataBaseManager>().SaveGameData();
    return isPaid;
}

}

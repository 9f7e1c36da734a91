#pragma once
#include "game/core/IInitializable.h"
#include "game/shop/MarketController.h"
#include "game/shop/MerchantController.h"

namespace shop {

// The player's purse, and all that can be bought for coins and for real money.
//     if (The<Store>().TakeCurrency("reset", "perq_list", price)) …
// The purse is in the save, so it can be asked as soon as this service has started, long before there is a player.
class Store : public Component, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;

    MarketController& Market() const { return *_market; }
    MerchantController& Merchant() const { return *_merchant; }
    MerchantInventory& Inventory() const { return *_inventory; }
    const GoodsDataBase& PurchasesReal() const { return *_goods; }
    const MerchantPurchases& PurchasesVirtual() const { return *_purchases; }
    const MerchantProducts& Products() const { return *_products; }

    // ---- coins
    const MerchantProduct& MoneyProduct() const { return *_products->Get(MerchantProduct::Money); }
    int MoneyCount() const { return _inventory->Count(MoneyProduct()); }
    // `itemType` and `itemId` say what the coins are for. They change nothing.
    void GiveCurrency(std::string_view itemType, std::string_view itemId, int count);
    // False when there are too few coins, or `count` is 0: then nothing is taken.
    bool TakeCurrency(std::string_view itemType, std::string_view itemId, int count);

private:
    Ref<GoodsDataBase> _goods;
    Ref<SubscriptionsDataBase> _subscriptions;
    Ref<MerchantPurchases> _purchases;
    Ref<MerchantProducts> _products;
    Ref<MarketUidsDataBase> _marketUids;
    std::vector<Ref<ShopCellSettings>> cells;            // packs and boxes whose items are delivered with their product

    std::unique_ptr<MarketController> _market;
    std::unique_ptr<MerchantInventory> _inventory;
    std::unique_ptr<MerchantController> _merchant;
};

}

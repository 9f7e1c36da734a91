#pragma once
#include "game/shop/ShopCellSettings.h"

namespace windows {

// Purchases for all windows of the shop, with their analytics.
struct ShopPurchases
{
    // Buys for real money. `source` and `place` tell analytics where the purchase was begun and completed. `then` is called when the player has everything.
    static void BuyReal(const shop::ShopCellSettings& settings, const char* source, const char* place, Handler<> then);
    // Buys for coins. False when there are too few.
    static bool BuyVirtual(const shop::ShopCellSettings& settings);
    // Like BuyVirtual, but also tells analytics of a purchase in the shop.
    static bool BuyInShop(const shop::ShopCellSettings& settings);
};

}

#pragma once
#include "game/shop/ShopCellSettings.h"

namespace windows {

// How all windows of the shop buy, and what they tell of it.
struct ShopPurchases
{
    // For real money. `source` began it and `place` ends it, for analytics; `then` runs once everything has come.
    static void BuyReal(const shop::ShopCellSettings& settings, const char* source, const char* place, Handler<> then);
    // For coins. False when there are too few.
    static bool BuyVirtual(const shop::ShopCellSettings& settings);
    // The same, told as one of the shop's cells.
    static bool BuyInShop(const shop::ShopCellSettings& settings);
};

}

#pragma once
#include "engine/base/Text.h"
#include "game/save/PP.h"
#include "game/shop/Catalogue.h"
#include <memory>

namespace core { class IDataService; }

namespace shop {

class ShopCellSettings;

// Ignores new touches for half a second. Otherwise a double tap would buy twice, or buy something else whose price has moved under the finger.
void RestAfterPurchase();

// The purse: how much the player has of each product. The items of a pack are put into the mail when the pack comes into the purse.
class MerchantInventory : public Mortal
{
public:
    // `content`: the packs and boxes whose items are delivered.
    MerchantInventory(const MerchantProducts& products, core::IDataService& dataService, const GoodsDataBase& goodsDataBase, IMarketController& market,
                      const std::vector<Ref<ShopCellSettings>>& content);

    // The key of the product's count among the player's values.
    static std::string Uid(const MerchantProduct& product) { return Format(save::PP::MERCHANT_PRODUCT, product.Uid()); }
    // Empty when there is no such product.
    const MerchantProduct* Find(std::string_view uid) const { return _merchantProducts.Get(uid); }
    int Count(const MerchantProduct& product) const;
    bool Has(const MerchantProduct& product) const { return Count(product) > 0; }
    // Whether the player has ever had any.
    bool Contains(const MerchantProduct& product) const;

    // The items of a pack are delivered once, whatever the quantity.
    void Give(const MerchantProduct& product, int quantity);
    void Give(const std::vector<Valuable>& valuables);
    // False when there is too little: then nothing is taken.
    bool Take(const MerchantProduct& product, int quantity);
    bool Take(const std::vector<Valuable>& valuables);
    // Amounts of the same product are added up.
    bool IsAffordable(const std::vector<Valuable>& price) const;
    void Set(const MerchantProduct& product, int quantity);

    struct Trigger
    {
        MerchantProduct Target;
        Handler<const MerchantProduct&, int> Callback;
    };
    // Calls back with each new count of the product, until the trigger is removed.
    std::shared_ptr<Trigger> AddTrigger(const MerchantProduct& product, Handler<const MerchantProduct&, int> callback);
    void RemoveTrigger(const std::shared_ptr<Trigger>& trigger) { std::erase(_triggers, trigger); }

private:
    void OnInventoryTake(const MarketUid& marketUid);
    void CreateItems(const ShopCellSettings& settings);
    void Announce(const MerchantProduct& product, int count);

    const MerchantProducts& _merchantProducts;
    core::IDataService& _dataService;
    const GoodsDataBase& _goodsDataBase;
    const std::vector<Ref<ShopCellSettings>>& _content;
    std::vector<std::shared_ptr<Trigger>> _triggers;
};

}

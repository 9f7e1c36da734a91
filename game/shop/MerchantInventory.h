#pragma once
#include "engine/base/Text.h"
#include "game/save/PP.h"
#include "game/shop/Catalogue.h"
#include <memory>

namespace core { class IDataService; }

namespace shop {

class ShopCellSettings;

// Whoever taps twice means one purchase, and by then another price may lie beneath his finger: for half a second new fingers do nothing.
void RestAfterPurchase();

// The purse: how much the player has of each product. A pack that comes into it sends its things into the mail.
class MerchantInventory : public Mortal
{
public:
    // The content: packs and boxes whose things are delivered.
    MerchantInventory(const MerchantProducts& products, core::IDataService& dataService, const GoodsDataBase& goodsDataBase, IMarketController& market,
                      const std::vector<Ref<ShopCellSettings>>& content);

    // The player's key for it.
    static std::string Uid(const MerchantProduct& product) { return Format(save::PP::MERCHANT_PRODUCT, product.Uid()); }
    // None when the game doesn't have it.
    const MerchantProduct* Find(std::string_view uid) const { return _merchantProducts.Get(uid); }
    int Count(const MerchantProduct& product) const;
    bool Has(const MerchantProduct& product) const { return Count(product) > 0; }
    // Whether there ever was any.
    bool Contains(const MerchantProduct& product) const;

    // However many packs are given at a time, their things come once.
    void Give(const MerchantProduct& product, int quantity);
    void Give(const std::vector<Valuable>& valuables);
    // False, and nothing is taken, when there is too little.
    bool Take(const MerchantProduct& product, int quantity);
    bool Take(const std::vector<Valuable>& valuables);
    // Lines of the same product add up.
    bool IsAffordable(const std::vector<Valuable>& price) const;
    void Set(const MerchantProduct& product, int quantity);

    struct Trigger
    {
        MerchantProduct Target;
        Handler<const MerchantProduct&, int> Callback;
    };
    // The callback hears of each new amount of the product until the trigger is removed.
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

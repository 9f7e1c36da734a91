#pragma once
#include "game/Game.h"
#include <list>

// The catalogue of what is sold, and for how much. The tables in art/balance/shop become these lists. Each entry has a uid.
namespace shop {

template<class T> struct IGet
{
    virtual ~IGet() = default;
    // Empty when there is no such entry.
    virtual const T* Get(std::string_view uid) const = 0;
};

// A list of the catalogue.
template<class T> class MerchantArray : public Asset, public IGet<T>
{
public:
    const T* Get(std::string_view uid) const override
    {
        int place = IndexOf(uid);
        return place < 0 ? nullptr : &_list[place];
    }
    // −1 when there is none.
    int IndexOf(std::string_view uid) const
    {
        auto found = std::find_if(_list.begin(), _list.end(), [&](const T& one) { return one.Uid() == uid; });
        return found == _list.end() ? -1 : int(found - _list.begin());
    }
    std::vector<std::string> Uids() const
    {
        std::vector<std::string> uids;
        for (const T& one : _list)
            uids.push_back(one.Uid());
        return uids;
    }
    const std::vector<T>& All() const { return _list; }

    std::vector<T> _list;
};

// ---------------------------------------------------------------- for coins

// What the purse counts: coins, and packs that were bought.
struct MerchantProduct
{
    static constexpr std::string_view Money = "money";

    std::string _uid;
    const std::string& Uid() const { return _uid; }
    bool operator==(const MerchantProduct&) const = default;
};
struct Valuable
{
    shop::MerchantProduct MerchantProduct;
    int Amount = 0;
};
struct MerchantPrice
{
    std::vector<Valuable> Currency;
    // The price that is shown: the first amount; −1 when there is none.
    int Price() const { return Currency.empty() ? -1 : Currency[0].Amount; }
};
struct MerchantPurchase
{
    std::string _uid;
    std::vector<Valuable> Products;                      // what the player gets
    MerchantPrice merchantPrice;
    const std::string& Uid() const { return _uid; }
    int Price() const { return merchantPrice.Price(); }
};

// ---------------------------------------------------------------- for real money

struct Goods
{
    std::string _uid;
    bool _consumable = true;                             // false: it can be bought only once
    float _price = 0;                                    // dollars
    std::vector<Valuable> _reward;
    const std::string& Uid() const { return _uid; }
    bool Consumable() const { return _consumable; }
    float Price() const { return _price; }
    const std::vector<Valuable>& Reward() const { return _reward; }
};
struct Subscription
{
    std::string _uid;
    float _price = 0;
    const std::string& Uid() const { return _uid; }
    float Price() const { return _price; }
};

enum class MarketPlatform { None, Android, iOS };
struct PlatformUid
{
    std::string _uid;                                    // as that platform's store knows it
    MarketPlatform _platform = MarketPlatform::None;
    const std::string& Uid() const { return _uid; }
    MarketPlatform Platform() const { return _platform; }
};
// The names that the stores have for the goods, or the subscription, of the same uid.
struct MarketUid
{
    std::string _uid;
    std::vector<shop::PlatformUid> _market;
    float _price = 0;
    const std::string& Uid() const { return _uid; }
    const std::vector<shop::PlatformUid>& Market() const { return _market; }
    float Price() const { return _price; }
    // Empty when this platform's store doesn't have it.
    std::string_view PlatformUid() const
    {
        for (const shop::PlatformUid& uid : _market)
            if (uid.Platform() == MarketPlatform::Android)
                return uid.Uid();
        return {};
    }
};

class MerchantProducts : public MerchantArray<MerchantProduct> {};
class MerchantPurchases : public MerchantArray<MerchantPurchase> {};
class GoodsDataBase : public MerchantArray<Goods> {};
class SubscriptionsDataBase : public MerchantArray<Subscription> {};
class MarketUidsDataBase : public MerchantArray<MarketUid>
{
public:
    // Finds an entry by the store's name for it.
    const MarketUid* ByProduct(std::string_view productUid) const
    {
        auto found = std::find_if(_list.begin(), _list.end(), [&](const MarketUid& uid) { return uid.PlatformUid() == productUid; });
        return found == _list.end() ? nullptr : &*found;
    }
};

// ---------------------------------------------------------------- entries that are added while the game runs
// They stand ready: nothing in the game uses them yet.

// A purchase by name, for content.
struct PurchaseUid
{
    std::string _uid;
    const std::string& Uid() const { return _uid; }
};

class DynamicProducts : public IGet<MerchantProduct>
{
public:
    explicit DynamicProducts(const MerchantProducts& merchantProducts) : _merchantProducts(merchantProducts) {}

    // The catalogue's products come first.
    const MerchantProduct* Get(std::string_view uid) const override
    {
        const MerchantProduct* product = _merchantProducts.Get(uid);
        return product ? product : Added(uid);
    }
    // Whether it is one of those that were added.
    bool Contains(std::string_view uid) const { return Added(uid) != nullptr; }
    const MerchantProduct& Add(const std::string& uid)
    {
        const MerchantProduct* known = Added(uid);
        return known ? *known : _dynamic.emplace_back(uid);
    }
    int Remove(std::string_view uid) { return int(std::erase_if(_dynamic, [&](const MerchantProduct& product) { return product.Uid() == uid; })); }

private:
    const MerchantProduct* Added(std::string_view uid) const
    {
        auto found = std::ranges::find(_dynamic, uid, &MerchantProduct::_uid);
        return found == _dynamic.end() ? nullptr : &*found;
    }
    const MerchantProducts& _merchantProducts;
    std::list<MerchantProduct> _dynamic;                 // a list, so that references to its products stay valid
};

class DynamicPurchases : public IGet<MerchantPurchase>
{
public:
    explicit DynamicPurchases(const MerchantPurchases& merchantPurchases) : _merchantPurchases(merchantPurchases) {}
    const MerchantPurchase* Get(std::string_view uid) const override
    {
        if (const MerchantPurchase* purchase = _merchantPurchases.Get(uid))
            return purchase;
        auto found = std::ranges::find(Dynamic, uid, &MerchantPurchase::_uid);
        return found == Dynamic.end() ? nullptr : &*found;
    }

    std::list<MerchantPurchase> Dynamic;

private:
    const MerchantPurchases& _merchantPurchases;
};

// Something that sells for real money.
struct IMarketController
{
    virtual ~IMarketController() = default;
    // Raised when something was paid for, or will be paid when somebody has allowed it: now the player gets it.
    Event<const MarketUid&> OnInventoryTake;
};

}

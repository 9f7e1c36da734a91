#pragma once
#include "engine/outside/Purchases.h"
#include "game/shop/Catalogue.h"

namespace shop {

// A store for real money, as MarketController needs it. It knows products by the game's own names.
struct IStoreProvider
{
    using Bought = Handler<const MarketUid&, const Product&>;
    using Ended = Handler<const MarketUid&>;

    virtual ~IStoreProvider() = default;
    // `onInitialize` gets whether the store can be used. The other handlers are also called for purchases of earlier runs that were never completed.
    virtual void Initialize(Handler<bool> onInitialize, Bought onBought, Ended onBoughtFail, Ended onDeferred) = 0;
    // None when the store doesn't list it.
    virtual const Product* GetMetaData(const MarketUid& marketUid) const = 0;
    // Tells the store that the player has got the product.
    virtual void CompleteProduct(const Product& product) = 0;
    virtual void Buy(const MarketUid& marketUid) = 0;
    virtual void Restore(Handler<bool> onRestoreComplete) = 0;
    virtual bool CanBuy(const MarketUid& marketUid) const = 0;
};

// The device's own store.
class PlatformStoreProvider : public Mortal, public IStoreProvider
{
public:
    PlatformStoreProvider(const GoodsDataBase& goods, const SubscriptionsDataBase& subscriptions, const MarketUidsDataBase& marketUids)
        : goods(goods), subscriptions(subscriptions), marketUids(marketUids) {}
    void Initialize(Handler<bool> onInitialize, Bought onBought, Ended onBoughtFail, Ended onDeferred) override;
    const Product* GetMetaData(const MarketUid& marketUid) const override;
    void CompleteProduct(const Product& product) override;
    void Buy(const MarketUid& marketUid) override;
    void Restore(Handler<bool> onRestoreComplete) override;
    bool CanBuy(const MarketUid& marketUid) const override;

private:
    void OnStoreBought(const Product& product);
    void OnStoreFailed(const Product& product, const std::string& reason);
    void OnStoreDeferred(const Product& product);
    const MarketUid* Known(const Product& product) const;

    const GoodsDataBase& goods;
    const SubscriptionsDataBase& subscriptions;
    const MarketUidsDataBase& marketUids;
    Bought onBought;
    Ended onBoughtFail, onDeferred;
};

// For games without a store: everything is bought at once. Only tests use it.
class MockStoreProvider : public IStoreProvider
{
public:
    void Initialize(Handler<bool> onInitialize, Bought onBought, Ended onBoughtFail, Ended onDeferred) override;
    const Product* GetMetaData(const MarketUid& marketUid) const override;
    void CompleteProduct(const Product&) override {}
    void Buy(const MarketUid& marketUid) override;
    void Restore(Handler<bool> onRestoreComplete) override { onRestoreComplete(true); }
    bool CanBuy(const MarketUid&) const override { return true; }

private:
    Bought onBought;
    Ended onBoughtFail, onDeferred;
    mutable std::map<const MarketUid*, Product> products;
};

}

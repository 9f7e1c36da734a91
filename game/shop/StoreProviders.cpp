/*
 * Links the game's goods to a store for real money, in two forms: the device's store, and one that
 * grants a purchase at once. For the device's store marketUids translates in both directions, from
 * the game's names to platform ids for requests and back again for events. Initialize has to come
 * before Buy, since it keeps the handlers that report how a purchase went. An event for an id that
 * the game doesn't know is logged and doesn't reach those handlers.
 */
#include "game/shop/StoreProviders.h"
#include "engine/base/Guid.h"
#include "engine/canvas/letters/Texts.h"
#include "engine/outside/Outside.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace shop {

namespace Tell = services::AnalyticsHelper::Market;

static IPurchases& TheirStore() { return *Outside().purchases; }

// ---------------------------------------------------------------- the device's store

void PlatformStoreProvider::Initialize(Handler<bool> onInitialize, Bought bought, Ended boughtFail, Ended deferred)
{
    // Kept before the store is started at the end, because purchases of earlier runs may be
    // reported as soon as it runs.
    onBought = bought, onBoughtFail = boughtFail, onDeferred = deferred;
    std::vector<Product> products;
    auto add = [&](const auto& sold, Product::Kind kind) {
        // Something without a market uid has no platform id, so the store isn't asked about it.
        if (const MarketUid* uid = marketUids.Get(sold.Uid()))
            products.push_back({.id = std::string(uid->PlatformUid()), .kind = kind, .amount = sold.Price()});
    };
    for (const Goods& one : goods.All())
        add(one, one.Consumable() ? Product::Kind::Consumable : Product::Kind::Lasting);
    for (const Subscription& one : subscriptions.All())
        add(one, Product::Kind::Subscription);

    IPurchases& store = TheirStore();
    // Without the removal, a second start would add the methods again and one purchase could be
    // reported twice.
    store.OnBought.Remove(this, &PlatformStoreProvider::OnStoreBought); // it may start a second time
    store.OnFailed.Remove(this, &PlatformStoreProvider::OnStoreFailed);
    store.OnDeferred.Remove(this, &PlatformStoreProvider::OnStoreDeferred);
    store.OnBought.Add(this, &PlatformStoreProvider::OnStoreBought);
    store.OnFailed.Add(this, &PlatformStoreProvider::OnStoreFailed);
    store.OnDeferred.Add(this, &PlatformStoreProvider::OnStoreDeferred);
    store.Start(std::move(products), onInitialize);
}

// A purchase of something that the game no longer sells stays open: a later version may sell it again.
const MarketUid* PlatformStoreProvider::Known(const Product& product) const
{
    const MarketUid* uid = marketUids.ByProduct(product.id);
    if (!uid)
        LogError(Format("the store speaks of \"{0}\", which the game doesn't sell", product.id));
    return uid;
}
void PlatformStoreProvider::OnStoreBought(const Product& product)
{
    if (const MarketUid* uid = Known(product))
        onBought(*uid, product);
}
void PlatformStoreProvider::OnStoreFailed(const Product& product, const std::string& reason)
{
    if (const MarketUid* uid = Known(product))
        onBoughtFail(*uid);
    // Reported even for a product that the game doesn't know, as this needs only the store's id.
    Tell::market_purchase_cancel(product.id, reason);
}
void PlatformStoreProvider::OnStoreDeferred(const Product& product)
{
    if (const MarketUid* uid = Known(product))
        onDeferred(*uid);
    Tell::market_purchase_deferred(product.id);
}

const Product* PlatformStoreProvider::GetMetaData(const MarketUid& marketUid) const { return TheirStore().Find(std::string(marketUid.PlatformUid())); }
bool PlatformStoreProvider::CanBuy(const MarketUid& marketUid) const
{
    const Product* product = GetMetaData(marketUid);
    // False for a product that the store doesn't list, that it won't sell now, or that the player
    // already owns.
    return product && product->canBeBought && !product->isOwned;
}
// Only asks for the purchase. How it went arrives through OnStoreBought, OnStoreFailed or
// OnStoreDeferred.
void PlatformStoreProvider::Buy(const MarketUid& marketUid)
{
    std::string id(marketUid.PlatformUid());
    TheirStore().Buy(id);
    Tell::market_purchase_start(id);
}
void PlatformStoreProvider::CompleteProduct(const Product& product)
{
    TheirStore().Confirm(product);
    Tell::market_purchase_finish(product.id);
}
void PlatformStoreProvider::Restore(Handler<bool> onRestoreComplete) { TheirStore().Restore(onRestoreComplete); }

// ---------------------------------------------------------------- no store

void MockStoreProvider::Initialize(Handler<bool> onInitialize, Bought bought, Ended boughtFail, Ended deferred)
{
    onBought = bought, onBoughtFail = boughtFail, onDeferred = deferred;
    // Reports success before Initialize returns, so the caller must be ready for the answer by
    // then.
    onInitialize(true);
}
const Product* MockStoreProvider::GetMetaData(const MarketUid& marketUid) const
{
    // The key is the address of the uid, so the same object must be passed each time. Entries of a
    // std::map don't move, so the returned pointer stays valid when others are added, but a later
    // call for the same uid fills the entry anew.
    Product& product = products[&marketUid];
    product = {.id = std::string(marketUid.PlatformUid()), .title = marketUid.Uid(), .price = FormatShown("{0:f2} ₪", marketUid.Price()), .currency = "₪",
               .amount = marketUid.Price(), .canBeBought = true};
    product.description = product.title + "\n\n" + product.price;
    return &product;
}
void MockStoreProvider::Buy(const MarketUid& marketUid)
{
    // A copy, so that the receipt belongs to this purchase alone and doesn't stay in the kept
    // entry. Each purchase gets a new one.
    Product product = *GetMetaData(marketUid);
    product.receipt = Guid::New().ToText();
    // Runs the handler inside Buy: the purchase has been reported by the time Buy returns.
    onBought(marketUid, product);
}

}

#pragma once
#include "game/shop/StoreProviders.h"

namespace shop {

// How a purchase for real money has ended.
enum class Response { Ok, Deferred, NotValid, Failed, InternetConnectionError, InternalError };

// Sells for real money, and gives the player what he has paid for, also in an earlier run.
//     The<Store>().Market().Buy(goods, {this, &T::OnComplete});
// A purchase waits until there is a player to get it and a save to store it. Then both happen within one frame. The store is told that the purchase is
// complete only when the save has it; until then the store reports it again at each start. So nothing is lost, whenever the game ends.
class MarketController : public Mortal, public IMarketController
{
public:
    MarketController(const MarketUidsDataBase& uids, std::unique_ptr<IStoreProvider> store);

    // Starts the store, unless it has started.
    void Initialize();
    bool IsStoreInitialized() const { return isStoreInitialized; }
    // Calls back at once if the store has started, and after each later start. The value is false when a start has failed.
    void ListenInitialize(Handler<bool> callback);

    // While the same thing is being bought, nothing happens, and nobody is called back.
    void Buy(const Goods& goods, Handler<const Goods&, Response> onComplete) { Order(goods, onComplete); }
    void Subscribe(const Subscription& subscription, Handler<const Subscription&, Response> onComplete) { Order(subscription, onComplete); }
    template<class Sold> bool CanBuy(const Sold& sold) const { return isStoreInitialized && _store->CanBuy(*_uids.Get(sold.Uid())); }
    void Restore();

    // ---- prices of goods and subscriptions: the store's, or else the catalogue's
    template<class Sold> std::string Price(const Sold& sold) const
    {
        const Product* product = MetaData(sold.Uid());
        return product ? product->price : CataloguePrice(sold.Price());
    }
    // The next three stand ready: nothing in the game uses them yet.
    template<class Sold> std::string CurrencyCode(const Sold& sold) const
    {
        const Product* product = MetaData(sold.Uid());
        return product ? product->currency : "$";
    }
    // The currency's sign alone; the catalogue's whole price when the store doesn't list the product.
    template<class Sold> std::string LocalizedCurrency(const Sold& sold) const
    {
        const Product* product = MetaData(sold.Uid());
        return product ? WithoutNumber(product->price) : CataloguePrice(sold.Price());
    }
    template<class Sold> double PriceDecimal(const Sold& sold) const
    {
        const Product* product = MetaData(sold.Uid());
        return product ? product->amount : sold.Price();
    }

private:
    struct Delivery
    {
        const MarketUid* uid;
        std::optional<Product> product;                  // none while it isn't paid
    };

    template<class Sold> void Order(const Sold& sold, Handler<const Sold&, Response> onComplete)
    {
        Begin(sold.Uid(), {this, [&sold, onComplete](Response response) { onComplete(sold, response); }});
    }
    void Begin(const std::string& uid, Handler<Response> onComplete);
    void Answer(const MarketUid& uid, Response response);

    // ---- called by the store
    void OnInitialize(bool success);
    void OnBought(const MarketUid& uid, const Product& product);
    void OnBoughtFail(const MarketUid& uid) { Answer(uid, Response::Failed); }
    void OnDeferred(const MarketUid& uid);

    // ---- from the store to the player
    void HandOut();
    void HandOut(const Delivery& delivery);
    void HandOutLater();
    void OnCommit();
    void OnSaveReplaced();
    void Complete(const Product& product);
    static void Report(const MarketUid& uid);

    const Product* MetaData(const std::string& uid) const;
    static std::string CataloguePrice(float price);
    static std::string WithoutNumber(const std::string& price);

    const MarketUidsDataBase& _uids;
    std::unique_ptr<IStoreProvider> _store;
    std::vector<Handler<bool>> _onInitialize;
    std::map<const MarketUid*, Handler<Response>> _await;
    bool isStoreInitialized = false;
    std::vector<Delivery> arrived, unwritten;            // not yet given to the player; given, but not yet in the save
    Tween next;
};

}

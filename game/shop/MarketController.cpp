/*
 * Takes purchases from a store to the player, and closes them with the store only when the save
 * holds their receipts. Begin notes the caller in _await; OnBought and OnDeferred queue deliveries
 * in arrived; HandOut raises OnInventoryTake and answers the caller; OnCommit finds the written
 * receipts and lets Complete tell the store. A paid delivery that was handed out waits in
 * unwritten until then. The receipt in the player's data carries this knowledge over the end of a
 * run. Begin, Restore and MetaData need a store that has been initialized.
 */
#include "game/shop/MarketController.h"
#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/letters/Texts.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/shop/MerchantInventory.h"

namespace shop {

using save::DataBaseManager;
using save::PlayerDataDb;
using save::PP;
using Receipts = std::vector<std::string>;

static Receipts ReceiptsOf(const std::string& text) { return ReadJson<Receipts>(text).value_or(Receipts()); }
static bool Has(const Receipts& receipts, const Product& product) { return std::find(receipts.begin(), receipts.end(), product.receipt) != receipts.end(); }

MarketController::MarketController(const MarketUidsDataBase& uids, std::unique_ptr<IStoreProvider> store) : _uids(uids), _store(std::move(store))
{
    The<DataBaseManager>().OnCommit.Add(this, &MarketController::OnCommit);
    The<PlayerDataDb>().OnClear.Add(this, &MarketController::OnSaveReplaced);
}

void MarketController::Initialize()
{
    // After a failure this can be called again; after a success it does nothing.
    if (!isStoreInitialized)
        _store->Initialize({this, &MarketController::OnInitialize}, {this, &MarketController::OnBought}, {this, &MarketController::OnBoughtFail}, {this, &MarketController::OnDeferred});
}
void MarketController::OnInitialize(bool success)
{
    isStoreInitialized = success;
    // Walks a copy, because a callback may call ListenInitialize, which adds to the list.
    for (const Handler<bool>& callback : std::vector(_onInitialize))
        callback(success);
}
void MarketController::ListenInitialize(Handler<bool> callback)
{
    if (isStoreInitialized)
        callback(true);
    // The callback is kept even if it has just been called, so it also hears of a later result.
    // The same handler is listed once.
    if (std::find(_onInitialize.begin(), _onInitialize.end(), callback) == _onInitialize.end())
        _onInitialize.push_back(callback);
}
void MarketController::Restore()
{
    if (isStoreInitialized)
        _store->Restore({});
}

// ---------------------------------------------------------------- buying

void MarketController::Begin(const std::string& uid, Handler<Response> onComplete)
{
    const MarketUid* marketUid = _uids.Get(uid);
    if (!marketUid)
        LogError(Format("no store sells \"{0}\"", uid));
    if (!marketUid || !isStoreInitialized)
        return onComplete(Response::InternalError);
    // While a purchase of this uid waits for its answer, another call does nothing: the store
    // isn't asked again, and the new onComplete isn't kept.
    if (!_await.emplace(marketUid, onComplete).second)
        return;
    RestAfterPurchase();
    _store->Buy(*marketUid);
}
void MarketController::Answer(const MarketUid& uid, Response response)
{
    // The entry leaves _await before the callback runs, so the callback may begin the same
    // purchase again. There is no entry when the store reports a purchase that nobody began in
    // this run.
    if (auto caller = _await.extract(&uid))
        caller.mapped()(response);
}

void MarketController::OnBought(const MarketUid& uid, const Product& product)
{
    for (const std::vector<Delivery>* known : {&arrived, &unwritten})
        if (std::any_of(known->begin(), known->end(), [&](const Delivery& one) { return one.product && one.product->receipt == product.receipt; }))
            return;                                      // a store that starts again reports its open purchases again
    arrived.push_back({&uid, product});
    HandOut();
}
void MarketController::OnDeferred(const MarketUid& uid)
{
    // Answer removes the caller, so a repeated report of the same deferral finds nobody here and
    // hands out nothing.
    if (!_await.contains(&uid))
        return;
    arrived.push_back({&uid, {}});
    HandOut();
}

// ---------------------------------------------------------------- from the store to the player

void MarketController::HandOut()
{
    if (arrived.empty())
        return;
    // The deliveries stay in arrived until there is an inventory and the database isn't resting.
    if (!core::Game().Inventory || The<DataBaseManager>().IsResting())
        return HandOutLater();
    // The list is emptied before the loop, so a purchase that arrives while a handler runs joins a
    // new list and doesn't disturb this one.
    for (const Delivery& delivery : std::exchange(arrived, {}))
        HandOut(delivery);
}
void MarketController::HandOutLater()
{
    // Stops the former timer, so that one retry at most is pending.
    next.Stop();
    next = After(1, this, &MarketController::HandOut).SetUnscaled();
}
void MarketController::HandOut(const Delivery& delivery)
{
    if (!delivery.product)
    {
        OnInventoryTake.Raise(*delivery.uid);
        return Answer(*delivery.uid, Response::Deferred);
    }
    // The player may have got it in an earlier run, which ended before the store was told.
    Receipts receipts = ReceiptsOf(The<PlayerDataDb>().GetString(PP::MARKET_RECEIPTS));
    if (Has(receipts, *delivery.product))
        return Complete(*delivery.product);
    receipts.push_back(delivery.product->receipt);
    // The receipt is stored before the goods are given, and the store isn't told yet. If the run
    // ends after the save was written, the next one finds the receipt and only completes the
    // purchase.
    The<PlayerDataDb>().SetObject(PP::MARKET_RECEIPTS, receipts);
    unwritten.push_back(delivery);
    OnInventoryTake.Raise(*delivery.uid);
    Answer(*delivery.uid, Response::Ok);
    Report(*delivery.uid);
    The<save::DataBaseManager>().SaveGameData();
}

// Called once a frame. Looks into the save itself for the purchases that have been written.
void MarketController::OnCommit()
{
    if (unwritten.empty())
        return;
    DataBaseManager& save = The<DataBaseManager>();
    // PlayerDataDb has the receipt from HandOut on, written or not, so only a query of the table
    // shows what was saved.
    const Receipts receipts = ReceiptsOf(save.TryExecuteQueryScalar<std::string>(Format("SELECT Value FROM Player WHERE Key = '{0}'", PP::MARKET_RECEIPTS)).value_or(""));
    // Each delivery in unwritten has a product, since deferred ones return from HandOut before
    // they could be added.
    auto isWritten = [&](const Delivery& delivery) { return Has(receipts, *delivery.product); };
    // Secure is called only when at least one receipt was found. If it returns false, everything
    // stays in unwritten for the next call.
    if (std::ranges::none_of(unwritten, isWritten) || !save.Secure())
        return;
    // The loop walks the old list and refills unwritten: if A was written and B wasn't, A is
    // completed and B waits on.
    for (const Delivery& delivery : std::exchange(unwritten, {}))
        if (isWritten(delivery))
            Complete(*delivery.product);
        else
            unwritten.push_back(delivery);
}
// These purchases were lost with the former save, so the new game gets them.
void MarketController::OnSaveReplaced()
{
    // They go before newer arrivals, which keeps the order of purchase. In arrived they are still
    // known to OnBought, so a repeated report adds no second copy.
    arrived.insert(arrived.begin(), unwritten.begin(), unwritten.end());
    unwritten.clear();
    HandOutLater();                                      // the player of the new game isn't there yet
}
void MarketController::Complete(const Product& product)
{
    // The store is told before the receipt is removed. The other way round, a run that ended in
    // between could leave an open purchase without its receipt, and the player would get it again.
    _store->CompleteProduct(product);
    Receipts receipts = ReceiptsOf(The<PlayerDataDb>().GetString(PP::MARKET_RECEIPTS));
    std::erase(receipts, product.receipt);
    The<PlayerDataDb>().SetObject(PP::MARKET_RECEIPTS, receipts);
}

void MarketController::Report(const MarketUid& uid)
{
    using namespace services::PlayerProperties;
    PlayerDataDb& player = The<PlayerDataDb>();
    // Analytics gets whole dollars: 4.99 is reported as 5.
    int price = RoundToInt(uid.Price());
    std::string date = DeviceTime().ToText("dd.MM.yyyy H:mm");
    // The flag is in the player's data, so the reports of a first purchase are sent once for each
    // save.
    if (!player.GetBool(PP::IS_BUYER))
    {
        player.SetBool(PP::IS_BUYER, true);
        ReportFirstPurchaseDate(date);
        ReportFirstPurchaseUsd(price);
    }
    ReportPurchasesCount();
    ReportPurchasesSum(price);
    ReportLastPurchaseDate(date);
    ReportLastPurchaseUsd(price);
}

// ---------------------------------------------------------------- prices

const Product* MarketController::MetaData(const std::string& uid) const
{
    // Null until the store is initialized, and for a uid that the catalogue doesn't have.
    const MarketUid* marketUid = isStoreInitialized ? _uids.Get(uid) : nullptr;
    return marketUid ? _store->GetMetaData(*marketUid) : nullptr;
}
std::string MarketController::CataloguePrice(float price) { return FormatShown("{0:f2}$", price); }
std::string MarketController::WithoutNumber(const std::string& price)
{
    std::string sign;
    // Goes by whole letters, as currency signs may take several bytes. Digits, points, commas and
    // spaces are dropped, the no-break ones too: "1 299,00 €" leaves "€".
    for (std::string_view rest = price; !rest.empty();)
        if (char32_t letter = TakeLetter(rest); std::u32string_view(U"0123456789., \t\u00A0\u202F").find(letter) == std::u32string_view::npos)
            AppendLetter(sign, letter);
    return sign;
}

}

/*
 * Chooses which offer to show, and keeps the history by which it is chosen. The Write methods
 * store purchases, crafts, deaths and wants in the player's data; the offers look at them when
 * FindOffer asks whether they are triggered, and GetTier turns the purchases into a tier.
 * FindOffer chooses but starts nothing: the pause for other offers begins with StartOffer, which
 * stores the time and the uid. The offer at the start and the calendar share one flag, so opening
 * either holds back the other.
 */
#include "game/shop/OfferManager.h"
#include "engine/base/Random.h"
#include "game/core/Dependency.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/times/Age.h"
#include "game/core/times/ITimeManager.h"
#include "game/core/tools/RangeList.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/shop/CalendarReward.h"
#include "game/shop/Offers.h"
#include "game/shop/ShopCellSettings.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows { class OfferInfoPopupController; }

namespace shop {

using save::PP;
using ui::WindowsManager;
using windows::OfferInfoPopupController;
using Purchases = std::vector<PurchaseHistory>;
using Crafts = std::vector<CraftHistory>;

ASSET(OffersSettings, purchaseLifetimeHours, offersDelayMinutes, craftLifetimeHours, segmentLifeTimeHours)
COMPONENT(OfferManager, offerList, config, tiers)

static save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }

void OfferManager::Initialize(Handler<> onInitialize)
{
    Forget();                                            // the offers are assets, and still know the game before a restart
    Player().OnClear.Add(this, &OfferManager::Forget);
    services::PlayerProperties::ReportPayingSegment(std::string(NameOf(GetTier())));
    onInitialize();
}
void OfferManager::Forget()
{
    for (const Ref<BaseOffer>& offer : offerList)
        offer->Forget();
}

// ---------------------------------------------------------------- choosing and starting

Ref<BaseOffer> OfferManager::Find(std::string_view uid) const
{
    auto found = std::find_if(offerList.begin(), offerList.end(), [&](const Ref<BaseOffer>& offer) { return offer->uid == uid; });
    return found == offerList.end() ? nullptr : *found;
}
bool OfferManager::IsOfferActive(std::string_view uid) const
{
    Ref<BaseOffer> offer = Find(uid);
    return offer && offer->IsActive();
}
std::vector<Ref<BaseOffer>> OfferManager::GetActiveOffers() const
{
    std::vector<Ref<BaseOffer>> active;
    std::copy_if(offerList.begin(), offerList.end(), std::back_inserter(active), [](const Ref<BaseOffer>& offer) { return offer->IsActive(); });
    return active;
}

// During the pause the uids aren't looked at. With a delay of 30 minutes and a start at 12:00, a
// call at 12:20 returns the offer started then if it is still active, even if it isn't in the
// list, and otherwise none. So a caller that wants a new offer must check that the result isn't
// active.
Ref<BaseOffer> OfferManager::FindOffer(const std::vector<std::string_view>& uids) const
{
    bool isForced = core::DebugSettings::Current().IsOfferTriggered;
    if (!isForced && core::GetPast(Player(), OM::LAST_OFFER) + TimeSpan::FromMinutes(config->offersDelayMinutes) > DeviceTime())
    {
        Ref<BaseOffer> last = Find(Player().GetString(OM::LAST_OFFER_ID));
        return last && last->IsActive() ? last : nullptr;
    }
    core::RangeList<Ref<BaseOffer>> candidates;
    for (const Ref<BaseOffer>& offer : offerList)
    {
        const Ref<ShopCellSettings> sold = offer->GetPurchase();
        const bool isEmpty = sold && sold->GetItemList().empty();
        // The debug setting skips the pause and the offer's own condition, but an offer that is
        // already active, or whose pack has no items, is still left out.
        if (!isEmpty && std::ranges::find(uids, offer->uid) != uids.end() && (isForced || offer->IsTriggered()) && !offer->IsActive())
            candidates.Add(offer->mass, offer);
    }
    return candidates.IsEmpty() ? nullptr : candidates.Evalute(false);
}
Ref<BaseOffer> OfferManager::StartOffer(std::string_view uid)
{
    Ref<BaseOffer> offer = Find(uid);
    if (!offer)
        return nullptr;
    // Stored before the event is raised, so a listener that calls FindOffer already meets the new
    // pause.
    Player().SetDateTime(OM::LAST_OFFER, DeviceTime());
    Player().SetString(OM::LAST_OFFER_ID, offer->uid);
    offer->Start();
    OnOfferActivate.Raise();
    return offer;
}

// ---------------------------------------------------------------- offers that open by themselves

static const std::vector<std::string_view> atTheStart{"offer.started", "offer.money"}, onTheMap{"offer.started", "offer.resources", "offer.police", "offer.food", "offer.armor"};

bool OfferManager::IsOfferReady() const
{
    if (Player().GetBool(PP::FIRST_OFFERS_SHOW) || !The<core::ITimeManager>().IsSync())
        return false;
    Ref<BaseOffer> offer = FindOffer(atTheStart);
    // During the pause FindOffer can return the running offer, which is no news to the player.
    return offer && !offer->IsActive();
}
bool OfferManager::OpenOffer()
{
    if (!IsOfferReady())
        return false;
    Player().SetBool(PP::FIRST_OFFERS_SHOW, true);
    WindowsManager::Open<OfferInfoPopupController>(OfferInfoConfig{FindOffer(atTheStart), "start"}, true);
    return true;
}
bool OfferManager::IsCalendarReady() const
{
    // The run count must be above 1, so the calendar first opens by itself in the second run.
    return CalendarReward::CanBeFetched() && !Player().GetBool(PP::FIRST_OFFERS_SHOW) && Player().GetInt(PP::RUN_COUNT) > 1;
}
bool OfferManager::OpenCalendar()
{
    if (!IsCalendarReady())
        return false;
    Player().SetBool(PP::FIRST_OFFERS_SHOW, true);
    windows::ShopWindowController::OpenOn(ShopPanel::Calendar);
    return true;
}
void OfferManager::OpenMapOffer()
{
    constexpr float Quiet = 0.27f;                       // the chance that nothing is offered
    if (SharedRandom().Value() < Quiet)
        return;
    // Passing the draw isn't enough: nothing opens either when no offer fits, or when the one
    // found is already running.
    if (Ref<BaseOffer> offer = FindOffer(onTheMap); offer && !offer->IsActive())
        WindowsManager::Open<OfferInfoPopupController>(OfferInfoConfig{offer, "map"}, true);
}

// ---------------------------------------------------------------- the player's history

// Reads a history, without entries that are older than `lifetime`.
template<class T> static std::vector<T> Recent(const char* key, TimeSpan lifetime)
{
    std::vector<T> history = Player().GetObject<std::vector<T>>(key);
    const DateTime now = DeviceTime();
    bool wasAhead = false;
    for (T& entry : history)
    {
        DateTime date(entry.time);
        // With |= the call is made for each entry. With || the first date found ahead would leave
        // the later ones as they are.
        wasAhead |= core::ClampToNow(date, now);
        entry.time = date.Ticks();
    }
    // The corrected dates are stored, so that these entries age from now on. Otherwise they would
    // be set to the present at each reading, and wouldn't expire until the clock had caught up
    // with them.
    if (wasAhead)
        Player().SetObject(key, history);
    // Drops old entries from the returned copy; the save keeps them until a Write method stores
    // the list again. An entry exactly as old as the lifetime is dropped too.
    std::erase_if(history, [&](const T& entry) { return entry.time <= (now - lifetime).Ticks(); });
    return history;
}

ClientTier OfferManager::GetTier() const
{
    // Without this key no purchase is on record. Once it exists, the tier is at least Plankton,
    // even when each purchase has expired.
    if (!Player().Has(OM::PURCHASE_LIST))
        return ClientTier::NonPayers;
    if (Player().GetObject<Purchases>(OM::PURCHASE_LIST).empty())
        return ClientTier::Plankton;
    Purchases purchases = Recent<PurchaseHistory>(OM::PURCHASE_LIST, GetPurchaseLifetime());
    ClientTier paid = ClientTier::Plankton;
    if (!purchases.empty())
    {
        // The largest purchase decides, not the sum: three purchases of 4 dollars count as 4. A
        // price outside the range of each tier leaves Plankton.
        double largest = std::ranges::max(purchases, {}, &PurchaseHistory::price).price;
        if (auto tier = std::find_if(tiers.begin(), tiers.end(), [&](const OfferTier& one) { return one.OnRange(largest); }); tier != tiers.end())
            paid = tier->tier;
    }

    // A higher tier that the player had before falls by one with each period that has passed, even below the tier of his latest purchases.
    int kept = Player().GetInt(OM::SAVED_SEGMENT), left = kept;
    if (int(paid) >= kept)
        return paid;
    const DateTime now = DeviceTime();
    TimeSpan period = TimeSpan::FromHours(config->segmentLifeTimeHours);
    // With a period of 7 days, a tier of 3 saved 15 days ago falls on day 7 and on day 14, which
    // leaves 1. The loop ends at 0, which is Plankton.
    for (DateTime since = core::GetPast(Player(), OM::SAVED_SEGMENT_TIME, now, now) + period; since < now && left > 0; since += period)
        left--;
    // Stored only after a fall. Writing the date at each call would keep moving the start of the
    // period, and the tier would stay up. The next period counts from now, so the odd day of the
    // example is dropped.
    if (left != kept)
    {
        Player().SetInt(OM::SAVED_SEGMENT, left);
        Player().SetDateTime(OM::SAVED_SEGMENT_TIME, now);
    }
    return ClientTier(left);
}

void OfferManager::WritePurchaseTrigger(std::string_view uid, double price)
{
    // Found before the tier rises, because MoneyOffer sells another pack in each tier.
    std::vector<Ref<BaseOffer>> sold;
    for (const Ref<BaseOffer>& offer : offerList)
        if (Ref<ShopCellSettings> purchase = offer->GetPurchase(); purchase && purchase->realPurchase == uid)
            sold.push_back(offer);

    Purchases purchases = Recent<PurchaseHistory>(OM::PURCHASE_LIST, GetPurchaseLifetime());
    purchases.push_back({DeviceTime().Ticks(), price});
    Player().SetObject(OM::PURCHASE_LIST, purchases);
    // GetTier already counts the new purchase, and may lower the saved tier before it is compared
    // here. Even a small purchase restarts the period: with a saved tier of 4 not yet due to fall,
    // and a purchase worth 1, GetTier returns 4, and that tier gets the present date.
    if (int tier = int(GetTier()); tier >= Player().GetInt(OM::SAVED_SEGMENT))
    {
        Player().SetInt(OM::SAVED_SEGMENT, tier);
        Player().SetDateTime(OM::SAVED_SEGMENT_TIME, DeviceTime());
    }
    for (const Ref<BaseOffer>& offer : sold)
        offer->IncrementBuy();
}
std::vector<CraftHistory> OfferManager::GetCrafts() const { return Recent<CraftHistory>(OM::CRAFT_LIST, GetCraftLifetime()); }
void OfferManager::WriteCraftTrigger(int count)
{
    Crafts crafts = GetCrafts();
    if (count > 0)
        crafts.push_back({DeviceTime().Ticks(), count});
    // Written even when nothing was crafted, which clears expired entries out of the save.
    Player().SetObject(OM::CRAFT_LIST, crafts);
}
void OfferManager::WriteDeathTrigger() { Player().SetDateTime(OM::LAST_DEATH, DeviceTime()); }
void OfferManager::WriteWantTrigger() { Player().SetDateTime(OM::LAST_WANT, DeviceTime()); }

}

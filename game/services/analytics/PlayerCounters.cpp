/*
 * Keeps its counters in the player's saved data, so they outlast a run. Each Increment method
 * raises one number, and most then ask the remote settings whether the new count is a milestone;
 * if so, the matching event of AnalyticsHelper is sent with it. The readers return the stored
 * values.
 */
#include "game/services/analytics/PlayerCounters.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/times/Age.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace services {

using namespace AnalyticsHelper;
using save::PP;
using Milestones = config::RemoteConversion::ConversionModel;

namespace {
save::PlayerDataDb& Values() { return The<save::PlayerDataDb>(); }
// Returns the count after raising it, so a stored 4 becomes 5 and callers check 5.
int Increment(const char* key)
{
    int count = Values().GetInt(key) + 1;
    Values().SetInt(key, count);
    return count;
}
// Takes the check as a pointer to a member function, so one body serves all milestone lists. If a
// list has 10 but not 9, the ninth call only counts, and the tenth also sends.
template<class Row> void Increment(const char* key, bool (Milestones::*isListed)(int) const, const Row& tell)
{
    int count = Increment(key);
    // The star applies before .*, so the settings object is reached first. The outer brackets are
    // needed to call the member function.
    if ((*The<config::RemoteConfig>().Conversion.Get().*isListed)(count))
        tell(count);
}
}

int PlayerCounters::ConversionCount() { return Values().GetInt(PP::ENTER_COUNT); }
DateTime PlayerCounters::EnterDate() { return core::GetPast(Values(), PP::ENTER_DATE, DeviceTime()); }
int PlayerCounters::PurchaseCount() { return Values().GetInt(PP::PURCHASE_COUNT); }
int PlayerCounters::Playtime() { return Values().GetInt(PP::PLAY_TIME); }
int PlayerCounters::CraftBoostAds() { return Values().GetInt(PP::ADS_CRAFT_BOOST_COUNT); }
int PlayerCounters::CraftUnlockAds() { return Values().GetInt(PP::ADS_CRAFT_UNLOCK_COUNT); }
int PlayerCounters::Ads() { return Values().GetInt(PP::ADS_COUNT); }
int PlayerCounters::AdsInter() { return Values().GetInt(PP::ADS_INTER_COUNT); }
DateTime PlayerCounters::AdsInterDate() { return core::GetPast(Values(), PP::ADS_INTER_DATE); }
int PlayerCounters::MapEnergyAds() { return Values().GetInt(PP::ADS_ENERGY_COUNT); }
int PlayerCounters::LootboxAds() { return Values().GetInt(PP::ADS_LOOTBOX_COUNT); }

void PlayerCounters::conversion()
{
    // Has to come before the increment, because a count of 0 is what marks the first run.
    Values().SetDateTime(PP::ENTER_DATE, ConversionCount() == 0 ? DeviceTime() : DateTime());
    Increment(PP::ENTER_COUNT, &Milestones::IsReportEnter, Conversion::conversion);
}
void PlayerCounters::IncrementPurchase() { Increment(PP::PURCHASE_COUNT); }
void PlayerCounters::IncrementPlayTime() { Increment(PP::PLAY_TIME); }
void PlayerCounters::IncrementGlobalAds() { Increment(PP::ADS_COUNT, &Milestones::IsReportGlobalAds, Advertise::global_ads); }
void PlayerCounters::IncrementInterstitialAds()
{
    Increment(PP::ADS_INTER_COUNT);
    // Only an advertisement that was shown sets the date; SkipInterstitialAd leaves it as it is.
    Values().SetDateTime(PP::ADS_INTER_DATE, DeviceTime());
}
void PlayerCounters::SkipInterstitialAd() { Increment(PP::ADS_INTER_COUNT); }
void PlayerCounters::IncrementCraftBoostAds() { Increment(PP::ADS_CRAFT_BOOST_COUNT, &Milestones::IsReportCraftBoost, Advertise::craft_boost_ads); }
void PlayerCounters::IncrementCraftUnlockAds() { Increment(PP::ADS_CRAFT_UNLOCK_COUNT, &Milestones::IsReportCraftUnlock, Advertise::craft_unlock_ads); }
void PlayerCounters::IncrementMapEnergyAds() { Increment(PP::ADS_ENERGY_COUNT, &Milestones::IsReportEnergy, Advertise::map_energy_ads); }
void PlayerCounters::IncrementLootboxAds() { Increment(PP::ADS_LOOTBOX_COUNT, &Milestones::IsReportLootboxAds, Advertise::store_lootbox_ads); }

void PlayerCounters::collectable_trade_complete()
{
    static constexpr Sender tell{"collectable_trade_complete_{0}", InName()};
    // This step is fixed and doesn't depend on the remote settings: trade 10 is sent as
    // collectable_trade_complete_10, trade 11 is only counted.
    if (int count = Increment(PP::TRADE_COUNT); count % 5 == 0)
        tell(count);
}

}

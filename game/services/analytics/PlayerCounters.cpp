#include "game/services/analytics/PlayerCounters.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/times/Age.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace services {

using namespace AnalyticsHelper;
using Milestones = config::RemoteConversion::ConversionModel;

namespace {
constexpr const char* enterCount = "analytic_enter_count";
constexpr const char* enterDate = "analytic_enter_date";
constexpr const char* purchaseCount = "analytic_purchase_count";
constexpr const char* playTime = "play_time";
constexpr const char* craftBoostAds = "analytics_craft_boost_ads_count";
constexpr const char* craftUnlockAds = "analytics_craft_unlock_ads_count";
constexpr const char* globalAds = "analytics_global_ads_count";
constexpr const char* interstitialAds = "analytics_global_ads_inter_count";
constexpr const char* interstitialDate = "analytics_global_ads_inter_date";
constexpr const char* mapEnergyAds = "ads_energy_showed_count";
constexpr const char* lootboxAds = "ads_lootbox_showed_count";
constexpr const char* tradeCount = "analytic_trade_count";

save::PlayerDataDb& Values() { return The<save::PlayerDataDb>(); }
int Increment(const char* key)
{
    int count = Values().GetInt(key) + 1;
    Values().SetInt(key, count);
    return count;
}
template<class Row> void Increment(const char* key, bool (Milestones::*isListed)(int) const, const Row& tell)
{
    int count = Increment(key);
    if ((*The<config::RemoteConfig>().Conversion.Get().*isListed)(count))
        tell(count);
}
}

int PlayerCounters::ConversionCount() { return Values().GetInt(enterCount); }
DateTime PlayerCounters::EnterDate() { return core::GetPast(Values(), enterDate, DeviceTime()); }
int PlayerCounters::PurchaseCount() { return Values().GetInt(purchaseCount); }
int PlayerCounters::Playtime() { return Values().GetInt(playTime); }
int PlayerCounters::CraftBoostAds() { return Values().GetInt(craftBoostAds); }
int PlayerCounters::CraftUnlockAds() { return Values().GetInt(craftUnlockAds); }
int PlayerCounters::Ads() { return Values().GetInt(globalAds); }
int PlayerCounters::AdsInter() { return Values().GetInt(interstitialAds); }
DateTime PlayerCounters::AdsInterDate() { return core::GetPast(Values(), interstitialDate); }
int PlayerCounters::MapEnergyAds() { return Values().GetInt(mapEnergyAds); }
int PlayerCounters::LootboxAds() { return Values().GetInt(lootboxAds); }

void PlayerCounters::conversion()
{
    Values().SetDateTime(enterDate, ConversionCount() == 0 ? DeviceTime() : DateTime());
    Increment(enterCount, &Milestones::IsReportEnter, Conversion::conversion);
}
void PlayerCounters::IncrementPurchase() { Increment(purchaseCount); }
void PlayerCounters::IncrementPlayTime() { Increment(playTime); }
void PlayerCounters::IncrementGlobalAds() { Increment(globalAds, &Milestones::IsReportGlobalAds, Advertise::global_ads); }
void PlayerCounters::IncrementInterstitialAds()
{
    Increment(interstitialAds);
    Values().SetDateTime(interstitialDate, DeviceTime());
}
void PlayerCounters::SkipInterstitialAd() { Increment(interstitialAds); }
void PlayerCounters::IncrementCraftBoostAds() { Increment(craftBoostAds, &Milestones::IsReportCraftBoost, Advertise::craft_boost_ads); }
void PlayerCounters::IncrementCraftUnlockAds() { Increment(craftUnlockAds, &Milestones::IsReportCraftUnlock, Advertise::craft_unlock_ads); }
void PlayerCounters::IncrementMapEnergyAds() { Increment(mapEnergyAds, &Milestones::IsReportEnergy, Advertise::map_energy_ads); }
void PlayerCounters::IncrementLootboxAds() { Increment(lootboxAds, &Milestones::IsReportLootboxAds, Advertise::store_lootbox_ads); }

void PlayerCounters::collectable_trade_complete()
{
    static constexpr Sender tell{"collectable_trade_complete_{0}", InName()};
    if (int count = Increment(tradeCount); count % 5 == 0)
        tell(count);
}

}

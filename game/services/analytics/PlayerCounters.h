#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace services {

// How often things have happened since the player began, for analytics and advertisements. At the counts that the remote
// settings list, analytics is told.
struct PlayerCounters
{
    static int ConversionCount();                   // launches
    static DateTime EnterDate();                    // of the first launch while it lasts, and no date afterwards
    static int PurchaseCount();
    static int Playtime();                          // minutes
    static int CraftBoostAds();
    static int CraftUnlockAds();
    static int Ads();                               // rewarded ones
    static int AdsInter();
    static DateTime AdsInterDate();
    static int MapEnergyAds();
    static int LootboxAds();

    // Once a launch.
    static void conversion();
    static void IncrementPurchase();
    static void IncrementPlayTime();
    static void IncrementGlobalAds();
    static void IncrementInterstitialAds();
    // Counts one that wasn't shown yet: the next can come at any time.
    static void SkipInterstitialAd();
    static void IncrementCraftBoostAds();
    static void IncrementCraftUnlockAds();
    static void IncrementMapEnergyAds();
    static void IncrementLootboxAds();
    // Analytics is told of every fifth.
    static void collectable_trade_complete();
};

}

#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace services {

// Counts what has happened since the save began, for analytics and advertisements. At the numbers that the remote settings list, analytics
// gets an event.
struct PlayerCounters
{
    static int ConversionCount();                   // runs of the game
    static DateTime EnterDate();                    // when the first run began; the smallest date in later runs
    static int PurchaseCount();
    static int Playtime();                          // minutes
    static int AdsInter();
    static DateTime AdsInterDate();
    // These stand ready: nothing in the game uses them yet.
    static int Ads();                               // videos for a reward
    static int CraftBoostAds();
    static int CraftUnlockAds();
    static int MapEnergyAds();
    static int LootboxAds();

    // Called once in each run.
    static void conversion();
    static void IncrementPurchase();
    static void IncrementPlayTime();
    static void IncrementGlobalAds();
    static void IncrementInterstitialAds();
    // Counts an advertisement that was skipped. It doesn't delay the next one.
    static void SkipInterstitialAd();
    static void IncrementCraftBoostAds();
    static void IncrementCraftUnlockAds();
    static void IncrementMapEnergyAds();
    static void IncrementLootboxAds();
    // Counts a trade. Every fifth is reported.
    static void collectable_trade_complete();
};

}

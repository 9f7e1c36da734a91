#pragma once
#include "engine/base/OrderedMap.h"
#include "game/Game.h"
#include <string>
#include <vector>

// The smaller models of the remote parameters. Those with == aren't applied again when an equal one is fetched.
namespace config {

struct TutorialModel
{
    double ArrowAnimationSpeed = 0;
    bool operator==(const TutorialModel&) const = default;
};

struct BuildModel
{
    double ReturnResourcesMultiplier = 0;   // the share that comes back when a building is taken down
    bool operator==(const BuildModel&) const = default;
};

struct RadioModel
{
    int MessageCooldown = 0;                // seconds
    int Exp = 0;                            // for a message that was decoded
};

struct NpcModel
{
    double SpeechTimeMultiplier = 0;        // seconds a letter
    double SpeechCooldown = 0;              // seconds
    bool operator==(const NpcModel&) const = default;
};

struct BunkerModel
{
    int SkillPointRegenerate = 0;           // prices in coins
    int SkillPointReset = 0;
};

struct TrolleyModel
{
    int MaxResourceCount = 0;
    int TimeInMinutesToGenerateResource = 0;
    // Limits the number of items.
    void Apply(const TrolleyModel& source);
    bool operator==(const TrolleyModel&) const = default;
};

struct ResourceNodeModel
{
    double ExpMultiplier = 0;
    bool operator==(const ResourceNodeModel&) const = default;
};

struct RemoteEnergy
{
    struct EnergyModel
    {
        int RestoreLimit = 0;               // energy comes back by itself up to here
        int LevelUpRestoreAmount = 0;
        bool operator==(const EnergyModel&) const = default;
    };
};

struct RemoteCollectable
{
    // Orders are named by their base id.
    struct CollectableModel
    {
        OrderedMap<std::string, int> Costs;
        OrderedMap<int, bool> RefreshOnFinish;

        int GetCost(const std::string& collectableKey) const;
        bool IsNeedRefresh(int collectableKey) const;
    };
};

struct RemoteConversion
{
    // The counts at which analytics gets an event.
    struct ConversionModel
    {
        std::vector<int> Session, PlayTime, CraftBoostAds, CraftUnlockAds, EnergyAds, GlobalAds, LootboxAds;

        bool IsReportEnter(int count) const { return Has(Session, count); }
        bool IsReportPlaytime(int playtime) const { return Has(PlayTime, playtime); }
        bool IsReportCraftBoost(int count) const { return Has(CraftBoostAds, count); }
        bool IsReportCraftUnlock(int count) const { return Has(CraftUnlockAds, count); }
        bool IsReportEnergy(int count) const { return Has(EnergyAds, count); }
        bool IsReportGlobalAds(int count) const { return Has(GlobalAds, count); }
        bool IsReportLootboxAds(int count) const { return Has(LootboxAds, count); }

    private:
        static bool Has(const std::vector<int>& list, int count);
    };
};

struct AnalyticsModel
{
    std::vector<std::string> BlackList;     // events that aren't sent
    bool IsEventBlocked(std::string_view eventName) const;
};

struct Placement
{
    int Id = 0;
    std::string Key;
    int Count = 0;                          // views in a period
    int ResetTime = 0;                      // the hour (UTC) at which a period ends; -1: none
    int CooldownTime = 0;                   // or else: seconds from the first view of a period to its end
    bool ShowTimer = false;
    bool Free = false;
    int Cost = 0, Reward = 0;
};
struct AdsModel
{
    std::vector<Placement> Placements;
};

struct InterstitialModel
{
    bool Enabled = false;
    int FirstSessionInterstitialDelay = 0;  // seconds
    int InterstitialDelay = 0;
    int StartSkipInterstitialCount = 0;
};

enum class WelcomeSegment { All, Old, New };
struct ContentModel
{
    std::string Text;                       // a key of the model's own texts
    std::string Color;                      // as in HTML
};
struct WelcomeModel
{
    int Version = 0;
    WelcomeSegment Segment = WelcomeSegment::All;
    ContentModel Header, Body, Footer;
    OrderedMap<std::string, OrderedMap<std::string, std::string>> Localization; // by language, then by key

    // In English when the language has no texts; empty when there is none.
    std::string GetText(const std::string& lang, const std::string& key) const;
};

struct RemoteLootLists
{
    struct LootListsModel
    {
        struct LocationModel
        {
            int StageId = 0;
            OrderedMap<std::string, std::string> LootLists; // by the name of a loot list, the one that takes its place
        };
        std::vector<LocationModel> Locations;
    };
};

}

#pragma once
#include "engine/base/DateTime.h"
#include "game/core/IInitializable.h"
#include "game/save/PP.h"

namespace shop {

class BaseOffer;

// Groups of players, by how much they have paid lately.
enum class ClientTier { NonPayers = -1, Plankton, Sprat, Herring, Dolphin, Whale, Leviathan };
struct OfferTier
{
    float minPrice = 0, maxPrice = 0;                    // of the largest purchase, in dollars; maxPrice itself belongs to the next tier
    ClientTier tier = ClientTier::Plankton;
    bool OnRange(double value) const { return minPrice <= value && value < maxPrice; }
};
class OffersSettings : public Asset
{
public:
    int purchaseLifetimeHours = 168;                     // how long a purchase counts for the tier
    int offersDelayMinutes = 30;                         // how long no other offer comes up after one has started
    int craftLifetimeHours = 24;
    int segmentLifeTimeHours = 168;                      // until a tier falls by one
};

// Entries of the player's history, by which offers are chosen. Times are ticks.
struct PurchaseHistory { int64_t time = 0; double price = 0; };
struct CraftHistory { int64_t time = 0; int count = 0; };
using save::OM;

// Chooses what the player is offered, and when, by what has happened lately: purchases, crafts, deaths, hunger and thirst.
class OfferManager : public Component, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;

    Event<> OnOfferActivate;

    const std::vector<Ref<BaseOffer>>& OfferList() const { return offerList; }
    const std::vector<OfferTier>& Tiers() const { return tiers; }
    // Stands ready: nothing in the game uses it yet.
    bool IsOfferActive(std::string_view uid) const;
    std::vector<Ref<BaseOffer>> GetActiveOffers() const;
    // Chooses one of these offers to show; none when none fits. For some time after an offer has started, only that one can be returned.
    Ref<BaseOffer> FindOffer(const std::vector<std::string_view>& uids) const;
    // None when there is no such offer.
    Ref<BaseOffer> StartOffer(std::string_view uid);

    // ---- offers that open by themselves: at the start an offer or the calendar, once in each run of the game; on the map an offer now and then
    bool IsOfferReady() const;
    bool OpenOffer();
    bool IsCalendarReady() const;
    bool OpenCalendar();
    void OpenMapOffer();

    ClientTier GetTier() const;
    TimeSpan GetPurchaseLifetime() const { return TimeSpan::FromHours(config->purchaseLifetimeHours); }
    TimeSpan GetCraftLifetime() const { return TimeSpan::FromHours(config->craftLifetimeHours); }
    // The crafts that still count.
    std::vector<CraftHistory> GetCrafts() const;

    // ---- reports for the player's history
    void WritePurchaseTrigger(std::string_view uid, double price);
    void WriteCraftTrigger(int count);
    void WriteDeathTrigger();
    void WriteWantTrigger();

private:
    Ref<BaseOffer> Find(std::string_view uid) const;
    void Forget();

    std::vector<Ref<BaseOffer>> offerList;
    Ref<OffersSettings> config;
    std::vector<OfferTier> tiers;
};

}

#pragma once
#include "engine/base/DateTime.h"
#include "game/core/IInitializable.h"
#include "game/save/PP.h"

namespace shop {

class BaseOffer;

// How much somebody has paid of late.
enum class ClientTier { NonPayers = -1, Plankton, Sprat, Herring, Dolphin, Whale, Leviathan };
struct OfferTier
{
    float minPrice = 0, maxPrice = 0;                    // of the largest purchase, in dollars; the last one doesn't belong to it
    ClientTier tier = ClientTier::Plankton;
    bool OnRange(double value) const { return minPrice <= value && value < maxPrice; }
};
class OffersSettings : public Asset
{
public:
    int purchaseLifetimeHours = 168;                     // how long a purchase counts for the tier
    int offersDelayMinutes = 30;                         // after one has started, no other one comes up
    int craftLifetimeHours = 24;
    int segmentLifeTimeHours = 168;                      // until a tier falls by one
};

// What offers go by, as it stands in the player's values. Times are ticks.
struct PurchaseHistory { int64_t time = 0; double price = 0; };
struct CraftHistory { int64_t time = 0; int count = 0; };
using save::OM;

// Chooses what the player is offered, and when. It goes by what has happened of late: purchases, crafts, deaths, hunger and thirst.
class OfferManager : public Component, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;

    Event<> OnOfferActivate;

    const std::vector<Ref<BaseOffer>>& OfferList() const { return offerList; }
    const std::vector<OfferTier>& Tiers() const { return tiers; }
    bool IsOfferActive(std::string_view uid) const;
    std::vector<Ref<BaseOffer>> GetActiveOffers() const;
    // The one to show, of those; none when none fits. For a while after an offer has started it is that one, whoever asks for which.
    Ref<BaseOffer> FindOffer(const std::vector<std::string_view>& uids) const;
    // None when there is no such offer.
    Ref<BaseOffer> StartOffer(std::string_view uid);

    // ---- what comes up by itself: at the beginning one of the first two, and only once in each run of the game
    bool IsOfferReady() const;
    bool OpenOffer();
    bool IsCalendarReady() const;
    bool OpenCalendar();
    void OpenMapOffer();

    ClientTier GetTier() const;
    TimeSpan GetPurchaseLifetime() const { return TimeSpan::FromHours(config->purchaseLifetimeHours); }
    TimeSpan GetCraftLifetime() const { return TimeSpan::FromHours(config->craftLifetimeHours); }
    // As long as they count.
    std::vector<CraftHistory> GetCrafts() const;

    // ---- for whoever knows what has happened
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

#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"
#include "game/save/PP.h"

namespace core { struct ITimer; }
namespace player { enum class EquipmentSlot; }

namespace shop {

class ShopCellSettings;

// The shop's tabs.
enum class ShopPanel { Popular = 1, Resources, Equip, Money, Calendar, Storage };

// The saved state of an offer. Times are ticks.
struct OfferSave
{
    int64_t startTime = 0, endTime = 0;
    bool single = false;
    int buyCount = 0;                                    // since it started
};

// Something that is sold for a limited time, when its condition says that the player could need it. An offer starts, runs out or is sold out, rests,
// and can start again.
class BaseOffer : public Asset
{
public:
    // None when there is nothing to sell.
    virtual Ref<ShopCellSettings> GetPurchase() const { return nullptr; }
    // Whether the player could need it, and its rest is over.
    virtual bool IsTriggered() { return false; }
    // Starts the offer; one that runs starts anew.
    virtual void Start();

    bool IsActive();
    bool IsDelayUnlock();
    void IncrementBuy();
    // Forgets its state, because another save has taken the place of the former one.
    void Forget() { _save.reset(); }

    std::string TimerName() const { return Format(save::PP::OFFER, uid); }
    // None while the offer doesn't run. After a restart of the game its timer continues only when IsActive has been called.
    Ref<core::ITimer> Timer() const;
    const OfferSave& Save();
    DateTime StartTime() { return DateTime(Save().startTime, DateTimeKind::Utc); }
    DateTime EndTime() { return DateTime(Save().endTime, DateTimeKind::Utc); }
    std::string Title() const { return TextOf(".title"); }
    std::string Subtitle() const { return TextOf(".subtitle"); }
    std::string Description() const { return TextOf(".description"); }

    std::string uid;                                     // the names of its texts, its timer and its saved state contain it, too
    int mass = 0;                                        // its weight when one of several offers is drawn
    int durationTimeHours = 0, delayTimeHours = 0;       // how long it runs, and then rests
    int limit = 1;                                       // how often it can be bought before it ends; 0: any number
    ShopPanel panel{};                                   // the tab that shows it in the shop
    Sprite ImagePreview;
    bool shoWTimer = false;

private:
    std::string TextOf(std::string_view which) const;
    void Keep(const OfferSave& save);

    std::optional<OfferSave> _save;
};

// An offer of one pack.
class PackOffer : public BaseOffer
{
public:
    Ref<ShopCellSettings> GetPurchase() const override { return Purchase; }
    Ref<ShopCellSettings> Purchase;
};

// Offered when a piece of the player's armour is nearly worn out.
class ArmorOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    float equipmentDurability = 0.05f;                   // a share of the whole
};
// Offered when the player has lately been without food or water.
class FoodOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    int wantDelayDays = 2;
};
// Offered when the player has died lately.
class PoliceOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    int deathPeriodDays = 2;
};
// Offered when the player crafts a lot.
class ResourcesOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    int craftCountLimit = 100;
};
// Offered from the save's second run on, as long as the player doesn't have this pack.
class StartedOffer : public PackOffer
{
public:
    bool IsTriggered() override;
};
// Offered from the save's second run on. The pack depends on how much the player has paid lately.
class MoneyOffer : public BaseOffer
{
public:
    Ref<ShopCellSettings> GetPurchase() const override;
    bool IsTriggered() override;
    std::map<std::string, Ref<ShopCellSettings>> Purchases; // by the names of the tiers
};

// The argument of the popup that shows an offer.
struct OfferInfoConfig
{
    Ref<BaseOffer> Offer;
    std::string Source;                                  // where it came up: "start" or "map"
};

}

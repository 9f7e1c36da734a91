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

// What is kept of an offer. The times are ticks.
struct OfferSave
{
    int64_t startTime = 0, endTime = 0;
    bool single = false;
    int buyCount = 0;                                    // since it started
};

// Something that is sold for a while: a pack, shown when its condition says that the player could need it now. It starts, runs out or is
// sold out, rests, and can come again.
class BaseOffer : public Asset
{
public:
    // None when there is nothing to sell.
    virtual Ref<ShopCellSettings> GetPurchase() const { return nullptr; }
    // Whether the player could need it, and it has rested.
    virtual bool IsTriggered() { return false; }
    // Also one that runs starts anew.
    virtual void Start();

    bool IsActive();
    bool IsDelayUnlock();
    void IncrementBuy();
    // Another save has taken the place of the one that it knows.
    void Forget() { _save.reset(); }

    std::string TimerName() const { return Format(save::PP::OFFER, uid); }
    // None while it doesn't run. Also after a restart it runs only once IsActive has looked at it.
    Ref<core::ITimer> Timer() const;
    const OfferSave& Save();
    DateTime StartTime() { return DateTime(Save().startTime, DateTimeKind::Utc); }
    DateTime EndTime() { return DateTime(Save().endTime, DateTimeKind::Utc); }
    std::string Title() const { return TextOf(".title"); }
    std::string Subtitle() const { return TextOf(".subtitle"); }
    std::string Description() const { return TextOf(".description"); }

    std::string uid;                                     // also what its texts, its timer and its save are called by
    int mass = 0;                                        // its chance against the others
    int durationTimeHours = 0, delayTimeHours = 0;       // how long it runs, and then rests
    int limit = 1;                                       // purchases in one run; 0: any number
    ShopPanel panel{};                                   // where the shop has it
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

// What the player wears is nearly worn out.
class ArmorOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    float equipmentDurability = 0.05f;                   // of the whole
};
// Hunger or thirst has run out of late.
class FoodOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    int wantDelayDays = 2;
};
// The player has died of late.
class PoliceOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    int deathPeriodDays = 2;
};
// The player makes a lot.
class ResourcesOffer : public PackOffer
{
public:
    bool IsTriggered() override;
    int craftCountLimit = 100;
};
// The player has come back, and doesn't have the first pack yet.
class StartedOffer : public PackOffer
{
public:
    bool IsTriggered() override;
};
// The player has come back. Who has paid more of late is offered more.
class MoneyOffer : public BaseOffer
{
public:
    Ref<ShopCellSettings> GetPurchase() const override;
    bool IsTriggered() override;
    std::map<std::string, Ref<ShopCellSettings>> Purchases; // by the names of the tiers
};

// What the popup that shows one is opened with.
struct OfferInfoConfig
{
    Ref<BaseOffer> Offer;
    std::string Source;                                  // where it came up: "start" or "map"
};

}

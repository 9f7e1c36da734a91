/*
 * Gives the offers their life span and their conditions. Start sets a timer and stores the start,
 * the end and the number of purchases under the timer's name. IsActive goes by the timer and the
 * purchase limit, while IsDelayUnlock holds back a new start for some time after the end. Each
 * condition joins IsDelayUnlock with something about the player, such as worn armour, recent
 * crafts or the number of runs.
 */
#include "game/shop/Offers.h"
#include "game/core/Dependency.h"
#include "game/core/timers/ITimerManager.h"
#include "game/core/times/Age.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PlayerDataDb.h"
#include "game/shop/OfferManager.h"
#include "game/shop/ShopCellSettings.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Localization.h"

namespace shop {

using core::ITimer;
using save::PlayerDataDb;
using save::PP;

ASSET(BaseOffer, uid, mass, durationTimeHours, delayTimeHours, limit, panel, ImagePreview, shoWTimer)
ASSET(PackOffer, Purchase)
ASSET(ArmorOffer, equipmentDurability)
ASSET(FoodOffer, wantDelayDays)
ASSET(PoliceOffer, deathPeriodDays)
ASSET(ResourcesOffer, craftCountLimit)
ASSET(StartedOffer)
ASSET(MoneyOffer, Purchases)

static core::ITimerManager& Timers() { return The<core::ITimerManager>(); }

// ---------------------------------------------------------------- the life of an offer

std::string BaseOffer::TextOf(std::string_view which) const { return ui::Localization::Get(uid + std::string(which)); }
Ref<ITimer> BaseOffer::Timer() const { return Timers().GetTimer(TimerName()); }

// When the offer began while the device's clock was ahead, it begins now, and its end is moved by the same time.
const OfferSave& BaseOffer::Save()
{
    if (!_save)
        _save = The<PlayerDataDb>().GetObject<OfferSave>(TimerName());
    DateTime start(_save->startTime);
    if (core::ClampToNow(start, DeviceTime()))
    {
        OfferSave save = *_save;
        // The end moves before the start is overwritten, since the shift needs the old start. An
        // offer from 15:00 to 17:00, read at 12:00, becomes one from 12:00 to 14:00.
        save.endTime -= save.startTime - start.Ticks();
        save.startTime = start.Ticks();
        Keep(save);
    }
    return *_save;
}
void BaseOffer::Keep(const OfferSave& save)
{
    _save = save;
    The<PlayerDataDb>().SetObject(TimerName(), save);
}

bool BaseOffer::IsActive()
{
    Ref<ITimer> timer = Timer();
    if (timer && !timer->IsRunning())
    {
        // Unlike Start, this passes neither a start time nor force, as the offer is to go on and
        // not to begin again.
        timer->Setup({.loops = 1, .local = true, .loopSpan = TimeSpan::FromHours(durationTimeHours)});
        timer = Timer();                                 // it may have run out while the game was closed, and be gone
    }
    // A limit of 0 means no limit. With a limit of 1 the first purchase ends the offer, though its
    // timer still runs.
    return timer && timer->IsRunning() && (limit == 0 || Save().buyCount < limit);
}
// With a delay of 24 hours, an offer that ended at 10:00 is free again after 10:00 the next day.
// An active offer passes as well, so callers that want a new one must check IsActive themselves.
bool BaseOffer::IsDelayUnlock() { return EndTime() + TimeSpan::FromHours(delayTimeHours) < DeviceTime() || IsActive(); }

void BaseOffer::Start()
{
    DateTime now = DeviceTime();
    TimeSpan duration = TimeSpan::FromHours(durationTimeHours);
    Timers().GetOrCreateTimer(TimerName())->Setup({.startTime = now, .force = true, .loops = 1, .local = true, .loopSpan = duration});
    // This replaces the whole save. The number of purchases isn't passed on, so those of an
    // earlier round don't count towards the limit.
    Keep({.startTime = now.Ticks(), .endTime = (now + duration).Ticks()});
}
void BaseOffer::IncrementBuy()
{
    OfferSave save = Save();
    save.buyCount++;
    Keep(save);
}

// ---------------------------------------------------------------- conditions

// Whether the stored date lies within the last `days` days.
static bool IsWithin(const char* key, int days) { return core::GetPast(The<PlayerDataDb>(), key) + TimeSpan::FromDays(days) > DeviceTime(); }
static bool IsLaterRun() { return The<PlayerDataDb>().GetInt(PP::RUN_COUNT) > 1; }

bool ArmorOffer::IsTriggered()
{
    using player::EquipmentSlot;
    const player::Equipment& worn = The<player::PlayerManager>().Inventory().Equipment();
    constexpr EquipmentSlot armour[]{EquipmentSlot::Head, EquipmentSlot::Body, EquipmentSlot::Legs, EquipmentSlot::Feet};
    // One piece below the threshold is enough, however good the others are.
    return std::any_of(std::begin(armour), std::end(armour), [&](EquipmentSlot slot) { return worn[slot]->DurabilityNormalized() < equipmentDurability; }) && IsDelayUnlock();
}
bool FoodOffer::IsTriggered() { return IsWithin(OM::LAST_WANT, wantDelayDays) && IsDelayUnlock(); }
bool PoliceOffer::IsTriggered() { return IsWithin(OM::LAST_DEATH, deathPeriodDays) && IsDelayUnlock(); }
bool ResourcesOffer::IsTriggered()
{
    int64_t count = 0;
    for (const CraftHistory& craft : The<OfferManager>().GetCrafts())
        count += craft.count;
    // The test for more than 0 keeps the offer away from a player without recent crafts, even when
    // the limit is set to 0.
    return count > 0 && count >= craftCountLimit && IsDelayUnlock();
}
bool StartedOffer::IsTriggered()
{
    const Goods* goods = IsLaterRun() ? The<Store>().PurchasesReal().Get(Purchase->realPurchase) : nullptr;
    // The first product of the reward tells whether the player has the pack already, so a reward
    // needs at least one entry. In the first run the goods are left empty, and the offer stays
    // away.
    return goods && !The<Store>().Inventory().Has(goods->Reward().at(0).MerchantProduct) && IsDelayUnlock();
}

bool MoneyOffer::IsTriggered() { return IsLaterRun() && IsDelayUnlock(); }
Ref<ShopCellSettings> MoneyOffer::GetPurchase() const
{
    // The packs are found by the tier's name, so renaming a ClientTier value needs the same change
    // in the asset. A tier without an entry has no pack.
    auto found = Purchases.find(std::string(NameOf(The<OfferManager>().GetTier())));
    return found == Purchases.end() ? nullptr : found->second;
}

}

/*
 * Keeps the number on the shop button up to date by counting afresh after a change in the mail, a
 * newly active offer, a time sync and on a repeating tick. Enabled hooks these up, and Disabled
 * takes them off again.
 */
#include "game/windows/panels/ShopButton.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/shop/CalendarReward.h"
#include "game/shop/OfferManager.h"

namespace windows {

using shop::OfferManager;

COMPONENT(ShopButton, btn)

static Ref<OfferManager> Offers() { return core::Dependency::Get<OfferManager>(); }

void ShopButton::Enabled()
{
    // Without an Inventory nothing is hooked up, since Refresh needs the mail in it.
    if (!core::Game().Inventory)
        return;
    core::Game().Inventory->Mail().CellContentChanged.Add(this, &ShopButton::OnMailChange);
    if (Ref<OfferManager> offers = Offers())
        offers->OnOfferActivate.Add(this, &ShopButton::Refresh);
    The<core::TimeManager>().OnTimeSync.Add(this, &ShopButton::Refresh);
    _ageing = Every(1, this, &ShopButton::Refresh).SetUnscaled(); // offers end, and a new day brings a new gift
    Refresh();
}
void ShopButton::Disabled()
{
    _ageing.Stop();
    if (core::Game().Inventory)
        core::Game().Inventory->Mail().CellContentChanged.Remove(this, &ShopButton::OnMailChange);
    if (Ref<OfferManager> offers = Offers())
        offers->OnOfferActivate.Remove(this, &ShopButton::Refresh);
    The<core::TimeManager>().OnTimeSync.Remove(this, &ShopButton::Refresh);
}
void ShopButton::Refresh()
{
    Ref<OfferManager> offers = Offers();
    // The gift adds 0 or 1: 2 filled mail cells, 1 active offer and a gift that can be fetched
    // give 4.
    btn->SetNotificationCount(core::Game().Inventory->Mail().FilledCellsCount() + int(offers ? offers->GetActiveOffers().size() : 0) +
                              shop::CalendarReward::CanBeFetched());
}

}

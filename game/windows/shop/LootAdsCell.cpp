/*
 * Pays out a box for a watched video and shows when the next video is due. Subscribe connects the
 * button and, once the time is in sync, the ticks of the ad placement, which feed the countdown. A
 * touch goes through OnAdsClick to the ad manager, whose answer arrives in OnWatched; a success
 * lets TakeBox put the box in the mail and save before the window for it opens. The flag clicked
 * spans the time from request to answer, and Refresh derives the look of the cell from the
 * placement.
 */
#include "game/windows/shop/LootAdsCell.h"
#include "game/config/remote/Models.h"
#include "game/core/CurrentGame.h"
#include "game/core/times/TimeManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/DataBaseManager.h"
#include "game/services/ads/AdManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/WindowsHelper.h"
#include "game/windows/shop/LootboxWindowController.h"
#include "game/windows/shop/ShopPurchases.h"

namespace windows {

using core::TimeManager;
using services::AdPlacement;
using services::Result;
using ui::NotificationHelper;
using ui::ShowNoInternetMessage;
namespace Tell = services::AnalyticsHelper::Store;

COMPONENT(LootAdsCell, panelTimer, labelTimer, btnAds)

// The placement of these videos; none when the remote config doesn't have it, and then there are no videos.
static Ref<services::Placement> Videos()
{
    // A missing ad manager gives the same null as a missing placement, so callers have one check
    // for both.
    Ref<services::AdManager> manager = core::Dependency::Get<services::AdManager>();
    return manager ? manager->GetPlacement(AdPlacement::AdLootbox) : nullptr;
}

void LootAdsCell::Subscribe(OnGet, Handler<>)
{
    btnAds->Subscribe({this, &LootAdsCell::OnAdsClick}, {this, &LootAdsCell::OnDisableClick});
    // A request from an earlier opening whose answer is still out must not block the button.
    clicked = false;
    if (The<TimeManager>().IsSync())
        OnTimeSync();
    else
        The<TimeManager>().OnTimeSync.Add(this, &LootAdsCell::OnTimeSync);
    Refresh();
}
void LootAdsCell::Unsubscribe()
{
    BaseShopDoubleCell::Unsubscribe();
    btnAds->UnsubscribeAll();
    The<TimeManager>().OnTimeSync.Remove(this, &LootAdsCell::OnTimeSync);
    // The placement keeps handlers that point to this cell, so they are taken off here.
    if (Ref<services::Placement> videos = Videos())
    {
        videos->OnTick.Remove(this, &LootAdsCell::OnTimerUpdate);
        videos->OnComplete.Remove(this, &LootAdsCell::OnTimerComplete);
    }
    panelTimer->SetActive(false);
}
void LootAdsCell::Refresh()
{
    Ref<services::Placement> videos = Videos();
    bool isShow = videos && videos->IsShow();
    // Without a placement both the timer and the button are off; with one, exactly one of them is
    // on.
    panelTimer->SetActive(videos && !isShow);
    btnAds->SetInteractable(isShow);
}

// ---------------------------------------------------------------- videos

void LootAdsCell::OnAdsClick()
{
    if (!The<TimeManager>().IsSync())
        return ShowNoInternetMessage();
    // Sets the flag and stops a second touch in one step. It comes after the check of the time,
    // since a touch without sync gets no answer that would clear the flag.
    if (std::exchange(clicked, true))
        return;
    Tell::store_lootbox_video_click();
    btnAds->SetInteractable(false);
    The<services::AdManager>().Show(AdPlacement::AdLootbox, {this, &LootAdsCell::OnWatched});
}
// The shop may have been closed meanwhile. The box is in the mail in any case.
void LootAdsCell::OnWatched(Result result)
{
    // Cleared for each result, so that a failed video can be requested again.
    clicked = false;
    Refresh();
    if (result == Result::Success)
        TakeBox();
    WindowsHelper::TellOfVideo(result);
    if (result != Result::Success)
        return;
    services::AnalyticsHelper::Advertise::global_ads(NameOf(result), The<player::PlayerManager>().LevelAttribute().CurrentValue(), NameOf(AdPlacement::AdLootbox));
    if (Object().IsActive())
        ui::WindowsManager::Open<LootboxWindowController>(Ref<shop::LootboxSettings>(Box()), false);
}
void LootAdsCell::TakeBox()
{
    player::ItemPtr boxes = core::Game().Inventory->Mail().AddLootbox(*The<player::ItemsDatabase>().Items().at(Box().lootboxItem), Box().count);
    The<save::DataBaseManager>().SaveGameData();
    Tell::store_lootbox_video_complete();
    Tell::store_lootbox_show(Box().uid, "shop_ads", ToText(boxes->Amount()));
    services::PlayerCounters::IncrementLootboxAds();
}
// There are no videos left today, but maybe an unopened box of an earlier one.
void LootAdsCell::OnDisableClick()
{
    // While a video is requested the button is disabled too, and that must not be told as a lack
    // of videos.
    if (clicked)
        return;
    if (LootboxWindowController::BoxesOf(Box()))
        ui::WindowsManager::Open<LootboxWindowController>(Ref<shop::LootboxSettings>(Box()), false);
    else
        NotificationHelper::PushInfoUI("notify.ui.trade.disabled");
}

// ---------------------------------------------------------------- the countdown

void LootAdsCell::OnTimeSync()
{
    Ref<services::Placement> videos = Videos();
    if (!videos)
        return;
    videos->OnTick.Add(this, &LootAdsCell::OnTimerUpdate);
    videos->OnComplete.Add(this, &LootAdsCell::OnTimerComplete);
    // Draws the time at once instead of leaving an old text until the first tick.
    OnTimerUpdate(videos->CurrentTime(), 0);
}
void LootAdsCell::OnTimerUpdate(TimeSpan rest, float) { countdown.Show(*labelTimer, "format.timer.hh_mm_ss", rest); }
void LootAdsCell::OnTimerComplete()
{
    Show();
    Refresh();
}

}

/*
 * Offers an ad placement in a popup where the player pays coins or watches a video, and reports
 * the outcome through OnBuy or OnAds. Offer checks that the placement exists, Open stores the
 * config and looks the placement up, Show fills the view from it, and Subscribe then either leaves
 * the video button usable or puts a countdown on it. Open has to run first, since the later steps
 * read _placement. A video's result can arrive after the popup was closed, so it is matched
 * against `request`.
 */
#include "game/windows/questions/SimpleAdsPopupController.h"
#include "game/config/remote/Models.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Countdown.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/WindowsHelper.h"

namespace windows {

using services::AdManager;
using services::Result;
using ui::NotificationHelper;

COMPONENT(SimpleAdsPopupView, screenId, pictures, imagePreview, labelTitle, labelDescription, labelBtnBuy, labelBtnAds, btnAds, btnBuy, btnClose)
WINDOW(SimpleAdsPopupController)

// ---------------------------------------------------------------- the view

void SimpleAdsPopupView::Show(const services::Placement& placement)
{
    const config::Placement& settings = placement.Settings();
    auto picture = pictures.find(settings.Key);
    // A key without a picture gives an empty sprite, so the picture of a placement shown before
    // doesn't stay.
    imagePreview->SetSprite(picture == pictures.end() ? Sprite{} : picture->second);
    labelTitle->Say(settings.Key + ".title");
    labelDescription->Say(settings.Key + ".message");
    labelBtnBuy->Say(settings.Key + ".button.money", settings.Cost);
    labelBtnAds->Say(settings.Key + ".button.ads", settings.Reward);
    btnAds->SetInteractable(placement.IsShow());
}
void SimpleAdsPopupView::SetAdsTimer(TimeSpan timer, bool showTimer)
{
    ui::Countdown left(timer);
    if (showTimer)
        labelBtnAds->Say("window.ads.button.timer", left.hours, left.minutes, left.seconds);
}

// ---------------------------------------------------------------- the controller

bool SimpleAdsPopupController::Offer(const Config& config)
{
    // Open relies on this check: it looks the placement up again, and Show dereferences the
    // result.
    Ref<AdManager> videos = core::Dependency::Get<AdManager>();
    if (!videos || !videos->GetPlacement(config.Placement))
        return false;
    ui::WindowsManager::Open<SimpleAdsPopupController>(config, true);
    return true;
}
void SimpleAdsPopupController::Open(const Config& config)
{
    _config = config;
    _placement = The<AdManager>().GetPlacement(config.Placement);
    isWatching = false;
}
// Fills the labels first, because Subscribe replaces one of them by the countdown.
void SimpleAdsPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Show(*_placement);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void SimpleAdsPopupController::Subscribe()
{
    using Me = SimpleAdsPopupController;
    AbstractWindowController::Subscribe();
    view->btnAds->Subscribe({this, &Me::OnAdsClick}, {this, &Me::OnAdsDisableClick});
    view->btnBuy->Subscribe({this, &Me::OnBuyClick});
    view->btnClose->Subscribe(ui::GoBack);
    // The countdown is needed only while the placement can't be shown. OnTick then keeps the label
    // current, and OnComplete fills the whole view again, which also sets the button by IsShow.
    if (_placement->IsShow())
        return;
    view->btnAds->SetInteractable(false);
    _placement->OnTick.Add(this, &Me::OnTick);
    _placement->OnComplete.Add(this, &Me::OnComplete);
    view->SetAdsTimer(_placement->CurrentTime(), _placement->Settings().ShowTimer);
}
void SimpleAdsPopupController::Unsubscribe()
{
    _placement->OnTick.Remove(this, &SimpleAdsPopupController::OnTick);
    _placement->OnComplete.Remove(this, &SimpleAdsPopupController::OnComplete);
    AbstractWindowController::Unsubscribe();
}

void SimpleAdsPopupController::OnTick(TimeSpan span, float) { view->SetAdsTimer(span, _placement->Settings().ShowTimer); }
bool SimpleAdsPopupController::LeaveWhenOver()
{
    if (!_config.IsOver || !_config.IsOver())
        return false;
    ui::GoBack();
    return true;
}
void SimpleAdsPopupController::OnBuyClick()
{
    // Asked before any coins are taken, so that the player doesn't pay for what he has got
    // meanwhile. OnBuy isn't called in that case.
    if (LeaveWhenOver())
        return;
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    bool isPaid = store && store->TakeCurrency(_config.ItemType, std::string(NameOf(_config.Placement)), _placement->Settings().Cost);
    if (!isPaid)
        NotificationHelper::PushErrorUI("notify.ui.no_money");
    // Reached after a failed payment too, and OnBuy gets false then. The lambda holds its own copy
    // of the handler, since the next Open overwrites _config.
    CloseFor({this, [onBuy = _config.OnBuy, isPaid] { onBuy(isPaid); }});
}

void SimpleAdsPopupController::OnAdsDisableClick() { NotificationHelper::PushInfoUI("notify.ui.ads_limit"); }
// Only one video at a time. The player gets his reward even when he closes the popup before the video ends.
void SimpleAdsPopupController::OnAdsClick()
{
    if (isWatching || LeaveWhenOver())
        return;
    isWatching = true;
    // The config is copied because another Open may replace _config while the video runs. If
    // request was 3 at the click and the popup is closed meanwhile, it is 4 when the result
    // arrives: GoBack is skipped, so no other window is closed by mistake, but Tell still runs.
    The<AdManager>().Show(_config.Placement, {this, [this, asked = request, config = _config](Result result) {
        if (asked == request)
            ui::GoBack();
        Tell(config, result);
    }});
}
void SimpleAdsPopupController::Tell(const Config& config, Result result)
{
    // Works only with its arguments and not with the popup's fields, which may belong to another
    // offer by now.
    WindowsHelper::TellOfVideo(result);
    services::AnalyticsHelper::Advertise::global_ads(NameOf(result), The<player::PlayerManager>().LevelAttribute().CurrentValue(), NameOf(config.Placement));
    config.OnAds(result == Result::Success);
}

}

#include "game/windows/questions/SimpleAdsPopupController.h"
#include "game/config/remote/Models.h"
#include "game/core/times/TimeManager.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Countdown.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/WindowsHelper.h"
#include "game/windows/shop/PriceQuestion.h"

namespace windows {

using services::AdManager;
using services::Result;
using ui::NotificationHelper;

COMPONENT(SimpleAdsPopupView, screenId, pictures, imagePreview, labelTitle, labelDescription, labelBtnBuy, labelBtnAds, btnAds, btnBuy, btnClose)
WINDOW(SimpleAdsPopupController)

// ---------------------------------------------------------------- the view

void SimpleAdsPopupView::Show(const services::Placement& placement, const Sprite& own)
{
    const config::Placement& settings = placement.Settings();
    auto picture = pictures.find(settings.Key);
    imagePreview->SetSprite(own ? own : picture == pictures.end() ? Sprite{} : picture->second);
    labelTitle->Say(settings.Key + ".title");
    labelDescription->Say(settings.Key + ".message");
    labelBtnBuy->Say(settings.Key + ".button.money", settings.Cost);
    labelBtnBuy->SetColor(PriceQuestion::ColorOf(settings.Cost));
    labelBtnAds->Say(settings.Key + ".button.ads", settings.Reward);
    btnAds->SetInteractable(placement.IsShow());
    ShowConnection();
}
void SimpleAdsPopupView::ShowLeft(const services::Placement& placement, TimeSpan left)
{
    constexpr int Film = 30;                             // seconds: what is done sooner needs none
    const config::Placement& settings = placement.Settings();
    const bool isDone = left < TimeSpan::FromSeconds(1);
    if (isDone)
        labelDescription->Say("notify.ui.craft.nothing_to_boost");
    else
        labelDescription->Say(settings.Key + ".message", ui::SpellDuration(left));
    btnBuy->SetWhyNot(isDone ? "notify.ui.craft.nothing_to_boost" : nullptr);
    if (!placement.IsShow())
        return;
    btnAds->SetInteractable(left >= TimeSpan::FromSeconds(Film));
    labelBtnAds->Say(settings.Key + (left > TimeSpan::FromMinutes(settings.Reward) ? ".button.ads" : ".button.ads_all"), settings.Reward);
    ShowConnection();
}
void SimpleAdsPopupView::ShowConnection()
{
    if (!btnAds->Interactable() || WindowsHelper::HasVideos())
        return;
    const std::string does = labelBtnAds->Text();
    WindowsHelper::SayOffline(*btnAds, *labelBtnAds);
    labelBtnAds->SetText(does + "\n" + labelBtnAds->Text());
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
    shownSeconds = -1;
}
// The labels come first: the countdown replaces one of them.
void SimpleAdsPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Show(*_placement, _config.Picture);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void SimpleAdsPopupController::Subscribe()
{
    using Me = SimpleAdsPopupController;
    AbstractWindowController::Subscribe();
    view->btnAds->Subscribe({this, &Me::OnAdsClick}, {this, &Me::OnAdsDisableClick});
    view->btnBuy->Subscribe({this, &Me::OnBuyClick});
    view->btnClose->Subscribe(ui::GoBack);
    The<core::TimeManager>().OnTimeSync.Add(this, &Me::OnComplete);
    if (_config.Left)
    {
        view->onUpdate = {this, &Me::ShowLeft};
        ShowLeft();
    }
    if (_placement->IsShow())
        return;
    view->btnAds->SetInteractable(false);
    _placement->OnTick.Add(this, &Me::OnTick);
    _placement->OnComplete.Add(this, &Me::OnComplete);
    view->SetAdsTimer(_placement->CurrentTime(), _placement->Settings().ShowTimer);
}
void SimpleAdsPopupController::Unsubscribe()
{
    view->onUpdate = {};
    The<core::TimeManager>().OnTimeSync.Remove(this, &SimpleAdsPopupController::OnComplete);
    _placement->OnTick.Remove(this, &SimpleAdsPopupController::OnTick);
    _placement->OnComplete.Remove(this, &SimpleAdsPopupController::OnComplete);
    AbstractWindowController::Unsubscribe();
}

void SimpleAdsPopupController::OnTick(TimeSpan span, float) { view->SetAdsTimer(span, _placement->Settings().ShowTimer); }
void SimpleAdsPopupController::ShowLeft()
{
    const TimeSpan left = _config.Left();
    if (std::exchange(shownSeconds, left.Ticks() / TimeSpan::TicksPerSecond) != shownSeconds)
        view->ShowLeft(*_placement, left);
}
void SimpleAdsPopupController::OnBuyClick()
{
    if (!PriceQuestion::IsMeant(*view->btnBuy, _placement->Settings().Cost, PriceQuestion::Small))
        return;
    Ref<shop::Store> store = core::Dependency::Get<shop::Store>();
    bool isPaid = store && store->TakeCurrency(_config.ItemType, std::string(NameOf(_config.Placement)), _placement->Settings().Cost);
    if (!isPaid)
        NotificationHelper::PushErrorUI("notify.ui.no_money");
    CloseFor({this, [onBuy = _config.OnBuy, isPaid] { onBuy(isPaid); }});
}

void SimpleAdsPopupController::OnAdsDisableClick() { NotificationHelper::PushInfoUI(_placement->IsShow() ? "notify.ui.craft.soon" : "notify.ui.ads_limit"); }
// One video at a time. Whoever closes the popup meanwhile still gets what he has watched for.
void SimpleAdsPopupController::OnAdsClick()
{
    if (std::exchange(isWatching, true))
        return;
    const Handler<Result> onShow(this, [this, asked = request, config = _config](Result result) {
        if (asked == request)
            ui::GoBack();
        Tell(config, result);
    });
    if (WindowsHelper::HasVideos() || _placement->Settings().Free)
        The<AdManager>().Show(_config.Placement, onShow);
    else
        onShow(Result::NoInternet);
}
void SimpleAdsPopupController::Tell(const Config& config, Result result)
{
    WindowsHelper::TellOfVideo(result);
    services::AnalyticsHelper::Advertise::global_ads(NameOf(result), The<player::PlayerManager>().LevelAttribute().CurrentValue(), NameOf(config.Placement));
    config.OnAds(result == Result::Success);
}

}

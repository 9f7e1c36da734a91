#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/services/ads/AdManager.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

struct SimpleAdsPopupConfig
{
    Handler<bool> OnBuy = {}, OnAds = {};                        // get whether it was paid for, and whether the video was watched to its end
    Handler<> OnClose = {};                                      // not used
    services::AdPlacement Placement{};
    std::string ItemType = "";                                   // what the coins are spent on, for Store::TakeCurrency
    std::function<bool()> IsOver = {};                           // whether the player has meanwhile got without it what is offered; empty: never
};

class SimpleAdsPopupView : public ui::AbstractWindowView
{
public:
    void Show(const services::Placement& placement);
    using AbstractWindowView::Show;
    // Shows the time until the next video on its button, if the placement wants that.
    void SetAdsTimer(TimeSpan timer, bool showTimer);

    std::map<std::string, Sprite> pictures;                      // by the keys of the placements
    Ref<Image> imagePreview;
    Ref<Label> labelTitle, labelDescription, labelBtnBuy, labelBtnAds;
    Ref<ui::SimpleButton> btnAds, btnBuy, btnClose;
};

// Offers something for coins or for watching a video.
class SimpleAdsPopupController : public ui::AbstractWindowController<SimpleAdsPopupView>, public ui::IOpen<SimpleAdsPopupConfig>
{
public:
    using Config = SimpleAdsPopupConfig;

    // Opens the popup. False when the remote config doesn't have the placement.
    static bool Offer(const Config& config);

    void Open(const Config& config) override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Unsubscribe() override;
    void Close() override { request++; }
    core::ParameterMap GetOpenParams() const override { return {{"type", std::string(NameOf(_config.Placement))}}; }
    core::ParameterMap GetCloseParams() const override { return GetOpenParams(); }

private:
    using AbstractWindowController::Open;
    void OnTick(TimeSpan span, float);
    void OnComplete() { view->Show(*_placement); }
    // Closes the popup, and returns true, when there is nothing left that the player could pay for.
    bool LeaveWhenOver();
    void OnBuyClick();
    void OnAdsClick();
    void OnAdsDisableClick();
    static void Tell(const Config& config, services::Result result);

    Config _config;
    Ref<services::Placement> _placement;
    bool isWatching = false;                                     // a video was requested
    int request = 0;                                             // counts how often the popup was closed, so that a late answer doesn't close it when it is open again
};

}

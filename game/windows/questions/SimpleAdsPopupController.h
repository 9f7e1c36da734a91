#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/services/ads/AdManager.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

struct SimpleAdsPopupConfig
{
    Handler<bool> OnBuy = {}, OnAds = {};                        // whether it was paid, or watched to its end
    Handler<> OnClose = {};                                      // nobody calls it
    services::AdPlacement Placement{};
    std::string ItemType = "";                                   // what the purse writes down
};

class SimpleAdsPopupView : public ui::AbstractWindowView
{
public:
    void Show(const services::Placement& placement);
    using AbstractWindowView::Show;
    // In place of the reward, if the placement tells it.
    void SetAdsTimer(TimeSpan timer, bool showTimer);

    std::map<std::string, Sprite> pictures;                      // by the keys of the placements
    Ref<Image> imagePreview;
    Ref<Label> labelTitle, labelDescription, labelBtnBuy, labelBtnAds;
    Ref<ui::SimpleButton> btnAds, btnBuy, btnClose;
};

// One thing, two ways to it: pay, or watch a video.
class SimpleAdsPopupController : public ui::AbstractWindowController<SimpleAdsPopupView>, public ui::IOpen<SimpleAdsPopupConfig>
{
public:
    using Config = SimpleAdsPopupConfig;

    // Opens it, unless the remote settings don't know that placement: then there is nothing to offer.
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
    void OnBuyClick();
    void OnAdsClick();
    void OnAdsDisableClick();
    static void Tell(const Config& config, services::Result result);

    Config _config;
    Ref<services::Placement> _placement;
    bool isWatching = false;                                     // a video is on its way
    int request = 0;                                             // what an earlier opening has asked for doesn't matter any more
};

}

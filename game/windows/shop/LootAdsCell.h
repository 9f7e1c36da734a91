#pragma once
#include "game/windows/shop/ShopCells.h"

namespace services { class Placement; enum class Result; }

namespace windows {

// Gives a box for watching a video, a few times a day.
class LootAdsCell : public BaseShopDoubleCell
{
public:
    void Subscribe(OnGet onGet, Handler<> onFail) override;
    void Unsubscribe() override;

    Ref<SceneObject> panelTimer;                         // the time until there are videos again
    Ref<Label> labelTimer;
    Ref<ui::SimpleButton> btnAds;

private:
    shop::LootboxSettings& Box() const { return dynamic_cast<shop::LootboxSettings&>(*settings); }
    void Refresh();
    void OnAdsClick();
    void OnDisableClick();
    void OnWatched(services::Result result);
    void TakeBox();

    // ---- the countdown, which needs the time of a server
    void OnTimeSync();
    void OnTimerUpdate(TimeSpan rest, float);
    void OnTimerComplete();

    bool clicked = false;                                // a video was requested
    ui::CountdownText countdown;
};

}

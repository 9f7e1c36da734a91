#pragma once
#include "game/windows/shop/ShopCells.h"

namespace services { class Placement; enum class Result; }

namespace windows {

// A box for a short film, a few times a day.
class LootAdsCell : public BaseShopDoubleCell
{
public:
    void Subscribe(OnGet onGet, Handler<> onFail) override;
    void Unsubscribe() override;

    Ref<SceneObject> panelTimer;                         // until there are films again
    Ref<Label> labelTimer;
    Ref<ui::SimpleButton> btnAds;

private:
    shop::LootboxSettings& Box() const { return dynamic_cast<shop::LootboxSettings&>(*settings); }
    void Refresh();
    void OnAdsClick();
    void OnDisableClick();
    void OnWatched(services::Result result);
    void TakeBox();

    // ---- the countdown, once a server has told the time
    void OnTimeSync();
    void OnTimerUpdate(TimeSpan rest, float);
    void OnTimerComplete();

    bool clicked = false;                                // a film is on its way
    ui::CountdownText countdown;
};

}

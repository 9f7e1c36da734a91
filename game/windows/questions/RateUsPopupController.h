#pragma once
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/services/rate/RateUsManager.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

class RateUsPopupView : public ui::AbstractWindowView
{
public:
    void Show();
    using AbstractWindowView::Show;
    void Subscribe(Handler<> onRateClick, Handler<int> onStarClick, Handler<> onCloseClick);

    Ref<ui::SimpleButton> btnClose, btnRate;
    std::vector<Ref<ui::SimpleButton>> btnsStars;                // from one star to five
    std::vector<Ref<Toggle>> toggles;                            // how they look, in the same order
    Ref<SceneObject> rectBottom;                                 // once a star is chosen
    Ref<Label> labelMsg1, labelMsg2, labelMsg3;                  // before that, for few stars, for many
    Ref<Label> labelRate;                                        // where it leads then
    Ref<SceneObject> selector;

private:
    void OnStarClick(int index);
    Handler<int> _onStarClick;
};

// Asks how one likes the game. Who likes it is led to the store, others can write to its makers.
class RateUsPopupController : public ui::AbstractWindowController<RateUsPopupView>, public ui::IOpen<services::RateUsSettings>
{
public:
    using Settings = services::RateUsSettings;

    void Open(const Settings& settings) override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override;
    // Asks again in a week.
    void OnLaterClick();

private:
    using AbstractWindowController::Open;
    void OnStarClick(int stars);
    void OnRateClick();
    void OnCloseClick();

    Settings _config;
    int _starCount = 0;
};

}

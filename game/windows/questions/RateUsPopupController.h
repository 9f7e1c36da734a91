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
    std::vector<Ref<Toggle>> toggles;                            // the pictures of the stars, in the same order
    Ref<SceneObject> rectBottom;                                 // shown when a star was chosen
    Ref<Label> labelMsg1, labelMsg2, labelMsg3;                  // shown before a star is chosen, for few stars, and for many
    Ref<Label> labelRate;                                        // says where btnRate leads
    Ref<SceneObject> selector;

private:
    void OnStarClick(int index);
    Handler<int> _onStarClick;
};

// Asks how many stars the player gives the game. With many he is sent to the store, with few he can write to the makers.
class RateUsPopupController : public ui::AbstractWindowController<RateUsPopupView>, public ui::IOpen<services::RateUsSettings>
{
public:
    using Settings = services::RateUsSettings;

    void Open(const Settings& settings) override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override;
    // Makes the game ask again in a week.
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

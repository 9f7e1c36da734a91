#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Slider.h"
#include "game/player/containers/ContainerModel.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace windows {

struct StackSplitConfig
{
    int CellId = 0;
    Ref<player::ContainerModel> Container;
};

class StackSplitPopupView : public ui::AbstractWindowView
{
public:
    // `active`: there is a cell for the new stack.
    void Set(Sprite icon, int amount, const std::string& itemName, bool active);
    void OnSliderChange(float value);
    // By so many pieces.
    void MoveSlider(int move);
    // Lets go of the pictures.
    void Release();

    Ref<ui::SimpleButton> btnClose, btnSplit, btnLeft, btnRight;
    Ref<Label> labelName;
    Ref<Image> imageLeft, imageRight;
    Ref<Label> labelLeft, labelRight;
    Ref<Slider> slider;
    Ref<Label> labelBtnSplit;

private:
    int _amount = 0;
    Tween _step;                                                 // towards the goal: fast touches count, too
    float _goal = 0;
};

// Divides a stack of things into two: the right one stays in its cell, the left one goes into a free one.
class StackSplitPopupController : public ui::AbstractWindowController<StackSplitPopupView>, public ui::IOpen<StackSplitConfig>
{
public:
    using Config = StackSplitConfig;

    void Open(const Config& config) override { _config = config; }
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    core::ParameterMap GetOpenParams() const override;

private:
    using AbstractWindowController::Open;
    player::ItemPtr Stack() const { return _config.Container ? (*_config.Container)[_config.CellId] : nullptr; }
    bool HasRoom(const player::ItemAsset& asset) const;
    void OnSlider(float value) { _size = int(value); }
    void OnLeftClick() { view->MoveSlider(-1); }
    void OnRightClick() { view->MoveSlider(1); }
    void OnSplit();
    void OnClose();

    Config _config;
    int _size = 0;                                               // stays where it is
    bool _isPlayer = false;                                      // in the player's own bags
};

}

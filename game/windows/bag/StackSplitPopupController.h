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
    // `active`: whether there is a free cell for the new stack.
    void Set(Sprite icon, int amount, const std::string& itemName, bool active);
    void OnSliderChange(float value);
    // Moves the slider by this number of pieces.
    void MoveSlider(int move);
    // Removes the pictures.
    void Release();

    Ref<ui::SimpleButton> btnClose, btnSplit, btnLeft, btnRight;
    Ref<Label> labelName;
    Ref<Image> imageLeft, imageRight;
    Ref<Label> labelLeft, labelRight;
    Ref<Slider> slider;
    Ref<Label> labelBtnSplit;

private:
    int _amount = 0;
    Tween _step;                                                 // moves the slider to _goal; further touches continue from there
    float _goal = 0;
};

// Divides a stack into two. The right part stays in its cell, the left part goes into a free one.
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
    int _size = 0;                                               // how many pieces stay in the cell
    bool _isPlayer = false;                                      // whether the container is one of the player's bags
};

}

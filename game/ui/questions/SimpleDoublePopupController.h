#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace ui {

// All texts are keys. With a colour of only zeros, a button keeps the popup's own colour.
struct SimpleDoublePopupConfig
{
    std::string TitleText = "", DescriptionText = "", YesText = "", NoText = "";
    std::string Subject = "";                                    // the text for {0} in the description
    Color YesColor{0, 0, 0, 0}, NoColor{0, 0, 0, 0};
    Handler<> OnYesClick = {}, OnNoClick = {};                   // called when the popup has closed; closing it without an answer means no
};

class SimpleDoublePopupView : public AbstractWindowView
{
public:
    void Set(const SimpleDoublePopupConfig& config);

    Ref<Label> labelTitle, labelMessage, labelBtnYes, labelBtnNo;
    Ref<SimpleButton> btnYes, btnNo, btnClose;
    Color btnYesDefColor, btnNoDefColor;
};

// A popup with a question and the buttons for yes and no.
class SimpleDoublePopupController : public AbstractWindowController<SimpleDoublePopupView>, public IOpen<SimpleDoublePopupConfig>
{
public:
    using Config = SimpleDoublePopupConfig;

    void Open(const Config& config) override { _config = config; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"name", _config.TitleText}}; }

private:
    void OnYesClick() { CloseFor(_config.OnYesClick); }
    void OnNoClick() { CloseFor(_config.OnNoClick); }

    Config _config;
};

}

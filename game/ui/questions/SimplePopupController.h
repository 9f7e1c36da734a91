#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace ui {

struct SimplePopupConfig
{
    Handler<> OnConfirm = {}, OnCancel = {};                     // called when the popup has closed
    bool IsPositive = true;                                      // chooses the colour of the button
    std::string Title = "";                                      // a key
    std::string Description = "";                                // the text itself, not a key
    std::string BtnConfirmText = "";                             // a key
};

class SimplePopupView : public AbstractWindowView
{
public:
    void Set(bool positive, const std::string& title, const std::string& description, const std::string& btnText);

    Ref<Label> labelTitle, labelDescription, labelButton;
    Ref<SimpleButton> _okButton, _cancelButton;
    Color _positiveColor, _negativeColor;
};

// A popup with a message and one button.
//     WindowsManager::Open<SimplePopupController>(SimplePopupController::Config{.Title = "window.…", .Description = Localization::Get("window.…"), …}, true);
class SimplePopupController : public AbstractWindowController<SimplePopupView>, public IOpen<SimplePopupConfig>
{
public:
    using Config = SimplePopupConfig;

    void Open(const Config& config) override { _config = config; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"name", _config.Title}}; }

private:
    void OnConfirmClick() { CloseFor(_config.OnConfirm); }
    void OnCloseClick() { CloseFor(_config.OnCancel); }

    Config _config;
};

// Tells the player in a popup that the game needs a connection, because only a server's clock can be trusted.
void ShowNoInternetMessage();

}

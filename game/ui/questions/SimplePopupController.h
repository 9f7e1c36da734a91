#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace ui {

struct SimplePopupConfig
{
    Handler<> OnConfirm = {}, OnCancel = {};                     // run when the popup has closed
    bool IsPositive = true;                                      // the colour of its button
    std::string Title = "";                                      // a key
    std::string Description = "";                                // the text itself, in the player's language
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

// Says something that has to be confirmed.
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

// Something needs the time of a server.
void ShowNoInternetMessage();

}

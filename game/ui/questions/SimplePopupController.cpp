/*
 * Fills a popup from the stored config and connects its two buttons to the handlers that close it.
 * The config must be in place before Show, which fills the view from it, and the clicks later take
 * their callback from the same copy.
 */
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

COMPONENT(SimplePopupView, screenId, labelTitle, labelDescription, labelButton, _okButton, _cancelButton, _positiveColor, _negativeColor)
WINDOW(SimplePopupController)

void SimplePopupView::Set(bool positive, const std::string& title, const std::string& description, const std::string& btnText)
{
    _okButton->GetButton().SetFill(positive ? _positiveColor : _negativeColor);
    labelTitle->Say(title);
    labelDescription->SetText(description);
    labelButton->Say(btnText);
}

void SimplePopupController::Show(bool playAnimation, Handler<> onComplete)
{
    // Runs before the base class shows the window, so that it appears with its texts and colour
    // already set.
    view->Set(_config.IsPositive, _config.Title, _config.Description, _config.BtnConfirmText);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void SimplePopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->_okButton->Subscribe({this, &SimplePopupController::OnConfirmClick});
    view->_cancelButton->Subscribe({this, &SimplePopupController::OnCloseClick});
}

void ShowNoInternetMessage()
{
    // Title and button text stay keys because the view passes them to Say. The description goes to
    // SetText, so it has to be looked up here.
    SimplePopupController::Config news{.Title = "window.internet.not_connect.title", .Description = Localization::Get("window.internet.not_connect.message"),
                                       .BtnConfirmText = "window.internet.not_connect.button.ok"};
    WindowsManager::Open<SimplePopupController>(news, true);
}

}

/*
 * Fills a popup with a title, a text and a confirm button from _config, and connects its two
 * buttons. Show writes the contents before the base class shows the window, so old texts don't
 * appear first. Subscribe ties the buttons to the confirm and close handlers.
 */
#include "game/windows/questions/SimplePopupController.h"

namespace windows {

COMPONENT(SimplePopupView, screenId, labelTitle, labelDescription, labelButton, _okButton, _cancelButton, _positiveColor, _negativeColor)
WINDOW(SimplePopupController)

void SimplePopupView::Set(bool positive, const std::string& title, const std::string& description, const std::string& btnText)
{
    _okButton->GetButton().SetFill(positive ? _positiveColor : _negativeColor);
    labelTitle->Say(title);
    // Set as it stands, while the title and the button text go through Say, which takes language
    // keys.
    labelDescription->SetText(description);
    labelButton->Say(btnText);
}

void SimplePopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Set(_config.IsPositive, _config.Title, _config.Description, _config.BtnConfirmText);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void SimplePopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->_okButton->Subscribe({this, &SimplePopupController::OnConfirmClick});
    view->_cancelButton->Subscribe({this, &SimplePopupController::OnCloseClick});
}

}

/*
 * Fills a popup with the texts and button colour of its config, and gives the button its earlier
 * colour back on hiding. Both buttons only go back.
 */
#include "game/windows/start/WelcomePopupController.h"
#include "engine/canvas/widgets/Plate.h"

namespace windows {

COMPONENT(WelcomePopupView, screenId, labelTitle, labelMessage, labelButton, btnOk, btnClose)
WINDOW(WelcomePopupController)

void WelcomePopupView::Show(const std::string& title, const std::string& message, const std::string& footer, Color color)
{
    labelTitle->SetText(title);
    labelMessage->SetText(message);
    labelButton->SetText(footer);
    // Has to be read before SetFill replaces it. A second Show without a Hide between them would
    // store the config's colour as the normal one.
    _normalColor = btnOk.Object().Get<Plate>()->Fill();
    btnOk->GetButton().SetFill(color);
}

void WelcomePopupController::Show(bool playAnimation, Handler<> onComplete)
{
    // The content is in place before the base class starts to show the window.
    view->Show(_config.Title, _config.Message, _config.Footer, _config.FooterColor);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void WelcomePopupController::Hide(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Hide(playAnimation, onComplete);
    view->RestoreColor();
}
void WelcomePopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnOk->Subscribe(ui::GoBack);
    view->btnClose->Subscribe(ui::GoBack);
}

}

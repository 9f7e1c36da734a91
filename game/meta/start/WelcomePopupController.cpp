/*
 * Fills a popup with the texts and button colour of its config, then lets the base class show it.
 * Show notes the button's former fill, and Hide calls RestoreColor once the base class's Hide has
 * returned. Both buttons lead one step back in the windows manager.
 */
#include "game/meta/start/WelcomePopupController.h"
#include "engine/canvas/widgets/Plate.h"
#include "game/ui/windowing/WindowsManager.h"

namespace meta {

COMPONENT(WelcomePopupView, screenId, labelTitle, labelMessage, labelButton, btnOk, btnClose)
WINDOW(WelcomePopupController)

void WelcomePopupView::Show(const std::string& title, const std::string& message, const std::string& footer, Color color)
{
    labelTitle->SetText(title);
    labelMessage->SetText(message);
    labelButton->SetText(footer);
    // Has to be read before SetFill puts the config's colour on the button.
    _normalColor = btnOk.Object().Get<Plate>()->Fill();
    btnOk->GetButton().SetFill(color);
}

static void GoBack() { ui::WindowsManager::Back(); }
void WelcomePopupController::Show(bool playAnimation, Handler<> onComplete)
{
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
    view->btnOk->Subscribe(GoBack);
    view->btnClose->Subscribe(GoBack);
}

}

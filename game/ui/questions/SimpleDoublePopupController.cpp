/*
 * Fills a yes-or-no popup from its config and connects the buttons with the answers. Open must
 * come before Show, because Show copies the stored config into the view.
 */
#include "game/ui/questions/SimpleDoublePopupController.h"

namespace ui {

COMPONENT(SimpleDoublePopupView, screenId, labelTitle, labelMessage, labelBtnYes, labelBtnNo, btnYes, btnNo, btnClose, btnYesDefColor, btnNoDefColor)
WINDOW(SimpleDoublePopupController)

void SimpleDoublePopupView::Set(const SimpleDoublePopupConfig& config)
{
    // Only four zeros count as no colour; one component other than 0 is enough for the config's
    // colour to be used.
    auto chosen = [](Color color, Color otherwise) { return color == Color{0, 0, 0, 0} ? otherwise : color; };
    labelTitle->Say(config.TitleText);
    labelMessage->Say(config.DescriptionText, config.Subject);
    labelBtnYes->Say(config.YesText);
    labelBtnNo->Say(config.NoText);
    btnYes->GetButton().SetFill(chosen(config.YesColor, btnYesDefColor));
    btnNo->GetButton().SetFill(chosen(config.NoColor, btnNoDefColor));
}

void SimpleDoublePopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->Set(_config);
    AbstractWindowController::Show(playAnimation, onComplete);
}
void SimpleDoublePopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnYes->Subscribe({this, &SimpleDoublePopupController::OnYesClick});
    view->btnNo->Subscribe({this, &SimpleDoublePopupController::OnNoClick});
    // The close button shares the handler of no, so closing the popup this way calls OnNoClick
    // from the config.
    view->btnClose->Subscribe({this, &SimpleDoublePopupController::OnNoClick});
}

}

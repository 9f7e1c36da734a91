/*
 * Fills a popup with the player's current level and turns its rays; both buttons lead back.
 */
#include "game/windows/questions/LevelCapPopupController.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"

namespace windows {

COMPONENT(LevelCapPopupView, screenId, okButton, cancelButton, labelLevel, rays)
WINDOW(LevelCapPopupController)

void LevelCapPopupController::Show(bool playAnimation, Handler<> onComplete)
{
    view->labelLevel->SetText(ToText(The<player::PlayerManager>().LevelAttribute().CurrentValue()));
    // A sweep from 0 to 360 ends at the angle where it began, so the repeats join without a jump.
    Animate(view->rays, &Rect::SetAngle, 0, 360, 60).SetRepeats(-1).SetUnscaled();
    AbstractWindowController::Show(playAnimation, onComplete);
}
void LevelCapPopupController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->okButton->Subscribe(ui::GoBack);
    view->cancelButton->Subscribe(ui::GoBack);
}

}

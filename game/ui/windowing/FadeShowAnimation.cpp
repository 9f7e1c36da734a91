/*
 * Makes the part transparent before showLogic activates the view, so that it doesn't flash up
 * before the fade.
 */
#include "game/ui/windowing/FadeShowAnimation.h"

namespace ui {

COMPONENT(FadeShowAnimation, canvasGroup, fadeDuration)

void FadeShowAnimation::PlayShow(Handler<> showLogic, Handler<> onComplete)
{
    canvasGroup->SetOpacity(0);
    showLogic();
    Animate(canvasGroup, &Rect::SetOpacity, 0, 1, fadeDuration).SetUnscaled().Then(onComplete);
}

}

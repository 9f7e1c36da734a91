/*
 * Flashes the canvas for a nonzero change, quickly in and slowly out, and ignores further changes
 * while a flash is still running.
 */
#include "game/ui/PlayerDamageUI.h"
#include "engine/canvas/layout/Rect.h"

namespace ui {

COMPONENT(PlayerDamageUI, canvas)

void PlayerDamageUI::startAnim(int delta, float)
{
    if (delta != 0 && canvas && !seq.IsRunning())
        seq = Start(Flash());
}
Routine PlayerDamageUI::Flash()
{
    canvas.Object().SetActive(true);
    co_await Animate(canvas, &Rect::SetOpacity, 0, 1, 0.15f);
    co_await Animate(canvas, &Rect::SetOpacity, 1, 0, 1);
    canvas.Object().SetActive(false);
}

}

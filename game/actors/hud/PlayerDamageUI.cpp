/*
 * Draws a glow out of nested frames that grow fainter towards the middle, and flashes it by
 * raising the opacity of the canvas and letting it fall again.
 */
#include "game/actors/hud/PlayerDamageUI.h"

namespace actors {

COMPONENT(EdgeGlow, _color, _depth)
COMPONENT(PlayerDamageUI, canvas)

void EdgeGlow::Draw(Painter& to, Area area)
{
    constexpr int Steps = 24;
    // A depth of 120 gives 5 units a frame; at a scale of 0.5 that is 2.5 pixels, rounded to 3,
    // thus 6 units.
    const float line = std::max(1.f, std::round(_depth / Steps * to.Scale())) / to.Scale(); // whole pixels: no gaps between them
    for (int i = 0; i < Steps; i++)
    {
        float in = line * float(i), share = 1 - float(i) / Steps;
        Color color = _color;
        color.a *= share * share;
        to.Frame({area.x + in, area.y + in, area.width - in * 2, area.height - in * 2}, 0, line, color);
    }
}

void PlayerDamageUI::startAnim(int delta, float)
{
    // Fade keeps its tween in the same `seq`, so a new flash must wait for the fading too.
    if (delta == 0 || seq.IsRunning())
        return;
    seq = Animate(canvas, &Rect::SetOpacity, canvas->Opacity(), 1, 0.15f);
    seq.Then(this, &PlayerDamageUI::Fade);
}
void PlayerDamageUI::Fade() { seq = Animate(canvas, &Rect::SetOpacity, 1, 0, 1); }

}

/*
 * Flashes a glow at the screen's edges when the player is hurt. SetWay has to come before
 * startAnim, because the side is fixed while a flash runs.
 */
#include "game/windows/hud/PlayerDamageUI.h"
#include "engine/picture/Camera.h"

namespace windows {

COMPONENT(EdgeGlow, _color, _depth)
COMPONENT(PlayerDamageUI, canvas, glow)

void EdgeGlow::Draw(Painter& to, Area area)
{
    constexpr int Steps = 24;
    constexpr float Lean = 0.4f, Wider = 0.25f;          // of its depth: away from that side; beyond all sides
    const float line = std::max(1.f, std::round(_depth / Steps * to.Scale())) / to.Scale(); // whole pixels: no gaps between them
    const int before = side == Vector2{} ? 0 : int(Lean * Steps);
    if (before)
    {
        // With a depth of 120 and the side to the right, the frame's right edge ends up 18 units
        // inside the area and its left edge 78 outside. The steps below zero fill that strip at
        // full strength.
        const float beyond = _depth * Wider;
        area = {area.x - beyond - side.x * _depth * Lean, area.y - beyond - side.y * _depth * Lean, area.width + beyond * 2, area.height + beyond * 2};
    }
    for (int i = -before; i < Steps; i++)
    {
        float in = line * float(i), share = 1 - float(std::max(i, 0)) / Steps;
        Color color = _color;
        color.a *= share * share;
        to.Frame({area.x + in, area.y + in, area.width - in * 2, area.height - in * 2}, 0, line, color);
    }
}

void PlayerDamageUI::startAnim(int delta, float)
{
    // Fade is kept in the same tween, so new pain is ignored for the whole 1.15 seconds.
    if (delta == 0 || seq.IsRunning())
        return;
    seq = Animate(canvas, &Rect::SetOpacity, canvas->Opacity(), 1, 0.15f);
    seq.Then(this, &PlayerDamageUI::Fade);
}
void PlayerDamageUI::SetWay(Vector3 toStriker)
{
    // Turns the direction from the world to the camera's view, leaving out height. Farther away
    // means up, hence the minus.
    const Vector3 seen = Inverse(Camera::FromScreen()) * Vector3{toStriker.x, 0, toStriker.z};
    if (!seq.IsRunning())
        glow->SetSide(Normalized(Vector2{seen.x, -seen.z}));
}
void PlayerDamageUI::Fade() { seq = Animate(canvas, &Rect::SetOpacity, 1, 0, 1); }

}

/*
 * Turns the place of a finger into a direction, hands it to two input axes and draws it. Follow
 * measures from the middle of the box, Push stores the offset and holds or frees the axes, and
 * Draw reads the offset back. The screen's y goes down and the offset's goes up, so Follow and
 * Draw each flip it.
 */
#include "engine/canvas/widgets/Stick.h"
#include "engine/canvas/widgets/Look.h"
#include "engine/input/Input.h"

namespace engine {

COMPONENT(Stick, _across, _up)

static constexpr float knob = 44, edge = 4;

void Stick::Push(Vector2 value)
{
    if (value.x == offset.x && value.y == offset.y) return;
    offset = value;
    bool pushed = Length(offset) > 0;
    // Both axes are held or freed together: straight up still holds the other one at 0.
    HoldAxis(_across, pushed ? std::optional(offset.x) : std::nullopt);
    HoldAxis(_up, pushed ? std::optional(offset.y) : std::nullopt);
    Redraw();
}
void Stick::Follow(const Pointer& pointer)
{
    Area box = Rect().Box();
    float reach = std::min(box.width, box.height) / 2;
    Vector2 from = (Rect().FromScreen(pointer.screen) - Vector2{box.width, box.height} / 2) / std::max(1.f, reach);
    // In a box of 200 by 200, a touch at (150, 50) gives (0.5, -0.5). Only what lies outside the
    // circle is shortened, so a finger beyond the edge keeps its direction at full strength.
    if (Length(from) > 1) from = Normalized(from);
    Push({from.x, -from.y});
}
void Stick::Draw(Painter& to, Area area)
{
    Color light = Look()._letters;
    float reach = std::min(area.width, area.height) / 2;
    Vector2 middle = area.Middle();
    Area base{middle.x - reach, middle.y - reach, 2 * reach, 2 * reach};
    to.Rounded(base.Inside(edge / 2), reach - edge / 2, Look()._base.WithAlpha(0.38f));
    to.Frame(base, reach, edge, light.WithAlpha(0.55f));
    for (Vector2 way : {Vector2{0, -1}, Vector2{1, 0}, Vector2{0, 1}, Vector2{-1, 0}})
    {
        Vector2 side{-way.y, way.x}, tip = middle + way * (reach - 12), foot = middle + way * (reach - 22);
        to.Line(std::array{foot - side * 9, tip, foot + side * 9}, edge, light.WithAlpha(0.7f));
    }
    // With a reach of 100 the knob's middle moves at most 78, so the knob sticks out 22 beyond the
    // edge.
    Vector2 at = middle + Vector2{offset.x, -offset.y} * (reach - knob / 2);
    to.Rounded({at.x - knob, at.y - knob, 2 * knob, 2 * knob}, knob, light.WithAlpha(0.82f));
}

}

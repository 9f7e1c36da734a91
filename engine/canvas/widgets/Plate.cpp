/*
 * Draws from back to front: lip, fill, left edge, outline. A visible lip takes 4 units of the
 * height from the face.
 */
#include "engine/canvas/widgets/Plate.h"

namespace engine {

COMPONENT(Plate, _fill, _line, _lip, _edge, _radius, _lineWidth, _dashed, _touch)

static constexpr float lipHeight = 4;

// Keeps content in the middle of the face: at height 40, a raised face covers 0 to 36, so -2; a
// sunk one 4 to 40, so 2.
float Plate::FaceShift() const { return !HasLip() || lip == Lip::Flat ? 0 : lip == Lip::Sunk ? lipHeight / 2 : -lipHeight / 2; }

void Plate::Draw(Painter& to, Area area)
{
    if (HasLip() && lip != Lip::Flat)
    {
        if (lip == Lip::Raised) to.Rounded({area.x, area.y + area.height / 2, area.width, area.height / 2}, _radius, _lip);
        area.height -= lipHeight;
        if (lip == Lip::Sunk) area.y += lipHeight;
    }
    if (_fill.a > 0) to.Rounded(_line.a > 0 && !_dashed ? area.Inside(1) : area, _radius, _fill); // so that its border is hidden under the outline
    if (_edge.a > 0) to.LeftEdge(area, _radius, _edge);
    if (_line.a <= 0) return;
    if (_dashed) to.Dashes(area, _lineWidth, _line);
    else to.Frame(area, _radius + 1, _lineWidth, _line);
}

}

#pragma once
#include "engine/canvas/Graphic.h"

namespace engine {

// Draws a line through many points. They are in units from its upper left corner.
class Polyline : public Graphic
{
public:
    void SetPoints(std::vector<Vector2> value) { points = std::move(value), Redraw(); }
    const std::vector<Vector2>& Points() const { return points; }
    void SetColor(Color value) { Set(_color, value); }
    void Draw(Painter& to, Area area) override;

private:
    void DrawDashes(Painter& to, std::span<const Vector2> line, Color color) const;
    Color _color{0, 0, 0, 0};
    float _width = 4;
    float _dash = 0, _gap = 0;                   // lengths of dashes and of the gaps between them; 0: a line without gaps
    std::vector<Vector2> points;
};

}

#pragma once
#include "engine/canvas/Graphic.h"

namespace engine {

// A smooth line through many points, in units from its upper left corner.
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
    float _dash = 0, _gap = 0;                   // their lengths; 0: it has none
    std::vector<Vector2> points;
};

}

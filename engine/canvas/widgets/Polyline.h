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
    Color _color{0, 0, 0, 0};
    float _width = 4;
    std::vector<Vector2> points;
};

}

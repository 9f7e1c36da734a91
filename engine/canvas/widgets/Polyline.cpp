#include "engine/canvas/widgets/Polyline.h"

namespace engine {

COMPONENT(Polyline, _color, _width)

void Polyline::Draw(Painter& to, Area area)
{
    std::vector<Vector2> placed = points;
    for (Vector2& point : placed) point += {area.x, area.y};
    to.Line(placed, _width, _color.a > 0 ? _color : to.Holds().ink);
}

}

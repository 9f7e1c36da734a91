#include "engine/canvas/widgets/Polyline.h"

namespace engine {

COMPONENT(Polyline, _color, _width, _dash, _gap)

void Polyline::Draw(Painter& to, Area area)
{
    static std::vector<Vector2> placed;          // static to keep its memory: the path of somebody who walks is drawn in each frame
    placed = points;
    for (Vector2& point : placed) point += {area.x, area.y};
    Color color = _color.a > 0 ? _color : to.Holds().ink;
    if (_dash > 0) DrawDashes(to, placed, color);
    else to.Line(placed, _width, color);
}
// Draws a dashed line. Dashes bend with it.
void Polyline::DrawDashes(Painter& to, std::span<const Vector2> line, Color color) const
{
    static std::vector<Vector2> dash;
    dash.clear();
    float left = _dash;                          // the length that is left of the present dash or gap
    bool draws = true;
    for (size_t i = 1; i < line.size(); i++)
        for (Vector2 at = line[i - 1];;)
        {
            if (draws && dash.empty()) dash.push_back(at);
            float rest = Distance(at, line[i]);
            at = rest > left ? at + (line[i] - at) * (left / rest) : line[i];
            if (draws) dash.push_back(at);
            if (rest <= left)
            {
                left -= rest;
                break;
            }
            if (draws) to.Line(dash, _width, color);
            dash.clear();
            draws = !draws;
            left = draws ? _dash : _gap;
        }
    if (dash.size() > 1) to.Line(dash, _width, color);
}

}

#include "engine/canvas/lists/ScrollMark.h"
#include "engine/canvas/drawing/Painter.h"

namespace engine {

COMPONENT(ScrollMark, _view, _color)

void ScrollMark::Draw(Painter& to, Area area)
{
    const float more = _view->Range().y, seen = Part<engine::Rect>(_view.Object())->Box().height;
    if (more < 1)
        return;
    const float height = area.height * seen / (seen + more);
    to.Rounded({area.x, area.y + (area.height - height) * (1 - _view->Position().y), area.width, height}, area.width / 2, _color);
}

}

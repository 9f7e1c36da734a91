/*
 * Draws the bar from the view's position and range, and turns drags on it back into scrolling.
 */
#include "engine/canvas/lists/ScrollMark.h"
#include "engine/canvas/drawing/Painter.h"

namespace engine {

COMPONENT(ScrollMark, _view, _color)

void ScrollMark::Draw(Painter& to, Area area)
{
    const float more = _view->Range().y, seen = Seen();
    if (more < 1)
        return;
    // With 100 units seen and 300 more to scroll, the bar is a quarter of the area high.
    const float height = area.height * seen / (seen + more);
    to.Rounded({area.x, area.y + (area.height - height) * (1 - _view->Position().y), area.width, height}, area.width / 2, _color);
}
// Scrolls so that the bar stays under the finger.
void ScrollMark::OnDrag(Pointer& pointer)
{
    const float seen = Seen(), way = pointer.position.y - std::exchange(last, pointer.position.y);
    if (seen > 0)
        _view->ScrollBy({0, way * (seen + _view->Range().y) / seen});
}

}

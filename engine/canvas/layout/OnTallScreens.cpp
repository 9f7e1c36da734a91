/*
 * Changes the place of a widget when its canvas becomes at least 890 units high or drops below
 * that, through Rect::Change, so that it is laid out again.
 */
#include "engine/canvas/layout/OnTallScreens.h"

namespace engine {

COMPONENT(OnTallScreens, _turns, _width, _height, _gap)

void OnTallScreens::Fit()
{
    constexpr float Tall = 890;                  // the height of a canvas in units; on phones it is 720
    Rect& rect = *Part<Rect>(Object());
    const bool now = rect.Canvas() && rect.Canvas()->Size().y >= Tall;
    // Without this, each call on a tall canvas would turn the flow once more.
    if (std::exchange(isTall, now) == now) return;
    Place& place = rect.Change();
    if (_turns) place.flow = place.flow == Flow::Row ? Flow::Column : Flow::Row;
    if (_width > 0) std::swap(place.width, _width);
    if (_height > 0) std::swap(place.height, _height);
    if (_gap > 0) std::swap(place.gap, _gap);
}

}

/*
 * Turns a list of points into ribbons, one between each point and the next, with width and colour
 * blended from start to end. A trail uses the same drawing, but fills the list itself after each
 * move of its object and keeps a second list with the time of each point.
 */
#include "engine/picture/LineRenderer.h"
#include "engine/frame/Clock.h"

namespace engine {

Box LineRenderer::Bounds() const
{
    if (_points.empty()) return {Object().Position(), {}};
    Box box{InWorld(_points[0]), {}};
    for (Vector3 point : _points) box.Encapsulate(InWorld(point));
    float width = std::max(_startWidth, _endWidth);
    // The ribbon turns with the camera, so its width can stick out along any axis.
    box.extents += Vector3{width, width, width};
    return box;
}

void LineRenderer::Draw(Flats& to)
{
    Spot spot = FindSpot(_shape);
    size_t count = _points.size();
    // Written as i + 1 < count because count - 1 would wrap round for an empty list. It also keeps
    // a single point from dividing by zero. Three points give the stretches 0 to 0.5 and 0.5 to 1.
    for (size_t i = 0; i + 1 < count; i++)
    {
        float from = float(i) / float(count - 1), until = float(i + 1) / float(count - 1);
        to.AddRibbon(InWorld(_points[i]), InWorld(_points[i + 1]), Lerp(_startWidth, _endWidth, from), Lerp(_startWidth, _endWidth, until), spot,
                     Packed(Lerp(_startColor, _endColor, from)), Packed(Lerp(_startColor, _endColor, until)), _glows);
    }
}

void TrailRenderer::Clear()
{
    _points.clear();
    times.clear();
    PictureChanged();
}

void TrailRenderer::Enabled()
{
    // The trail's points are positions in the world. If they were relative, the whole trail would
    // move along with the object.
    _worldSpace = true;
    Clear();
    LineRenderer::Enabled();
}

// Adds points at the front of the list, so that the newest one has the width and colour of the start.
void TrailRenderer::LateUpdate()
{
    Vector3 now = Object().Position();
    // Point 0 moves with the object, and point 1 is the last fixed one. Once the object is _step
    // away from point 1, a new point 0 goes in and the old one stays where it was.
    if (_points.size() < 2 || Distance(_points[1], now) >= _step)
    {
        _points.insert(_points.begin(), now);
        times.insert(times.begin(), Time());
    }
    else if (!(_points[0] == now))
    {
        _points[0] = now;
        PictureChanged();
    }
    // The oldest point is at the back, so the loop can stop at the first one that is young enough.
    // Both lists shrink together, because an index must mean the same point in each.
    while (!times.empty() && Time() - times.back() > _lasts)
    {
        times.pop_back();
        _points.pop_back();
        PictureChanged();
    }
}

COMPONENT(LineRenderer, _points, _worldSpace, _startWidth, _endWidth, _startColor, _endColor, _shape, _glows)
COMPONENT(TrailRenderer, _lasts, _step)

}

/*
 * Draws a share from 0 to 1 as a bar, a ring or a partly shown picture, fitted into the area
 * given.
 */
#include "engine/canvas/widgets/Gauge.h"

namespace engine {

COMPONENT(Bar, _share, _color, _track, _rim)
COMPONENT(Ring, _share, _color, _width, _track, _trackWidth)
COMPONENT(Image, _sprite, _outline, _color, _size, _share, _touch)

void Bar::Draw(Painter& to, Area area)
{
    float radius = std::min(8.f, area.height / 2);
    if (_track.a > 0) to.Rounded(area, radius, _track);
    Area full = area.Inside(_rim);
    // Never narrower than it is high, so the round ends keep their shape: in a bar of 200 by 16
    // with rim 2, a share of 0.01 is drawn 12 wide instead of 1.96.
    if (_share > 0) to.Rounded({full.x, full.y, std::max(full.width * _share, full.height), full.height}, radius - _rim, Ink(to));
}

void Ring::Draw(Painter& to, Area area)
{
    // The radius runs to the middle of the line, so half of the wider line is taken off: 100 / 2 -
    // 10 / 2 = 45.
    float radius = std::min(area.width, area.height) / 2 - std::max(_width, _trackWidth) / 2;
    if (_track.a > 0) to.Arc(area.Middle(), radius, _trackWidth, 0, 1, _track);
    to.Arc(area.Middle(), radius, _width, 0, _share, Ink(to));
}

NeededWidth Image::Width()
{
    float width = _size * (_sprite ? ShapeOf(_sprite) : 1);
    return {width, width};
}
void Image::Draw(Painter& to, Area area)
{
    constexpr float Outline = 1.6f;                      // units
    if (!_sprite) return;
    // The shape is width by height: shape 2 in 100 by 40 gives 80 by 40.
    float shape = ShapeOf(_sprite), height = std::min(area.height, area.width / shape);
    if (_size > 0) height = std::min(height, _size);
    Vector2 middle = area.Middle(), half = Vector2{height * shape, height} / 2;
    const Area place{middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
    // Eight shifted copies go under the picture; 1.4 makes the straight shifts about as long as
    // the diagonal ones.
    if (_outline.a > 0)
        for (const Vector2 way : {Vector2{-1, -1}, {0, -1.4f}, {1, -1}, {1.4f, 0}, {1, 1}, {0, 1.4f}, {-1, 1}, {-1.4f, 0}})
            to.Picture({place.x + way.x * Outline, place.y + way.y * Outline, place.width, place.height}, _sprite, _outline, _share);
    to.Picture(place, _sprite, Ink(to), _share);
}

}

#pragma once
#include "engine/base/Vector.h"
#include <algorithm>

namespace engine {

// A rectangle of a canvas, in units from its upper left corner; y points down.
struct Area
{
    float x = 0, y = 0, width = 0, height = 0;

    float Right() const { return x + width; }
    float Bottom() const { return y + height; }
    Vector2 Middle() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    // The area without a border of that width.
    Area Inside(float by) const { return {x + by, y + by, width - 2 * by, height - 2 * by}; }
    bool operator==(const Area&) const = default;
};
inline Area Overlap(Area a, Area b)
{
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.f, std::min(a.Right(), b.Right()) - x), std::max(0.f, std::min(a.Bottom(), b.Bottom()) - y)};
}

}

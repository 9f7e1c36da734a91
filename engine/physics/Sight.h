#pragma once
#include "engine/base/Vector.h"
#include <algorithm>

namespace engine {

// How far a look passes by a place.
inline float Aside(const Ray& sight, Vector3 place) { return Distance(place, sight.At(Dot(place - sight.origin, sight.direction))); }
// The point over a foot, no higher than so much, that it passes nearest.
inline Vector3 NearestOver(const Ray& sight, Vector3 foot, float tall)
{
    const Vector3 way = foot - sight.origin;
    const float level = 1 - sight.direction.y * sight.direction.y;
    return foot + Vector3{0, level > 0 ? std::clamp((sight.direction.y * Dot(way, sight.direction) - way.y) / level, 0.f, tall) : 0, 0};
}

}

#pragma once
#include "engine/base/Vector.h"
#include <cstdint>
#include <vector>

// Where something solid is in the world, and the geometry between such shapes. Knows nothing of objects.
namespace engine {

class TriangleMesh;

struct Shape
{
    enum class Kind : uint8_t { Box, Sphere, Capsule, Mesh };

    Kind kind = Kind::Box;
    Vector3 center;
    Vector3 axes[3] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}; // how it is turned; each of length 1
    Vector3 extents;                                     // half the size of a box; of a capsule, y is half of the line inside it; of a mesh, its scale
    float radius = 0;                                    // of a sphere, and around the line of a capsule
    const TriangleMesh* mesh = nullptr;                  // whoever owns the shape keeps it

    Vector3 ToLocal(Vector3 direction) const { return {Dot(axes[0], direction), Dot(axes[1], direction), Dot(axes[2], direction)}; }
    Vector3 ToWorld(Vector3 direction) const { return axes[0] * direction.x + axes[1] * direction.y + axes[2] * direction.z; }

    static Shape Sphere(Vector3 center, float radius);
    static Shape TurnedBox(Vector3 center, Vector3 extents, Quaternion rotation);
};

Box BoundsOf(const Shape& shape);
// The point itself when it lies inside. A mesh is its surface only.
Vector3 ClosestPoint(const Shape& shape, Vector3 point);
// Its surface, three corners a triangle, clockwise seen from outside; round ones in eight sides.
void AddTriangles(const Shape& shape, std::vector<Vector3>& corners);
// Where a ray meets the shape first, at most `reach` away, which becomes the distance. A shape that the ray starts in is not met.
bool Meet(const Shape& shape, Vector3 origin, Vector3 direction, float& reach, Vector3& normal);
// Whether two shapes have a point in common.
bool Overlap(const Shape& a, const Shape& b);
// Where a shape that moves along a direction meets another, at most `reach` away, which becomes the distance: 0 when they touch
// already. The normal is the other's. `moving` can't be a mesh.
bool Sweep(const Shape& moving, Vector3 direction, const Shape& other, float& reach, Vector3& point, Vector3& normal);

}

#pragma once
#include "engine/base/Vector.h"
#include <cstdint>
#include <vector>

// A shape in the world, and functions that find out whether and where shapes touch. They don't know about scene objects; see Physics.h for them.
namespace engine {

class TriangleMesh;

struct Shape
{
    enum class Kind : uint8_t { Box, Sphere, Capsule, Mesh };

    Kind kind = Kind::Box;
    Vector3 center;
    Vector3 axes[3] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}; // the directions of its own axes, each of length 1
    Vector3 extents;                                     // of a box: half its size; of a capsule: y is half the height without the round ends; of a mesh: its scale
    float radius = 0;                                    // of a sphere or a capsule
    const TriangleMesh* mesh = nullptr;                  // isn't owned by the shape

    Vector3 ToLocal(Vector3 direction) const { return {Dot(axes[0], direction), Dot(axes[1], direction), Dot(axes[2], direction)}; }
    Vector3 ToWorld(Vector3 direction) const { return axes[0] * direction.x + axes[1] * direction.y + axes[2] * direction.z; }

    static Shape Sphere(Vector3 center, float radius);
    static Shape TurnedBox(Vector3 center, Vector3 extents, Quaternion rotation);
};

Box BoundsOf(const Shape& shape);
// The nearest point of the shape, or the point itself when it is inside. A mesh has no inside.
Vector3 ClosestPoint(const Shape& shape, Vector3 point);
// Adds the surface of the shape as triangles, three corners for each, clockwise seen from outside. Round shapes get eight sides.
void AddTriangles(const Shape& shape, std::vector<Vector3>& corners);
// Whether a ray hits the shape within `reach`, which then becomes the distance of the hit. A ray that starts inside doesn't hit it.
bool Meet(const Shape& shape, Vector3 origin, Vector3 direction, float& reach, Vector3& normal);
// Whether two shapes have a point in common.
bool Overlap(const Shape& a, const Shape& b);
// Whether a shape that moves in a direction hits another one within `reach`, which then becomes the distance: 0 when they already
// touch. The normal is that of the other shape. `moving` can't be a mesh.
bool Sweep(const Shape& moving, Vector3 direction, const Shape& other, float& reach, Vector3& point, Vector3& normal);

}

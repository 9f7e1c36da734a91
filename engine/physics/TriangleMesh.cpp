/*
 * Copies points and valid triangles, takes their bounds and builds Bullet's search tree over them;
 * without a valid triangle there is no tree and IsEmpty is true.
 */
#include "engine/physics/TriangleMesh.h"
#include <btBulletCollisionCommon.h>

namespace engine {

TriangleMesh::TriangleMesh(std::span<const Vector3> p, std::span<const uint32_t> t) : points(p.begin(), p.end())
{
    triangles.reserve(t.size());
    for (size_t i = 0; i + 2 < t.size(); i += 3)
        if (std::max({t[i], t[i + 1], t[i + 2]}) < points.size()) triangles.insert(triangles.end(), {int(t[i]), int(t[i + 1]), int(t[i + 2])});
    if (triangles.empty()) return;
    bounds = {points[triangles[0]], {}};
    for (int i : triangles) bounds.Encapsulate(points[i]);
    // Bullet keeps pointers into both vectors instead of copying, so they must not change or be
    // reallocated from here on.
    source = std::make_unique<btTriangleIndexVertexArray>(int(triangles.size() / 3), triangles.data(), int(3 * sizeof(int)),
                                                          int(points.size()), &points[0].x, int(sizeof(Vector3)));
    tree = std::make_unique<btBvhTriangleMeshShape>(source.get(), true);
}
// Defined here because the header only declares the Bullet types, and unique_ptr needs them
// complete to delete them.
TriangleMesh::~TriangleMesh() = default;

}

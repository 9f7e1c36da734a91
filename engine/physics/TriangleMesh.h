#pragma once
#include "engine/base/Vector.h"
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

class btBvhTriangleMeshShape;
class btTriangleIndexVertexArray;

namespace engine {

// Triangles in a tree, so that those near a ray or a box are found quickly. It never changes, and many colliders can use the same one.
class TriangleMesh
{
public:
    // `triangles` are indices of points, three for each triangle. Triangles with invalid indices are left out.
    TriangleMesh(std::span<const Vector3> points, std::span<const uint32_t> triangles);
    ~TriangleMesh();
    TriangleMesh(const TriangleMesh&) = delete;

    const Box& Bounds() const { return bounds; }
    const std::vector<Vector3>& Points() const { return points; }
    // Indices of points, three for each triangle.
    const std::vector<int>& Triangles() const { return triangles; }
    bool IsEmpty() const { return !tree; }
    // The shape in the physics library; a null pointer when there are no triangles.
    btBvhTriangleMeshShape* Tree() const { return tree.get(); }

private:
    std::vector<Vector3> points;
    std::vector<int> triangles;
    Box bounds;
    std::unique_ptr<btTriangleIndexVertexArray> source;
    std::unique_ptr<btBvhTriangleMeshShape> tree;
};

}

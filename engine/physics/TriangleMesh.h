#pragma once
#include "engine/base/Vector.h"
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

class btBvhTriangleMeshShape;
class btTriangleIndexVertexArray;

namespace engine {

// Triangles, sorted so that those near a ray or a box are found quickly. It never changes, so many colliders can share one.
class TriangleMesh
{
public:
    // Three numbers of points a triangle. Numbers that lead nowhere are left out.
    TriangleMesh(std::span<const Vector3> points, std::span<const uint32_t> triangles);
    ~TriangleMesh();
    TriangleMesh(const TriangleMesh&) = delete;

    const Box& Bounds() const { return bounds; }
    const std::vector<Vector3>& Points() const { return points; }
    // Three numbers of points each.
    const std::vector<int>& Triangles() const { return triangles; }
    bool IsEmpty() const { return !tree; }
    // The library's own form; none when it is empty.
    btBvhTriangleMeshShape* Tree() const { return tree.get(); }

private:
    std::vector<Vector3> points;
    std::vector<int> triangles;
    Box bounds;
    std::unique_ptr<btTriangleIndexVertexArray> source;
    std::unique_ptr<btBvhTriangleMeshShape> tree;
};

}

/*
 * Turns each collider's settings into a shape relative to its object and keeps its entry in the
 * Space in line with them. A change goes through Reshape, which adds, removes or moves that entry
 * and marks the body that carries the collider for rebuilding. Questions about the world first
 * call Space::Sync and then read the shape in `placed`, which counts only while there is a leaf.
 */
#include "engine/physics/Collider.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Dynamics.h"
#include "engine/physics/Space.h"
#include "engine/physics/TriangleMesh.h"
#include "engine/picture/Mesh.h"

namespace engine {

void Collider::Enabled() { if (HasShape()) Space::Add(*this); }
void Collider::Disabled() { Space::Remove(*this); }
void Collider::Reshape()
{
    if (!IsOn()) return;
    // A collider can be on without a leaf, because Enabled passes over one that has no shape. So a
    // mesh collider that gets its first triangles is added here, and one that loses them is only
    // removed.
    if (!placed.leaf || !HasShape())
    {
        Space::Remove(*this);
        if (HasShape()) Space::Add(*this);
        return;
    }
    Space::Place(*this);
    Dynamics::PartsChanged(*this);
}
void Collider::SetTrigger(bool value)
{
    if (_isTrigger == value) return;
    _isTrigger = value;
    Reshape();
}
Box Collider::Bounds() const
{
    Space::Sync();
    return placed.leaf ? BoundsOf(placed.shape) : Box{Object().Position(), {}};
}
Vector3 Collider::ClosestPoint(Vector3 point) const
{
    Space::Sync();
    return placed.leaf ? engine::ClosestPoint(placed.shape, point) : point;
}
Ref<Rigidbody> Collider::Body() const { return Object().GetInParents<Rigidbody>(); }

Shape BoxCollider::LocalShape() const
{
    Shape shape;
    shape.center = _center;
    shape.extents = Vector3{std::abs(_size.x), std::abs(_size.y), std::abs(_size.z)} / 2;
    return shape;
}
Shape SphereCollider::LocalShape() const { return Shape::Sphere(_center, std::max(_radius, 0.f)); }
Shape CapsuleCollider::LocalShape() const
{
    Shape shape;
    shape.kind = Shape::Kind::Capsule;
    shape.center = _center;
    shape.radius = std::max(_radius, 0.f);
    // Half of the straight part: height 2 and radius 0.5 give 0.5. Height 0.6 would give -0.2, so
    // it becomes 0, a sphere.
    shape.extents.y = std::max(_height / 2 - shape.radius, 0.f);
    // A capsule's height is along the second axis of its shape.
    if (_axis == Axis::X) std::rotate(shape.axes, shape.axes + 2, shape.axes + 3);
    // Shifting all three axes in a circle keeps their handedness; swapping two would mirror the
    // frame.
    if (_axis == Axis::Z) std::rotate(shape.axes, shape.axes + 1, shape.axes + 3);
    return shape;
}

// ---- meshes
static std::shared_ptr<const TriangleMesh> TrianglesOf(const Mesh& mesh)
{
    std::vector<uint32_t> triangles;
    for (const std::vector<uint32_t>& part : mesh.parts) triangles.insert(triangles.end(), part.begin(), part.end());
    return std::make_shared<TriangleMesh>(mesh.vertices, triangles);
}
void MeshCollider::Created()
{
    // Triangles that were set before this win over the name. The map holds weak pointers, so
    // shared triangles end with their last user and are made anew when needed.
    if (triangles || _mesh.empty()) return;
    static std::map<std::string, std::weak_ptr<const TriangleMesh>> shared;
    triangles = shared[_mesh].lock();
    if (triangles) return;
    if (std::shared_ptr<Mesh> mesh = FindMesh(_mesh)) shared[_mesh] = triangles = TrianglesOf(*mesh);
}
void MeshCollider::SetMesh(const Mesh& mesh) { SetMesh(TrianglesOf(mesh)); }
void MeshCollider::SetMesh(std::shared_ptr<const TriangleMesh> mesh)
{
    std::shared_ptr<const TriangleMesh> before = std::exchange(triangles, std::move(mesh)); // keeps the old one until Reshape has replaced it everywhere
    Reshape();
}
bool MeshCollider::HasShape() const { return triangles && !triangles->IsEmpty(); }
Shape MeshCollider::LocalShape() const
{
    Shape shape;
    shape.kind = Shape::Kind::Mesh;
    shape.extents = {1, 1, 1};
    // Borrowed without a count, so the triangles must outlive each use of the shape.
    shape.mesh = triangles.get();
    return shape;
}

COMPONENT(Collider, _isTrigger)
COMPONENT(BoxCollider, _center, _size)
COMPONENT(SphereCollider, _center, _radius)
COMPONENT(CapsuleCollider, _center, _radius, _height, _axis)
COMPONENT(MeshCollider, _mesh)

}

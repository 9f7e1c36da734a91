/*
 * Turns the colliders on and below a surface into a navigation mesh, at once or in batches of
 * tiles spread over frames. Both ways take the same steps: Measure gathers triangles and solid
 * blocks, the tiles are built, and Use swaps the new mesh in. Obstacles are left out of that
 * gathering and come in as blocks through Crowd, which is told when a surface or an obstacle is
 * switched on or off.
 */
#include "engine/navigation/NavigationSurface.h"
#include "engine/frame/Frame.h"
#include "engine/frame/Task.h"
#include "engine/navigation/Crowd.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"

namespace engine {

void NavigationSurface::Enabled() { Crowd::Add(*this); }
void NavigationSurface::Disabled() { Crowd::Remove(*this); }

// A collider without a body counts, and so does one with a kinematic body. Other bodies can be
// pushed away, and the mesh would keep their shape where they had been.
static bool IsGround(const Collider& collider)
{
    const SceneObject& object = collider.Object();
    if (!collider.IsOn() || collider.IsTrigger() || object.IsLeaving()) return false;
    if (object.GetInParents<NavigationAgent>() || object.GetInParents<NavigationObstacle>()) return false;
    Ref<Rigidbody> body = collider.Body();
    return !body || body->IsKinematic();
}
std::unique_ptr<NavigationMesh> NavigationSurface::Measure() const
{
    std::vector<Vector3> ground, things;
    std::vector<Block> solids;
    for (const Ref<Collider>& collider : Object().GetAllInChildren<Collider>())
    {
        if (!_layers.Has(collider.Object().Layer()) || !IsGround(*collider)) continue;
        std::vector<Vector3>& triangles = _things.Has(collider->Object().Layer()) ? things : ground;
        // The list is shared by many colliders: if it held 36 corners before, this collider's
        // block is made from corner 36 on.
        size_t first = triangles.size();
        collider->Bounds(); // updates its position if it has moved
        if (!collider->Placed().leaf) continue;
        AddTriangles(collider->Placed().shape, triangles);
        // A mesh can be a landscape or a house, and a block around it would close everything
        // inside.
        if (collider->Placed().shape.kind != Shape::Kind::Mesh) solids.push_back(Block::Around(std::span(triangles).subspan(first)));
    }
    auto measured = std::make_unique<NavigationMesh>(_walker, std::move(ground), std::move(solids), things);
    measured->SetObstacles(Crowd::Blocks());
    return measured;
}
void NavigationSurface::Use(std::unique_ptr<NavigationMesh> built)
{
    std::unique_ptr<NavigationMesh> old = std::exchange(mesh, std::move(built));
    if (IsOn()) Crowd::MeshChanged(); // before the old mesh is destroyed
}
Routine NavigationSurface::Build()
{
    // The same number of tiles in each frame on every machine, so that building always takes the same game time.
    constexpr int together = 64;
    // The surface can be destroyed during a wait, so this is checked before its members are used
    // again.
    Ref<NavigationSurface> me = *this;
    std::unique_ptr<NavigationMesh> built = Measure();
    NavigationMesh* target = built.get();
    // With 150 tiles the batches are 0 to 63, 64 to 127 and 128 to 149, with a wait after each.
    for (int first = 0; first < target->TileCount(); first += together)
    {
        int end = std::min(first + together, target->TileCount());
        std::vector<Task<bool>> tasks;
        for (int i = first; i < end; i++) tasks.emplace_back([target, i] { target->Measure(i); return true; });
        // Insert needs the finished tiles, and no task may still use the mesh when the routine is
        // suspended and perhaps ended.
        for (Task<bool>& task : tasks) task.Wait();
        for (int i = first; i < end; i++) target->Insert(i);
        co_await NextFrame();
        if (!me) co_return;
    }
    Use(std::move(built));
}
void NavigationSurface::BuildNow()
{
    std::unique_ptr<NavigationMesh> built = Measure();
    built->BuildAll();
    Use(std::move(built));
}

// ---- obstacles
void NavigationObstacle::Enabled()
{
    Object().SetWatched(MoveWatcher::Navigation, true);
    Crowd::Add(*this);
}
void NavigationObstacle::Disabled() { Crowd::Remove(*this); }
void NavigationObstacle::SetSize(Vector3 value)
{
    _size = value;
    Crowd::ObstaclesChanged();
}
void NavigationObstacle::SetCenter(Vector3 value)
{
    _center = value;
    Crowd::ObstaclesChanged();
}
Block NavigationObstacle::Space() const
{
    std::array<Vector3, 8> corners;
    // Each bit of i picks a side on one axis: 5 gives +x, -y, +z.
    for (size_t i = 0; i < 8; i++)
        corners[i] = Object().WorldMatrix().Point(_center + Scale(_size / 2, {i & 1 ? 1.f : -1.f, i & 2 ? 1.f : -1.f, i & 4 ? 1.f : -1.f}));
    Block space = Block::Around(corners);
    space.isGate = _isGate;
    return space;
}

COMPONENT(NavigationSurface, _layers, _things, _walker)
COMPONENT(NavigationObstacle, _center, _size, _isGate)

}

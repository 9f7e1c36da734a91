/*
 * Keeps colliders in trees of bounding boxes, one tree for each layer and separate ones for solids
 * and triggers. Place turns a collider's shape into world space and files its box in the right
 * tree; Add and Sync both go through it, so an object that moved is found at its new position only
 * after one of these calls. A collider's leaf pointer tells whether it is in a tree at all.
 */
#include "engine/physics/Space.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Dynamics.h"

namespace engine {

btDbvt Space::solids[32], Space::triggers[32];
std::vector<const btDbvtNode*> Space::path;

void Space::Add(Collider& collider)
{
    static uint32_t count = 0;
    // Zero means no number yet. Remove leaves the number alone, so a collider that is added again
    // keeps it.
    if (!collider.placed.number) collider.placed.number = ++count;
    collider.Object().SetWatched(MoveWatcher::Physics, true);
    Place(collider);
    Dynamics::PartsChanged(collider);
}
void Space::Remove(Collider& collider)
{
    Collider::Placement& placed = collider.placed;
    if (!placed.leaf) return;
    Dynamics::Forget(collider);
    TreeOf(placed).remove(placed.leaf);
    placed.leaf = nullptr;
    Contacts::End(collider);
}

// Transforms a shape from its object to the world.
static Shape PlacedBy(const Matrix& matrix, Shape shape)
{
    float scale[3];
    for (int i = 0; i < 3; i++)
    {
        Vector3 axis = matrix.Direction(shape.axes[i]);
        // The lower limit keeps the division below valid when an object is scaled to zero along an
        // axis.
        scale[i] = std::max(Length(axis), 1e-5f);
        shape.axes[i] = axis / scale[i];
    }
    shape.center = matrix.Point(shape.center);
    if (shape.kind == Shape::Kind::Sphere) shape.radius *= std::max({scale[0], scale[1], scale[2]});
    else if (shape.kind == Shape::Kind::Capsule)
    {
        // The tip is scaled along the capsule, the radius across it. With y 0.5, radius 0.5 and
        // scale (2, 1, 2) the tip stays at 1 and the radius becomes 1, so y drops to 0 and a ball
        // is left.
        float tip = (shape.extents.y + shape.radius) * scale[1];
        shape.radius *= std::max(scale[0], scale[2]);
        shape.extents.y = std::max(tip - shape.radius, 0.f);
    }
    else shape.extents = Scale(shape.extents, {scale[0], scale[1], scale[2]});
    if (Dot(Cross(shape.axes[0], shape.axes[1]), shape.axes[2]) < 0) // a mirrored object: the axes must not be
    {
        // Turning one axis round makes the three right-handed again. The other kinds look the same
        // either way, but a mesh needs the negative x scale to stay mirrored.
        shape.axes[0] = -shape.axes[0];
        if (shape.kind == Shape::Kind::Mesh) shape.extents.x = -shape.extents.x;
    }
    return shape;
}
void Space::Place(Collider& collider)
{
    Collider::Placement& placed = collider.placed;
    if (placed.leaf) Dynamics::SolidMoved(collider);     // bodies that lie on it where it was
    placed.shape = PlacedBy(collider.Object().WorldMatrix(), collider.LocalShape());

    int layer = collider.Object().Layer() & 31;
    if (placed.leaf && (placed.inTriggers != collider.IsTrigger() || placed.layer != layer))
    {
        // Must come before the new layer and kind are stored, because TreeOf uses the old ones to
        // find the tree that holds the leaf.
        TreeOf(placed).remove(placed.leaf);
        placed.leaf = nullptr;
    }
    placed.inTriggers = collider.IsTrigger();
    placed.layer = layer;
    btDbvt& tree = TreeOf(placed);
    Box box = BoundsOf(placed.shape);
    Vector3 min = box.Min(), max = box.Max();
    btDbvtVolume volume = btDbvtVolume::FromMM({min.x, min.y, min.z}, {max.x, max.y, max.z});
    if (!placed.leaf) placed.leaf = tree.insert(volume, &collider);
    else tree.update(placed.leaf, volume, 0.1f); // a little larger, so that small movements need no change of the tree
    Contacts::LookAgain(collider);
    Dynamics::SolidMoved(collider);
}
void Space::Sync()
{
    // Colliders without a leaf are passed over; Add reads their position afresh when they are
    // switched on.
    for (const Ref<SceneObject>& object : SceneObject::TakeMoved(MoveWatcher::Physics))
        for (Component* component : object->Components())
            if (Collider* collider = As<Collider>(*component); collider && collider->placed.leaf) Place(*collider);
}

}

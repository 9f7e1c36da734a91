#pragma once
#include "engine/object/SceneObject.h"
#include "engine/physics/Physics.h"
#include <BulletCollision/BroadphaseCollision/btDbvt.h>
#include <bit>

namespace engine {

// All colliders that are switched on, in trees that find those near a place quickly. Only for the files in this folder; games use Physics.h.
class Space
{
public:
    static void Add(Collider& collider);
    static void Remove(Collider& collider);
    // Updates the entry of a collider after any change.
    static void Place(Collider& collider);
    // Updates all colliders whose objects have moved since the last call.
    static void Sync();

    // Calls `visit` for the colliders that a box may touch.
    template<class F> static void Near(const Box& box, bool inSolids, bool inTriggers, LayerMask layers, F visit);
    // Calls `visit` for the colliders that a ray, or a box that moves along it, may hit within `reach`, which `visit` may shorten.
    template<class F> static void Along(Vector3 origin, Vector3 direction, Vector3 extents, const float& reach, LayerMask layers, bool inTriggers, F visit);

    static bool IsSeen(const Collider& collider) { return !collider.Object().IsLeaving(); }

private:
    template<class Touches, class F> static void Walk(const btDbvt& tree, Touches touches, F visit);
    template<class Touches, class F> static void WalkLayers(LayerMask layers, bool inSolids, bool inTriggers, Touches touches, F visit);
    static btDbvt& TreeOf(const Collider::Placement& placed) { return (placed.inTriggers ? triggers : solids)[placed.layer]; }

    static btDbvt solids[32], triggers[32];              // by layer, since most searches only need a few layers
    static std::vector<const btDbvtNode*> path;          // nodes that the present searches still have to look at
};

// The layers that react to this one (see SetLayersMeet).
LayerMask LayersThatMeet(int layer);

template<class Touches, class F> void Space::Walk(const btDbvt& tree, Touches touches, F visit)
{
    if (!tree.m_root) return;
    const size_t begun = path.size();                    // `visit` may start another search, which uses the list behind this
    path.push_back(tree.m_root);
    while (path.size() > begun)
    {
        const btDbvtNode* node = path.back();
        path.pop_back();
        if (!touches(node->volume.Mins(), node->volume.Maxs())) continue;
        if (node->isleaf()) visit(*static_cast<Collider*>(node->data));
        else path.insert(path.end(), {node->childs[0], node->childs[1]});
    }
}
template<class Touches, class F> void Space::WalkLayers(LayerMask layers, bool inSolids, bool inTriggers, Touches touches, F visit)
{
    for (uint32_t left = layers.bits; left; left &= left - 1)
    {
        int layer = std::countr_zero(left);
        if (inSolids) Walk(solids[layer], touches, visit);
        if (inTriggers) Walk(triggers[layer], touches, visit);
    }
}
template<class F> void Space::Near(const Box& box, bool inSolids, bool inTriggers, LayerMask layers, F visit)
{
    Vector3 min = box.Min(), max = box.Max();
    auto touches = [=](const btVector3& low, const btVector3& high) {
        return low.x() <= max.x && high.x() >= min.x && low.y() <= max.y && high.y() >= min.y && low.z() <= max.z && high.z() >= min.z;
    };
    WalkLayers(layers, inSolids, inTriggers, touches, visit);
}
template<class F> void Space::Along(Vector3 origin, Vector3 direction, Vector3 extents, const float& reach, LayerMask layers, bool inTriggers, F visit)
{
    auto inverse = [](float d) { return std::abs(d) > 1e-20f ? 1 / d : 1e20f; };
    Vector3 share{inverse(direction.x), inverse(direction.y), inverse(direction.z)};
    auto touches = [=, &reach](const btVector3& low, const btVector3& high) {
        float ax = (low.x() - extents.x - origin.x) * share.x, bx = (high.x() + extents.x - origin.x) * share.x;
        float ay = (low.y() - extents.y - origin.y) * share.y, by = (high.y() + extents.y - origin.y) * share.y;
        float az = (low.z() - extents.z - origin.z) * share.z, bz = (high.z() + extents.z - origin.z) * share.z;
        float enter = std::max({0.f, std::min(ax, bx), std::min(ay, by), std::min(az, bz)});
        float leave = std::min({reach, std::max(ax, bx), std::max(ay, by), std::max(az, bz)});
        return enter <= leave;
    };
    WalkLayers(layers, true, inTriggers, touches, visit);
}

}

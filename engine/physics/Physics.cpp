/*
 * Finds the colliders that rays, sweeps or a ball meet, and keeps the table of layers that react
 * to each other. A query first calls Space::Sync, then lets Space hand over candidates one by one,
 * and runs the exact test from Shape on those that count as seen. For rays and sweeps, a distance
 * goes into that test as the farthest that still counts and comes back as that of the hit. Lists
 * are sorted at the end, since Space hands colliders over in no useful order.
 */
#include "engine/physics/Physics.h"
#include "engine/object/Layers.h"
#include "engine/object/Reader.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Space.h"

namespace engine {

void ReadContent(Reader& from, LayerMask& to)
{
    to = 0;
    for (size_t i = 0; i < from.Count(); i++) to = to | LayerMask::Of(ReadLayer(from.At(i)));
}

static bool Earlier(const RayHit& a, const RayHit& b)
{
    // Equal distances are decided by the collider's number, so that the order of a list doesn't
    // change from call to call.
    return a.distance != b.distance ? a.distance < b.distance : a.collider->Placed().number < b.collider->Placed().number;
}

// ---- rays
// Calls `visit` for all hits within `reach`, in any order. It may shorten `reach`.
template<class F> static void VisitHits(Ray ray, const float& reach, LayerMask layers, Triggers triggers, F visit)
{
    Space::Sync();
    const Vector3 direction = Normalized(ray.direction);
    if (direction == Vector3{}) return;
    Space::Along(ray.origin, direction, {}, reach, layers, triggers == Triggers::Seen, [&](Collider& collider) {
        RayHit hit;
        // `reach` is a reference to the distance that Nearest shortens, so a collider behind the
        // nearest hit so far already fails in Meet.
        hit.distance = reach;
        if (!Space::IsSeen(collider) || !Meet(collider.Placed().shape, ray.origin, direction, hit.distance, hit.normal)) return;
        hit.point = ray.origin + direction * hit.distance;
        hit.collider = collider;
        visit(hit);
    });
}
template<class F> static RayHit Nearest(Ray ray, float distance, LayerMask layers, Triggers triggers, F counts)
{
    RayHit nearest;
    VisitHits(ray, distance, layers, triggers, [&](const RayHit& hit) {
        // `counts` is asked last, only about a hit that would become the nearest, and perhaps
        // several times in one query. A refused hit doesn't shorten `distance`: when one at 4 is
        // refused, one at 6 can still be found.
        if ((!nearest || Earlier(hit, nearest)) && counts(hit)) nearest = hit, distance = hit.distance;
    });
    return nearest;
}
RayHit Raycast(Ray ray, float distance, LayerMask layers, Triggers triggers)
{
    return Nearest(ray, distance, layers, triggers, [](const RayHit&) { return true; });
}
RayHit Raycast(Ray ray, float distance, LayerMask layers, const std::function<bool(const RayHit&)>& counts)
{
    return Nearest(ray, distance, layers, Triggers::Ignored, counts);
}
std::vector<RayHit> RaycastAll(Ray ray, float distance, LayerMask layers, Triggers triggers)
{
    std::vector<RayHit> hits;
    VisitHits(ray, distance, layers, triggers, [&](const RayHit& hit) { hits.push_back(hit); });
    std::sort(hits.begin(), hits.end(), Earlier);
    return hits;
}

// ---- sweeps
RayHit SphereCast(Ray ray, float radius, float distance, LayerMask layers, Triggers triggers)
{
    Space::Sync();
    const Shape shape = Shape::Sphere(ray.origin, radius);
    const Vector3 direction = Normalized(ray.direction);
    RayHit hit;
    Collider* met = nullptr;
    Space::Along(shape.center, direction, BoundsOf(shape).extents, distance, layers, triggers == Triggers::Seen, [&](Collider& collider) {
        // Sweep shortens `distance` itself when it hits, so the last collider that gets through is
        // the nearest. A miss leaves point and normal alone, so they stay those of `met`.
        if (Space::IsSeen(collider) && Sweep(shape, direction, collider.Placed().shape, distance, hit.point, hit.normal)) met = &collider;
    });
    // Without a hit the distance has to stay 0, as RayHit promises, and not become the length of
    // the sweep.
    if (met) hit.distance = distance, hit.collider = met;
    return hit;
}
static std::vector<RayHit> SweepAll(const Shape& shape, Vector3 way, float distance, LayerMask layers, Triggers triggers)
{
    Space::Sync();
    Vector3 direction = Normalized(way);
    std::vector<RayHit> hits;
    Space::Along(shape.center, direction, BoundsOf(shape).extents, distance, layers, triggers == Triggers::Seen, [&](Collider& collider) {
        RayHit hit;
        // Starts from the full distance for each collider, so that those behind others are found,
        // too.
        hit.distance = distance;
        if (!Space::IsSeen(collider) || !Sweep(shape, direction, collider.Placed().shape, hit.distance, hit.point, hit.normal)) return;
        hit.collider = collider;
        hits.push_back(hit);
    });
    std::sort(hits.begin(), hits.end(), Earlier);
    return hits;
}
std::vector<RayHit> SphereCastAll(Ray ray, float radius, float distance, LayerMask layers, Triggers triggers)
{
    return SweepAll(Shape::Sphere(ray.origin, radius), ray.direction, distance, layers, triggers);
}
std::vector<RayHit> BoxCastAll(Ray ray, Vector3 extents, Quaternion rotation, float distance, LayerMask layers, Triggers triggers)
{
    return SweepAll(Shape::TurnedBox(ray.origin, extents, rotation), ray.direction, distance, layers, triggers);
}

// ---- overlaps
static std::vector<Collider*> touched; // static to keep its memory
// Leaves its result in `touched`, sorted by number, for both versions of OverlapSphere. The next
// call overwrites it.
static void FindTouched(Vector3 center, float radius, LayerMask layers, Triggers triggers)
{
    Space::Sync();
    touched.clear();
    Shape ball = Shape::Sphere(center, radius);
    Space::Near(BoundsOf(ball), true, triggers == Triggers::Seen, layers, [&](Collider& collider) {
        if (Space::IsSeen(collider) && Overlap(ball, collider.Placed().shape)) touched.push_back(&collider);
    });
    std::sort(touched.begin(), touched.end(), [](Collider* a, Collider* b) { return a->Placed().number < b->Placed().number; });
}
std::vector<Ref<Collider>> OverlapSphere(Vector3 center, float radius, LayerMask layers, Triggers triggers)
{
    FindTouched(center, radius, layers, triggers);
    return {touched.begin(), touched.end()};
}
int OverlapSphere(Vector3 center, float radius, std::span<Ref<Collider>> into, LayerMask layers, Triggers triggers)
{
    FindTouched(center, radius, layers, triggers);
    // With 5 colliders found and room for 3, those with the 3 lowest numbers are written, and 3 is
    // returned.
    size_t count = std::min(touched.size(), into.size());
    std::copy_n(touched.begin(), count, into.begin());
    return int(count);
}

// ---- layers
static std::array<uint32_t, 32> meets = [] { std::array<uint32_t, 32> all; all.fill(~0u); return all; }();
// Bit b of meets[a] tells whether the two layers react. `& 31` keeps the index within the table,
// so 33 means layer 1.
LayerMask LayersThatMeet(int layer) { return meets[layer & 31]; }
bool LayersMeet(int a, int b) { return meets[a & 31] >> (b & 31) & 1; }
void SetLayersMeet(int a, int b, bool value)
{
    // Both directions are written, so that LayersMeet gives the same answer in either order: for 3
    // and 5, bit 5 of meets[3] and bit 3 of meets[5].
    for (auto [one, other] : {std::pair(a & 31, b & 31), std::pair(b & 31, a & 31)})
        meets[one] = value ? meets[one] | 1u << other : meets[one] & ~(1u << other);
    Contacts::LookAgainAtAll();
}

}

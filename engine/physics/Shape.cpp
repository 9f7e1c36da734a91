/*
 * Does the geometry of spheres, capsules, boxes and scaled triangle meshes: bounds, nearest
 * points, triangles, rays, overlaps and sweeps. Rays are turned into the axes of the shape and
 * solved by a formula for each kind, or by the library's tree for a mesh. Overlaps and sweeps
 * mostly reduce convex shapes to a Core, a few points with a radius round them, and measure the
 * gap between two of these with the library. Meshes take part triangle by triangle, found through
 * ForTriangles. In rays and sweeps, `reach` comes in as the farthest distance that counts and is
 * changed only by a hit.
 */
#include "engine/physics/Shape.h"
#include "engine/physics/TriangleMesh.h"
#include <BulletCollision/CollisionShapes/btConvexPointCloudShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <btBulletCollisionCommon.h>

namespace engine {

static btVector3 To(Vector3 v) { return {v.x, v.y, v.z}; }
static Vector3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
static Vector3 Divide(Vector3 a, Vector3 b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }

Shape Shape::Sphere(Vector3 center, float radius)
{
    Shape shape;
    shape.kind = Kind::Sphere;
    shape.center = center;
    shape.radius = radius;
    return shape;
}
// Kind and radius aren't set, so they keep the defaults of Shape. The radius matters for a box,
// too, since CoreOf copies it.
Shape Shape::TurnedBox(Vector3 center, Vector3 extents, Quaternion rotation)
{
    Shape shape;
    shape.center = center;
    shape.extents = extents;
    shape.axes[0] = rotation * Vector3{1, 0, 0};
    shape.axes[1] = rotation * Vector3{0, 1, 0};
    shape.axes[2] = rotation * Vector3{0, 0, 1};
    return shape;
}

// Half the size of the box along the world's axes that contains a rotated box.
static Vector3 Reach(const Shape& shape, Vector3 e)
{
    const Vector3* a = shape.axes;
    // Some corner lies on the positive side of each axis, so the shares of the three axes add up
    // without their signs. A box with extents of 1, turned by 45 degrees about y, reaches 0.71 +
    // 0.71 = 1.41 along x and z, and 1 along y.
    return {std::abs(a[0].x) * e.x + std::abs(a[1].x) * e.y + std::abs(a[2].x) * e.z,
            std::abs(a[0].y) * e.x + std::abs(a[1].y) * e.y + std::abs(a[2].y) * e.z,
            std::abs(a[0].z) * e.x + std::abs(a[1].z) * e.y + std::abs(a[2].z) * e.z};
}
Box BoundsOf(const Shape& shape)
{
    float r = shape.radius;
    switch (shape.kind)
    {
    case Shape::Kind::Box: return {shape.center, Reach(shape, shape.extents)};
    case Shape::Kind::Sphere: return {shape.center, {r, r, r}};
    // A capsule is a line along its own y axis, `extents.y` to each side, with a radius round it.
    // Only the line has to be turned: upright, with a half length of 1 and a radius of 0.5, it
    // gets extents of 0.5, 1.5 and 0.5.
    case Shape::Kind::Capsule: return {shape.center, Reach(shape, {0, shape.extents.y, 0}) + Vector3{r, r, r}};
    case Shape::Kind::Mesh: break;
    }
    const Box& b = shape.mesh->Bounds();
    // For a mesh, `extents` is its scale, which is negative on a mirrored axis. The centre needs
    // that sign, but half a size must not have it.
    Vector3 e = Scale(b.extents, shape.extents);
    return {shape.center + shape.ToWorld(Scale(b.center, shape.extents)), Reach(shape, {std::abs(e.x), std::abs(e.y), std::abs(e.z)})};
}

// ---- triangles of a mesh
struct Triangle { Vector3 a, b, c; };
// Calls `visit` for the triangles that may touch a box in the world.
template<class F> static void ForTriangles(const Shape& shape, const Box& box, F visit)
{
    struct Visitor : btTriangleCallback
    {
        const Shape& shape;
        F& visit;
        Visitor(const Shape& s, F& v) : shape(s), visit(v) {}
        Vector3 Place(const btVector3& p) const { return shape.center + shape.ToWorld(Scale(From(p), shape.extents)); }
        void processTriangle(btVector3* p, int, int) override { visit(Triangle{Place(p[0]), Place(p[1]), Place(p[2])}); }
    } visitor(shape, visit);
    // The tree holds the points of the mesh without scale or rotation, so the box goes the
    // opposite way to Place: moved, turned back, then divided by the scale.
    Vector3 center = Divide(shape.ToLocal(box.center - shape.center), shape.extents), e = box.extents;
    const Vector3* a = shape.axes;
    // This is the reverse of Reach, with the box of the world seen along the axes of the shape.
    // The result encloses the turned box and is often larger, so `visit` can also get triangles
    // that miss the box and has to test them itself.
    Vector3 extents{std::abs(a[0].x) * e.x + std::abs(a[0].y) * e.y + std::abs(a[0].z) * e.z,
                    std::abs(a[1].x) * e.x + std::abs(a[1].y) * e.y + std::abs(a[1].z) * e.z,
                    std::abs(a[2].x) * e.x + std::abs(a[2].y) * e.y + std::abs(a[2].z) * e.z};
    extents = Divide(extents, {std::abs(shape.extents.x), std::abs(shape.extents.y), std::abs(shape.extents.z)});
    shape.mesh->Tree()->processAllTriangles(&visitor, To(center - extents), To(center + extents));
}
static Vector3 ClosestPoint(const Triangle& t, Vector3 p)
{
    // Depends on whether the point is nearest to a corner, an edge, or the inside of the triangle.
    Vector3 ab = t.b - t.a, ac = t.c - t.a, ap = p - t.a, bp = p - t.b, cp = p - t.c;
    // These products tell how far the point lies along ab and ac, seen from each corner. The
    // corners are ruled out first, then the edges, and what is left is above the inside.
    float d1 = Dot(ab, ap), d2 = Dot(ac, ap), d3 = Dot(ab, bp), d4 = Dot(ac, bp), d5 = Dot(ab, cp), d6 = Dot(ac, cp);
    if (d1 <= 0 && d2 <= 0) return t.a;
    if (d3 >= 0 && d4 <= d3) return t.b;
    if (d6 >= 0 && d5 <= d6) return t.c;
    // Each of these is the weight of one corner, and one that isn't positive puts the point beyond
    // the edge opposite. With a = (0,0,0), b = (4,0,0), c = (0,4,0) and the point (1,-2,0), d1 is
    // 4, d3 is -12 and vc is -128, so the result lies 4 / 16 of the way along ab, at (1,0,0).
    float vc = d1 * d4 - d3 * d2, vb = d5 * d2 - d1 * d6, va = d3 * d6 - d5 * d4;
    if (vc <= 0 && d1 >= 0 && d3 <= 0) return t.a + ab * (d1 / (d1 - d3));
    if (vb <= 0 && d2 >= 0 && d6 <= 0) return t.a + ac * (d2 / (d2 - d6));
    if (va <= 0 && d4 >= d3 && d5 >= d6) return t.b + (t.c - t.b) * ((d4 - d3) / (d4 - d3 + d5 - d6));
    return t.a + ab * (vb / (va + vb + vc)) + ac * (vc / (va + vb + vc));
}

// A point inside a box, sphere or capsule is its own nearest point, and Overlap relies on that.
// For a mesh only the surface counts, so a point within it still gets one on a triangle.
Vector3 ClosestPoint(const Shape& shape, Vector3 point)
{
    Vector3 way = point - shape.center;
    if (shape.kind == Shape::Kind::Box)
    {
        Vector3 local = shape.ToLocal(way), e = shape.extents;
        Vector3 inside{std::clamp(local.x, -e.x, e.x), std::clamp(local.y, -e.y, e.y), std::clamp(local.z, -e.z, e.z)};
        return shape.center + shape.ToWorld(inside);
    }
    if (shape.kind == Shape::Kind::Mesh)
    {
        // Most triangles of a large mesh are far away, so a small box is searched first, and then larger ones.
        const Box all = BoundsOf(shape);
        // No point of the mesh is farther away than this, so a search box beyond it has held the
        // whole mesh.
        const float farthest = Distance(point, all.center) + Length(all.extents);
        Vector3 best = all.center;
        float least = INFINITY;
        // No triangle is nearer than the bounds, so the search starts at that distance and a bit.
        // A triangle outside the searched box is farther than `reach`, so the best one is final
        // once it is within `reach`. One found at 1.3 in a corner of a box with a reach of 1
        // isn't, and the search goes on with 2.
        for (float reach = Distance(point, all.ClosestPoint(point)) + 0.25f; least > reach * reach; reach *= 2)
        {
            ForTriangles(shape, Box{point, {reach, reach, reach}}, [&](const Triangle& triangle) {
                Vector3 near = ClosestPoint(triangle, point);
                if (float d = SquaredLength(near - point); d < least) least = d, best = near;
            });
            // Ends the search when there are no triangles to find; the result is then the centre
            // of the bounds.
            if (reach > farthest) break;
        }
        return best;
    }
    Vector3 core = shape.center;
    // The nearest point on the line in the middle stands in for the centre of a sphere, and the
    // rest is the same for both kinds.
    if (shape.kind == Shape::Kind::Capsule) core += shape.axes[1] * std::clamp(Dot(shape.axes[1], way), -shape.extents.y, shape.extents.y);
    return core + ClampLength(point - core, shape.radius);
}

// Appends three corners in the world for each triangle and keeps what the list already holds.
// Round shapes become rings of flat faces.
void AddTriangles(const Shape& shape, std::vector<Vector3>& corners)
{
    if (shape.kind == Shape::Kind::Mesh)
    {
        // All triangles are needed, so they are taken without a search, and each point is transformed only once.
        std::vector<Vector3> points;
        points.reserve(shape.mesh->Points().size());
        for (Vector3 point : shape.mesh->Points()) points.push_back(shape.center + shape.ToWorld(Scale(point, shape.extents)));
        const std::vector<int>& triangles = shape.mesh->Triangles();
        // An odd number of negative scales turns the triangles inside out, so their second and
        // third corners change places: the offsets 0, 1, 2 become 0, 2, 1. Two negative scales
        // cancel out.
        size_t mirrored = shape.extents.x * shape.extents.y * shape.extents.z < 0, next = corners.size();
        corners.resize(next + triangles.size());
        for (size_t i = 0; i < triangles.size(); i += 3)
            for (size_t corner : {i, i + 1 + mirrored, i + 2 - mirrored}) corners[next++] = points[size_t(triangles[corner])];
        return;
    }
    auto add = [&](Vector3 a, Vector3 b, Vector3 c, Vector3 d) { // a face with four corners, in the order round it
        for (Vector3 p : {a, b, c, a, c, d}) corners.push_back(shape.center + shape.ToWorld(p));
    };
    if (shape.kind == Shape::Kind::Box)
    {
        Vector3 e = shape.extents, sides[3] = {{e.x, 0, 0}, {0, e.y, 0}, {0, 0, e.z}};
        for (int i = 0; i < 3; i++)
        {
            // u and v follow `out` in cyclic order, so u x v points along it. The opposite face
            // goes round the other way, so that both face outwards.
            Vector3 out = sides[i], u = sides[(i + 1) % 3], v = sides[(i + 2) % 3];
            add(out - u - v, out + u - v, out + u + v, out - u + v);
            add(-out - u - v, v - out - u, u + v - out, u - out - v);
        }
        return;
    }
    // The rings run from the top to the bottom, with one halfway round each cap at 45 degrees. For
    // a sphere `half` is 0, so the two middle rings coincide and the wall between them has no
    // height.
    float r = shape.radius, half = shape.kind == Shape::Kind::Capsule ? shape.extents.y : 0, bend = r * 0.7071f;
    const Vector2 rings[] = {{0, half + r}, {bend, half + bend}, {r, half}, {r, -half}, {bend, -half - bend}, {0, -half - r}}; // width, height
    for (int i = 0; i < 5; i++)
        for (int j = 0; j < 8; j++)
        {
            auto point = [&](Vector2 ring, int turn) {
                float angle = turn * Pi / 4;
                return Vector3{ring.x * std::cos(angle), ring.y, ring.x * std::sin(angle)};
            };
            add(point(rings[i], j), point(rings[i], j + 1), point(rings[i + 1], j + 1), point(rings[i + 1], j));
        }
}

// ---- rays
static bool MeetBall(Vector3 fromCenter, Vector3 direction, float radius, float& reach, Vector3& normal)
{
    // Solves for the distance at which the ray is `radius` away from the centre; this needs a
    // direction of length 1. From 5 metres before a ball with radius 1, b is -5 and root is 25 -
    // 25 + 1 = 1, so t is 5 - 1 = 4.
    float b = Dot(fromCenter, direction), root = b * b - SquaredLength(fromCenter) + radius * radius;
    if (root < 0) return false;
    float t = -b - std::sqrt(root);
    // The first crossing lies behind the start when the ray begins inside the ball or has already
    // passed it. Neither is a hit.
    if (t < 0 || t > reach) return false;
    reach = t;
    normal = (fromCenter + direction * t) / radius;
    return true;
}
static bool MeetBox(Vector3 origin, Vector3 direction, Vector3 extents, float& reach, Vector3& normal)
{
    // The ray is inside the box from its last entry between two opposite sides to its first exit.
    // `leave` begins at `reach`, so a box that is too far away fails the same test as one that is
    // missed.
    float enter = -INFINITY, leave = reach;
    const float o[3] = {origin.x, origin.y, origin.z}, d[3] = {direction.x, direction.y, direction.z}, e[3] = {extents.x, extents.y, extents.z};
    int side = 0;
    for (int i = 0; i < 3; i++)
    {
        // Along this axis the ray practically stands still, and dividing by its direction would be
        // useless. It is either always between the two sides or never.
        if (std::abs(d[i]) < 1e-9f)
        {
            if (std::abs(o[i]) > e[i]) return false;
            continue;
        }
        // The sign of the direction picks the side that comes first. With extents of 1, a start at
        // -5 and a direction of 1, `in` is 4 and `out` is 6.
        float in = (-std::copysign(e[i], d[i]) - o[i]) / d[i], out = (std::copysign(e[i], d[i]) - o[i]) / d[i];
        if (in > enter) enter = in, side = i;
        leave = std::min(leave, out);
    }
    if (enter < 0 || enter > leave) return false;
    reach = enter;
    normal = {};
    (&normal.x)[side] = d[side] > 0 ? -1 : 1;
    return true;
}
static bool MeetCapsule(Vector3 origin, Vector3 direction, float half, float radius, float& reach, Vector3& normal)
{
    // The capsule stands along y here. A ray that runs along it can't be solved against the wall,
    // so it goes straight to the ball at the end that it reaches first.
    float a = direction.x * direction.x + direction.z * direction.z, end = direction.y > 0 ? -half : half;
    if (a > 1e-9f)
    {
        float b = origin.x * direction.x + origin.z * direction.z, c = origin.x * origin.x + origin.z * origin.z - radius * radius, root = b * b - a * c;
        // The balls at the ends are no wider than the endless cylinder, so a ray that misses that
        // misses them, too.
        if (root < 0) return false;
        float t = (-b - std::sqrt(root)) / a, y = origin.y + direction.y * t;
        if (std::abs(y) <= half)
        {
            if (t < 0 || t > reach) return false;
            reach = t;
            normal = Vector3{origin.x + direction.x * t, 0, origin.z + direction.z * t} / radius;
            return true;
        }
        // The ray enters the cylinder beyond the straight part, so only the ball at that end can
        // be met first: with a half length of 1 and y = 1.5, the upper one.
        end = y < 0 ? -half : half;
    }
    return MeetBall(origin - Vector3{0, end, 0}, direction, radius, reach, normal);
}
static bool MeetMesh(const Shape& shape, Vector3 origin, Vector3 direction, float& reach, Vector3& normal)
{
    // The ray is divided by the scale of the mesh. A share of its length is still the same share in the world.
    Vector3 from = Divide(origin, shape.extents), way = Divide(direction, shape.extents);
    const Box& bounds = shape.mesh->Bounds();
    // The ray is cut to the part within the bounds. The library needs two finite ends, while
    // `reach` can be infinite.
    float enter = 0, leave = reach;
    for (int i = 0; i < 3; i++)
    {
        // The margin gives a flat mesh some thickness, so that the part of the ray within its
        // bounds isn't a single point.
        float o = (&from.x)[i] - (&bounds.center.x)[i], d = (&way.x)[i], e = (&bounds.extents.x)[i] + 0.01f;
        if (std::abs(d) < 1e-9f)
        {
            if (std::abs(o) > e) return false;
            continue;
        }
        enter = std::max(enter, (-std::copysign(e, d) - o) / d);
        leave = std::min(leave, (std::copysign(e, d) - o) / d);
    }
    if (enter > leave) return false;
    struct Nearest : btTriangleRaycastCallback
    {
        using btTriangleRaycastCallback::btTriangleRaycastCallback;
        btVector3 normal{0, 0, 0};
        // The library goes on with the returned share as its new limit, so the normal kept at the
        // end belongs to the nearest triangle.
        float reportHit(const btVector3& n, float share, int, int) override { normal = n; return share; }
    } nearest(To(from + way * enter), To(from + way * leave));
    shape.mesh->Tree()->performRaycast(&nearest, nearest.m_from, nearest.m_to);
    if (nearest.m_hitFraction >= 1) return false;
    // The share only counts between the two cuts: with `enter` 2, `leave` 6 and a share of 0.25,
    // the hit is at 3.
    reach = enter + (leave - enter) * nearest.m_hitFraction;
    // Normals change with the inverse of the scale. Stretching a slope to double its width turns
    // its normal (1, 1) towards (0.5, 1).
    normal = Normalized(Divide(From(nearest.normal), shape.extents));
    return true;
}
bool Meet(const Shape& shape, Vector3 origin, Vector3 direction, float& reach, Vector3& normal)
{
    if (shape.kind == Shape::Kind::Sphere) return MeetBall(origin - shape.center, direction, shape.radius, reach, normal);
    // Turning keeps lengths, so distances found along the turned ray also hold in the world. Only
    // the normal has to be turned back.
    Vector3 from = shape.ToLocal(origin - shape.center), way = shape.ToLocal(direction);
    bool met = shape.kind == Shape::Kind::Box ? MeetBox(from, way, shape.extents, reach, normal)
             : shape.kind == Shape::Kind::Capsule ? MeetCapsule(from, way, shape.extents.y, shape.radius, reach, normal)
                                                  : MeetMesh(shape, from, way, reach, normal);
    if (met) normal = shape.ToWorld(normal);
    return met;
}

// ---- touching and sweeping
// A convex shape as the hull of a few points, and a radius round that. Points are relative to a place nearby, for more precision.
struct Core
{
    // Eight are enough for the corners of a box, which needs the most.
    btVector3 points[8];
    int count = 0;
    float radius = 0;
    void Add(Vector3 p) { points[count++] = To(p); }
};
static Core CoreOf(const Shape& shape, Vector3 seenFrom)
{
    // A sphere becomes one point, a capsule two and a box eight, where the bits of i choose the
    // signs: 5 gives +x, -y, +z. A mesh must not come here, since its scale would be taken for
    // half the size of a box.
    Core core;
    core.radius = shape.radius;
    Vector3 center = shape.center - seenFrom, e = shape.extents;
    if (shape.kind == Shape::Kind::Sphere) core.Add(center);
    else if (shape.kind == Shape::Kind::Capsule)
        for (float side : {-1.f, 1.f}) core.Add(center + shape.axes[1] * (e.y * side));
    else
        for (int i = 0; i < 8; i++) core.Add(center + shape.ToWorld({i & 1 ? e.x : -e.x, i & 2 ? e.y : -e.y, i & 4 ? e.z : -e.z}));
    return core;
}
static Core CoreOf(const Triangle& triangle, Vector3 seenFrom)
{
    Core core;
    for (Vector3 p : {triangle.a, triangle.b, triangle.c}) core.Add(p - seenFrom);
    return core;
}
// The distance between two hulls without their radii, when the first one is moved by `moved`; 0 when they overlap. The normal points from b to a.
static float Gap(Core& a, Core& b, Vector3 moved, Vector3& normal, Vector3& onB)
{
    btConvexPointCloudShape first(a.points, a.count, {1, 1, 1}, false), second(b.points, b.count, {1, 1, 1}, false);
    btGjkEpaSolver2::sResults result;
    btTransform there(btMatrix3x3::getIdentity(), To(moved));
    // The library reports no distance when the hulls overlap. Normal and point then keep their old
    // values, which Sweep uses for a hit after its first step.
    if (!btGjkEpaSolver2::Distance(&first, there, &second, btTransform::getIdentity(), b.points[0] - a.points[0] - To(moved), result)) return 0;
    normal = From(result.normal);
    onB = From(result.witnesses[1]);
    return result.distance;
}

bool Overlap(const Shape& a, const Shape& b)
{
    // After these two swaps a sphere comes first and a mesh last, so the code below needs fewer
    // cases.
    if (a.kind == Shape::Kind::Mesh && b.kind != Shape::Kind::Mesh) return Overlap(b, a);
    if (b.kind == Shape::Kind::Sphere && a.kind != Shape::Kind::Sphere) return Overlap(b, a);
    bool touch = false;
    if (a.kind == Shape::Kind::Sphere)
    {
        float squared = a.radius * a.radius;
        if (b.kind != Shape::Kind::Mesh) return SquaredLength(ClosestPoint(b, a.center) - a.center) <= squared;
        ForTriangles(b, BoundsOf(a), [&](const Triangle& t) { touch = touch || SquaredLength(ClosestPoint(t, a.center) - a.center) <= squared; });
        return touch;
    }
    Vector3 normal, point;
    // Touching counts as overlapping. Two capsules with radii of 0.5 touch when the lines in their
    // middles are at most 1 apart.
    auto touches = [&](Core one, Core other) { return Gap(one, other, {}, normal, point) <= one.radius + other.radius; };
    if (b.kind != Shape::Kind::Mesh) return touches(CoreOf(a, a.center), CoreOf(b, a.center));
    if (a.kind != Shape::Kind::Mesh)
    {
        Core core = CoreOf(a, a.center);
        ForTriangles(b, BoundsOf(a), [&](const Triangle& t) { touch = touch || touches(core, CoreOf(t, a.center)); });
        return touch;
    }
    // Each triangle of one mesh near the other gets a small box of its own, so that it is compared
    // only with triangles close to it.
    ForTriangles(a, BoundsOf(b), [&](const Triangle& one) {
        if (touch) return;
        Box around{one.a, {}};
        around.Encapsulate(one.b);
        around.Encapsulate(one.c);
        ForTriangles(b, around, [&](const Triangle& other) { touch = touch || touches(CoreOf(one, one.a), CoreOf(other, one.a)); });
    });
    return touch;
}

// Moves the shape by the width of the gap again and again, until that is closed. Convex shapes only need a few steps.
static bool Sweep(Core& moving, Vector3 direction, Core& other, float& reach, Vector3& point, Vector3& normal)
{
    constexpr float closed = 1e-3f;
    float radii = moving.radius + other.radius, gone = 0;
    Vector3 side = -direction, near;
    for (int i = 0; i < 32; i++)
    {
        float gap = Gap(moving, other, direction * gone, side, near) - radii;
        if (gap <= closed)
        {
            reach = gone;
            // At the start there may be no normal from Gap, so the one against the movement is
            // used.
            normal = gone > 0 ? side : -direction;
            point = gone > 0 ? near + side * other.radius : Vector3{}; // they overlap at the start
            return true;
        }
        // The share of the movement that closes the gap. When the shape moves along the other one
        // or away from it, the gap between convex shapes can't close any more.
        float approach = -Dot(direction, side);
        if (approach < 1e-6f) return false;
        // The other shape lies wholly behind the plane through its nearest point, so the step to
        // that plane can't jump over it. A gap of 2 takes a step of 1.9995 when met head on, and
        // about 2.83 at 45 degrees. Stopping just short leaves a gap from which Gap can still get
        // a normal.
        gone += std::max(gap - closed / 2, closed / 2) / approach;
        if (gone > reach) return false;
    }
    return false;
}
bool Sweep(const Shape& moving, Vector3 direction, const Shape& other, float& reach, Vector3& point, Vector3& normal)
{
    Vector3 seenFrom = moving.center;
    Core core = CoreOf(moving, seenFrom);
    bool met = false;
    if (other.kind != Shape::Kind::Mesh)
    {
        Core target = CoreOf(other, seenFrom);
        met = Sweep(core, direction, target, reach, point, normal);
    }
    else
    {
        Box path = BoundsOf(moving), end = path;
        Box target = BoundsOf(other);
        // An endless sweep would give a box without a usable centre. This length is enough to pass
        // the whole mesh from any side.
        float far = std::min(reach, Length(target.center - path.center) + Length(target.extents) + Length(path.extents));
        end.center += direction * far;
        path.Encapsulate(end);
        ForTriangles(other, path, [&](const Triangle& triangle) {
            Core target = CoreOf(triangle, seenFrom);
            // `|=` sweeps against each triangle, even after a hit. A hit shortens `reach`, so a
            // later triangle only replaces it when it isn't farther away.
            met |= Sweep(core, direction, target, reach, point, normal);
        });
    }
    // The sweep worked relative to the start of the moving shape. For shapes that touch at the
    // start the point was zero, so it becomes that shape's centre.
    if (met) point += seenFrom;
    return met;
}

}

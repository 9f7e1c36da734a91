#include "game/actors/body/RoomToLie.h"
#include "engine/base/Numbers.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"

namespace actors {

static constexpr float Near = 0.2f, Widest = 0.6f, Reach = 2.4f, High = 0.25f; // metres: from what stands there, how much wider than its body that may look, how far one moves, how high one lies

LayerMask WhatStands() { return ~(~core::Game().PlayerObstacleLayerMask() | LayerMask::Of(core::Layers::Body) | LayerMask::Of(core::Layers::Person)); }

struct Thing { Ref<Collider> body; Box bounds; float room; };
struct Nearby
{
    std::vector<Thing> things;
    std::vector<Ref<NavigationObstacle>> blocked;        // logs are longer than the body that is struck
};

// How far from it one lies free of it: bushes and blossoms look wider than what stands in the way.
static float RoomOf(const Collider& thing, float thick)
{
    constexpr float Crown = 2.2f;                        // metres: under it one lies well
    const Ref<MeshRenderer> look = thing.Object().GetInParents<MeshRenderer>();
    if (!look || !look->GetMesh() || look->Bounds().Max().y - look.Object().Position().y > Crown)
        return thick;
    const Vector3 wider = look->Bounds().extents - thing.Bounds().extents;
    return thick + std::clamp(std::min(wider.x, wider.z), 0.f, Widest);
}
static float DistanceTo(const NavigationObstacle& blocked, Vector3 point)
{
    const Vector3 at = blocked.Object().FromWorld().Point(point) - blocked.Center(), half = blocked.Size() / 2;
    const Vector3 beyond{std::max(0.f, std::abs(at.x) - half.x), 0, std::max(0.f, std::abs(at.z) - half.z)};
    return Length(Scale(beyond, blocked.Object().Scale()));
}
static Nearby LookAround(Vector3 place, float reach, float thick)
{
    Nearby around;
    for (const Ref<Collider>& each : OverlapSphere(place, reach + thick + Widest, WhatStands()))
        if (each->Bounds().Max().y > place.y)            // no floor
            around.things.push_back({each, each->Bounds(), RoomOf(*each, thick)});
    for (const Ref<NavigationObstacle>& each : FindAll<NavigationObstacle>())
        if (DistanceTo(*each, place) < reach + Near)
            around.blocked.push_back(each);
    return around;
}
// How far behind the surface of something. Rocks and tents are hollow: in the middle of them nothing is near. Nor is anything behind a thin wall.
static float Behind(const Nearby& around, Vector3 free, Vector3 point)
{
    const Box between{(free + point) / 2, Vector3{std::abs(point.x - free.x), 0, std::abs(point.z - free.z)} / 2};
    if (std::ranges::none_of(around.things, [&between](const Thing& thing) { return thing.bounds.Intersects(between); }))
        return 0;
    const float length = Distance(free, point);
    const RayHit surface = Raycast({free, point - free}, length, WhatStands());
    return surface ? length - surface.distance + Near : 0;
}
// How deep that point is in things, and in who lies there, seen from one that is free.
static float Depth(const Nearby& around, const std::vector<Vector3>& others, Vector3 free, Vector3 point)
{
    constexpr float Apart = 0.35f;                       // metres
    float deep = Behind(around, free, point), nearest = Apart;
    for (const Thing& thing : around.things)
        if (thing.bounds.SquaredDistance(point) < thing.room * thing.room)
            deep += std::max(0.f, thing.room - Distance(thing.body->ClosestPoint(point), point));
    for (const Ref<NavigationObstacle>& blocked : around.blocked)
        deep += std::max(0.f, Near - DistanceTo(*blocked, point));
    for (const Vector3 other : others)
        nearest = std::min(nearest, Length(Level(other - point)));
    return deep + Apart - nearest;
}
// Whether something stands so close before that point, as one looks at it, that it would seem to be in there.
static bool IsHidden(const Nearby& around, Vector3 towardsEye, Vector3 point)
{
    constexpr std::array<float, 4> Before{0.3f, 0.65f, 1, 1.35f}; // metres
    return std::ranges::any_of(Before, [&](float before) {
        return std::ranges::any_of(around.things, [at = point + towardsEye * before](const Thing& thing) { return thing.bounds.Contains(at); });
    });
}
// From 0, across it, to 1.
static float Along(Vector3 head)
{
    const Ref<Camera> view = Camera::Main();
    return view ? 1 - std::abs(Dot(Normalized(Level(head)), view.Object().Right())) : 0;
}

RoomToLie FindRoomToLie(const std::vector<Vector3>& body, Vector3 middle, Vector3 head, const std::vector<Vector3>& others, float thick)
{
    constexpr float InThings = 4, Away = 0.25f, AlongView = 2.5f, Turning = 0.002f, Unseen = 1.5f; // what a metre, a degree, and all of him are worth
    float size = 0;
    for (const Vector3 point : body)
        size = std::max(size, Length(Level(point - middle)));
    const Vector3 ground = {middle.x, middle.y + High, middle.z};
    const Nearby around = LookAround(ground, size + Reach, std::max(thick, Near));
    const Ref<Camera> view = Camera::Main();
    const Vector3 towardsEye = view ? view.Object().Forward() * -1 : Vector3{0, 1, 0};
    const bool isFree = around.things.empty() && around.blocked.empty() && others.empty();
    RoomToLie best{.Worth = Far};
    for (const float away : {0.f, Reach / 4, Reach / 2, Reach * 3 / 4, Reach})
        for (int side = 0; side < (away > 0 ? 8 : 1); side++)
        {
            const Vector3 moved = Rotation(0, float(side) * 45, 0) * Vector3{0, 0, away};
            if (away > 0 && (isFree || Raycast({ground, moved}, away, WhatStands())))
                continue;
            for (int turned = -90; turned <= 90; turned += 15)
            {
                const Quaternion turn = Rotation(0, float(turned), 0);
                float worth = away * Away + Along(turn * head) * AlongView + std::abs(float(turned)) * Turning;
                for (size_t i = 0; i < body.size() && worth < best.Worth; i++)
                {
                    const Vector3 point = ground + moved + turn * Level(body[i] - middle);
                    worth += Depth(around, others, ground + moved, point) * InThings + (IsHidden(around, towardsEye, point) ? Unseen / float(body.size()) : 0);
                }
                if (worth < best.Worth)
                    best = {moved, float(turned), worth};
            }
        }
    return best;
}

}

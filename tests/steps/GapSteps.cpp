/*
 * Looks for passages between pairs of solid colliders and walks the player through them in both
 * directions, failing when too many stop him. For each pair the search finds the two nearest
 * points, takes the line that crosses between them and keeps it if nothing crowds it. The walk is
 * simulated in a plain loop of fixed frames without waiting for the game, and afterwards the
 * player is put back where he stood.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Collider.h"
#include "engine/script/Script.h"
#include "game/actors/Detour.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/core/settings/Layers.h"

// Checks that the player gets through all gaps that are a hand's breadth wider than he is.
namespace debug {

static constexpr float Hand = 0.1f, Widest = 1.6f, Run = 1.5f; // metres; Run: how far before and behind the gap he walks
static constexpr float Low = 0.3f, High = 1.8f;          // metres: things that are wholly below or above are no obstacles

static bool Stands(const Collider& collider)
{
    const SceneObject& object = collider.Object();
    const bool isSolid = LayerMask::Of(core::Layers::Solid).Has(object.Layer()) || object.GetInParents<NavigationObstacle>();
    return isSolid && !collider.IsTrigger() && !object.GetInParents<NavigationAgent>();
}
// Asks at 0.3 m above the point, or at the nearest height within the collider's bounds, then gives
// the answer the point's own height. Distances to it are therefore purely horizontal, even for a
// thing that begins at 0.5 m.
static Vector3 Nearest(const Collider& collider, Vector3 point)
{
    const Box bounds = collider.Bounds();
    const Vector3 at = collider.ClosestPoint({point.x, std::clamp(point.y + Low, bounds.Min().y, bounds.Max().y), point.z});
    return {at.x, point.y, at.z};
}
struct Gap { Vector3 from, to; const Collider *one, *other; };

// Finds gaps between things on level ground, and the points from which and to which he has to walk.
static std::vector<Gap> FindGaps(float body)
{
    std::vector<Ref<Collider>> things;
    for (const Ref<Collider>& collider : FindAll<Collider>())
        if (Stands(*collider))
            things.push_back(collider);
    std::vector<Gap> gaps;
    for (size_t i = 0; i < things.size(); i++)
        for (size_t j = i + 1; j < things.size(); j++)
        {
            const Collider &one = *things[i], &other = *things[j];
            const Box near = Box::Between(one.Bounds().Min() - Vector3{1, 1, 1} * Widest, one.Bounds().Max() + Vector3{1, 1, 1} * Widest);
            if (!near.Intersects(other.Bounds()))
                continue;
            const std::optional<Vector3> ground = NearestOnMesh((one.Bounds().center + other.Bounds().center) / 2, Widest * 2);
            if (!ground)
                continue;
            Vector3 a = *ground, b = *ground;
            // Each point moves in turn to the spot on its own thing nearest to the other, which
            // for convex shapes closes in on the narrowest place between them.
            for (int step = 0; step < 30; step++)        // towards each other
                a = Nearest(one, b), b = Nearest(other, a);
            const float width = Distance(a, b);
            if (width < body + Hand || width > Widest)
                continue;
            // The way is the line from a to b turned by a right angle: a at (0, 0) and b at (1, 0)
            // in x and z give (0, 1).
            const Vector3 middle = (a + b) / 2, way = Normalized(Vector3{a.z - b.z, 0, b.x - a.x});
            auto isFree = [&](const Ref<Collider>& thing) {
                if (thing->Bounds().Min().y > ground->y + High || thing->Bounds().Max().y < ground->y + Low)
                    return true;
                // The two sides of the gap are tested like all other things. For a body of 0.6 m
                // each must stay 0.349 m away; the millimetre keeps rounding from rejecting a gap
                // of exactly 0.7 m.
                for (float at = -Run; at <= Run; at += Hand)
                    if (const Vector3 point = middle + way * at; Distance(Nearest(*thing, point), point) < (body + Hand) / 2 - 0.001f)
                        return false;
                return true;
            };
            if (std::ranges::all_of(things, isFree))
                gaps.push_back({middle - way * Run, middle + way * Run, &one, &other});
        }
    return gaps;
}

// Whether he gets through while the stick is held in one direction.
static bool GetsThrough(actors::PlayerController& person, Vector3 from, Vector3 to)
{
    constexpr float Speed = 4, Frame = 1 / 30.f, Patience = 3;
    person.MovementModule()->Warp(from);
    const Vector3 way = Normalized(to - from);
    actors::Detour detour;
    for (float time = 0; time < Patience; time += Frame)
    {
        const Vector3 here = person.Object().Position();
        // Only progress along the way counts, not drift to the side. The ends lie 3 m apart, so
        // 2.7 m is enough, which takes about 0.7 s at full speed.
        if (Dot(here - to, way) > -0.3f)
            return true;
        person.MovementModule()->Move(detour.Lead(here, way * Speed) * Frame);
    }
    return false;
}
static Routine Gaps(ScriptWords)
{
    Ref<actors::PlayerController> person = actors::PlayerController::Current();
    if (!person)
        throw std::runtime_error("nobody can walk here");
    const Vector3 here = person->Object().Position();
    const float body = person->Object().Get<NavigationAgent>()->Radius() * 2;
    int tried = 0;
    std::vector<std::string> closed;
    for (const Gap& gap : FindGaps(body))
    {
        // An end counts only if the mesh has a point within 0.1 m of it on the flat and a complete
        // path leads there from where the player first stood. Gaps that he could never reach
        // aren't tried.
        auto canStand = [&](Vector3 point) {
            const std::optional<Vector3> on = NearestOnMesh(point, 1);
            return on && Length(Vector3{on->x - point.x, 0, on->z - point.z}) < 0.1f && FindPath(here, *on).status == PathStatus::Complete;
        };
        if (!canStand(gap.from) || !canStand(gap.to))
            continue;
        tried++;
        if (GetsThrough(*person, gap.from, gap.to) && GetsThrough(*person, gap.to, gap.from))
            continue;
        const Vector3 at = (gap.from + gap.to) / 2;
        closed.push_back(Format("{0:0.0} {1:0.0} between {2} and {3}", at.x, at.z, gap.one->Object().Path(), gap.other->Object().Path()));
    }
    person->MovementModule()->Warp(here);
    LogInfo(Format("{0} gaps, {1} of them closed", tried, closed.size()));
    // This is whole division: below 20 tries one failure passes, and with 40 tries three pass and
    // a fourth throws.
    if (int(closed.size()) > 1 + tried / 20)             // a few may fail, since the width can't be measured exactly
        throw std::runtime_error("closed: " + Join(closed, "; "));
    co_return;
}

static const bool added = (AddScriptStep("gaps", Gaps), true);

}

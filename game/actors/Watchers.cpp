/*
 * Judges whether a walk comes within range of a watcher, and finds a point by which to go round.
 * IsWatched measures each step of the path that navigation gives; WayRound tries points in rings
 * about the start and checks the straight legs to and from them.
 */
#include "game/actors/Watchers.h"
#include "engine/navigation/Navigation.h"

namespace actors {

static bool SeesPlace(const Watcher& watcher, Vector3 there) { return Distance(watcher.At, there) < watcher.Sees; }
static bool SeesStep(const Watcher& watcher, Vector3 from, Vector3 to)
{
    const Vector3 there = watcher.At - from, way = to - from;
    // Where on the step he comes nearest, from 0 to 1. On a 10 m step, a watcher 4 m ahead and 3 m
    // aside gives 40 / 100 = 0.4, so 3 m is compared. The lower bound avoids dividing by zero.
    const float share = std::clamp(Dot(there, way) / std::max(SquaredLength(way), 0.01f), 0.f, 1.f);
    return share > 0 && Length(there - way * share) < watcher.Sees; // else he only leaves him behind
}
static bool IsStraightWayWatched(std::span<const Watcher> watchers, Vector3 from, Vector3 to)
{
    return std::ranges::any_of(watchers, [&](const Watcher& each) { return SeesPlace(each, to) || SeesStep(each, from, to); });
}
bool IsWatched(std::span<const Watcher> watchers, Vector3 from, Vector3 to)
{
    // A watched destination settles it without a path search; with no watchers the answer is
    // false.
    if (watchers.empty() || std::ranges::any_of(watchers, [to](const Watcher& each) { return SeesPlace(each, to); }))
        return !watchers.empty();
    const NavigationPath path = FindPath(from, to);
    return std::ranges::any_of(path.corners, [&](Vector3 corner) {
        const Vector3 before = std::exchange(from, corner);
        return std::ranges::any_of(watchers, [&](const Watcher& each) { return SeesStep(each, before, corner); });
    });
}

std::optional<Vector3> WayRound(std::span<const Watcher> watchers, Vector3 from, std::span<const Vector3> places)
{
    constexpr int Directions = 12;
    constexpr float Far[] = {10, 16, 24}, Crooked = 1.3f; // metres; so much longer than straight
    std::vector<Vector3> corners;
    for (const float far : Far)
        for (int i = 0; i < Directions; i++)
        {
            const float angle = 2 * Pi * float(i) / Directions;
            const Vector3 corner = from + Vector3{std::sin(angle), 0, std::cos(angle)} * far;
            if (IsStraightWayWatched(watchers, from, corner))
                continue;
            // In the ring at 10 m, a path of 13 m or more is refused.
            if (const NavigationPath path = FindPath(from, corner); path.status == PathStatus::Complete && path.Length() < far * Crooked)
                corners.push_back(corner);
        }
    for (const Vector3& place : places)
    {
        auto length = [&](Vector3 corner) { return Distance(from, corner) + Distance(corner, place); };
        std::vector<Vector3> free = corners;
        std::erase_if(free, [&](Vector3 corner) { return IsStraightWayWatched(watchers, corner, place); });
        // A later place is tried only when no corner has an unwatched leg to this one, however
        // long the way.
        if (!free.empty())
            return std::ranges::min(free, {}, length);
    }
    return std::nullopt;
}

}

/*
 * Bends a wished velocity round a small obstacle without changing its speed. Lead first drops a
 * goal that no longer serves, then looks for a new one if he is held up, and at last heads for the
 * first useful corner of a path found anew on each call.
 */
#include "game/actors/Detour.h"
#include "engine/navigation/Navigation.h"

namespace actors {

static bool IsHeldUp(Vector3 place, Vector3 way)
{
    constexpr float Oblique = 60, Step = 0.2f;           // degrees, metres
    return std::ranges::all_of(std::array{0.f, Oblique, -Oblique}, [&](float turned) { return WalkStraight(place, place + Rotation(0, turned, 0) * way * Step).blocked; });
}
static std::optional<Vector3> FindBeyond(Vector3 place, Vector3 way)
{
    constexpr float Aside = 2, Back = 1;                 // metres
    const Vector3 side = Rotation(0, 90, 0) * way;
    for (const float ahead : {1.5f, 2.5f, 4.f})
    {
        const NavigationPath around = FindPath(place, place + way * ahead);
        auto isNear = [&](Vector3 corner) { return Dot(corner - place, way) > -Back && std::abs(Dot(corner - place, side)) < Aside; };
        // The end has to lie well ahead too: for 2.5 metres it must be more than 2 metres on.
        if (around.status == PathStatus::Complete && std::ranges::all_of(around.corners, isNear) && Dot(around.corners.back() - place, way) > ahead * 0.8f)
            return around.corners.back();
    }
    return {};
}
Vector3 Detour::Lead(Vector3 place, Vector3 velocity)
{
    constexpr float Same = 0.95f, Near = 0.05f;          // the cosine of the angle by which a thumb trembles; metres
    const Vector3 way = Normalized(velocity);
    // A cosine of 0.95 allows about 18 degrees of turning. The straight walk is tested only as far
    // ahead as the goal lies.
    if (goal && (Dot(way, wanted) < Same || !WalkStraight(place, place + way * Dot(*goal - place, way)).blocked))
        goal = {};
    if (!goal && IsHeldUp(place, way))
        goal = FindBeyond(place, way), wanted = way;
    const NavigationPath path = goal ? FindPath(place, *goal) : NavigationPath{};
    for (size_t i = 1; i < path.corners.size(); i++)     // the first corner is his own place, or a little beside it when he touches something
        if (const Vector3 there = {path.corners[i].x - place.x, 0, path.corners[i].z - place.z}; Length(there) > Near)
            return Normalized(there) * Length(velocity);
    return velocity;
}

}

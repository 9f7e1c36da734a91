#include "game/actors/Detour.h"
#include "engine/navigation/Navigation.h"

namespace actors {

static constexpr float Longer = 2.2f;                    // times

// Both ways back are shut, too: between bushes, not before a wall.
static bool IsInPocket(Vector3 place, Vector3 way)
{
    constexpr float Turned = 150, Deep = 1.5f;           // degrees, metres
    return WalkStraight(place, place + Rotation(0, Turned, 0) * way * Deep).blocked && WalkStraight(place, place + Rotation(0, -Turned, 0) * way * Deep).blocked;
}
static bool TurnsBack(const NavigationPath& path, Vector3 place, Vector3 way)
{
    constexpr float Back = 1.2f;                         // metres; less is a step round a log or a bush
    return std::ranges::any_of(path.corners, [&](Vector3 corner) { return Dot(corner - place, way) < -Back; });
}
std::optional<Vector3> Detour::Behind(Vector3 place, Vector3 way)
{
    const bool isInPocket = IsInPocket(place, way);
    for (float ahead : {1.5f, 2.5f, 4.f, 6.f})
        for (float turned : {0.f, 30.f, -30.f})
        {
            const NavigationPath around = FindPath(place, place + Rotation(0, turned, 0) * way * ahead);
            if (around.status == PathStatus::Complete && around.Length() < ahead * Longer && Distance(around.corners.back(), place) > ahead * 0.8f
                && (isInPocket || !TurnsBack(around, place, way)))
                return around.corners.back();
        }
    return {};
}
Vector3 Detour::Lead(Vector3 place, Vector3 velocity)
{
    constexpr float Same = 0.95f, There = 0.4f, Lost = 12, Near = 0.05f;
    const Vector3 way = Normalized(velocity);
    if (goal && (Dot(way, wanted) < Same || Distance(place, *goal) < There))
        goal = {};
    if (!goal)
    {
        if (!WalkStraight(place, place + way * 0.2f).blocked)
            return velocity;
        goal = Behind(place, way);
        wanted = way;
    }
    if (!goal)
        return velocity;
    const NavigationPath around = FindPath(place, *goal);
    if (around.status == PathStatus::Complete && around.Length() < Lost)
        for (Vector3 corner : around.corners)
            if (const Vector3 there = {corner.x - place.x, 0, corner.z - place.z}; Length(there) > Near)
                return Normalized(there) * Length(velocity);
    goal = {};
    return velocity;
}

}

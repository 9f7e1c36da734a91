#include "game/actors/Detour.h"
#include "engine/navigation/Navigation.h"

namespace actors {

Vector3 PastWhatIsNarrow(Vector3 place, Vector3 velocity)
{
    constexpr float Longer = 1.7f, Step = 0.2f, Near = 0.05f; // times; metres
    const Vector3 way = Normalized(velocity);
    if (!WalkStraight(place, place + way * Step).blocked)
        return velocity;
    for (const float ahead : {1.5f, 2.5f, 4.f})
    {
        const NavigationPath around = FindPath(place, place + way * ahead);
        if (around.status != PathStatus::Complete || around.Length() > ahead * Longer || Distance(around.corners.back(), place) < ahead * 0.8f)
            continue;
        for (const Vector3 corner : around.corners)
            if (const Vector3 there = {corner.x - place.x, 0, corner.z - place.z}; Length(there) > Near)
                return Dot(there, way) < 0 ? velocity : Normalized(there) * Length(velocity);
    }
    return velocity;
}

}

/*
 * Measures how far the player has to walk and picks the thing he reaches soonest. Straight
 * distances sort the candidates first, so that only a few paths have to be searched.
 */
#include "game/quests/kinds/OnFoot.h"
#include "engine/navigation/Navigation.h"
#include "game/actors/PlayerController.h"

namespace quests {

float WayOnFoot(Vector3 here, Vector3 there)
{
    constexpr float NoWay = 100;                         // metres more
    const NavigationPath path = FindPath(here, there);
    // Never less than the straight distance: the early stop in NearestOnFoot needs that as a lower
    // bound. What is 30 m off but can't be reached counts as 130.
    return path.status == PathStatus::Complete ? std::max(path.Length(), Distance(here, there)) : Distance(here, there) + NoWay;
}
// Ways are only looked for until whatever is left is farther already as the crow flies.
Ref<SceneObject> NearestOnFoot(std::vector<Ref<SceneObject>> things, const Ref<SceneObject>& former)
{
    constexpr size_t Most = 6;
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || things.empty())
        return nullptr;
    const Vector3 here = player.Object().Position();
    auto farther = [&former](const Ref<SceneObject>& thing) { return thing == former ? 1 : WorthTurning; };
    auto straight = [&](const Ref<SceneObject>& thing) { return Distance(thing->Position(), here) * farther(thing); };
    // Beyond this, things are neither sorted nor looked at; with fewer than six, all are.
    const auto most = things.begin() + std::ptrdiff_t(std::min(Most, things.size()));
    std::ranges::partial_sort(things, most, {}, straight);
    Ref<SceneObject> nearest;
    float least = std::numeric_limits<float>::infinity();
    for (auto thing = things.begin(); thing != most && straight(*thing) < least; ++thing)
        if (const float way = WayOnFoot(here, (*thing)->Position()) * farther(*thing); way < least)
            least = way, nearest = *thing;
    return nearest;
}

}

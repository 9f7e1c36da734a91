/*
 * Tries out from many places and in eight directions where a trap would come to lie, and whether
 * anything stands there. LayEverywhere moves the player over a grid, asks one install action for
 * its verdict and its position, and has FindAt search around that position. The action is never
 * started, so no trap is really laid and the places don't affect each other. A single trap in
 * something fails the step, while refusals are only counted.
 */
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/body/RoomToLie.h"
#include "game/core/CurrentGame.h"
#include "game/player/containers/InventoryItem.h"

// Whether a trap lies free wherever one lays it.
namespace debug {

// What one meets from its middle outward, near the ground and up to one's hips.
static Ref<Collider> FindAt(Vector3 place)
{
    constexpr float Size = 0.7f;                         // metres
    constexpr int Rays = 16;
    const LayerMask standing = actors::WhatStands();
    for (float height : {0.25f, 0.5f, 0.9f})
    {
        const Vector3 from = place + Vector3{0, height, 0};
        // The middle is tested by itself, because a ray that starts inside a thing may not report
        // it.
        for (const Ref<Collider>& each : OverlapSphere(from, 0.02f, standing))
            return each;
        // 16 rays, 22.5 degrees apart, at each height. The first thing met is enough, so the
        // nearest isn't searched for.
        for (int side = 0; side < Rays; side++)
            if (const RayHit hit = Raycast({from, Rotation(0, 360.f / Rays * float(side), 0) * Vector3{0, 0, 1}}, Size, standing))
                return hit.collider;
    }
    return nullptr;
}
// From each half metre round him, in eight directions.
static Routine LayEverywhere(ScriptWords words)
{
    constexpr float Step = 0.5f;
    constexpr int Sides = 8;
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    if (!person)
        throw std::runtime_error("nobody is here");
    const Vector3 here = person.Object().Position();
    // 3 metres give 6 steps to each side, so 13 by 13 points and up to 1352 tries.
    const int steps = int(ScriptNumber(words[0]) / Step);
    std::vector<std::string> stuck;
    int laid = 0, refused = 0;
    actors::InstallAction laying(nullptr, {.Distance = 1}, player::WorkAnimationType::None, player::InventoryItem::GetEmpty());
    laying.Source = person;
    for (int x = -steps; x <= steps; x++)
        for (int z = -steps; z <= steps; z++)
        {
            // The grid lies around the origin of the world. His own place serves for testing the
            // paths and for going back.
            const Vector3 from = Vector3{float(x), 0, float(z)} * Step;
            const std::optional<Vector3> on = NearestOnMesh(from, 1);
            // Leaves out points that are off the mesh by more than 10 cm or that he couldn't have
            // walked to, since nobody would lay a trap from there.
            if (!on || Length(Vector3{on->x - from.x, 0, on->z - from.z}) > 0.1f || FindPath(here, *on).status != PathStatus::Complete)
                continue;
            for (int side = 0; side < Sides; side++)
            {
                // He is the action's source, so he must stand and face the right way before it is
                // asked anything.
                person->Warp(*on, Rotation(0, 360.f / Sides * float(side), 0) * Vector3{0, 0, 1});
                if (!laying.CanStartAction())
                {
                    refused++;
                    continue;
                }
                laid++;
                const Vector3 place = laying.GetInstallPosition();
                if (const Ref<Collider> thing = FindAt(place))
                    stuck.push_back(Format("{0:0.0} {1:0.0} in {2}, from {3:0.0} {4:0.0}", place.x, place.z, thing.Object().Path(), on->x, on->z));
            }
        }
    person->Warp(here, {0, 0, 1});
    LogInfo(Format("{0} traps could be laid, {1} not, {2} in something", laid, refused, stuck.size()));
    if (!stuck.empty())
        throw std::runtime_error("no room: " + Join(stuck, "; "));
    co_return;
}

static const bool added = (AddScriptStep("lay-everywhere METRES", LayEverywhere), true);

}

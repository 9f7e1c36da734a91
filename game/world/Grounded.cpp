/*
 * Finds the ground with a vertical ray on the ground layer and sets objects down on it. The ray
 * begins above the place, so ground that lies higher than the object is found too.
 */
#include "game/world/Grounded.h"
#include "engine/physics/Physics.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"
#include "game/world/StageManager.h"

namespace world {

COMPONENT(Grounded)

static constexpr float High = 20;                        // metres: nothing lies higher or deeper
static Ray Down(Vector3 place) { return {place + Vector3{0, High, 0}, {0, -1, 0}}; }

// For a place at height 3 the ray runs from 23 down to -17.
RayHit GroundBelow(Vector3 place) { return Raycast(Down(place), 2 * High, LayerMask::Of(core::Layers::Ground)); }
float GroundAt(Vector3 place)
{
    const RayHit ground = GroundBelow(place);
    return ground ? ground.point.y : place.y;
}

void Grounded::Enabled()
{
    Stand();
    if (Ref<StageManager> stage = core::Game().StageManager)
    {
        // Removed before it is added, so switching the object on repeatedly leaves one
        // subscription and not several.
        stage->OnLaunchCompleteEvent.Remove(this, &Grounded::Stand);
        stage->OnLaunchCompleteEvent.Add(this, &Grounded::Stand);
    }
}
void Grounded::Stand()
{
    // Its own colliders may be on the ground layer; without this the object would climb onto
    // itself. Where nothing is hit it stays where it is.
    auto isOther = [this](const RayHit& hit) { return !hit.collider.Object().IsPartOf(Object()); };
    if (const RayHit ground = Raycast(Down(Object().Position()), 2 * High, LayerMask::Of(core::Layers::Ground), isOther))
        Object().SetPosition(ground.point);
}

}

#include "game/world/Grounded.h"
#include "engine/physics/Physics.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"
#include "game/world/StageManager.h"

namespace world {

COMPONENT(Grounded)

float GroundAt(Vector3 place)
{
    RayHit hit = Raycast({place + Vector3{0, 20, 0}, {0, -1, 0}}, 40, LayerMask::Of(core::Layers::Ground));
    return hit ? hit.point.y : place.y;
}
std::optional<Vector3> FloorBelow(Vector3 place)
{
    constexpr float Step = 0.4f;                         // metres
    const RayHit floor = Raycast({place + Vector3{0, Step, 0}, {0, -1, 0}}, 2 * Step, LayerMask::Of(core::Layers::Ground) | LayerMask::Of(core::Layers::Solid));
    return floor ? std::optional(floor.point) : std::nullopt;
}

void Grounded::Enabled()
{
    Stand();
    if (Ref<StageManager> stage = core::Game().StageManager)
    {
        stage->OnLaunchCompleteEvent.Remove(this, &Grounded::Stand);
        stage->OnLaunchCompleteEvent.Add(this, &Grounded::Stand);
    }
}
void Grounded::Stand()
{
    Vector3 place = Object().Position();
    if (const RayHit ground = Raycast({place + Vector3{0, 20, 0}, {0, -1, 0}}, 40, LayerMask::Of(core::Layers::Ground), [this](const RayHit& hit) { return !hit.collider.Object().IsPartOf(Object()); }))
        Object().SetPosition(ground.point);
}

}

#include "game/windows/hud/WayOutMark.h"
#include "game/actors/hud/RadarController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/places/GeneralStageManager.h"
#include "game/places/placing/SceneBorders.h"
#include "game/ui/UIManager.h"
#include "game/world/Here.h"

namespace windows {

using actors::RadarController;

COMPONENT(WayOutMark)

// Each enter point that isn't in the middle lies on a path, which is followed outwards to the border of the place.
std::optional<Vector3> NearestWayOut(Vector3 from, const std::optional<Vector3>& former)
{
    Ref<places::GeneralStageManager> place = core::Game().GetStage<places::GeneralStageManager>();
    Ref<places::SceneBordersController> borders = core::Game().Borders;
    constexpr float Middle = 8;                          // metres
    constexpr float WorthTurning = 1.5f;                 // the other ones count as this many times farther than `former`, so that the player isn't sent back for a few steps
    std::optional<Vector3> nearest;
    float least = std::numeric_limits<float>::infinity();
    if (!place || !borders || world::IsIn(world::StageType::Night))
        return nearest;
    for (const places::EnterPosition& way : place->EnterPoints())
    {
        Vector3 point = way.Point;
        float& outwards = std::abs(point.x) <= std::abs(point.z) ? point.z : point.x;
        if (std::abs(outwards) < Middle)
            continue;
        outwards = std::copysign(borders->Depth(), outwards);
        if (const float far = Distance(point, from) * (point == former ? 1 : WorthTurning); far < least)
            nearest = point, least = far;
    }
    return nearest;
}
void WayOutMark::Follow()
{
    const RadarController& radar = *core::Dependency::Get<ui::UIManager>()->Radar;
    way = NearestWayOut(radar.PlayerWorldPosition, way);
    Rect& mark = *Part<Rect>(Object());
    mark.SetOpacity(way ? 1 : 0);
    if (way)
        mark.SetShift(radar.PlaceOf(*way));
}

}

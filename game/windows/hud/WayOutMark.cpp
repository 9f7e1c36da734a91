#include "game/windows/hud/WayOutMark.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"
#include "game/windows/hud/RadarController.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/Here.h"
#include "game/world/placing/SceneBorders.h"

namespace windows {

COMPONENT(WayOutMark)
COMPONENT(WayInMark, _area)

// Past each way in one comes to the edge.
static std::optional<Vector3> NearestWayOut(Vector3 from)
{
    Ref<world::GeneralStageManager> place = core::Game().GetStage<world::GeneralStageManager>();
    Ref<world::SceneBordersController> borders = core::Game().Borders;
    std::optional<Vector3> nearest;
    if (!place || !borders || world::IsIn(world::StageType::Night))
        return nearest;
    for (const world::EnterPosition& way : place->EnterPoints())
    {
        Vector3 point = way.Point;
        float& outwards = std::abs(point.x) <= std::abs(point.z) ? point.z : point.x;
        outwards = std::copysign(borders->Depth(), outwards);
        if (!nearest || SquaredLength(point - from) < SquaredLength(*nearest - from))
            nearest = point;
    }
    return nearest;
}
// At its place, or at the rim while that is far away.
static void Show(Rect& mark, std::optional<Vector3> point)
{
    const RadarController& radar = *core::Dependency::Get<ui::UIManager>()->Radar;
    mark.SetOpacity(point ? 1 : 0);
    if (!point)
        return;
    const Vector3 way = *point - actors::CameraFollowController::WorldPosition;
    const Vector2 shift = Vector2{way.x, -way.z} * radar.MarkDistance();
    mark.SetShift(shift * std::min(1.f, radar.RimDistance() / std::max(Length(shift), 1.f)));
}
void WayOutMark::Follow() { Show(*Part<Rect>(Object()), NearestWayOut(core::Dependency::Get<ui::UIManager>()->Radar->PlayerWorldPosition)); }
void WayInMark::Follow()
{
    Ref<world::GeneralStageManager> place = core::Game().GetStage<world::GeneralStageManager>();
    const bool isNight = place && world::IsIn(world::StageType::Night) && _area < int(place->EnemySpawnAreas().size());
    Show(*Part<Rect>(Object()), isNight ? std::optional(place->EnemySpawnAreas()[size_t(_area)].center) : std::nullopt);
}

}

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
COMPONENT(EdgeLine, _color, _width)

// Past each way in one comes to the edge, but for the middle, where no path ends.
std::optional<Vector3> NearestWayOut(Vector3 from, const std::optional<Vector3>& former)
{
    Ref<world::GeneralStageManager> place = core::Game().GetStage<world::GeneralStageManager>();
    Ref<world::SceneBordersController> borders = core::Game().Borders;
    constexpr float Middle = 8;                          // metres
    constexpr float WorthTurning = 1.5f;                 // nobody is turned round for a few steps: others seem so many times as far
    std::optional<Vector3> nearest;
    float least = std::numeric_limits<float>::infinity();
    if (!place || !borders || world::IsIn(world::StageType::Night))
        return nearest;
    for (const world::EnterPosition& way : place->EnterPoints())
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
void WayOutMark::Follow()
{
    way = NearestWayOut(core::Dependency::Get<ui::UIManager>()->Radar->PlayerWorldPosition, way);
    Show(*Part<Rect>(Object()), way);
}

void EdgeLine::Follow()
{
    const Ref<world::SceneBordersController> borders = core::Game().Borders;
    const RadarController& radar = *core::Dependency::Get<ui::UIManager>()->Radar;
    const Vector3 he = actors::CameraFollowController::WorldPosition;
    const float far = borders && !world::IsIn(world::StageType::Night) ? borders->Edge() : 0, reach = radar.RimDistance() / radar.MarkDistance();
    const bool isSeen = far > 0 && std::max(std::abs(he.x), std::abs(he.z)) > far - reach;
    Set(edge, isSeen ? far * radar.MarkDistance() : 0);
    Set(middle, isSeen ? Vector2{-he.x, he.z} * radar.MarkDistance() : Vector2{});
}
std::vector<std::array<Vector2, 2>> EdgeLine::Pieces() const
{
    const float rim = core::Dependency::Get<ui::UIManager>()->Radar->RimDistance();
    std::vector<std::array<Vector2, 2>> pieces;
    for (float side : {-edge, edge})
        for (bool isUpright : {false, true})
        {
            const float across = side + (isUpright ? middle.x : middle.y), along = isUpright ? middle.y : middle.x;
            const float half = std::sqrt(std::max(rim * rim - across * across, 0.f)), from = std::max(along - edge, -half), to = std::min(along + edge, half);
            if (edge > 0 && from < to)
                pieces.push_back(isUpright ? std::array<Vector2, 2>{{{across, from}, {across, to}}} : std::array<Vector2, 2>{{{from, across}, {to, across}}});
        }
    return pieces;
}
void EdgeLine::Draw(Painter& to, Area area)
{
    for (std::array<Vector2, 2> piece : Pieces())
    {
        for (Vector2& end : piece)
            end += area.Middle();
        to.Line(piece, _width, _color);
    }
}

void WayInMark::Follow()
{
    Ref<world::GeneralStageManager> place = core::Game().GetStage<world::GeneralStageManager>();
    const bool isNight = place && world::IsIn(world::StageType::Night) && _area < int(place->EnemySpawnAreas().size());
    Show(*Part<Rect>(Object()), isNight ? std::optional(place->EnemySpawnAreas()[size_t(_area)].center) : std::nullopt);
}

}

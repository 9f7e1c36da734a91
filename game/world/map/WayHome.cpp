#include "game/world/map/WayHome.h"
#include "game/world/map/MapManagerUI.h"
#include "game/world/map/StageControls.h"

namespace world {

COMPONENT(WayHome, map, home, arrow)

void WayHome::Created() { Object().Get<ui::SimpleButton>()->Subscribe({this, &WayHome::OnClick}); }
void WayHome::OnClick() { map->MoveToPosition(*Part<Rect>(home.Object())); }

void WayHome::Follow()
{
    constexpr float near = 110;                          // its pin or its name can be seen beside the sign
    Rect& sign = *Part<Rect>(Object());
    const Rect &room = *sign.Above(), &pin = *Part<Rect>(home->ControlsBase().btnCommon.Object());
    const Vector2 half = Vector2{room.Box().width, room.Box().height} / 2;
    const Vector2 way = room.FromScreen(pin.ToScreen(Vector2{pin.Box().width, pin.Box().height} / 2)) - half;
    const Vector2 shift = way / std::max({1.f, std::abs(way.x) / half.x, std::abs(way.y) / half.y});
    const bool isAway = Length(way - shift) > near;
    sign.SetOpacity(isAway ? 1 : 0);
    sign.SetTouchable(isAway);
    sign.SetShift(shift);
    arrow->SetAngle(std::atan2(-way.x, way.y) * ToDegrees);
}

}

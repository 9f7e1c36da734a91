/*
 * Keeps a sign at the edge of the view for a place that lies outside of it. Follow asks Place for
 * the target, which the derived kinds choose in their own way, then shows or hides the sign, lets
 * FreeShift find it a spot, and turns its arrow. Positions are measured from the middle of the
 * rect that the sign lies in, with y growing downwards.
 */
#include "game/world/map/WayHome.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/world/map/MapManagerUI.h"
#include "game/world/map/StageControls.h"

namespace world {

COMPONENT(WayHome, map, home, others, arrow)
COMPONENT(WayToThings)
COMPONENT(WayToTask)

void WayHome::Created() { Object().Get<ui::SimpleButton>()->Subscribe({this, &WayHome::OnClick}); }
// The place is asked for anew, as it may have changed or gone since the sign was last laid out.
void WayHome::OnClick()
{
    if (Ref<BaseStagePoint> place = Place())
        map->MoveToPosition(*Part<Rect>(place.Object()));
}
Ref<BaseStagePoint> WayToThings::Place() const
{
    // The first point whose death mark is switched on wins.
    const auto place = std::ranges::find_if(map->Points(), [](const Ref<BaseStagePoint>& each) { return each->ControlsBase().playerDeath->ActiveSelf(); });
    return place == map->Points().end() ? nullptr : *place;
}
Ref<BaseStagePoint> WayToTask::Place() const
{
    static std::vector<Ref<quests::QuestArrow>> arrows;
    FindAll(arrows);
    // An arrow that hangs under no stage point, or under home, is passed over, and the search goes
    // on with the next.
    for (const Ref<quests::QuestArrow>& arrow : arrows)
        if (Ref<BaseStagePoint> place = arrow.Object().GetInParents<BaseStagePoint>(); place && place->SettingsBase().stageId != core::StageIDs::Home)
            return place;
    return nullptr;
}

// Shortens a way to where it meets the edge, keeping its direction; one that ends inside stays as
// it is. With half {400, 300}, {800, 300} is divided by 2 and becomes {400, 150}.
static Vector2 ToEdge(Vector2 way, Vector2 half) { return way / std::max({1.f, std::abs(way.x) / half.x, std::abs(way.y) / half.y}); }

void WayHome::Follow()
{
    constexpr float above = 150, near = 70;              // its pin can be seen beside the sign; or, above the view, its name below the pin
    Rect& sign = *Part<Rect>(Object());
    const Ref<BaseStagePoint> place = Place();
    if (!place)
    {
        sign.SetOpacity(0);
        sign.SetTouchable(false);
        return;
    }
    const Rect &room = *sign.Above(), &pin = *Part<Rect>(place->ControlsBase().btnCommon.Object());
    const Vector2 half = Vector2{room.Box().width, room.Box().height} / 2;
    const Vector2 way = room.FromScreen(pin.ToScreen(Vector2{pin.Box().width, pin.Box().height} / 2)) - half;
    // Zero while the pin's middle is inside the view, otherwise how far it lies past the edge.
    const Vector2 beyond = way - ToEdge(way, half);
    const bool isAway = Length(beyond) > (beyond.y < 0 ? above : near);
    sign.SetOpacity(isAway ? 1 : 0);
    sign.SetTouchable(isAway);
    if (!isAway)
        return;
    const Vector2 shift = FreeShift(way, half);
    sign.SetShift(shift);
    // The arrow points from where the sign really ended up, not from the middle, so this must
    // follow the shift. A rest of {0, 1} gives 0 degrees, straight down.
    const Vector2 rest = way - shift;
    arrow->SetAngle(std::atan2(-rest.x, rest.y) * ToDegrees);
}
// Along the edge, until it covers nothing.
Vector2 WayHome::FreeShift(Vector2 way, Vector2 half) const
{
    constexpr float Step = 3, Farthest = 60, Around = 22;        // degrees, and units for its arrow
    const Rect &sign = *Part<Rect>(Object()), &room = *sign.Above();
    const Vector2 size = Vector2{sign.Box().width, sign.Box().height} + Vector2{Around, Around} * 2;
    std::vector<const Rect*> parts = map->Taken();
    for (const Ref<Rect>& other : others)
        if (other->Opacity() > 0)
            parts.push_back(other.Get());
    std::vector<Area> taken;
    for (const Rect* part : parts)
    {
        // Both corners go through the screen into the room's own measure, since the parts may lie
        // in other rects with another zoom.
        const Vector2 corner = room.FromScreen(part->ToScreen({})) - half, end = room.FromScreen(part->ToScreen({part->Box().width, part->Box().height})) - half;
        taken.push_back({corner.x, corner.y, end.x - corner.x, end.y - corner.y});
    }
    auto isFree = [&](Vector2 at) {
        const Area place{at.x - size.x / 2, at.y - size.y / 2, size.x, size.y};
        return std::ranges::none_of(taken, [&](const Area& part) { return Overlap(place, part).width * Overlap(place, part).height > 0; });
    };
    // Tries the straight way first, then 3 degrees to either side, then 6, up to 60, so the
    // nearest free spot is taken. If none is free, the sign stands on the straight way and covers
    // something.
    for (float aside = 0; aside <= Farthest; aside += Step)
        for (float side : {1.f, -1.f})
        {
            const float turn = aside * side / ToDegrees, c = std::cos(turn), s = std::sin(turn);
            if (const Vector2 at = ToEdge({way.x * c - way.y * s, way.x * s + way.y * c}, half); isFree(at))
                return at;
        }
    return ToEdge(way, half);
}

}

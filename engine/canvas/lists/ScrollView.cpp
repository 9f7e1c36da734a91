/*
 * Moves and zooms the first part of the view through two values, `offset` and `zoom`. Drags,
 * glides and wheel steps reach Move by way of Scroller; Place then clamps the offset to Range and
 * hands scale and shift to the Rect. Fit does the same after a layout. Only Move raises OnMove; a
 * change of zoom raises OnZoom.
 */
#include "engine/canvas/lists/ScrollView.h"

namespace engine {

COMPONENT(ScrollView, _sideways, _grows, _leastZoom, _mostZoom)

Rect* ScrollView::Content() const
{
    std::span<Rect* const> parts = View().Parts();
    return parts.empty() ? nullptr : parts[0];
}
Vector2 ScrollView::Range() const
{
    Rect* content = Content();
    if (!content) return {};
    Area whole = content->Box(), view = View().Box();
    return {std::max(0.f, whole.width * zoom - view.width), std::max(0.f, whole.height * zoom - view.height)};
}
void ScrollView::Place()
{
    Vector2 range = Range();
    offset = {std::clamp(offset.x, 0.f, range.x), std::clamp(offset.y, 0.f, range.y)};
    View().SetContentScale(zoom);
    // The offset counts units after the zoom, the shift units before it: 100 at zoom 2 becomes
    // -50.
    View().SetContentShift(offset / -zoom);
}
void ScrollView::Fit()
{
    if (Rect* content = Content())
    {
        content->PlaceAt({0, 0, _sideways ? 0 : View().Box().width, 0});
        if (_grows && View().Where().height != content->Box().height)
            View().Change().height = content->Box().height;
        // The zoom can only rise here, when the content would otherwise fall below the least zoom.
        const float before = std::exchange(zoom, std::max(zoom, LeastZoom()));
        Place();
        if (zoom != before) OnZoom.Raise(zoom);
    }
}
Vector2 ScrollView::Move(Vector2 by)
{
    Vector2 before = offset;
    offset += _sideways || zoom > 1 ? by : Vector2{0, by.y};
    Place();
    Vector2 went = offset - before;
    if (went.x != 0 || went.y != 0) OnMove.Raise();
    return went;
}

Vector2 ScrollView::Position() const
{
    Vector2 range = Range();
    return {range.x > 0 ? offset.x / range.x : 0, range.y > 0 ? 1 - offset.y / range.y : 1};
}
void ScrollView::SetPosition(Vector2 share)
{
    Stop();
    if (Canvas* canvas = View().Canvas()) canvas->Prepare();     // since the content may have changed in this frame
    Vector2 range = Range();
    // The share counts from the bottom while the offset counts from the top: a y of 0.25 in a
    // range of 400 is an offset of 300.
    Move(Vector2{range.x * Clamp01(share.x), range.y * (1 - Clamp01(share.y))} - offset);
}
void ScrollView::Center(Rect& part)
{
    if (Canvas* canvas = View().Canvas()) canvas->Prepare();
    Area view = View().Box(), box = part.Box();
    Stop();
    Move(View().FromScreen(part.ToScreen(Vector2{box.width, box.height} / 2)) - Vector2{view.width, view.height} / 2);
}

// ---- zoom
float ScrollView::LeastZoom() const
{
    Rect* content = Content();
    if (!content || _mostZoom <= _leastZoom) return _leastZoom;
    Area whole = content->Box(), view = View().Box();
    // The larger ratio wins so that neither direction shows a gap: content of 1000 x 500 in a view
    // of 400 x 300 gives 0.6, if _leastZoom is lower.
    return whole.width > 0 && whole.height > 0 ? std::max({_leastZoom, view.width / whole.width, view.height / whole.height}) : _leastZoom;
}
float ScrollView::ZoomNormalized() const
{
    float least = LeastZoom();
    return _mostZoom > least ? Clamp01((zoom - least) / (_mostZoom - least)) : 0;
}
void ScrollView::SetZoom(float value, Vector2 about)
{
    float least = LeastZoom();
    // With small content the least zoom can exceed _mostZoom, and clamp needs ordered bounds.
    value = std::clamp(value, least, std::max(least, _mostZoom));
    if (value == zoom) return;
    Vector2 point = View().FromScreen(about);
    // Keeps the content under `point` there: from zoom 1 to 2 with offset 100 and point 50, the
    // new offset is 150 * 2 - 50 = 250. Place may still clamp it.
    offset = (offset + point) * (value / zoom) - point;
    zoom = value;
    Place();
    OnZoom.Raise(zoom);
}
void ScrollView::SetZoom(float value)
{
    Area box = View().Box();
    SetZoom(value, View().ToScreen({box.width / 2, box.height / 2}));
}
void ScrollView::OnBeginDrag(Pointer& pointer)
{
    fingers.push_back({pointer.finger, pointer.screen});
    if (fingers.size() == 2) pinched = (fingers[0].at + fingers[1].at) / 2;
    Scroller::OnBeginDrag(pointer);
}
void ScrollView::OnDrag(Pointer& pointer)
{
    const float before = fingers.size() == 2 ? Distance(fingers[0].at, fingers[1].at) : 0;
    for (Pinch& pinch : fingers)
        if (pinch.finger == pointer.finger) pinch.at = pointer.screen;
    // From a distance of 1 pixel or less the ratio would jump. Three fingers don't zoom, since
    // `before` is 0 then.
    if (before > 1) SetZoom(zoom * Distance(fingers[0].at, fingers[1].at) / before, *pinched);
    // The finger left over from a pinch doesn't scroll before it is lifted.
    if (!pinched) Scroller::OnDrag(pointer);
}
void ScrollView::OnEndDrag(Pointer& pointer)
{
    std::erase_if(fingers, [&](const Pinch& pinch) { return pinch.finger == pointer.finger; });
    if (fingers.empty()) pinched = {};
    Scroller::OnEndDrag(pointer);
}
void ScrollView::OnScroll(Pointer& pointer, float lines)
{
    if (_mostZoom > _leastZoom) SetZoom(zoom * std::pow(1.1f, lines), pointer.screen);
    else Scroller::OnScroll(pointer, lines);
}
void ScrollView::Disabled()
{
    fingers.clear();
    pinched = {};
    Scroller::Disabled();
}

}

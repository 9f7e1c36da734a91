/*
 * Keeps the tree of widgets and notes what has changed in it, so that layout and drawing can be
 * limited to that. There are three marks: `partsOld` for the list of children, `stale` for sizes
 * and `redraw` for the look. Resized passes `stale` upwards as far as the nearest island, while
 * the canvas is passed down in FindParts, when a list of children is renewed.
 */
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/Canvas.h"

namespace engine {

COMPONENT(Rect, place, _opacity, _order, _touchable, _locked)

// ---- the tree
void Rect::Join()
{
    SceneObject* above = Object().Parent();
    parent = above ? Part<Rect>(*above) : nullptr;
    canvas = parent ? parent->canvas : Ref<engine::Canvas>(Part<engine::Canvas>(Object()));
}
void Rect::Created() { Join(); }
void Rect::Enabled()
{
    Join();
    stale = redraw = true;
    if (parent) parent->PartsChanged();
}
void Rect::Disabled() { if (parent) parent->PartsChanged(); }
void Rect::PartsChanged()
{
    if (partsOld) return;                        // already known, as while a whole tree is being made
    partsOld = true;
    Resized();
    if (canvas) canvas->Rewrite();
}
void Rect::FindParts()
{
    parts.clear();
    ordered.clear();
    bool anyOrder = false;
    for (SceneObject* child : Object().Children())
        if (Rect* part = child->IsActive() ? Part<Rect>(*child) : nullptr)
        {
            part->parent = this;
            if (part->canvas != canvas) part->canvas = canvas, part->partsOld = true; // so that its own children get it, too
            parts.push_back(part);
            anyOrder = anyOrder || part->_order;
        }
    if (anyOrder)
    {
        // Layout needs the order of the tree, so `parts` stays unsorted. The stable sort keeps
        // children of equal order as they were, with the last one on top.
        ordered = parts;
        std::stable_sort(ordered.begin(), ordered.end(), [](const Rect* a, const Rect* b) { return a->_order < b->_order; });
    }
    partsOld = false;
}
void Rect::SetOrder(int value)
{
    if (_order == value) return;
    _order = value;
    if (parent) parent->PartsChanged();
}
bool Rect::IsLocked() const
{
    for (const Rect* r = this; r; r = r->parent.Get())
        if (r->_locked) return true;
    return false;
}

// ---- changes
Place& Rect::Change()
{
    // All is marked before the caller writes, so a write through a reference kept for later would
    // not cause a new layout.
    partsOld = true;
    Resized();
    if (canvas) canvas->Rewrite();
    return place;
}
void Rect::Resized()
{
    if (canvas) canvas->LayOutAgain();
    // A stale widget has already passed this on, so the walk ends there. An island keeps its size
    // whatever lies in it, so it is noted for a layout of its own and nothing above it is marked.
    for (Rect* r = this; r && !r->stale; r = r->parent.Get())
    {
        r->stale = true;
        if (!r->IsIsland()) continue;
        if (canvas) canvas->islands.push_back(r->Life());
        return;
    }
}
void Rect::Redraw()
{
    if (redraw || !canvas) return;
    redraw = true;
    canvas->redrawn.push_back(Life());
}
void Rect::PlaceAt(Area area)
{
    if (!place.outside)
    {
        place.outside = true;
        // Saved only when code takes over, since later calls find the size from code in `place`.
        inFlow = {place.width, place.height};
        if (parent) parent->Resized();
    }
    if (area.width != place.width || area.height != place.height)
    {
        bool alone = IsIsland();
        place.width = area.width;
        place.height = area.height;
        Resized();
        // If it became stale while it was an island, Resized ends at it at once and its parent has
        // heard nothing, so the parent is told here.
        if (alone && !IsIsland() && parent) parent->Resized();
    }
    if (area.x != x || area.y != y)
    {
        x = area.x;
        y = area.y;
        Redraw();
    }
}
void Rect::PlaceByParent()
{
    if (!place.outside) return;
    place.outside = false;
    place.width = inFlow.x;
    place.height = inFlow.y;
    Resized();
    if (parent) parent->Resized();
}

// ---- points
Vector2 Rect::FromScreen(Vector2 pixel) const
{
    if (pen.turned)
    {
        const Pen::Turn& t = pen.turn;
        float size = t.xx * t.yy - t.xy * t.yx;
        if (size == 0) return {};
        Vector2 p = pixel - t.shift;
        // The inverse of Pen::Turned: with a scale of 2 and a shift of (10, 0), pixel (50, 40)
        // becomes (20, 20). A scale of 0 has no inverse, hence the check before.
        pixel = {(t.yy * p.x - t.xy * p.y) / size, (t.xx * p.y - t.yx * p.x) / size};
    }
    return pixel / (canvas ? canvas->Scale() : 1) - pen.origin;
}
Vector2 Rect::ToScreen(Vector2 point) const
{
    Vector2 pixel = (pen.origin + point) * (canvas ? canvas->Scale() : 1);
    return pen.turned ? pen.Turned(pixel) : pixel;
}

Pen Rect::PenBelow() const
{
    Pen below = pen;
    float pixels = canvas->Scale();
    if (contentScale != 1) below.Add(0, contentScale, pen.origin * pixels);
    // Only the origin for the children moves. The clip corners come from the widget's own pen, so
    // content scrolls behind a window that stays in place.
    below.origin += contentShift;
    if (place.clips)
    {
        // The frames of selected cells are a little larger than these.
        constexpr float frame = 4;
        Vector2 corner = ToScreen({-frame, -frame}) / pixels, opposite = ToScreen({width + frame, height + frame}) / pixels;
        below.clip = Overlap(below.clip, {corner.x, corner.y, opposite.x - corner.x, opposite.y - corner.y});
    }
    return below;
}

}

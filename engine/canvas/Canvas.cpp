#include "engine/canvas/Canvas.h"
#include "engine/base/Handler.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Look.h"
#include "engine/canvas/widgets/TouchRoom.h"
#include "engine/frame/Frame.h"
#include "engine/input/Device.h"

namespace engine {

COMPONENT(Canvas, _order)

static Vector2 screen{1280, 720};

void Graphic::Created()
{
    rect = Part<engine::Rect>(Object());
    if (rect) rect->graphic = this;
}

// ---- the screen
Vector2 Canvas::Screen() { return screen; }
void Canvas::SetScreen(int width, int height)
{
    if (width <= 0 || height <= 0) return;       // the game's window is minimized or closing
    screen = {float(width), float(height)};
    for (const Ref<Canvas>& canvas : FindAll<Canvas>()) canvas->Resize();
}
// 1280 × 720 units always fit beside a notch and round corners. The same width is left free on both sides, so that the middle stays in the middle.
float Canvas::PixelsPerUnit()
{
    const auto& hidden = ThisDevice().unsafe;
    return std::max(std::min((screen.y - hidden.top - hidden.bottom) / 720, (screen.x - 2 * std::max(hidden.left, hidden.right)) / 1280), 0.1f);
}
Vector2 Canvas::Units() { return screen / PixelsPerUnit(); }
void Canvas::Resize()
{
    scale = PixelsPerUnit();
    size = Units();
    layout = rewrite = true;
    SetSpriteScale(scale);
}
void Canvas::Created()
{
    quads = std::make_unique<Quads>();
    quads->order = _order;
}
void Canvas::Enabled()
{
    quads->visible = true;
    Resize();
}
void Canvas::Disabled()
{
    quads->visible = false;
    quads->atlas = nullptr;                      // the atlas may be replaced by a larger one meanwhile
}
void Canvas::SetOrder(int value)
{
    _order = value;
    if (quads) quads->order = value, quads->Changed(0, 0);
}

// ---- preparing
template<class T> static void ForAll(void (*work)(T&))
{
    static std::vector<Ref<T>> all;
    FindAll(all);
    for (const Ref<T>& each : all)
        try { if (each) work(*each); }
        catch (...) { LogFailure(each.Life(), "canvas"); }
}
// At this time all cameras have moved. The display adds its own work to this phase when it opens, so it comes later and draws the result.
static const bool inFrame = [] {
    AddToPhase(Phase::Drawing, [] {
        ForAll<IStandsOverWorld>([](IStandsOverWorld& part) { part.Follow(); });
        auto prepare = [] { ForAll<Canvas>([](Canvas& canvas) { canvas.Prepare(); }); };
        prepare();
        // All canvases share the atlas. When it is full, it is emptied, and everything that is visible now is drawn into it again.
        for (int round = 0; round < 3 && Atlas::IsFull(); round++) Atlas::Shared().Empty(), prepare();
    });
    return true;
}();
bool Canvas::Prepare()
{
    if (atlasAge != Atlas::Shared().Age()) rewrite = true;
    if ((!layout && !rewrite && redrawn.empty()) || preparing || !quads || !Object().IsActive()) return false;
    Rect* root = Part<Rect>(Object());
    if (!root) return false;
    preparing = true;
    struct Done { bool& preparing; ~Done() { preparing = false; } } done{preparing}; // also after an exception: otherwise nothing would be prepared any more
    if (root->canvas.Get() != this) root->canvas = this, root->partsOld = true;
    if (layout) LayOut(*root);
    if (!rewrite) WriteChanged();
    if (rewrite) WriteAll(*root);
    for (LifeMark life : redrawn)
        if (Mortal* who = life.Who()) static_cast<Rect*>(who)->redraw = false;
    redrawn.clear();
    quads->coversWorld = Covers(*root);
    return true;
}
// Whether something opaque fills the whole canvas. Then the world behind it needn't be drawn.
bool Canvas::Covers(Rect& rect)
{
    if (rect.x > 0 || rect.y > 0 || rect.width < size.x || rect.height < size.y || rect.pen.opacity < 1 || rect.pen.turned) return false;
    if (rect.graphic && rect.graphic->IsOn() && rect.graphic->IsOpaque()) return true;
    std::span<Rect* const> parts = rect.Parts();
    return std::any_of(parts.begin(), parts.end(), [this](Rect* part) { return Covers(*part); });
}
void Canvas::LayOut(Rect& root)
{
    for (int round = 0; round < 4; round++)      // lists make cells for their new size, which may change the layout again
    {
        layout = false;
        root.NeedWidth();
        root.TakeWidth(size.x);
        root.TakeHeight(size.y);
        for (LifeMark life : std::exchange(islands, {}))
            if (auto* rect = static_cast<Rect*>(life.Who()); rect && rect->IsIsland() && rect->Object().IsActive()) rect->LayOutAlone();
        for (const Ref<IFitsItself>& part : FindAll<IFitsItself>()) part->Fit();
        if (!layout) break;
    }
}
void Canvas::WriteAll(Rect& root)
{
    atlasAge = Atlas::Shared().Age();
    scratch.clear();
    writesFrom = 0;
    Painter to(scale, scratch);
    Pen pen;
    pen.clip = {0, 0, size.x, size.y};
    pen.ink = Look()._letters;
    Write(root, pen, to);
    quads->atlas = Atlas::Shared().Picture();
    quads->vertices = scratch;
    quads->Changed();
    rewrite = false;
    wholeWrites++;
}
void Canvas::WriteChanged()
{
    auto isIn = [](const Rect* rect) {           // whether something above it is drawn again, which includes it
        for (rect = rect->parent.Get(); rect; rect = rect->parent.Get())
            if (rect->redraw) return true;
        return false;
    };
    for (size_t i = 0; i < redrawn.size(); i++)
    {
        auto* rect = static_cast<Rect*>(redrawn[i].Who());
        if (!rect || !rect->redraw || !rect->Object().IsActive() || isIn(rect)) continue;
        if (!rect->Object().IsPartOf(Object())) continue; // it has moved to another canvas
        if (WriteAgain(*rect)) continue;
        rewrite = true;
        return;
    }
}

void Canvas::Write(Rect& rect, const Pen& above, Painter& to)
{
    Pen& pen = rect.pen = above;
    pen.origin += Vector2{rect.x, rect.y} + rect.shift;
    pen.opacity *= rect._opacity;
    if (rect.ink.a > 0) pen.ink = rect.ink;
    if (rect.scale != 1 || rect.angle != 0)
        pen.Add(rect.angle, rect.scale, (pen.origin + Vector2{rect.width, rect.height} / 2) * scale);
    rect.redraw = false;
    rect.first = writesFrom + uint32_t(scratch.size());
    if (rect.graphic && rect.graphic->IsOn() && rect.width > 0 && rect.height > 0)
    {
        size_t before = scratch.size();
        to.Take(pen);
        rect.graphic->Draw(to, rect.OnCanvas());
        scratch.resize(scratch.size() + rect.graphic->SpareQuads((scratch.size() - before) / 4) * 4);
    }
    if (!rect.Parts().empty())
    {
        Pen below = rect.PenBelow();
        for (Rect* part : rect.Drawn()) Write(*part, below, to);
    }
    rect.end = writesFrom + uint32_t(scratch.size());
}
// Writes the quads of one widget over its old ones. False when there are more than before.
bool Canvas::WriteAgain(Rect& rect)
{
    if (!rect.parent || rect.end < rect.first || rect.end > quads->vertices.size()) return false;
    uint32_t from = rect.first, end = rect.end;
    scratch.clear();
    writesFrom = from;
    Painter to(scale, scratch);
    Write(rect, rect.parent->PenBelow(), to);
    if (scratch.size() > end - from) return false;
    scratch.resize(end - from);
    std::copy(scratch.begin(), scratch.end(), quads->vertices.begin() + from);
    rect.end = end;
    quads->Changed(from, end);
    return true;
}
void Canvas::Forget()
{
    std::vector<Rect*> all{Part<Rect>(Object())};
    for (size_t i = 0; i < all.size(); i++)
    {
        all[i]->stale = all[i]->partsOld = true;
        for (Rect* part : all[i]->Parts()) all.push_back(part);
    }
    layout = rewrite = true;
}

// ---- finding widgets
COMPONENT(TouchRoom, _beside)

// How far a point inside a rectangle lies outside of its round corners.
static float MissCorner(float width, float height, float corner, Vector2 point)
{
    const float radius = std::min({corner, width / 2, height / 2});
    const Vector2 out{std::max(radius - point.x, point.x - width + radius), std::max(radius - point.y, point.y - height + radius)};
    return out.x > 0 && out.y > 0 ? Length(out) - radius : -1;
}
// How far a touch misses a rectangle; below 0 when it lies inside. Nothing when it is too far away, even for a thumb.
static std::optional<float> Miss(float width, float height, float corner, float beside, Vector2 point)
{
    constexpr float least = 104;                 // units, 9 mm on a phone
    float across = std::max(-point.x, point.x - width), down = std::max(-point.y, point.y - height);
    if (across < 0 && down < 0) return MissCorner(width, height, corner, point) > 0 ? MissCorner(width, height, corner, point) : -1.f;
    if (across >= std::max(beside, (least - width) / 2) && across >= 0) return {};
    if (down >= std::max(beside, (least - height) / 2) && down >= 0) return {};
    return std::max(across, down);
}
void Canvas::Find(Rect& rect, Vector2 pixel, Found& found)
{
    if (!rect._touchable) return;
    Vector2 point = rect.FromScreen(pixel);
    const Ref<TouchRoom> room = rect.graphic && rect.graphic->IsTouched() ? rect.Object().Get<TouchRoom>() : nullptr;
    std::optional<float> miss = Miss(rect.width, rect.height, rect.graphic ? rect.graphic->Corner() : 0, room ? room->Beside() : 0, point);
    if (rect.place.clips && miss != -1.f) return;
    std::span<Rect* const> parts = rect.Drawn();
    for (size_t i = parts.size(); i-- > 0;) Find(*parts[i], pixel, found);
    if (!miss || !rect.graphic || !rect.graphic->IsOn() || !rect.graphic->IsTouched()) return;
    if (*miss < 0) found.all.push_back(&rect);
    else if (found.all.empty() && *miss < found.miss && (room || Part<IClick>(rect.Object()))) found.nearly = &rect, found.miss = *miss;
}
std::vector<Rect*> WidgetsUnder(Vector2 pixel)
{
    std::vector<Ref<Canvas>> canvases = FindAll<Canvas>();
    std::stable_sort(canvases.begin(), canvases.end(), [](auto& a, auto& b) { return a->Order() < b->Order(); });
    Canvas::Found found;
    for (size_t i = canvases.size(); i-- > 0;)
    {
        canvases[i]->Prepare();
        if (Rect* root = Part<Rect>(canvases[i]->Object()); root && root->Object().IsActive()) canvases[i]->Find(*root, pixel, found);
    }
    // Thumbs are wide: a touch close beside a small button, or one with a TouchRoom, counts for it when there is no other button there.
    const bool isWanted = !found.all.empty() && Above<IClick>(&found.all[0]->Object());
    if (found.nearly && !isWanted) found.all.insert(found.all.begin(), found.nearly);
    return std::move(found.all);
}

}

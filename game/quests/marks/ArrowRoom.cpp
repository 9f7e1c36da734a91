/*
 * Finds a spot for an arrow where it hides no text and isn't hidden itself. LookAround walks the
 * canvas and collects letters, covers and the visible area, and FindStand tries spots against them
 * and takes the cheapest. All areas are measured on the target's plane from its middle, with y
 * down, so they can be compared directly with a stand. The view is one shared object that the next
 * LookAround overwrites, so use it before looking at another target.
 */
#include "game/quests/marks/ArrowRoom.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Label.h"
#include "game/quests/marks/QuestArrow.h"
#include "game/quests/marks/QuestTip.h"

namespace quests {

// The square of the picture, stretched by the swing in its direction. At scale 1 in the middle, a
// swing of {0, 20} gives {-22, -22, 44, 64}; a swing of {-20, 0} also moves the corner and gives
// {-42, -22, 64, 44}.
Area ArrowStand::Swept() const
{
    constexpr float Size = 44;                           // units that one sees of its picture
    const Vector2 swing = QuestArrow::SwingOf(angle) * scale;
    const float size = Size * scale;
    return {middle.x - size / 2 + std::min(swing.x, 0.f), middle.y - size / 2 + std::min(swing.y, 0.f), size + std::abs(swing.x), size + std::abs(swing.y)};
}

// ---- what is there
static Area OnPlane(const Rect& target, const Rect& rect, Area area) // `area` counts from the corner of `rect`
{
    const Vector2 middle = Vector2{target.Box().width, target.Box().height} / 2;
    // Converts two opposite corners through the screen instead of one corner and a size, so a
    // difference in scale between the two rects is carried into the result.
    const Vector2 from = target.FromScreen(rect.ToScreen({area.x, area.y})) - middle, to = target.FromScreen(rect.ToScreen({area.Right(), area.Bottom()})) - middle;
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}
static Area WholeOf(const Rect& rect) { return {0, 0, rect.Box().width, rect.Box().height}; }
// Gives whether what comes next is drawn over the target.
static bool AddAll(ArrowView& view, const Rect& target, Rect& rect, Area seen, bool isOver)
{
    // Becomes true at the target and is handed on through the return value, so rects visited later
    // in the walk count as lying over it, even in other branches.
    isOver = isOver || &rect == &target;
    // Leaves out the parts too, since they aren't seen either.
    if (rect.Opacity() <= 0)
        return isOver;
    const Area whole = OnPlane(target, rect, WholeOf(rect));
    // `seen` is a copy, so this narrows it for the parts of this rect but not for the rects beside
    // it.
    if (rect.Where().clips)
        seen = Overlap(seen, whole);
    if (seen.width <= 0 || seen.height <= 0)
        return isOver;
    auto add = [&](std::vector<Area>& to, const Area& area) {
        if (const Area both = Overlap(seen, area); both.width > 0 && both.height > 0)
            to.push_back(both);
    };
    if (Label* label = Part<Label>(rect.Object()); label && !label->Text().empty())
    {
        // Takes the box of the words rather than of the whole label, so an arrow may lie on its
        // empty margin. Words are moved from canvas coordinates to the corner of `rect`, as
        // OnPlane expects.
        const Area words = label->Words(), box = rect.OnCanvas();
        add(view.letters, OnPlane(target, rect, {words.x - box.x, words.y - box.y, words.width, words.height}));
    }
    else if (isOver && rect.Face() && rect.Face()->IsTouched() && !rect.Object().IsPartOf(target.Object()))
        add(view.covers, whole);
    for (Rect* part : rect.Parts())
        isOver = AddAll(view, target, *part, seen, isOver);
    return isOver;
}
const ArrowView& LookAround(Rect& target)
{
    static ArrowView view;                               // keeps its memory: arrows look again and again
    view.letters.clear();
    view.covers.clear();
    view.seen = {};
    Canvas* canvas = target.Canvas();
    if (!canvas)
        return view;
    canvas->Prepare();
    Rect& root = *Part<Rect>(canvas->Object());
    const Area screen = OnPlane(target, root, WholeOf(root));
    view.seen = screen;
    // Each clipping rect above the target cuts the visible area further, so lists within lists
    // work too.
    for (Rect* above = target.Above(); above; above = above->Above())
        if (above->Where().clips)
            view.seen = Overlap(view.seen, OnPlane(target, *above, WholeOf(*above)));
    AddAll(view, target, root, screen, false);
    if (const Ref<QuestTip> task = Find<QuestTip>())     // on a canvas of its own, and before others
        if (const Rect& card = *Part<Rect>(task.Object()); card.Opacity() > 0 && card.Canvas() != canvas)
            view.letters.push_back(OnPlane(target, card, WholeOf(card)));
    return view;
}

// ---- where it finds room
static bool IsOver(const Area& swept, const std::vector<Area>& areas, float spared)
{
    return std::ranges::any_of(areas, [&](const Area& each) { const Area both = Overlap(each, swept); return both.width > spared && both.height > spared; });
}
bool IsReadable(const ArrowStand& stand, const ArrowView& view)
{
    // An overlap counts only if it exceeds the spared size both ways: a cover reaching 15 by 40
    // units over the arrow is tolerated, 25 by 40 is not. Letters are spared nothing.
    constexpr float Rim = 20;                            // units
    return !IsOver(stand.Swept(), view.letters, 0) && !IsOver(stand.Swept(), view.covers, Rim);
}
static bool IsSeen(const ArrowStand& stand, const ArrowView& view)
{
    // Stricter than IsReadable: the whole sweep must be visible, and no cover may touch it.
    return Overlap(stand.Swept(), view.seen) == stand.Swept() && !IsOver(stand.Swept(), view.covers, 0);
}
// How far it lies beside what it points at.
static float Astray(const ArrowStand& stand, Vector2 target)
{
    const Area swept = stand.Swept();
    const bool isSideways = QuestArrow::SwingOf(stand.angle).x != 0;
    // Measured across the swing. An upright arrow 44 wide with its middle at x = 40, on a target
    // 100 wide, gives 40 + (44 - 100) / 2 = 12 units beyond the edge.
    const float beyond = isSideways ? std::abs(stand.middle.y) + (swept.height - target.y) / 2 : std::abs(stand.middle.x) + (swept.width - target.x) / 2;
    return std::max(beyond, 0.f);
}
// How much one would rather have it where it is wanted.
static float Cost(const ArrowStand& stand, const ArrowStand& wanted, Vector2 target)
{
    // A turned arrow at scale 0.8 costs 60 + 40 on top of its distance, and one that hides the
    // whole target costs 400 more.
    constexpr float Turned = 60, Smaller = 200, Hiding = 400, Missing = 8; // units; the last for each unit
    const Area hidden = Overlap(stand.Swept(), {-target.x / 2, -target.y / 2, target.x, target.y});
    const float share = hidden.width > 0 && hidden.height > 0 ? hidden.width * hidden.height / (target.x * target.y) : 0;
    return Distance(stand.middle, wanted.middle) + (stand.angle != wanted.angle ? Turned : 0) + (1 - stand.scale) * Smaller + share * Hiding + Astray(stand, target) * Missing;
}
ArrowStand FindStand(const ArrowStand& wanted, Vector2 target, const ArrowView& view)
{
    constexpr float Step = 8, Away = 36;                 // units
    // `way` leads from the middle of the target to a side, and `angle` turns the arrow back
    // towards the target: below it, the arrow points up.
    constexpr struct { Vector2 way; float angle; } Sides[] = {{{0, 1}, 0}, {{-1, 0}, 90}, {{0, -1}, 180}, {{1, 0}, -90}};
    ArrowStand best = wanted;
    if (IsReadable(wanted, view))
        return best;
    float least = std::numeric_limits<float>::max();
    for (const auto& [way, angle] : Sides)
        for (const float scale : {1.f, 0.8f, 0.6f})
        {
            // For a target of 200 by 80 and the side below, `depth` is 40 and `half` is 100, so
            // `out` runs from 0 to 72 and `aside` from -100 to 100, in steps of 8.
            const Vector2 along{std::abs(way.y), std::abs(way.x)};
            const float depth = std::abs(Dot(way, target)) / 2, half = Dot(along, target) / 2;
            for (float out = 0; out <= depth + Away; out += Step)
                for (float aside = -half; aside <= half; aside += Step)
                {
                    const ArrowStand stand{way * out + along * aside, angle, scale};
                    // The cost is compared first, so the lists of areas are only searched for a
                    // stand that would win. At equal cost the earlier one stays, and `best`
                    // remains the wanted stand if none passes.
                    if (const float cost = Cost(stand, wanted, target); cost < least && IsSeen(stand, view) && IsReadable(stand, view))
                        best = stand, least = cost;
                }
        }
    return best;
}

}

#include "game/quests/marks/ArrowRoom.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Label.h"
#include "game/quests/marks/QuestArrow.h"

namespace quests {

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
    const Vector2 from = target.FromScreen(rect.ToScreen({area.x, area.y})) - middle, to = target.FromScreen(rect.ToScreen({area.Right(), area.Bottom()})) - middle;
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}
static Area WholeOf(const Rect& rect) { return {0, 0, rect.Box().width, rect.Box().height}; }
static void AddLetters(std::vector<Area>& letters, const Rect& target, Rect& rect, Area seen)
{
    if (rect.Opacity() <= 0)
        return;
    if (rect.Where().clips)
        seen = Overlap(seen, OnPlane(target, rect, WholeOf(rect)));
    if (seen.width <= 0 || seen.height <= 0)
        return;
    if (Label* label = Part<Label>(rect.Object()); label && !label->Text().empty())
    {
        const Area words = label->Words(), whole = rect.OnCanvas();
        if (const Area area = Overlap(seen, OnPlane(target, rect, {words.x - whole.x, words.y - whole.y, words.width, words.height})); area.width > 0 && area.height > 0)
            letters.push_back(area);
    }
    for (Rect* part : rect.Parts())
        AddLetters(letters, target, *part, seen);
}
ArrowView LookAround(Rect& target)
{
    ArrowView view;
    Canvas* canvas = target.Canvas();
    if (!canvas)
        return view;
    canvas->Prepare();
    Rect& root = *Part<Rect>(canvas->Object());
    const Area screen = OnPlane(target, root, WholeOf(root));
    view.seen = screen;
    for (Rect* above = target.Above(); above; above = above->Above())
        if (above->Where().clips)
            view.seen = Overlap(view.seen, OnPlane(target, *above, WholeOf(*above)));
    AddLetters(view.letters, target, root, screen);
    return view;
}

// ---- where it finds room
bool IsReadable(const ArrowStand& stand, const ArrowView& view)
{
    const Area swept = stand.Swept();
    return std::ranges::none_of(view.letters, [&](const Area& each) { const Area both = Overlap(each, swept); return both.width > 0 && both.height > 0; });
}
static bool IsSeen(const ArrowStand& stand, const ArrowView& view) { return Overlap(stand.Swept(), view.seen) == stand.Swept(); }
// How much one would rather have it where it is wanted.
static float Cost(const ArrowStand& stand, const ArrowStand& wanted)
{
    constexpr float Turned = 60, Smaller = 200;          // units
    return Distance(stand.middle, wanted.middle) + (stand.angle != wanted.angle ? Turned : 0) + (1 - stand.scale) * Smaller;
}
ArrowStand FindStand(const ArrowStand& wanted, Vector2 target, const ArrowView& view)
{
    constexpr float Step = 8, Away = 36;                 // units
    constexpr struct { Vector2 way; float angle; } Sides[] = {{{0, 1}, 0}, {{-1, 0}, 90}, {{0, -1}, 180}, {{1, 0}, -90}};
    ArrowStand best = wanted;
    if (IsReadable(wanted, view))
        return best;
    float least = std::numeric_limits<float>::max();
    for (const auto& [way, angle] : Sides)
        for (const float scale : {1.f, 0.8f, 0.6f})
        {
            const Vector2 along{std::abs(way.y), std::abs(way.x)};
            const float depth = std::abs(Dot(way, target)) / 2, half = Dot(along, target) / 2;
            for (float out = 0; out <= depth + Away; out += Step)
                for (float aside = -half; aside <= half; aside += Step)
                {
                    const ArrowStand stand{way * out + along * aside, angle, scale};
                    if (const float cost = Cost(stand, wanted); cost < least && IsSeen(stand, view) && IsReadable(stand, view))
                        best = stand, least = cost;
                }
        }
    return best;
}

}

/*
 * Lays out a widget and what it holds in three passes, which must run in this order. NeedWidth
 * works up from the leaves and sets `least` and `want`; TakeWidth hands widths down, sets x and
 * returns the needed height, which stays in `tall`; TakeHeight hands heights down and sets y.
 * `share` serves twice, for widths in a row and later for heights in a column. `stale` stays set
 * until the last pass, so that none of them skips a changed widget.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"

// Finds all widths first, then all heights, since the height of a text depends on its width. Only what has changed is laid out again.
namespace engine {

// Finds the least width and the wanted one, from those of the children.
void Rect::NeedWidth()
{
    if (!stale) return;
    least = want = 0;
    int count = 0;
    // Parts() also renews the list of children. The later passes use `parts` as it is, so they
    // rely on this call.
    for (Rect* part : Parts())
    {
        part->NeedWidth();
        if (part->place.outside) continue;
        bool beside = place.flow == Flow::Row;
        least = beside ? least + part->least : std::max(least, part->least);
        want = beside ? want + part->want : std::max(want, part->want);
        count++;
    }
    float gaps = 0;
    if (place.flow == Flow::Row && count) gaps = place.Gap() * float(count - 1);
    if (place.flow == Flow::Grid)
    {
        auto columns = float(std::max(1, place.columns));
        // Cells are as wide as the widest wish: 3 columns of 50 with gaps of 8 want 3 * 50 + 2 * 8
        // = 166. Without a stated number of columns, it asks for the width of one.
        least = want = want * columns;
        gaps = place.Gap() * (columns - 1);
    }
    least += gaps;
    want += gaps;
    if (graphic)
    {
        NeededWidth own = graphic->Width();
        least = std::max(least, own.least);
        want = std::max(want, own.want);
    }
    if (place.clips) least = want = 0;
    float out = place.out.left + place.out.right; // the widget may reach so far beyond its room, so it needs that much less
    bool stated = place.width > 0;
    // A stated width is a lower limit, and it replaces the wish of the content. With a width of
    // 200 and no padding, a text that needs 80 and wants 500 gets 200 for both; one that needs 230
    // gets 230.
    least = std::max(0.f, std::max(place.width, least + place.Across()) - out);
    want = std::max(least, (stated && !place.clips ? place.width : want + place.Across()) - out);
}

// Shares the width of a row: all children get their least width, then up to the wanted one, and those with `grow` get the rest.
void Rect::ShareWidth(float room)
{
    float sumLeast = 0, sumWant = 0, grow = 0;
    int count = 0;
    for (Rect* part : parts)
        if (!part->place.outside)
        {
            sumLeast += part->least;
            sumWant += part->want;
            grow += part->place.grow;
            count++;
        }
    wide = place.Gap();
    if (count < 2) wide = 0;
    room -= wide * float(count - 1);
    // In a room of 300, children that need 200 and want 400 together get half of the difference.
    // With less room than the least sum, they keep their least widths and reach beyond the row.
    // When both sums are equal, the 1 avoids a division by zero.
    float wished = sumWant > sumLeast ? std::clamp((room - sumLeast) / (sumWant - sumLeast), 0.f, 1.f) : 1, rest = std::max(0.f, room - sumWant);
    // Gaps are served before `grow`: with 3 children, a gap of 16, a `widestGap` of 40 and a rest
    // of 30, both gaps become 31 and nothing is left.
    if (place.widestGap > wide && count > 1)
    {
        float more = std::min(place.widestGap - wide, rest / float(count - 1));
        wide += more;
        rest -= more * float(count - 1);
    }
    for (Rect* part : parts)
        part->share = part->least + (part->want - part->least) * wished + (grow > 0 ? rest * part->place.grow / grow : 0);
}

static float Beside(Edge edge, float room, float own) { return edge == Edge::Middle ? (room - own) / 2 : edge == Edge::End ? room - own : 0; }

float Rect::TakeWidth(float given)
{
    if (!stale && given == width) return tall;
    if (given != width)
    {
        Redraw();
        stale = true;                            // with another width it may need another height
    }
    width = given;
    float inner = std::min(width - place.Across(), place.widest), left = place.pad.left + (width - place.Across() - inner) / 2, need = 0;
    int columns = place.columns, index = 0;
    if (place.flow == Flow::Row) ShareWidth(inner);
    if (place.flow == Flow::Grid)
    {
        wide = 0;
        for (Rect* part : parts)
            if (!part->place.outside) wide = std::max(wide, part->want);
        // A row of n cells has n - 1 gaps, so one gap is added to the room: with 300, cells of 50
        // and gaps of 8, 308 / 58 gives 5 columns.
        if (!columns) columns = std::max(1, int((inner + place.Gap()) / (wide + place.Gap())));
        // Cells that grow share what is left.
        if (std::ranges::any_of(parts, [](const Rect* part) { return part->place.grow > 0; }))
            wide = std::max(wide, (inner - place.Gap() * float(columns - 1)) / float(columns));
    }
    float next = left, rowTall = 0;
    for (Rect* part : parts)
    {
        const Place& its = part->place;
        if (its.outside) continue;
        float room = inner, start = left;
        if (place.flow == Flow::Row) room = part->share, start = next, next += room + wide;
        if (place.flow == Flow::Grid) room = wide, start = left + float(index % columns) * (wide + place.Gap());
        float own = its.x == Edge::Fill ? room : std::min(room, part->want);
        float at = start + Beside(its.x, room, own) + its.move.x - its.out.left;
        if (at != part->x) part->x = at, part->Redraw();
        float partTall = part->TakeWidth(own + its.out.left + its.out.right);
        if (place.flow == Flow::Column) need += partTall + (index ? place.Gap() : 0);
        else if (place.flow == Flow::Grid)
        {
            if (index % columns == 0) need += index ? place.Gap() : 0, rowTall = 0;
            // Adds only what this cell exceeds its row by: cells of 40, 60 and 50 add 40, 20 and
            // 0.
            need += std::max(0.f, partTall - rowTall);
            rowTall = std::max(rowTall, partTall);
        }
        else need = std::max(need, partTall);
        index++;
    }
    if (graphic) need = std::max(need, graphic->Height(inner));
    if (place.clips) need = 0;
    // A height below 0 is a lower limit, which LayOutAlone then takes from `tall`: -50 gives 50
    // for content of 30, and 80 for content of 80.
    return tall = std::max(0.f, std::max(std::abs(place.height), need + place.Down()) - place.out.top - place.out.bottom);
}

void Rect::ShareHeight(float room)
{
    float sum = 0, grow = 0;
    int count = 0;
    for (Rect* part : parts)
        if (!part->place.outside) sum += part->tall, grow += part->place.grow, count++;
    float rest = std::max(0.f, room - sum - place.Gap() * float(count - 1));
    for (Rect* part : parts) part->share = part->tall + (grow > 0 ? rest * part->place.grow / grow : 0);
}
void Rect::TakeHeight(float given)
{
    if (!stale && given == height) return;
    if (height != given) Redraw();
    height = given;
    // Rect::Resized stops climbing at a stale widget, so if this stayed set, later changes inside
    // would not reach the widgets above.
    stale = false;
    float inner = height - place.Down(), next = place.pad.top, rowTall = 0, lastX = -std::numeric_limits<float>::infinity();
    if (place.flow == Flow::Column) ShareHeight(inner);
    for (Rect* part : parts)
    {
        const Place& its = part->place;
        if (its.outside)
        {
            part->LayOutAlone();
            continue;
        }
        float room = inner, start = place.pad.top;
        if (place.flow == Flow::Column) room = part->share, start = next, next += room + place.Gap();
        if (place.flow == Flow::Grid)
        {
            // The number of columns isn't kept, so a new row shows by x not moving further right;
            // with a single column x stays equal, which counts, too. The first cell can't open a
            // row, since `lastX` starts at minus infinity.
            if (part->x <= lastX) next += rowTall + place.Gap(), rowTall = 0;
            lastX = part->x;
            rowTall = std::max(rowTall, part->tall);
            room = part->tall;
            start = next;
        }
        float own = its.y == Edge::Fill ? room : std::min(room, part->tall);
        float top = start + Beside(its.y, room, own) + its.move.y - its.out.top;
        if (top != part->y) part->y = top, part->Redraw();
        part->TakeHeight(own + its.out.top + its.out.bottom);
    }
}
// Lays out a widget that code has placed. Its parent's layout doesn't depend on it.
void Rect::LayOutAlone()
{
    NeedWidth();
    TakeWidth(place.width > 0 ? place.width : want);
    TakeHeight(place.height > 0 ? place.height : tall);
}

}

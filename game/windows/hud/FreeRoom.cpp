/*
 * Finds a place on the canvas for a box of a given half size, close to where it is wanted and
 * clear of the areas in `kept`. WhereSeen gives the canvas area of a box in the world, and
 * IsCovering tests one area against many. FindRoom works with middles, not corners, and returns
 * nothing if no candidate fits.
 */
#include "game/windows/hud/FreeRoom.h"
#include "game/ui/UIManager.h"

namespace windows {

// The corners of a box, as they are seen.
Area WhereSeen(const Box& box)
{
    constexpr float Far = std::numeric_limits<float>::max();
    const Vector3 low = box.Min(), high = box.Max();
    Vector2 least{Far, Far}, most{-Far, -Far};
    for (int corner = 0; corner < 8; corner++)
    {
        // Each bit picks one axis: corner 5 is binary 101 and takes low x, high y and low z.
        const Vector2 at = ui::UIManager::WorldToCanvasPoint({corner & 1 ? low.x : high.x, corner & 2 ? low.y : high.y, corner & 4 ? low.z : high.z});
        least = {std::min(least.x, at.x), std::min(least.y, at.y)};
        most = {std::max(most.x, at.x), std::max(most.y, at.y)};
    }
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}
bool IsCovering(const Area& area, const std::vector<Area>& kept)
{
    // Areas that merely touch don't count, as candidates lie right against the kept ones.
    return std::ranges::any_of(kept, [&](const Area& each) { const Area both = Overlap(each, area); return both.width > 0 && both.height > 0; });
}
std::optional<Vector2> FindRoom(const std::vector<Area>& kept, Vector2 wanted, Vector2 now, Vector2 half)
{
    constexpr float Lower = 2, Moving = 0.5f;            // times as far
    const Vector2 screen = ui::UIManager::ScreenSize();
    std::vector<float> columns{wanted.x, half.x, screen.x - half.x}, rows{wanted.y, half.y, screen.y - half.y};
    for (const Area& area : kept)
    {
        // Middles at which the box just touches the area: from 100 to 150 with a half width of 20,
        // these are 80 and 170.
        columns.insert(columns.end(), {area.x - half.x, area.Right() + half.x});
        rows.insert(rows.end(), {area.y - half.y, area.Bottom() + half.y});
    }
    // The nearest first: mostly nothing is in its way, and the others needn't be looked at.
    std::ranges::sort(columns, {}, [&](float x) { return std::abs(x - wanted.x); });
    std::ranges::sort(rows, {}, [&](float y) { return std::abs(y - wanted.y); });
    std::optional<Vector2> best;
    float least = std::numeric_limits<float>::max();
    for (float x : columns)
        for (float y : rows)
        {
            // This sum is never more than the full cost below, and the rows only get farther, so
            // the rest of the column can't win.
            if (std::abs(x - wanted.x) + std::abs(y - wanted.y) >= least)
                break;
            // Being 10 too low costs 20, being 10 too high only 10. Half the way from `now` is
            // added, so the box doesn't jump for a small gain.
            const float away = std::abs(x - wanted.x) + std::abs(y - wanted.y) * (y > wanted.y ? Lower : 1) + Moving * Length(Vector2{x, y} - now);
            const Area box{x - half.x, y - half.y, half.x * 2, half.y * 2}, covered = box.Inside(0.5f);
            if (away >= least || covered.x < 0 || covered.y < 0 || covered.Right() > screen.x || covered.Bottom() > screen.y)
                continue;
            if (IsCovering(covered, kept))
                continue;
            best = {x, y};
            least = away;
        }
    return best;
}

}

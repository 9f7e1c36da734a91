/*
 * Searches the grid of cell corners for the cheapest path from the left of the bunker's front to
 * the right, each step being one wall. Corners are settled in order of rising cost, which holds
 * only while no price is negative. The first right-hand corner settled ends the search, and the
 * path is read back from there.
 */
#include "game/interaction/building/Ring.h"
#include "engine/base/OrderedMap.h"
#include <limits>

namespace interaction {

using world::Cell;

// A corner is called as the cell below it and to its left. The bunker's front reaches over two of them on each side of the lift.
static constexpr int Front = 1;
static bool IsAtBunker(Cell corner, bool isRight) { return corner.y == Front && (isRight ? corner.x == 0 || corner.x == 1 : corner.x == -1 || corner.x == -2); }
static WallLocation Between(Cell corner, Cell next)
{
    // Corners {-1, 0} and {0, 0} lie on one row, so the wall parts cells {0, 0} and {0, 1}; {0, 0}
    // and {0, 1} give cells {0, 1} and {1, 1}.
    const Cell first{std::min(corner.x, next.x), std::min(corner.y, next.y)};
    return corner.y == next.y ? WallLocation{first + Cell{1, 0}, first + Cell{1, 1}} : WallLocation{first + Cell{0, 1}, first + Cell{1, 1}};
}
// Without this ban the path would run straight from corner {-1, 1} to {0, 1} instead of going
// round below cell {0, 0}.
static bool IsAcrossLift(const WallLocation& wall) { return wall.fl1.x == 0 && wall.fl2.x == 0 && std::max(wall.fl1.y, wall.fl2.y) > 0; }

std::vector<WallLocation> FindRing(Cell extents, const WallPrice& price)
{
    struct Reached { Cell from; float cost = std::numeric_limits<float>::max(); bool isDone = false; };
    OrderedMap<Cell, Reached> corners;
    // Corners start one before the first cell, so that extents.x = 2 gives -3 to 2, both edges of
    // cells -2 to 2.
    for (int x = -extents.x - 1; x <= extents.x; x++)
        for (int y = -extents.y - 1; y <= Front; y++)
            corners[{x, y}] = {{x, y}, IsAtBunker({x, y}, false) ? 0 : std::numeric_limits<float>::max()};
    for (;;)
    {
        auto nearest = corners.end();
        for (auto at = corners.begin(); at != corners.end(); ++at)
            if (!at->second.isDone && at->second.cost < std::numeric_limits<float>::max() && (nearest == corners.end() || at->second.cost < nearest->second.cost))
                nearest = at;
        // Whatever is left can't be reached at any price.
        if (nearest == corners.end())
            return {};
        const Cell here = nearest->first;
        nearest->second.isDone = true;
        const float cost = nearest->second.cost;
        if (IsAtBunker(here, true))
        {
            std::vector<WallLocation> ring;
            // A starting corner is its own origin, which ends the walk; the walls come out from
            // right to left.
            for (Cell at = here; corners.at(at).from != at; at = corners.at(at).from)
                ring.push_back(Between(at, corners.at(at).from));
            return ring;
        }
        for (Cell way : {Cell{-1, 0}, Cell{0, -1}, Cell{0, 1}, Cell{1, 0}})
        {
            const auto next = corners.find(here + way);
            if (next == corners.end() || next->second.isDone || IsAcrossLift(Between(here, here + way)))
                continue;
            if (const std::optional<float> wall = price(Between(here, here + way)); wall && cost + *wall < next->second.cost)
                next->second.from = here, next->second.cost = cost + *wall;
        }
    }
}

}

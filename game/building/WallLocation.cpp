/*
 * Finds the walls of a cell and the walls that touch a given wall, by stepping between
 * neighbouring cells.
 */
#include "game/building/WallLocation.h"

namespace building {

using world::Cell;

static constexpr Cell Up{0, 1}, Down{0, -1}, Left{-1, 0}, Right{1, 0};

std::array<WallLocation, 4> WallLocation::GenerateWallLocation(Cell cell) { return {{{cell, cell + Up}, {cell, cell + Down}, {cell, cell + Left}, {cell, cell + Right}}}; }

std::array<WallLocation, 6> WallLocation::GenerateWallAround(const WallLocation& wall)
{
    // The squared distance from cell (0, 0), enough for comparing and free of roots.
    auto fromLift = [](Cell cell) { return cell.x * cell.x + cell.y * cell.y; };
    bool isFirstNear = fromLift(wall.fl1) < fromLift(wall.fl2);
    // For the wall between (1, 0) and (2, 0), near is (1, 0) and along is Up, so the first result
    // lies between (1, 1) and (2, 1).
    const Cell near = isFirstNear ? wall.fl1 : wall.fl2, far = isFirstNear ? wall.fl2 : wall.fl1, along = wall.isHorizontal() ? Up : Left;
    return {{{near + along, far + along}, {near + along, near}, {far + along, far}, {near - along, far - along}, {near - along, near}, {far - along, far}}};
}

bool WallLocation::TryGetSecondCell(Cell firstCell, Cell& secondCell) const
{
    bool isFirst = fl1 == firstCell, isKnown = isFirst || fl2 == firstCell;
    // An unknown cell resets the output to a default Cell.
    secondCell = !isKnown ? Cell{} : isFirst ? fl2 : fl1;
    return isKnown;
}

}

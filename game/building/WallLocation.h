#pragma once
#include "game/world/land/Cell.h"
#include <array>

namespace world {

inline Cell operator+(Cell a, Cell b) { return {a.x + b.x, a.y + b.y}; }
inline Cell operator-(Cell a, Cell b) { return {a.x - b.x, a.y - b.y}; }

}
template<> struct std::hash<world::Cell>
{
    size_t operator()(world::Cell cell) const { return size_t(uint32_t(cell.x)) << 32 | uint32_t(cell.y); }
};

namespace building {

// Where a wall, a window or a door can stand: between two neighbouring cells of the house, in any order.
struct WallLocation
{
    world::Cell fl1, fl2;
    bool operator==(const WallLocation& other) const { return (fl1 == other.fl1 && fl2 == other.fl2) || (fl1 == other.fl2 && fl2 == other.fl1); }

    // The four walls of a cell: above, below, to the left and to the right.
    static std::array<WallLocation, 4> GenerateWallLocation(world::Cell cell);
    // The six walls that touch the ends of a wall. The first and the fourth go on in its direction.
    static std::array<WallLocation, 6> GenerateWallAround(const WallLocation& wall);
    // Whether its two cells lie side by side along x.
    bool isHorizontal() const { return fl1.x != fl2.x; }
    static bool CompareRotation(const WallLocation& first, const WallLocation& second) { return first.isHorizontal() == second.isHorizontal(); }
    // The cell on the other side of the wall; false when `firstCell` isn't at this wall.
    bool TryGetSecondCell(world::Cell firstCell, world::Cell& secondCell) const;
};

}

template<> struct std::hash<building::WallLocation>
{
    size_t operator()(const building::WallLocation& wall) const { return std::hash<world::Cell>()(wall.fl1 + wall.fl2); } // each wall has a middle of its own
};

#pragma once
#include "game/Game.h"

namespace world {

// A square of the ground, or two whole numbers that belong together. Content writes [3, 5].
struct Cell
{
    int x = 0, y = 0;
    bool operator==(const Cell&) const = default;
};
inline void ReadContent(Reader& from, Cell& to)
{
    from.At(0).Read(to.x);
    from.At(1).Read(to.y);
}

}

#pragma once
#include "game/world/land/Cell.h"

namespace world {

enum class CellType { Empty, Brick, Tree };
enum class WaterFillingType { None, Coast, Deep };

// What is known of one square of the ground.
struct EnviropmentCell
{
    CellType Type = CellType::Empty;
    WaterFillingType WaterFilling = WaterFillingType::None;
    engine::Color Color{0, 0, 0, 0};                     // of the ground itself
};

// All squares of a place, row by row: x to the right, y ahead. Squares outside are empty, and what is written to them is lost.
class EnviropmentObjectsGrid
{
public:
    const int Width, Height;
    explicit EnviropmentObjectsGrid(Cell size) : Width(std::max(size.x, 0)), Height(std::max(size.y, 0)), _cells(size_t(Width) * size_t(Height)) {}

    bool Has(int x, int y) const { return x >= 0 && y >= 0 && x < Width && y < Height; }
    EnviropmentCell GetCell(int x, int y) const { return Has(x, y) ? _cells[Index(x, y)] : EnviropmentCell{}; }
    void SetCell(const EnviropmentCell& cell, int x, int y)
    {
        if (Has(x, y))
            _cells[Index(x, y)] = cell;
    }
    // Picks an empty square in water of that kind at random, counted from the middle of the place; false when there is none.
    bool GetRandomWaterCell(WaterFillingType waterType, Cell& cell) const;

private:
    size_t Index(int x, int y) const { return size_t(x) + size_t(y) * size_t(Width); }
    std::vector<EnviropmentCell> _cells;
};

}

/*
 * Gathers the indices of all fitting squares before drawing one, so a single draw is enough.
 */
#include "game/world/land/EnviropmentObjectsGrid.h"
#include "engine/base/Random.h"
#include "game/core/tools/Tools.h"

namespace world {

bool EnviropmentObjectsGrid::GetRandomWaterCell(WaterFillingType waterType, Cell& cell) const
{
    std::vector<int> fitting;
    for (size_t i = 0; i < _cells.size(); i++)
        if (_cells[i].WaterFilling == waterType && _cells[i].Type == CellType::Empty)
            fitting.push_back(int(i));
    cell = {};
    if (fitting.empty())
        return false;
    int drawn = core::Tools::GetRandomElement(fitting, SharedRandom());
    // With 8 columns and 6 rows, index 30 is column 6, row 3, which gives (2, 0).
    cell = {drawn % Width - Width / 2, drawn / Width - Height / 2};
    return true;
}

}

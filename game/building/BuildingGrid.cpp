/*
 * Converts between positions, cells and walls in the manager's own space, and draws the grid that
 * the player sees. Cells are centred on multiples of the cell size, and a wall is known by the two
 * cells that it separates. The conversions are static and rely on the shared copy of the cell
 * size, which Created must have set, while the drawing uses the manager's own.
 */
#include "engine/base/Numbers.h"
#include "engine/picture/LineRenderer.h"
#include "game/building/BuildingManager.h"

namespace building {

using Cell = world::Cell;

Cell BuildingManager::LocalPosition2Cell(Vector3 localPosition)
{
    // With cells 2.5 wide, x = 3 gives 1.2 and so cell 1, while x = 3.9 gives 1.56 and so cell 2.
    return {RoundToInt(localPosition.x / _cellSizeStatic.x), RoundToInt(localPosition.z / _cellSizeStatic.y)};
}
Vector3 BuildingManager::Cell2LocalPosition(Cell cell) { return {_cellSizeStatic.x * float(cell.x), 0, _cellSizeStatic.y * float(cell.y)}; }

WallLocation BuildingManager::Position2WallLocation(Vector3 localPosition)
{
    const Cell cell = LocalPosition2Cell(localPosition);
    // From the point (0, 0, -1) the middle lies straight ahead at 0 degrees, so the wall is the
    // one towards row -1.
    const float angle = SignedAngle({0, 0, 1}, Cell2LocalPosition(cell) - localPosition, {0, 1, 0}); // the direction of the cell's middle, in degrees
    if (std::abs(angle) < 45)
        return {cell, cell + Cell{0, -1}};
    if (angle > 45 && angle < 135)
        return {cell, cell + Cell{-1, 0}};
    if (angle > -135 && angle < -45)
        return {cell, cell + Cell{1, 0}};
    return {cell, cell + Cell{0, 1}};
}
Vector3 BuildingManager::WallLocation2Position(const WallLocation& location)
{
    const Vector3 from = Cell2LocalPosition(location.fl1);
    return from + (Cell2LocalPosition(location.fl2) - from) * 0.5f;
}
Quaternion BuildingManager::GetWallRotation(const WallLocation& location)
{
    // The order of the cells counts: (0, 0) and then (0, -1) gives 180 degrees, the same cells the
    // other way round give 0.
    const Cell back = location.fl1 - location.fl2;
    return engine::Rotation(0, float((back.y ? 90 * back.y + 90 : 0) - 90 * back.x), 0);
}

bool BuildingManager::IsWall(BuildPlaceTypes type)
{
    using enum BuildPlaceTypes;
    return type == Wall || type == Window || type == Door || type == BrokenWall;
}

// ---- the grid that is shown: one line up and down through all columns, back through all rows, and once around
void BuildingManager::ShowGrid()
{
    const Vector2 half{cellSize.x * (float(buildAreaExtents.x) + 0.5f), cellSize.y * (float(buildAreaExtents.y) + 0.5f)};
    std::vector<Vector3> lines;
    float side = -1;
    for (int i = 0; i <= 2 * buildAreaExtents.x + 1; i++, side = -side)
        for (float end : {side, -side})
            lines.push_back({cellSize.x * float(i) - half.x, 0, end * half.y});
    // The last column ends at the corner with positive x and negative z, and the rows begin there,
    // so the line goes on without a jump.
    side = 1;
    for (int i = 0; i <= 2 * buildAreaExtents.y + 1; i++, side = -side)
        for (float end : {side, -side})
            lines.push_back({end * half.x, 0, cellSize.y * float(i) - half.y});
    if (greedProjector)
        greedProjector->SetPoints(std::move(lines));
    if (borderLineRenderer)
        borderLineRenderer->SetPoints({{half.x, 0, half.y}, {half.x, 0, -half.y}, {-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}});
}

}

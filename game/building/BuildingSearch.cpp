#include "engine/physics/Physics.h"
#include "game/actors/creatures/Corpses.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/building/BuildingManager.h"
#include "game/core/pools/PoolableObject.h"
#include "game/player/items/BuildingAsset.h"
#include "game/world/EnviropmentObject.h"
#include <unordered_set>

// BuildingManager: finds free places for new pieces, and what stands in the way.
namespace building {

using Cell = world::Cell;

static float Distance(Cell a, Cell b) { return std::hypot(float(a.x - b.x), float(a.y - b.y)); }

// ---------------------------------------------------------------- floors
std::vector<Cell> BuildingManager::FreeCellsAround(Cell cell) const
{
    std::vector<Cell> free;
    for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++)
            if ((x || y) && IsFloorFree(cell + Cell{x, y}))
                free.push_back(cell + Cell{x, y});
    return free;
}
// Finds the cell nearest to `point` that nothing blocks. To test a cell takes long, so it ends with the first that is free.
bool BuildingManager::TryFindNearest(std::vector<Cell> cells, Cell point, Cell& outPoint) const
{
    std::ranges::stable_sort(cells, {}, [point](Cell cell) { return Distance(cell, point); });
    auto found = std::ranges::find_if(cells, [this](Cell cell) { return !TestFloorObstacles(Cell2LocalPosition(cell)); });
    outPoint = found == cells.end() ? point : *found;
    return found != cells.end();
}
bool BuildingManager::TryFreeFloor(Cell point, Cell& outPoint, bool onBlueprintSelect) const
{
    outPoint = point;
    if (IsFloorFree(point) && (!onBlueprintSelect || !TestFloorObstacles(Cell2LocalPosition(point))))
        return true;
    if (TryFindNearest(FreeCellsAround(point), point, outPoint))
        return true;
    std::vector<Cell> roundHouse;
    std::unordered_set<Cell> known;
    for (const auto& [cell, floor] : _floorMap)
        for (Cell beside : FreeCellsAround(cell))
            if (known.insert(beside).second)
                roundHouse.push_back(beside);
    return TryFindNearest(std::move(roundHouse), point, outPoint);
}

// Finds the free cell beside `point` that has the most pieces of the house around it; of several, the one straight on from the last floor.
bool BuildingManager::TryGetFloorAround(Cell point, Cell& outPoint)
{
    outPoint = point;
    std::vector<Cell> best;
    size_t most = 1;                                     // a cell with nothing around it is no part of the house
    for (Cell side : {Cell{-1, 0}, Cell{0, -1}, Cell{0, 1}, Cell{1, 0}})
    {
        const Cell cell = point + side;
        const size_t neighbours = 8 - FreeCellsAround(cell).size();
        if (neighbours < most || !IsFloorFree(cell) || TestFloorObstacles(Cell2LocalPosition(cell)))
            continue;
        if (neighbours > most)
            best.clear();
        most = neighbours;
        best.push_back(cell);
    }
    if (best.empty())
        return false;
    const Cell ahead = point + _lastDirection;
    if (std::ranges::find(best, ahead) != best.end())
        outPoint = ahead;
    else
    {
        outPoint = best.front();
        _lastDirection = outPoint - _lastCell;
    }
    return true;
}

// ---------------------------------------------------------------- walls
// Whether the wall is at the edge of the house: only one of its sides has a floor.
bool BuildingManager::IsEdge(const WallLocation& wall) const { return _floorMap.contains(wall.fl1) != _floorMap.contains(wall.fl2); }
// Whether a wall can be built there: beside a floor, where no wall stands, or only a broken one.
bool BuildingManager::IsWallFree(const WallLocation& wall) const
{
    auto known = _wallMap.find(wall);
    const bool isFree = known == _wallMap.end() || (known->second->Asset && known->second->Asset->Type() == BuildPlaceTypes::BrokenWall);
    return isFree && (_floorMap.contains(wall.fl1) || _floorMap.contains(wall.fl2));
}
bool BuildingManager::IsBlocked(const WallLocation& wall) const
{
    return TestFloorObstacles(WallLocation2Position(wall), BuildPlaceTypes::Wall, wall.isHorizontal() ? 90 : 0);
}
// Finds the free place nearest to that point. With `onBlueprintSelect`, only places at the edge of the house that nothing blocks.
bool BuildingManager::TryGetFreeWall(Vector3 localPosition, WallLocation& result, bool onBlueprintSelect) const
{
    float least = Far;
    for (const auto& [cell, floor] : _floorMap)
        for (const WallLocation& wall : WallLocation::GenerateWallLocation(cell))
            if (const float distance = engine::Distance(localPosition, WallLocation2Position(wall)); distance < least && IsWallFree(wall) && (!onBlueprintSelect || (IsEdge(wall) && !IsBlocked(wall))))
                least = distance, result = wall;
    return least < Far;
}
// Finds the place for a wall after the last one: along the edge of the house, or between rooms if the last one stands there; straight on if possible.
bool BuildingManager::TryGetWallAround(const WallLocation& location, WallLocation& result) const
{
    std::vector<WallLocation> around;
    std::ranges::copy_if(WallLocation::GenerateWallAround(location), std::back_inserter(around), [&](const WallLocation& wall) {
        return IsWallFree(wall) && IsEdge(wall) == IsEdge(location) && !IsBlocked(wall);
    });
    if (around.empty())
        return false;
    const auto straight = std::ranges::find_if(around, [&](const WallLocation& wall) { return WallLocation::CompareRotation(wall, location); });
    result = straight == around.end() ? around.front() : *straight;
    return true;
}

// ---------------------------------------------------------------- furniture
// Whether it is built on the bare ground, as floors and fires are.
static bool IsOnGround(const player::BuildingAsset& building)
{
    auto* machine = dynamic_cast<const config::BaseConstructionModel*>(building.GetModel());
    return building.Type() == config::BuildPlaceTypes::Floor || (machine && machine->IsPlaceOnFloor());
}
bool BuildingManager::TryGetFreeFurniture(Cell cell, Cell& outPoint, const player::BuildingAsset& building, bool onBlueprintSelect) const
{
    if (IsOnGround(building))
        return TryFreeFloor(cell, outPoint, onBlueprintSelect);
    outPoint = cell;
    float least = Far;
    for (const auto& [floor, brick] : _floorMap)
        if (const float distance = Distance(floor, cell); distance < least && !_furnitureMap.contains(floor))
            least = distance, outPoint = floor;
    return least < Far;
}

// ---------------------------------------------------------------- what stands in the way
std::vector<RayHit> BuildingManager::GetObstacles(Vector3 localPosition, BuildPlaceTypes buildPlace, int rotation) const
{
    Vector3 extents{cellSize.x * 0.5f - 0.2f, 0.5f, cellSize.y * 0.5f - 0.2f};
    if (IsWall(buildPlace))
        extents = rotation % 180 == 0 ? Vector3{2, 2.6f, 0.1f} : Vector3{0.1f, 2.6f, 2};
    return BoxCastAll({Object().WorldMatrix().Point(localPosition), {0, 1, 0}}, extents, Object().Rotation(), 2, layerMask);
}
bool BuildingManager::IsPositionInsideBuildArea(Vector3 position) const
{
    return std::abs(position.x) < cellSize.x * (float(buildAreaExtents.x) + 0.5f) + 0.1f && std::abs(position.z) < cellSize.y * (float(buildAreaExtents.y) + 0.5f) + 0.1f;
}
// Whether something is in the way there. Bodies and the like don't count: ReleaseCorpsOnSelected removes them.
bool BuildingManager::TestFloorObstacles(Vector3 cellPosition, BuildPlaceTypes buildPlace, int rotation, bool borderTest) const
{
    return (borderTest && !IsPositionInsideBuildArea(cellPosition))
        || std::ranges::any_of(GetObstacles(cellPosition, buildPlace, rotation), [](const RayHit& hit) { return !hit.collider.Object().Get<actors::CorpCollider>(); });
}
bool BuildingManager::TestFurnitureBase(Vector3 cellPosition, int tier) const
{
    return (tier != 0 && !_floorMap.contains(LocalPosition2Cell(cellPosition))) || TestFloorObstacles(cellPosition);
}

const char* BuildingManager::WhyNotThere(const player::BuildingAsset& building, Vector3 localPosition) const
{
    const bool isWall = IsWall(building.Type()), isOnGround = IsOnGround(building);
    const WallLocation wall = Position2WallLocation(localPosition);
    const Vector3 place = isWall ? WallLocation2Position(wall) : Cell2LocalPosition(wall.fl1);
    const Ref<BrickBase> there = Standing(building.Type(), place);
    if (dynamic_cast<BrickStab*>(there.Get()))
        return "notify.building.build.way";
    if (!isOnGround && !_floorMap.contains(wall.fl1) && !(isWall && _floorMap.contains(wall.fl2)))
        return "notify.building.build.need_floor";
    if (!IsPositionInsideBuildArea(place))
        return "notify.building.build.too_far";
    const bool isFree = isWall ? IsWallFree(wall) && !IsBlocked(wall) : (isOnGround ? IsFloorFree(wall.fl1) : !there) && !TestFloorObstacles(place);
    return isFree ? nullptr : "notify.building.build.not_suitable_place";
}

bool BuildingManager::HasBlockerSelected(bool borderTest) const
{
    return _currentSelection
        && TestFloorObstacles(_currentSelection.Object().LocalPosition(), _currentSelection->Asset->Type(), _currentSelection->Rotation(), borderTest);
}
void BuildingManager::ReleaseCorpsOnSelected()
{
    constexpr float Reach = 0.4f;                        // metres: things beside the selection may reach so far into it
    const config::BuildPlaceTypes type = _currentSelection->Asset->Type();
    for (const RayHit& hit : GetObstacles(_currentSelection.Object().LocalPosition(), type, _currentSelection->Rotation()))
        if (Ref<actors::CorpCollider> body = hit.collider.Object().Get<actors::CorpCollider>(); body && !body->IsBlocked() && body->CorpObject())
            body->CorpObject().Object().SetActive(false);
    const Vector2 room{cellSize.x / 2 + Reach, (IsWall(type) ? 0 : cellSize.y / 2) + Reach};
    for (const Ref<world::EnviropmentObject>& each : FindAll<world::EnviropmentObject>())
    {
        const Vector3 at = _currentSelection.Object().FromWorld().Point(each.Object().Position());
        const Ref<actors::PlayerTargetWork> use = each.Object().GetInChildren<actors::PlayerTargetWork>(true);
        if (std::abs(at.x) < room.x && std::abs(at.z) < room.y && !(use && use->IsSelectable()))
            each.Object().SetActive(false);
    }
}

}

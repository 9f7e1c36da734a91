#include "game/core/CurrentGame.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/interaction/building/Ring.h"
#include "game/player/items/BuildingAsset.h"

// Whoever builds what is offered next ends with a closed ring round the lift.
namespace interaction {

using Cell = world::Cell;

bool BuildingManager::IsGap(const WallLocation& wall) const { return !_wallMap.contains(wall) || RuinAt(WallLocation2Position(wall)); }
// On the lift's side of it if possible.
std::optional<Cell> BuildingManager::FloorFor(const WallLocation& wall) const
{
    auto fromLift = [](Cell cell) { return cell.x * cell.x + cell.y * cell.y; };
    const bool isFirstNear = fromLift(wall.fl1) < fromLift(wall.fl2);
    for (Cell cell : {isFirstNear ? wall.fl1 : wall.fl2, isFirstNear ? wall.fl2 : wall.fl1})
        if (IsFloorFree(cell) && !TestFloorObstacles(Cell2LocalPosition(cell)))
            return cell;
    return std::nullopt;
}
// Round the house rather than through its rooms, over what is left of the last ring, where floors lie already, and not too close to the lift.
std::optional<float> BuildingManager::PriceOf(const WallLocation& wall) const
{
    constexpr float Ruined = 0.5f, New = 1, AcrossRoom = 2, WithoutFloor = 10, Farther = 0.05f; // a cell
    if (!IsGap(wall))
        return IsWalledAt(wall) ? std::optional(0.f) : std::nullopt;
    if (IsBlocked(wall) || !(HasFloor(wall) || FloorFor(wall)))
        return std::nullopt;
    const float price = !HasFloor(wall) ? WithoutFloor : IsWalledAt(wall) ? Ruined : IsBetweenFloors(wall) ? AcrossRoom : New;
    return price - Farther * Length(WallLocation2Position(wall)) / cellSize.x;
}
std::vector<WallLocation> BuildingManager::PlanRing() const
{
    return FindRing(buildAreaExtents, [this](const WallLocation& wall) { return PriceOf(wall); });
}
bool BuildingManager::IsRingClosed() const
{
    return !_ring.empty() && std::ranges::none_of(_ring, [this](const WallLocation& wall) { return IsGap(wall) && wall != _doorway; });
}

// One gap, before the lift if possible, is for a door.
bool BuildingManager::TryGetRingGap(Vector3 localPosition, bool isDoor, WallLocation& result)
{
    _ring = PlanRing();
    std::vector<WallLocation> gaps;
    std::ranges::copy_if(_ring, std::back_inserter(gaps), [this](const WallLocation& wall) { return IsGap(wall); });
    const bool hasDoor = std::ranges::any_of(_ring, [this](const WallLocation& wall) { return !IsGap(wall) && _wallMap.at(wall)->Asset->Type() == BuildPlaceTypes::Door; });
    const auto middle = std::ranges::min_element(gaps, {}, [](const WallLocation& wall) { return std::abs(WallLocation2Position(wall).x); });
    _doorway = hasDoor || gaps.empty() ? std::nullopt : std::optional(*middle);
    std::erase_if(gaps, [&](const WallLocation& wall) { return !HasFloor(wall) || (_doorway && isDoor != (wall == _doorway)); });
    if (gaps.empty())
        return false;
    result = *std::ranges::min_element(gaps, {}, [&](const WallLocation& wall) { return Distance(localPosition, WallLocation2Position(wall)) + Drawbacks(wall); });
    return true;
}
bool BuildingManager::TryGetRingFloor(Cell point, Cell& outPoint) const
{
    constexpr float Reach = 5;                           // cells: farther off he wouldn't look for it
    const std::vector<WallLocation> ring = PlanRing();
    if (std::ranges::all_of(ring, [this](const WallLocation& wall) { return IsGap(wall); }))
        return false;
    float least = Reach;
    for (const WallLocation& wall : ring)
        if (const std::optional<Cell> floor = HasFloor(wall) ? std::nullopt : FloorFor(wall))
            if (const float distance = std::hypot(float(floor->x - point.x), float(floor->y - point.y)); distance < least)
                least = distance, outPoint = *floor;
    return least < Reach;
}

}

#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"
#include "game/actors/creatures/Corpses.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PoolableObject.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ResourceInteractionController.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BuildingAsset.h"
#include "game/player/items/ItemAsset.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/MailNews.h"
#include "game/ui/toasts/NotificationHelper.h"
#include <unordered_set>

namespace interaction {

using Cell = world::Cell;

static constexpr float Blocked = 1000;                   // cells: farther than any
static float Distance(Cell a, Cell b) { return std::hypot(float(a.x - b.x), float(a.y - b.y)); }

// Whether a hill or something that grows there stands before it, from where one looks at the house. Crowns and bushes are rounder than their boxes.
bool BuildingManager::IsHidden(Cell cell) const
{
    constexpr float Seat = 0.5f, Far = 15;               // metres: over the ground, and from where to look
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return false;
    const Vector3 from = Object().WorldMatrix().Point(Cell2LocalPosition(cell)) + Vector3{0, Seat, 0}, way = camera.Object().Forward() * -1;
    if (Raycast({from + way * Far, way * -1}, Far, core::Game().DefaultFloorLayerMask()))
        return true;
    return std::ranges::any_of(MeshRenderer::Shown(), [&](const MeshRenderer* thing) {
        if (!thing->CastsShadow())
            return false;
        const Box box = thing->Bounds();
        auto inBox = [&](Vector3 v) { return Vector3{v.x / std::max(box.extents.x, 0.01f), v.y / std::max(box.extents.y, 0.01f), v.z / std::max(box.extents.z, 0.01f)}; };
        const Vector3 middle = inBox(box.center - from), ahead = inBox(way);
        const float along = Dot(middle, ahead) / SquaredLength(ahead);
        return along > 0 && SquaredLength(middle - ahead * along) < 1 && !thing->Object().GetInParents<BrickBase>();
    });
}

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
// Looking for what is in the way takes long: it ends with the first cell that suits.
bool BuildingManager::TryFindNearest(std::vector<Cell> cells, Cell point, Cell& outPoint, bool isSeen) const
{
    std::ranges::stable_sort(cells, {}, [point](Cell cell) { return Distance(cell, point); });
    auto found = std::ranges::find_if(cells, [this, isSeen](Cell cell) { return !TestFloorObstacles(Cell2LocalPosition(cell)) && !(isSeen && IsHidden(cell)); });
    outPoint = found == cells.end() ? point : *found;
    return found != cells.end();
}
bool BuildingManager::TryJoinFloor(Cell point, Cell& outPoint) const
{
    constexpr float Reach = 5;                           // cells: farther off he wouldn't look for it
    std::vector<Cell> joined;
    for (const auto& [cell, floor] : _floorMap)
        for (Cell side : {Cell{-1, 0}, Cell{0, -1}, Cell{0, 1}, Cell{1, 0}})
            if (IsFloorFree(cell + side) && Distance(cell + side, point) <= Reach)
                joined.push_back(cell + side);
    return TryFindNearest(joined, point, outPoint, true);
}
bool BuildingManager::TryFreeFloor(Cell point, Cell& outPoint, bool onBlueprintSelect) const
{
    outPoint = point;
    if (IsFloorFree(point) && !onBlueprintSelect)
        return true;
    std::vector<Cell> here = FreeCellsAround(point), roundHouse;
    if (IsFloorFree(point))
        here.push_back(point);
    std::unordered_set<Cell> known;
    for (const auto& [cell, floor] : _floorMap)
        for (Cell beside : FreeCellsAround(cell))
            if (known.insert(beside).second)
                roundHouse.push_back(beside);
    for (bool isSeen : {true, false})                    // a new piece begins where one sees it, if there is such a place
        if (onBlueprintSelect || !isSeen)
            if (TryFindNearest(here, point, outPoint, isSeen) || TryFindNearest(roundHouse, point, outPoint, isSeen))
                return true;
    return false;
}

// Where the house is closest around it, and straight on if that is such a place.
bool BuildingManager::TryGetFloorAround(Cell point, Cell& outPoint)
{
    outPoint = point;
    std::vector<Cell> best;
    size_t most = 1;                                     // what has no neighbour is no part of the house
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

// Its threshold reaches into the cell behind those that it takes.
bool BuildingManager::IsKeptFree(Vector3 worldPosition) const
{
    const Cell cell = LocalPosition2Cell(Object().FromWorld().Point(worldPosition));
    const auto known = _furnitureMap.find(cell);
    return known != _furnitureMap.end() ? bool(dynamic_cast<BrickStab*>(known->second.Get()))
        : std::ranges::any_of(GetObstacles(Cell2LocalPosition(cell), BuildPlaceTypes::Floor, 0), [](const RayHit& hit) { return bool(hit.collider.Object().GetInParents<BrickStab>()); });
}
bool BuildingManager::IsKeptFreeOfWalls(Vector3 worldPosition) const
{
    const auto known = _wallMap.find(Position2WallLocation(Object().FromWorld().Point(worldPosition)));
    return known != _wallMap.end() && dynamic_cast<BrickStab*>(known->second.Get());
}

// ---------------------------------------------------------------- walls
bool BuildingManager::IsBlocked(const WallLocation& wall) const
{
    return TestFloorObstacles(WallLocation2Position(wall), BuildPlaceTypes::Wall, wall.fl1.y == wall.fl2.y ? 90 : 0);
}
bool BuildingManager::IsWalledAt(const WallLocation& wall) const
{
    const auto known = _wallMap.find(wall);
    return known != _wallMap.end() && !dynamic_cast<BrickStab*>(known->second.Get());
}
// Such as the path that leads up to a door: a wall or the door itself stands between it and the lift.
bool BuildingManager::IsOutside(Cell floor) const
{
    for (Cell here = floor; here.x || here.y;)
    {
        Cell next = here;
        int& way = std::abs(here.y) >= std::abs(here.x) ? next.y : next.x;
        way -= way > 0 ? 1 : -1;
        if (IsWalledAt({here, next}))
            return true;
        here = next;
    }
    return false;
}
// Between rooms, towards the lift, or beside what lies outside already.
bool BuildingManager::IsInside(const WallLocation& wall) const
{
    auto fromLift = [](Cell cell) { return cell.x * cell.x + cell.y * cell.y; };
    const bool isFirst = _floorMap.contains(wall.fl1), isSecond = _floorMap.contains(wall.fl2);
    if (isFirst == isSecond)
        return isFirst;
    const Cell floor = isFirst ? wall.fl1 : wall.fl2, other = isFirst ? wall.fl2 : wall.fl1;
    return fromLift(other) < fromLift(floor) || IsOutside(floor);
}
bool BuildingManager::IsBetweenFloors(const WallLocation& wall) const
{
    auto isFloor = [this](Cell cell) {
        const auto thing = _furnitureMap.find(cell);
        return _floorMap.contains(cell) || (thing != _furnitureMap.end() && dynamic_cast<BrickStab*>(thing->second.Get())); // before the lift the ground is bare
    };
    return isFloor(wall.fl1) && isFloor(wall.fl2);
}
// Where the house ends at a wall or a door, though there are floors before it, too, a gap beside that lets them in.
bool BuildingManager::KeepsNobodyOut(const WallLocation& wall) const
{
    if (const bool isInRing = std::ranges::find(_ring, wall) != _ring.end(); isInRing || IsRingClosed())
        return !isInRing;
    const auto around = WallLocation::GenerateWallAround(wall);
    auto goesOn = [this](const WallLocation& next) { return IsWalledAt(next) && IsBetweenFloors(next); };
    return IsInside(wall) && !(IsBetweenFloors(wall) && (goesOn(around[0]) || goesOn(around[3])));
}
bool BuildingManager::KeepsNobodyOut(Vector3 worldPosition) const { return KeepsNobodyOut(Position2WallLocation(Object().FromWorld().Point(worldPosition))); }
// Nobody comes out of the hill behind the lift.
static bool IsBehindLift(const WallLocation& wall) { return !wall.isHorizontal() && std::min(wall.fl1.y, wall.fl2.y) > 0; }
// All floors that one reaches from that one, side by side.
std::unordered_set<Cell> BuildingManager::FloorsWith(Cell floor) const
{
    std::unordered_set<Cell> together{floor};
    for (std::vector<Cell> reached{floor}; !reached.empty();)
    {
        const Cell from = reached.back();
        reached.pop_back();
        for (Cell side : {Cell{-1, 0}, Cell{0, -1}, Cell{0, 1}, Cell{1, 0}})
            if (_floorMap.contains(from + side) && together.insert(from + side).second)
                reached.push_back(from + side);
    }
    return together;
}
// At a few floors out in the yard, with a larger house around the lift.
bool BuildingManager::IsAstray(const WallLocation& wall) const
{
    const std::unordered_set<Cell> house = FloorsWith({});
    return !house.contains(wall.fl1) && !house.contains(wall.fl2) && FloorsWith(_floorMap.contains(wall.fl1) ? wall.fl1 : wall.fl2).size() < house.size();
}
// A new one rather goes on around the house than through a room, and stands before nothing that one uses.
static constexpr float Useless = 12;                     // metres that one rather goes on than have it across a room, behind the lift or astray
float BuildingManager::Drawbacks(const WallLocation& wall) const
{
    constexpr float Before = 5, Alone = 2.5f;
    const auto around = WallLocation::GenerateWallAround(wall);
    const bool isBefore = _furnitureMap.contains(wall.fl1) || _furnitureMap.contains(wall.fl2);
    const bool isAlone = std::ranges::none_of(around, [this](const WallLocation& one) { return _wallMap.contains(one); });
    return (KeepsNobodyOut(wall) ? Useless : 0) + (IsBehindLift(wall) ? Useless : 0) + (IsAstray(wall) ? Useless : 0) + (wall == _doorway ? Useless : 0) + (isBefore ? Before : 0) + (isAlone && !_wallMap.empty() ? Alone : 0);
}
bool BuildingManager::TryGetFreeWall(Vector3 localPosition, WallLocation& result, bool onBlueprintSelect) const
{
    float least = Far;
    auto offer = [&](const WallLocation& wall) {
        const bool isNew = onBlueprintSelect && !_wallMap.contains(wall); // else it takes the place of a broken one
        const float distance = engine::Distance(localPosition, WallLocation2Position(wall)) + (isNew ? Drawbacks(wall) : 0);
        if (distance < least && !(onBlueprintSelect && IsBlocked(wall)))
            least = distance, result = wall;
    };
    for (const auto& [cell, floor] : _floorMap)
        for (const WallLocation& wall : WallLocation::GenerateWallLocation(cell))
            if (!_wallMap.contains(wall))
                offer(wall);
    for (const auto& [wall, brick] : _wallMap)
        if (brick->Asset && brick->Asset->Type() == BuildPlaceTypes::BrokenWall)
            offer(wall);
    return least < Far;
}
// Both its ends meet others.
bool BuildingManager::IsLastGap(const WallLocation& wall) const
{
    const auto around = WallLocation::GenerateWallAround(wall);
    auto isWalled = [this](const WallLocation& one) { return IsWalledAt(one); };
    return std::any_of(around.begin(), around.begin() + 3, isWalled) && std::any_of(around.begin() + 3, around.end(), isWalled);
}
// Where he comes out of it. A door belongs there.
static bool IsAcrossWayToLift(const WallLocation& wall) { return wall == WallLocation{{0, -1}, {0, -2}}; }
// Along the outside of the house, into a gap or straight on if possible, and where nothing is in the way if there is such a place.
bool BuildingManager::TryGetWallAround(const WallLocation& location, WallLocation& result) const
{
    struct Candidate { WallLocation wall; bool isInside; };
    std::vector<Candidate> candidates;
    const auto around = WallLocation::GenerateWallAround(location);
    for (const auto& [cell, floor] : _floorMap)
        for (const WallLocation& wall : WallLocation::GenerateWallLocation(cell))
        {
            if (std::ranges::find(around, wall) == around.end() || _wallMap.contains(wall) || IsAcrossWayToLift(wall))
                continue;
            if (std::ranges::find(candidates, wall, &Candidate::wall) == candidates.end())
                candidates.push_back({wall, KeepsNobodyOut(wall)});
        }
    if (!std::ranges::all_of(candidates, &Candidate::isInside))
        std::erase_if(candidates, &Candidate::isInside);
    if (candidates.empty())
        return false;
    auto isBlocked = [this](const Candidate& one) { return IsBlocked(one.wall); };
    if (!std::ranges::all_of(candidates, isBlocked))
        std::erase_if(candidates, isBlocked);
    auto best = std::ranges::find_if(candidates, [&](const Candidate& one) { return !one.isInside && IsLastGap(one.wall); });
    if (best == candidates.end())
        best = std::ranges::find_if(candidates, [&](const Candidate& one) { return WallLocation::CompareRotation(one.wall, location); });
    result = best == candidates.end() ? candidates.front().wall : best->wall;
    return true;
}
// Where the row ends, it is the nearest gap that lets somebody in, on whatever side of the house.
bool BuildingManager::TryGetNextWall(WallLocation& result)
{
    if (const bool isGap = TryGetRingGap(WallLocation2Position(_lastWallLocation), false, result); isGap || std::ranges::find(_ring, _lastWallLocation) != _ring.end())
        return isGap;
    const bool isBeside = TryGetWallAround(_lastWallLocation, result) && !IsBlocked(result);
    if (isBeside && KeepsNobodyOut(result) <= KeepsNobodyOut(_lastWallLocation))
        return true;
    WallLocation gap;
    const bool isGap = TryGetFreeWall(WallLocation2Position(_lastWallLocation), gap, true) && Drawbacks(gap) < Useless && !IsAcrossWayToLift(gap);
    if (isGap)
        result = gap;
    return isBeside || isGap;
}

// ---------------------------------------------------------------- furniture
bool BuildingManager::TryBareGround(Cell near, Cell& outPoint) const
{
    outPoint = near;
    float least = Blocked;
    for (int x = -buildAreaExtents.x; x <= buildAreaExtents.x; x++)
        for (int y = -buildAreaExtents.y; y <= buildAreaExtents.y; y++)
        {
            const Cell cell{x, y};
            const float distance = Distance(cell, near);
            if (distance >= least || !IsFloorFree(cell))
                continue;
            if (const float all = distance + Drawbacks(cell); all < least)
                least = all, outPoint = cell;
        }
    return least < Blocked;
}
// Fires stand on the bare ground, all else on a floor.
bool BuildingManager::TryGetFreeFurniture(Cell cell, Cell& outPoint, const player::BuildingAsset& building, bool onBlueprintSelect) const
{
    auto* machine = dynamic_cast<const config::BaseConstructionModel*>(building.GetModel());
    if (machine && machine->IsPlaceOnFloor())
        return onBlueprintSelect ? TryBareGround(cell, outPoint) : TryFreeFloor(cell, outPoint, false);
    outPoint = cell;
    float least = Far;
    for (const auto& [floor, brick] : _floorMap)
    {
        float distance = Distance(floor, cell);
        if (distance >= least || _furnitureMap.contains(floor))
            continue;
        if (onBlueprintSelect)
            distance += Drawbacks(floor);
        if (distance < least)
            least = distance, outPoint = floor;
    }
    return least < Far;
}

// ---------------------------------------------------------------- what stands in the way
Vector3 BuildingManager::RoomOf(BuildPlaceTypes buildPlace, int rotation) const
{
    if (IsWall(buildPlace))
        return rotation % 180 == 0 ? Vector3{2, 2.6f, 0.1f} : Vector3{0.1f, 2.6f, 2};
    return {cellSize.x * 0.5f - 0.2f, 0.5f, cellSize.y * 0.5f - 0.2f};
}
std::vector<RayHit> BuildingManager::GetObstacles(Vector3 localPosition, BuildPlaceTypes buildPlace, int rotation) const
{
    return ObstaclesIn(localPosition, RoomOf(buildPlace, rotation));
}
std::vector<RayHit> BuildingManager::ObstaclesIn(Vector3 localPosition, Vector3 extents) const
{
    return BoxCastAll({Object().WorldMatrix().Point(localPosition), {0, 1, 0}}, extents, Object().Rotation(), 2, layerMask);
}
bool BuildingManager::IsPositionInsideBuildArea(Vector3 position) const
{
    return std::abs(position.x) < cellSize.x * (float(buildAreaExtents.x) + 0.5f) + 0.1f && std::abs(position.z) < cellSize.y * (float(buildAreaExtents.y) + 0.5f) + 0.1f;
}
// A tree, a stone, a bush.
static Ref<ResourceInteractionController> ResourceAt(const RayHit& hit) { return hit.collider.Object().GetInParents<ResourceInteractionController>(); }
// What one uses needs room around it: two such pieces side by side are taken for one another. The lift has its own.
bool BuildingManager::IsBesideUsed(Cell cell) const
{
    return std::ranges::any_of(_furnitureMap, [cell](const auto& entry) {
        const Cell way = entry.first - cell;
        return std::abs(way.x) <= 1 && std::abs(way.y) <= 1 && !dynamic_cast<BrickStab*>(entry.second.Get()) && entry.second.Object().template GetInChildren<actors::PlayerTargetWork>(true);
    });
}
// A rock beside the floor leans over it, whoever comes out of the lift wants to pass, and a log or a tree goes only where he means to build.
float BuildingManager::Drawbacks(Cell cell) const
{
    constexpr float Cramped = 4, BeforeLift = 4, Overgrown = 2, Hidden = 10, Crowded = 3, Blocking = 10; // cells that one rather goes on
    if (TestFloorObstacles(Cell2LocalPosition(cell)))
        return Blocked;
    const Vector3 reach{cellSize.x * 0.5f + 0.5f, 0.5f, cellSize.y * 0.5f + 0.5f}; // rocks are wider above
    const std::vector<RayHit> around = ObstaclesIn(Cell2LocalPosition(cell), reach);
    const bool isCramped = std::ranges::any_of(around, [](const RayHit& hit) {
        return !hit.collider.Object().Get<actors::CorpCollider>() && !ResourceAt(hit) && !hit.collider.Object().GetInParents<BrickBase>();
    });
    const bool isOvergrown = std::ranges::any_of(around, [](const RayHit& hit) { return bool(ResourceAt(hit)); });
    const bool isBlocking = std::ranges::any_of(GetObstacles(Cell2LocalPosition(cell), BuildPlaceTypes::Floor, 0), [](const RayHit& hit) {
        return ResourceAt(hit) && ResourceAt(hit).Object().GetInChildren<NavigationObstacle>(true);
    });
    return (isCramped ? Cramped : 0) + (isOvergrown ? Overgrown : 0) + (isBlocking ? Blocking : 0) + (IsHidden(cell) ? Hidden : 0) + (IsBesideUsed(cell) ? Crowded : 0) + (cell.x == 0 && cell.y < 0 && cell.y > -4 ? BeforeLift : 0);
}
// What was built there stays as it is.
bool BuildingManager::IsBuried(Vector3 cellPosition) const
{
    constexpr float Above = 10, Floor = 0.1f, Aside = 0.9f;      // metres
    if (_floorMap.contains(LocalPosition2Cell(cellPosition)))
        return false;
    auto isHigher = [&](Vector3 aside) {
        const Vector3 at = Object().WorldMatrix().Point(cellPosition + aside);
        const RayHit ground = Raycast({at + Vector3{0, Above, 0}, {0, -1, 0}}, Above, core::Game().DefaultFloorLayerMask());
        return ground && ground.point.y > at.y + Floor;
    };
    return std::ranges::any_of(std::array<Vector3, 4>{{{Aside, 0, Aside}, {-Aside, 0, Aside}, {Aside, 0, -Aside}, {-Aside, 0, -Aside}}}, isHigher);
}
// The dead are no hindrance, nor is what the builder takes away.
static bool IsInTheWay(const RayHit& hit) { return !hit.collider.Object().Get<actors::CorpCollider>() && !ResourceAt(hit); }
// Where a wall broke, the next one has room.
bool BuildingManager::TestFloorObstacles(Vector3 cellPosition, BuildPlaceTypes buildPlace, int rotation, bool borderTest) const
{
    if (IsWall(buildPlace) && RuinAt(cellPosition))
        return false;
    return (borderTest && !IsPositionInsideBuildArea(cellPosition))
        || (!IsWall(buildPlace) && IsBuried(cellPosition))
        || std::ranges::any_of(GetObstacles(cellPosition, buildPlace, rotation), IsInTheWay);
}
bool BuildingManager::TestFurnitureBase(Vector3 cellPosition, int tier) const
{
    return (tier != 0 && !_floorMap.contains(LocalPosition2Cell(cellPosition))) || TestFloorObstacles(cellPosition);
}

bool BuildingManager::HasBlockerSelected(bool borderTest) const
{
    return _currentSelection
        && TestFloorObstacles(_currentSelection.Object().LocalPosition(), _currentSelection->Asset->Type(), _currentSelection->Rotation(), borderTest);
}
Ref<SceneObject> BuildingManager::FindInTheWay() const
{
    if (!_currentSelection)
        return nullptr;
    const std::vector<RayHit> there = GetObstacles(_currentSelection.Object().LocalPosition(), _currentSelection->Asset->Type(), _currentSelection->Rotation());
    const auto found = std::ranges::find_if(there, IsInTheWay);
    return found != there.end() ? &found->collider.Object() : nullptr;
}
void BuildingManager::ReleaseCorpsOnSelected()
{
    if (!_currentSelection)
        return;
    for (const RayHit& hit : GetObstacles(_currentSelection.Object().LocalPosition(), _currentSelection->Asset->Type(), _currentSelection->Rotation()))
        if (Ref<actors::CorpCollider> body = hit.collider.Object().Get<actors::CorpCollider>(); body && !body->IsBlocked() && body->CorpObject())
            body->CorpObject().Object().SetActive(false);
}

// Takes away what is left of it.
static void Gather(ResourceInteractionController& resource, std::vector<player::Ingredient>& gathered)
{
    auto* left = resource.DamageableElement();
    auto* gives = left ? resource.ModelContainer()->GetElement<ItemAssetProviderInteractionModelElement>() : nullptr;
    if (const int amount = gives ? left->Health().CurrentValue() : 0; amount > 0)
    {
        auto same = std::ranges::find(gathered, &gives->ItemAsset, &player::Ingredient::Item);
        same != gathered.end() ? void(same->Count += amount) : gathered.push_back({&gives->ItemAsset, amount});
    }
    resource.Object().GetInParents<core::PoolableObject>()->Release();
}
// What finds no room in the bags comes by mail.
static void HandOver(const std::vector<player::Ingredient>& gathered)
{
    player::Inventory& things = *core::Game().Inventory;
    std::vector<player::Ingredient> mailed;
    for (const auto& [item, amount] : gathered)
    {
        ui::NotificationHelper::PushItemUI("notify.building.in_the_way", amount, item->GetLocalizedName());
        if (const int rest = things.InstantiateItem(*item, amount, 1, false); rest > 0)
        {
            things.Mail().AddResources(*item, rest);
            mailed.push_back({item, rest});
        }
    }
    if (!mailed.empty())
        ui::PushMailUI("notify.ui.things_to_mail", ui::SpellList(ui::SpellEach(mailed)));
}
// A heap reaches farther than what one touches of it.
static bool ReachesInto(const Box& room, const ResourceInteractionController& resource)
{
    constexpr float Heap = 1.3f, Round = 0.8f;           // metres high at most; of its box
    return std::ranges::any_of(resource.Object().GetAllInChildren<MeshRenderer>(), [&](const Ref<MeshRenderer>& look) {
        const Box box = look->Bounds();
        return box.extents.y * 2 < Heap && room.Intersects({box.center, box.extents * Round});
    });
}
void BuildingManager::GatherBelow(const BrickBase& brick) const
{
    const Vector3 at = brick.Object().LocalPosition(), room = RoomOf(brick.Asset->Type(), brick.Rotation());
    std::vector<Ref<ResourceInteractionController>> below; // a tree is touched more than once
    auto add = [&](const Ref<ResourceInteractionController>& resource) {
        if (resource && std::ranges::find(below, resource) == below.end())
            below.push_back(resource);
    };
    for (const RayHit& hit : ObstaclesIn(at, room))
        add(ResourceAt(hit));
    const Box inside{brick.Object().Position(), {std::min(room.x, cellSize.x / 2), room.y, std::min(room.z, cellSize.y / 2)}};
    for (const RayHit& hit : ObstaclesIn(at, room + Vector3{1, 0, 1}))
        if (Ref<ResourceInteractionController> resource = ResourceAt(hit); resource && ReachesInto(inside, *resource))
            add(resource);
    for (const Ref<ResourceInteractionController>& resource : FindAll<ResourceInteractionController>()) // nobody walks into what is left of a felled tree
        if (resource->DamageableElement() && resource->DamageableElement()->IsDead() && ReachesInto(inside, *resource))
            add(resource);
    std::vector<player::Ingredient> gathered;
    for (const Ref<ResourceInteractionController>& resource : below)
        Gather(*resource, gathered);
    HandOver(gathered);
}

}

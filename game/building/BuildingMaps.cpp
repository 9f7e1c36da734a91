/*
 * Keeps the maps from places to standing pieces, with floors and furniture under a cell and walls
 * under the two cells they part. Place and RemoveBrickData both derive the key from the piece's
 * local position, so a piece that is moved between the two calls is no longer found under its
 * place. Load empties the maps, enters the lift, and lets Restore test the saved records against
 * what is already there. Pieces come out of the construction pool through Pop, which takes world
 * poses, while the maps work in the space of the house.
 */
#include "engine/base/Text.h"
#include "game/building/BuildingManager.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/DataBaseManager.h"
#include "game/save/tables/BuildingDb.h"

// BuildingManager: the maps of what stands where, and how the house is saved and loaded.
namespace building {

using core::StringPoolIdentifier;
using player::BuildingAsset;
using Cell = world::Cell;

Ref<core::ConstructionPool> BuildingManager::Pool() const { return The<core::PoolsManager>().GetPool<core::ConstructionPool>(); }
Ref<interaction::KeepablePoolWatchdogComponent> BuildingManager::Watchdog() const { return Pool().Object().Get<interaction::KeepablePoolWatchdogComponent>(); }

// ---------------------------------------------------------------- the maps

Ref<BrickBase> BuildingManager::Standing(BuildPlaceTypes type, Vector3 localPosition) const
{
    auto in = [](const auto& map, const auto& place) {
        auto found = map.find(place);
        return found == map.end() ? nullptr : found->second;
    };
    if (IsWall(type))
        return in(_wallMap, Position2WallLocation(localPosition));
    return in(type == BuildPlaceTypes::Floor ? _floorMap : _furnitureMap, LocalPosition2Cell(localPosition));
}
// The piece needs its Asset and its final local position before this call. An entry for a floor or
// furniture is overwritten without releasing the piece that was there, which is why Restore asks
// Standing first.
void BuildingManager::Place(BrickBase& brick)
{
    const Vector3 at = brick.Object().LocalPosition();
    const Cell cell = LocalPosition2Cell(at);
    if (IsWall(brick.Asset->Type()))
        return PlaceWall(brick, Position2WallLocation(at));
    if (brick.Asset->Type() == BuildPlaceTypes::Floor)
    {
        _floorMap[cell] = brick;
        // Cell{} stands for "none". The direction is taken from two successive places: after {2,
        // 0}, a floor at {3, 0} gives {1, 0}. Once set it is kept here, and TryGetFloorAround
        // changes it when the row turns.
        if (_lastCell != Cell{} && _lastDirection == Cell{})
            _lastDirection = cell - _lastCell;
    }
    else
        _furnitureMap[cell] = brick;
    _lastCell = cell;
}
// Removes the broken wall that stood there.
void BuildingManager::PlaceWall(BrickBase& brick, const WallLocation& location)
{
    auto former = _wallMap.find(location);
    // A wall that is entered again at its own place must not be released.
    if (former != _wallMap.end() && former->second && former->second.Get() != &brick)
    {
        // A reference of its own is needed: RemoveBrickData erases the entry that `former` points
        // to, so the iterator can't be used after it.
        Ref<BrickBase> old = former->second;
        RemoveBrickData(*old, true);
        old->Release();
    }
    _wallMap[location] = brick;
    _lastWallLocation = location;
}
// Takes the piece off the map. False when another one stands there.
template<class Map, class Place> static bool Remove(Map& map, const Place& place, const BrickBase& brick)
{
    auto found = map.find(place);
    // Compares the piece and not just the place, so that removing a piece which isn't in the map
    // leaves the one standing there alone.
    if (found == map.end() || found->second.Get() != &brick)
        return false;
    map.erase(found);
    return true;
}
// Doesn't release the piece; that is left to the caller. With `needClearRepository`, OnDelete and
// the deletion of the watchdog's data follow even if the piece wasn't in its map.
void BuildingManager::RemoveBrickData(BrickBase& brick, bool needClearRepository)
{
    const Vector3 at = brick.Object().LocalPosition();
    if (const WallLocation wall = Position2WallLocation(at); IsWall(brick.Asset->Type()))
    {
        if (Remove(_wallMap, wall, brick))
            _lastWallLocation = wall;
    }
    else if (brick.Asset->Type() == BuildPlaceTypes::Floor)
        Remove(_floorMap, LocalPosition2Cell(at), brick);
    else if (Remove(_furnitureMap, LocalPosition2Cell(at), brick))
        _lastCell = {};
    if (!needClearRepository)
        return;
    brick.OnDelete();
    if (Ref<interaction::WatchdogClientComponent> client = brick.Object().Get<interaction::WatchdogClientComponent>())
        Watchdog()->DeleteClientData(*client);
}
void BuildingManager::UpdateBrick(BrickBase& brick) { Watchdog()->UpdateClientData(*brick.Object().Get<interaction::WatchdogClientComponent>()); }

void BuildingManager::ShowRuinBehind(const BrickBase& brick, bool isVisible)
{
    auto wall = IsWall(brick.Asset->Type()) ? _wallMap.find(Position2WallLocation(brick.Object().LocalPosition())) : _wallMap.end();
    // The lift fills wall places too, and MakeUnsaved gives it no Asset, hence the test before the
    // type is read.
    if (wall != _wallMap.end() && wall->second->Asset && wall->second->Asset->Type() == BuildPlaceTypes::BrokenWall)
        wall->second.Object().SetActive(isVisible);
}

// The lift takes its own cell, the one before it, the one behind it, and the walls around. They count as floors, so that the edge of the house leads past them.
void BuildingManager::CreateElevator()
{
    Ref<BrickStab> lift = elevatorPrefab ? dynamic_cast<BrickStab*>(MakeUnsaved(elevatorPrefab.Object().Name(), {}).Get()) : nullptr;
    if (!lift)
        return;
    lift.Object().SetLocalPose({}, Rotation(0, -90, 0));
    // Being in both maps, the lift keeps floors as well as furniture off these cells.
    for (Cell cell : {Cell{0, 0}, Cell{0, -1}, Cell{0, 1}})
        _floorMap[cell] = _furnitureMap[cell] = lift;
    for (const WallLocation& wall : WallLocation::GenerateWallLocation({0, 0}))
        _wallMap[wall] = lift;
    lift->OnBuild();
}

// ---------------------------------------------------------------- making pieces

BuildingManager::Pose BuildingManager::InWorld(Pose pose) const { return {Object().WorldMatrix().Point(pose.position), Object().Rotation() * pose.rotation}; }

// Throws instead of returning null, so callers use the result unchecked. Those that must not fail
// halfway ask TestID before they change anything.
static Ref<BrickBase> Pop(core::ConstructionPool& pool, const core::IPoolIdentifier& id, Vector3 position, Quaternion rotation)
{
    Ref<BrickBase> brick = pool.Pop<BrickBase>(id, position, rotation);
    return brick ? brick : throw std::invalid_argument(Format("there is no brick \"{0}\"", id.ToString()));
}
// Takes a pose in the space of the house. The piece is in no map yet: the caller has to Place it
// and then call OnBuild.
Ref<BrickBase> BuildingManager::Make(const BuildingAsset& asset, Pose pose, Value::List values)
{
    const Pose world = InWorld(pose);
    Ref<BrickBase> brick = Pop(*Pool(), core::PoolIdentifierWithParams(StringPoolIdentifier(asset.Prefab()->Name()), std::move(values)), world.position, world.rotation);
    brick->Asset = &asset;
    brick->OnBuldingModeChanged(IsOn());                 // it may have left the house before the player began to build
    return brick;
}
Ref<BrickBase> BuildingManager::MakeUnsaved(const std::string& name, Pose pose)
{
    const Pose world = InWorld(pose);
    // The guard lives until the function returns, so it still holds while Pop runs in the return
    // statement.
    const interaction::ScopedSaving saving(Pool().Object(), false);
    return Pop(*Pool(), StringPoolIdentifier(name), world.position, world.rotation);
}

// ---------------------------------------------------------------- loading them

void BuildingManager::Load()
{
    _floorMap.clear();
    _furnitureMap.clear();
    _wallMap.clear();
    // The lift goes in before the saved pieces, so that Restore finds its places taken and leaves
    // out a record that claims one.
    CreateElevator();
    if (The<save::DataBaseManager>().IsResting())        // a new game is about to begin, and this place to be unloaded
        return;
    for (const save::SavedBrick& saved : save::BuildingDataDb().Load())
        Restore(saved);
    // Waits until the saved pieces are in the maps, so that OnBuild can find the neighbours of a
    // piece whatever the order of the records.
    ForAll([](BrickBase& brick) {
        brick.OnBuild();
        brick.OnBuldingModeChanged(false);
    });
    // Place has set these while restoring, but the order of the records says nothing about where
    // the player will go on building.
    _lastCell = _lastDirection = {};
    _lastWallLocation = {};
}

// Reads a cell such as "3:-1"; empty when the text is no cell.
static std::optional<Cell> ToCell(std::string_view text)
{
    // For "3:-1" the middle is 1, which gives "3" and "-1". Without a colon it becomes the length
    // of the text, leaving nothing for y; an unclamped npos + 1 would wrap to 0 and read "3" as
    // {3, 3}. The second clamp keeps substr from throwing.
    const size_t middle = std::min(text.find(':'), text.size());
    const std::optional<int> x = ParseInt(text.substr(0, middle)), y = ParseInt(text.substr(std::min(middle + 1, text.size())));
    return x && y ? std::optional<Cell>({*x, *y}) : std::nullopt;
}
// Checks everything before it takes the piece out of the pool: giving that back would delete it from the save.
void BuildingManager::Restore(const save::SavedBrick& saved)
{
    core::ConstructionPool& pool = *Pool();
    const auto& known = The<player::ItemsDatabase>().Buildings();
    const auto found = known.find(saved.BuildID);
    const BuildingAsset* asset = found == known.end() ? nullptr : found->second;
    const StringPoolIdentifier key(asset && asset->Prefab() ? asset->Prefab()->Name() : "");
    // A record without a second cell counts as the same cell twice, so WallLocation2Position below
    // serves floors and furniture as well as walls. A second cell that is there but can't be read
    // makes the record fail.
    const std::optional<Cell> cell = ToCell(saved.Cell), second = saved.SecondCell.empty() ? cell : ToCell(saved.SecondCell);
    auto leaveOut = [&](const char* why) { LogWarning(Format("a saved piece of the house is left out: {0} {1} at {2} {3}", why, saved.BuildID, saved.Cell, saved.SecondCell)); };
    if (!pool.TestID(key))
        return leaveOut("nobody knows how to build");
    if (!cell || !second)
        return leaveOut("there is no such place for");
    const Vector3 at = WallLocation2Position({*cell, *second});
    // Of two records for one place, the first one loaded stays.
    if (Standing(asset->Type(), at))
        return leaveOut("something else stands where there is");

    const Pose pose = InWorld({at, Rotation(0, float(saved.Angle), 0)});
    // The saved values go along with the record here, not with the pool identifier as in Make. The
    // callback ignores its arguments and captures locals by reference, so it has to run before
    // Restore returns.
    pool.Object().Get<interaction::KeepablePoolWatchdogComponent>()->ProccessRecord(key.ToString(), saved.ID, pose.position, {}, saved.Params, [&](const std::string&, int, Vector3, Vector3, const Value::List&) {
        Ref<BrickBase> brick = Pop(pool, key, pose.position, pose.rotation);
        // Has to come before Place, which reads the type from it.
        brick->Asset = asset;
        Place(*brick);
    });
}

}

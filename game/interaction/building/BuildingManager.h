#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/physics/LayerMask.h"
#include "game/interaction/BrickBase.h"
#include "game/interaction/building/WallLocation.h"
#include <unordered_set>

namespace engine { class LineRenderer; struct RayHit; }
namespace core { class ConstructionPool; }
namespace player { class BlueprintAsset; class BuildBlueprintAsset; struct Ingredient; }
namespace save { class KeepablePoolWatchdogComponent; struct SavedBrick; }

namespace interaction {

class BrickFurniture;

// Nothing is chosen; a new piece; one that can only be improved or taken down; one that was lifted to be moved.
enum class EditMode { None, Create, Upgrade, Move };

// The player's house: what stands in which cell, and the piece at hand. It is switched on while the player builds.
// Cells lie around the lift. All positions are seen from the manager's own object, unless they say "world".
class BuildingManager : public Component
{
public:
    using Cell = world::Cell;
    using BuildPlaceTypes = config::BuildPlaceTypes;

    // ---- the grid
    static Cell LocalPosition2Cell(Vector3 localPosition);
    static Vector3 Cell2LocalPosition(Cell cell);
    // The nearest wall of the cell.
    static WallLocation Position2WallLocation(Vector3 localPosition);
    static Vector3 WallLocation2Position(const WallLocation& location);
    static Quaternion GetWallRotation(const WallLocation& location);
    static bool IsWall(BuildPlaceTypes type);

    // ---- the piece at hand
    EditMode Mode() const { return _mode; }
    const Ref<BrickBase>& CurrentSelection() const { return _currentSelection; }
    // What is built by that plan: whoever has mended a radio once builds the next one whole.
    static const player::BuildBlueprintAsset& PlanOf(const player::BuildBlueprintAsset& blueprint);
    // A new piece, as near to that place of the world as there is room; false when there is none.
    bool SelectBlueprint(const player::BuildBlueprintAsset& blueprint, Vector3 playerPosition);
    // One that stands there already.
    void SetCurrentSelection(Ref<BrickBase> brick);
    // To the place of the world that was touched, when it suits.
    void MoveCurrentSelected(Vector3 worldPosition);
    void RotateCurrentPrefab();
    // It stays. `addNext`: another one of its kind is offered beside it; says whether there was a place for that. `isNew`: one sees it being built.
    bool PlaceCurrentPrefab(bool addNext, bool isNew);
    // A new piece is gone. One that was moved stays, or goes back when it can't.
    void CancelCurrentSelection();
    // Whether it can't stay where it is.
    bool HasBlockerSelected(bool borderTest) const;
    // What stands in its way there, if anything does.
    Ref<SceneObject> FindInTheWay() const;
    // Whether a wall that stands or would stand there keeps nobody out.
    bool KeepsNobodyOut(Vector3 worldPosition) const;
    // Beside the lift a gap stays that no wall can close before there is a floor.
    bool IsRingShortOfFloor() const { return !std::ranges::all_of(_ring, [this](const WallLocation& wall) { return HasFloor(wall); }); }
    // Before the lift nothing is built.
    bool IsKeptFree(Vector3 worldPosition) const;
    // Nor does a wall stand there, at an edge of the square where one steps out of it.
    bool IsKeptFreeOfWalls(Vector3 worldPosition) const;
    // The dead below it are gone, but for those that something lies on.
    void ReleaseCorpsOnSelected();

    // ---- what it costs, and what becomes of it
    bool ContainsResources(const player::BlueprintAsset& blueprint) const;
    bool IsMachineLimit(const player::BuildBlueprintAsset& blueprint) const;
    int GetFurnitureCount(config::ConstructionTypes type) const;
    bool CanUpgradeSelected() const;
    // The floor that a wall at hand waits for, the better one of those beside it.
    Ref<BrickBase> FloorToImprove() const;
    // To its next tier, with all that belongs to it.
    void UpgradeSelected();
    bool CanDestroySelected() const;
    // The share of its parts that the player gets back for a piece.
    static float ReturnFactor();
    // He gets that share. False when it finds no room, and the piece stays.
    bool DestroySelected(float returnFactor);
    static std::vector<player::Ingredient> WhatComesBack(const BrickBase& brick, float returnFactor);
    static std::vector<player::Ingredient> GetReceiptResources(const player::BlueprintAsset& blueprint, float returnFactor);
    // What the player's own luck leaves of them.
    static std::vector<player::Ingredient> GetSafeResources(std::vector<player::Ingredient> parts);
    // With all that is saved of it.
    void Destroy(BrickBase& brick);
    void MakeWallBroken(BrickBase& oldBrick);
    // Another piece of furniture takes its place, by the name of its template.
    void ReplacePrefab(BrickBase& oldBrick, const std::string& name);

    // ---- the house in its place
    Ref<core::ConstructionPool> Pool() const;
    // What is saved of it. For a home that has just been loaded: whatever is given back to the pool is no longer saved.
    void Load();
    // Right after that: so many foes of the last night still lived, with so much health together.
    void ProccessAfterNight(int totalEnemyAmount, int totalEnemyHP);
    int CountRuins() const;
    int CountWalls() const { return int(StandingWalls({}).size()); }

private:
    using Cells = OrderedMap<Cell, Ref<BrickBase>>;
    struct Pose { Vector3 position; Quaternion rotation; };

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;
    void ShowGrid();
    // Floors, then walls, then furniture.
    void ForAll(const std::function<void(BrickBase&)>& action) const;

    // ---- what stands where
    bool IsFloorFree(Cell cell) const { return !_floorMap.contains(cell) && !_furnitureMap.contains(cell); }
    bool IsTaken(BuildPlaceTypes type, Vector3 localPosition) const;
    void Place(BrickBase& brick);
    void PlaceWall(BrickBase& brick, const WallLocation& location);
    // `needClearRepository`: what is saved of it goes, too.
    void RemoveBrickData(BrickBase& brick, bool needClearRepository);
    void CreateElevator();
    // A ruin gives way to the new wall that is held before it.
    void ShowRuinBehind(const BrickBase& brick, bool isVisible);
    // What is saved of it follows where it stands.
    void UpdateBrick(BrickBase& brick);
    std::vector<Ref<BrickBase>> StandingWalls(Vector3 elevatorPosition) const;

    // ---- pieces come and go
    Ref<save::KeepablePoolWatchdogComponent> Watchdog() const;
    // A new one that is saved. It may go on with what another one had.
    Ref<BrickBase> Make(const player::BuildingAsset& asset, Pose pose, Value::List values = {});
    // One that nobody remembers.
    Ref<BrickBase> MakeUnsaved(const std::string& name, Pose pose);
    void Restore(const save::SavedBrick& saved);
    Pose InWorld(Pose pose) const;
    static Pose PoseOf(const BrickBase& brick);
    void PlacePrefab(const player::BuildingAsset& asset, Pose pose, bool isBlocked);
    bool PlaceNextBrick();
    void Select(Ref<BrickBase> brick);
    // Back to where it was lifted, when it can't stay here.
    void UpdateCurrentSelection();
    bool Replace(BrickBase& oldBrick, const std::string& name);
    void CreateParticleEffect(const std::string& id, const BrickBase& at) const;

    // ---- looking for room; false when there is none
    std::vector<Cell> FreeCellsAround(Cell cell) const;
    bool TryFindNearest(std::vector<Cell> cells, Cell point, Cell& outPoint, bool isSeen) const;
    bool IsHidden(Cell cell) const;
    // Side by side with a floor that lies there.
    bool TryJoinFloor(Cell point, Cell& outPoint) const;
    bool TryFreeFloor(Cell point, Cell& outPoint, bool onBlueprintSelect) const;
    bool TryGetFloorAround(Cell point, Cell& outPoint);
    // ---- the ring that keeps everybody from the lift
    bool IsGap(const WallLocation& wall) const;
    bool HasFloor(const WallLocation& wall) const { return _floorMap.contains(wall.fl1) || _floorMap.contains(wall.fl2); }
    std::optional<Cell> FloorFor(const WallLocation& wall) const;
    std::optional<float> PriceOf(const WallLocation& wall) const;
    std::vector<WallLocation> PlanRing() const;
    // But for a door.
    bool IsRingClosed() const;
    // The nearest gap in it; false when there is none, or no floor for all of them.
    bool TryGetRingGap(Vector3 localPosition, bool isDoor, WallLocation& result);
    // The nearest floor that it lacks, once it was begun.
    bool TryGetRingFloor(Cell point, Cell& outPoint) const;
    bool TryGetFreeWall(Vector3 localPosition, WallLocation& result, bool onBlueprintSelect) const;
    bool TryGetWallAround(const WallLocation& location, WallLocation& result) const;
    bool TryGetNextWall(WallLocation& result);
    bool IsBlocked(const WallLocation& wall) const;
    bool IsWalledAt(const WallLocation& wall) const;
    bool IsOutside(Cell floor) const;
    bool IsInside(const WallLocation& wall) const;
    bool IsBetweenFloors(const WallLocation& wall) const;
    bool KeepsNobodyOut(const WallLocation& wall) const;
    bool IsLastGap(const WallLocation& wall) const;
    bool IsAstray(const WallLocation& wall) const;
    bool HasFloorFor(const WallLocation& wall, int tier) const;
    std::unordered_set<Cell> FloorsWith(Cell floor) const;
    // What a broken wall has left there; none elsewhere.
    Ref<BrickBase> RuinAt(Vector3 localPosition) const;
    bool IsBesideUsed(Cell cell) const;
    // What speaks against putting something there, in cells.
    float Drawbacks(Cell cell) const;
    float Drawbacks(const WallLocation& wall) const;
    // For a fire, away from what one gathers and uses.
    bool TryBareGround(Cell near, Cell& outPoint) const;
    bool TryGetFreeFurniture(Cell cell, Cell& outPoint, const player::BuildingAsset& building, bool onBlueprintSelect) const;

    // ---- what stands in the way
    // Half the size of what it takes up.
    Vector3 RoomOf(BuildPlaceTypes buildPlace, int rotation) const;
    std::vector<RayHit> GetObstacles(Vector3 localPosition, BuildPlaceTypes buildPlace, int rotation) const;
    std::vector<RayHit> ObstaclesIn(Vector3 localPosition, Vector3 extents) const;
    bool TestFloorObstacles(Vector3 cellPosition, BuildPlaceTypes buildPlace = BuildPlaceTypes::Floor, int rotation = 0, bool borderTest = true) const;
    bool TestFurnitureBase(Vector3 cellPosition, int tier) const;
    // A hill would lie over a new floor there.
    bool IsBuried(Vector3 cellPosition) const;
    bool IsPositionInsideBuildArea(Vector3 position) const;
    // What grows or lies there is the player's.
    void GatherBelow(const BrickBase& brick) const;

    Vector2 cellSize{2.5f, 2.5f};
    Cell buildAreaExtents{3, 3};                         // cells to each side of the lift
    Ref<LineRenderer> greedProjector, borderLineRenderer;
    Ref<BrickStab> elevatorPrefab;                       // stands for a lift that isn't there
    LayerMask layerMask;                                 // what stands in the way
    std::string _buildParticleId, _upgradeParticleId, _destroyParticleId; // of the effects

    Cells _floorMap, _furnitureMap;
    OrderedMap<WallLocation, Ref<BrickBase>> _wallMap;
    Ref<BrickBase> _currentSelection;
    EditMode _mode = EditMode::None;
    std::optional<Pose> _movableCurrentSelectionStart;   // where the lifted piece stood
    const player::BuildBlueprintAsset* _lastBlueprint = nullptr;
    Cell _lastCell, _lastDirection;                      // of the last floor or furniture, and how one got there from the one before
    WallLocation _lastWallLocation;
    std::vector<WallLocation> _ring;                     // round the lift, when a wall was last offered
    std::optional<WallLocation> _doorway;                // its gap that is left for a door
    static inline Vector2 _cellSizeStatic{2.5f, 2.5f};
};

}

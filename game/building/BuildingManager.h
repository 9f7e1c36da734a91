#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/physics/LayerMask.h"
#include "game/building/BrickBase.h"
#include "game/building/WallLocation.h"

namespace engine { class LineRenderer; struct RayHit; }
namespace core { class ConstructionPool; }
namespace interaction { class KeepablePoolWatchdogComponent; }
namespace player { class BlueprintAsset; class BuildBlueprintAsset; struct Ingredient; }
namespace save { struct SavedBrick; }

namespace building {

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
    // To the place of the world that was touched, or the nearest one that is free. Why it isn't there, or can't stay, as a text's key; none when it can.
    const char* MoveCurrentSelected(Vector3 worldPosition);
    void RotateCurrentPrefab();
    // It stays. `addNext`: another one of its kind is offered beside it; says whether there was a place for that. `isNew`: one sees it being built.
    bool PlaceCurrentPrefab(bool addNext, bool isNew);
    // A new piece is gone. One that was moved stays, or goes back when it can't.
    void CancelCurrentSelection();
    // Whether it can't stay where it is.
    bool HasBlockerSelected(bool borderTest) const;

    // ---- what it costs, and what becomes of it
    bool ContainsResources(const player::BlueprintAsset& blueprint) const;
    bool IsMachineLimit(const player::BuildBlueprintAsset& blueprint) const;
    int GetFurnitureCount(config::ConstructionTypes type) const;
    bool CanUpgradeSelected() const;
    // To its next tier, with all that belongs to it.
    void UpgradeSelected();
    bool CanDestroySelected() const;
    // The share of its parts that the player gets back for a piece.
    static float ReturnFactor();
    // He gets that share. False when it finds no room, and the piece stays.
    bool DestroySelected(float returnFactor);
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
    // None where that place is free.
    Ref<BrickBase> Standing(BuildPlaceTypes type, Vector3 localPosition) const;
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
    Ref<interaction::KeepablePoolWatchdogComponent> Watchdog() const;
    // A new one that is saved. It may go on with what another one had.
    Ref<BrickBase> Make(const player::BuildingAsset& asset, Pose pose, Value::List values = {});
    // One that isn't saved.
    Ref<BrickBase> MakeUnsaved(const std::string& name, Pose pose);
    void Restore(const save::SavedBrick& saved);
    Pose InWorld(Pose pose) const;
    static Pose PoseOf(const BrickBase& brick);
    // Shows the last blueprint's piece there.
    bool Offer(const WallLocation& wall);
    bool Offer(Cell cell);
    void PlacePrefab(Pose pose, bool isBlocked);
    // Without material for one more, or beyond how many there may be.
    bool IsTooMuch() const;
    bool PlaceNextBrick();
    void Select(Ref<BrickBase> brick);
    // Back to where it was lifted, when it can't stay here.
    void UpdateCurrentSelection();
    // It comes to stand there: the dead below it are gone, and whatever else lies there that is of no use to anybody, such as stumps and spent traps.
    void ReleaseCorpsOnSelected();
    bool Replace(BrickBase& oldBrick, const std::string& name);
    void CreateParticleEffect(const std::string& id, const BrickBase& at) const;

    // ---- looking for room; false when there is none
    std::vector<Cell> FreeCellsAround(Cell cell) const;
    bool TryFindNearest(std::vector<Cell> cells, Cell point, Cell& outPoint) const;
    bool TryFreeFloor(Cell point, Cell& outPoint, bool onBlueprintSelect) const;
    bool TryGetFloorAround(Cell point, Cell& outPoint);
    bool IsEdge(const WallLocation& wall) const;
    bool IsWallFree(const WallLocation& wall) const;
    bool IsBlocked(const WallLocation& wall) const;
    bool TryGetFreeWall(Vector3 localPosition, WallLocation& result, bool onBlueprintSelect) const;
    bool TryGetWallAround(const WallLocation& location, WallLocation& result) const;
    bool TryGetFreeFurniture(Cell cell, Cell& outPoint, const player::BuildingAsset& building, bool onBlueprintSelect) const;

    // ---- what stands in the way
    const char* WhyNotThere(const player::BuildingAsset& building, Vector3 localPosition) const;
    std::vector<RayHit> GetObstacles(Vector3 localPosition, BuildPlaceTypes buildPlace, int rotation) const;
    bool TestFloorObstacles(Vector3 cellPosition, BuildPlaceTypes buildPlace = BuildPlaceTypes::Floor, int rotation = 0, bool borderTest = true) const;
    bool TestFurnitureBase(Vector3 cellPosition, int tier) const;
    bool IsPositionInsideBuildArea(Vector3 position) const;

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
    static inline Vector2 _cellSizeStatic{2.5f, 2.5f};
};

}

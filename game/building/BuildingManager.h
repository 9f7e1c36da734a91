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

// None: nothing is chosen. Create: a new piece. Upgrade: one that can only be improved or taken down. Move: one that can be moved, too.
enum class EditMode { None, Create, Upgrade, Move };

// The player's house: what stands in which cell, and the piece that he is placing, the selection. Switched on while the player builds. The cell (0, 0) is the lift's.
// Positions are seen from the manager's own object, unless their names say "world".
class BuildingManager : public Component
{
public:
    using Cell = world::Cell;
    using BuildPlaceTypes = config::BuildPlaceTypes;

    // ---- the grid
    static Cell LocalPosition2Cell(Vector3 localPosition);
    static Vector3 Cell2LocalPosition(Cell cell);
    // The wall that is nearest to that position.
    static WallLocation Position2WallLocation(Vector3 localPosition);
    static Vector3 WallLocation2Position(const WallLocation& location);
    static Quaternion GetWallRotation(const WallLocation& location);
    static bool IsWall(BuildPlaceTypes type);

    // ---- the selection
    EditMode Mode() const { return _mode; }
    const Ref<BrickBase>& CurrentSelection() const { return _currentSelection; }
    // The plan that counts in place of this one: who has mended a radio once builds the next one whole.
    static const player::BuildBlueprintAsset& PlanOf(const player::BuildBlueprintAsset& blueprint);
    // Selects a new piece of that kind, as near to that position in the world as there is room. False when there is none.
    bool SelectBlueprint(const player::BuildBlueprintAsset& blueprint, Vector3 playerPosition);
    // Selects a piece of the house.
    void SetCurrentSelection(Ref<BrickBase> brick);
    // Moves the selection to the free place that is nearest to that position in the world. Gives the key of a text that says why it can't stand at that very
    // position; none when it can.
    const char* MoveCurrentSelected(Vector3 worldPosition);
    void RotateCurrentPrefab();
    // Leaves the selection where it is. `isNew`: with an effect. `addNext`: selects another new piece of the same kind beside it, and gives whether there was room for that.
    bool PlaceCurrentPrefab(bool addNext, bool isNew);
    // Removes a new piece; leaves a moved one where it is, or puts it back when it can't stay there.
    void CancelCurrentSelection();
    // Whether something keeps the selection from staying where it is.
    bool HasBlockerSelected(bool borderTest) const;

    // ---- what pieces cost, improving them and taking them down
    bool ContainsResources(const player::BlueprintAsset& blueprint) const;
    bool IsMachineLimit(const player::BuildBlueprintAsset& blueprint) const;
    int GetFurnitureCount(config::ConstructionTypes type) const;
    bool CanUpgradeSelected() const;
    // Replaces the selection by its next tier, which takes over its orders or contents.
    void UpgradeSelected();
    bool CanDestroySelected() const;
    // The share of a piece's material that the player gets back.
    static float ReturnFactor();
    // Takes the selection down, and gives the player that share. False, and it stays, when he has no room for that.
    bool DestroySelected(float returnFactor);
    static std::vector<player::Ingredient> GetReceiptResources(const player::BlueprintAsset& blueprint, float returnFactor);
    // What the player's property DestroyBuildingResourceSafeFactor leaves of the material.
    static std::vector<player::Ingredient> GetSafeResources(std::vector<player::Ingredient> parts);
    // Also deletes what is saved of it.
    void Destroy(BrickBase& brick);
    void MakeWallBroken(BrickBase& oldBrick);
    // Replaces a piece of furniture by another one, which is known by the name of its template.
    void ReplacePrefab(BrickBase& oldBrick, const std::string& name);

    // ---- the house in its place
    Ref<core::ConstructionPool> Pool() const;
    // Brings back the saved house. Only for a home that was just loaded: pieces that go back to the pool are deleted from the save.
    void Load();
    // To be called right after Load when a night was lost: breaks as much as the enemies that still lived would have, given their number and their health together. Mends the rest.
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
    // What stands there; none when that place is free.
    Ref<BrickBase> Standing(BuildPlaceTypes type, Vector3 localPosition) const;
    void Place(BrickBase& brick);
    void PlaceWall(BrickBase& brick, const WallLocation& location);
    // `needClearRepository`: also deletes what is saved of it.
    void RemoveBrickData(BrickBase& brick, bool needClearRepository);
    void CreateElevator();
    // Shows or hides the ruin in whose place the selected wall is held.
    void ShowRuinBehind(const BrickBase& brick, bool isVisible);
    // Saves where the piece stands now.
    void UpdateBrick(BrickBase& brick);
    std::vector<Ref<BrickBase>> StandingWalls(Vector3 elevatorPosition) const;

    // ---- pieces come and go
    Ref<interaction::KeepablePoolWatchdogComponent> Watchdog() const;
    // Makes a new piece that is saved. `values` are what HandOver of a former piece has given.
    Ref<BrickBase> Make(const player::BuildingAsset& asset, Pose pose, Value::List values = {});
    // Makes a piece that isn't saved.
    Ref<BrickBase> MakeUnsaved(const std::string& name, Pose pose);
    void Restore(const save::SavedBrick& saved);
    Pose InWorld(Pose pose) const;
    static Pose PoseOf(const BrickBase& brick);
    // Selects a new piece of the last blueprint at that place.
    bool Offer(const WallLocation& wall);
    bool Offer(Cell cell);
    void PlacePrefab(Pose pose, bool isBlocked);
    // Whether the player can't have one more: he lacks material, or has as many as are allowed.
    bool IsTooMuch() const;
    bool PlaceNextBrick();
    void Select(Ref<BrickBase> brick);
    // Puts a moved selection back when it can't stay where it is.
    void UpdateCurrentSelection();
    // Removes bodies, stumps, spent traps and the like from where the selection will stand.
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
    Cell buildAreaExtents{3, 3};                         // how many cells can be built on to each side of the lift
    Ref<LineRenderer> greedProjector, borderLineRenderer;
    Ref<BrickStab> elevatorPrefab;                       // takes the lift's place in a home without one
    LayerMask layerMask;                                 // what stands in the way
    std::string _buildParticleId, _upgradeParticleId, _destroyParticleId; // of the effects

    Cells _floorMap, _furnitureMap;
    OrderedMap<WallLocation, Ref<BrickBase>> _wallMap;
    Ref<BrickBase> _currentSelection;
    EditMode _mode = EditMode::None;
    std::optional<Pose> _movableCurrentSelectionStart;   // where the moved piece stood before
    const player::BuildBlueprintAsset* _lastBlueprint = nullptr;
    Cell _lastCell, _lastDirection;                      // the cell of the last floor or furniture, and the step that led there from the one before
    WallLocation _lastWallLocation;
    static inline Vector2 _cellSizeStatic{2.5f, 2.5f};   // cellSize, for the static operations
};

}

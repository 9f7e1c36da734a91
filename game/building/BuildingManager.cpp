/*
 * Runs the building mode: finds a place for a new piece, lets the player move, turn or cancel it,
 * and enters it into the house when it is placed. All of this works on one selection and its mode.
 * A new piece is held unsaved and replaced by a saved one on placing; a moved piece gives up its
 * place while it is held and takes one again at the end, the old one if it is blocked when the
 * move is cancelled. The last blueprint and place are remembered, so that another piece of the
 * same kind can be offered next to the one just built.
 */
#include "game/building/BuildingManager.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/picture/LineRenderer.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/settings/Const.h"
#include "game/home/HomeStageManager.h"
#include "game/orders/CollectableManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/QuestsProxy.h"
#include "game/world/land/EnviropmentManager.h"

namespace building {

using core::Const;
using core::Game;
using home::HomeStageManagerBase;
using player::BuildBlueprintAsset;
using player::BuildingAsset;
using Cell = world::Cell;

COMPONENT(BuildingManager, cellSize, buildAreaExtents, greedProjector, borderLineRenderer, elevatorPrefab, layerMask, _buildParticleId, _upgradeParticleId, _destroyParticleId)

static Ref<HomeStageManagerBase> Home() { return core::CurrentGame::IsApplicationQuitting() ? nullptr : Game().GetStage<HomeStageManagerBase>(); }

void BuildingManager::Created()
{
    // The static conversions read this copy, so it is set before the home gets to know the
    // manager. It is shared: a manager created later sets it for all.
    _cellSizeStatic = cellSize;
    if (Ref<HomeStageManagerBase> home = Home())
        home->SelfRegisterBuildingManager(this);
    ShowGrid();
}
void BuildingManager::Destroyed()
{
    if (Ref<HomeStageManagerBase> home = Home())
        home->SelfRegisterBuildingManager(nullptr);
}

// ---------------------------------------------------------------- the building mode begins and ends

void BuildingManager::ForAll(const std::function<void(BrickBase&)>& action) const
{
    // The maps are walked directly, so the action must not place or remove pieces. Entries without
    // a piece are skipped.
    auto all = [&](const auto& map) { for (const auto& [place, brick] : map) if (brick) action(*brick); };
    all(_floorMap), all(_wallMap), all(_furnitureMap);
}
static void Show(const Ref<LineRenderer>& lines, bool value)
{
    if (lines)
        lines.Object().SetActive(value);
}
void BuildingManager::Enabled()
{
    Show(greedProjector, true);
    Show(borderLineRenderer, true);
    ForAll([](BrickBase& brick) { brick.OnBuldingModeChanged(true); });
    if (const auto& quests = Game().Quests)
        quests->SetPropsVisibleCallback(+[] { return false; });      // hides the marks of tasks meanwhile
}

// Moves everybody who stands where something was built to the nearest free ground.
static void LetEverybodyOut()
{
    if (core::CurrentGame::IsApplicationQuitting())
        return;
    constexpr float farthest = 4, near = 0.05f;
    for (const Ref<NavigationAgent>& agent : FindAll<NavigationAgent>())
    {
        const Vector3 here = agent.Object().Position();
        const std::optional<Vector3> free = NearestOnMesh(here, farthest);
        // Only the horizontal distance counts. An agent 0.03 from free ground stays, one 0.5 away
        // is moved, and one with no free ground in reach is left where it is.
        if (free && std::hypot(free->x - here.x, free->z - here.z) > near)
            agent->Warp(*free);
    }
}
void BuildingManager::Disabled()
{
    // Comes first, because a moved piece that is still held has to be back in the house for ForAll
    // below to reach it.
    CancelCurrentSelection();
    Show(greedProjector, false);
    Show(borderLineRenderer, false);
    _lastCell = _lastDirection = {};
    _lastWallLocation = {};
    _lastBlueprint = nullptr;
    ForAll([](BrickBase& brick) { brick.OnBuldingModeChanged(false); });
    if (!core::CurrentGame::IsApplicationQuitting() && Game().Quests)
        Game().Quests->SetPropsVisibleCallback({});
    // Comes last, when the cancelled piece is gone or back, so that people are moved away from
    // what really stands.
    LetEverybodyOut();
}

void BuildingManager::Select(Ref<BrickBase> brick)
{
    if (brick == _currentSelection)
        return;
    if (_currentSelection)
        _currentSelection->SetIsSelected(false);
    // Whoever wants another mode must set it after Select. Selecting the same piece again returns
    // above and keeps the mode.
    _mode = EditMode::None;
    _currentSelection = brick;
    if (brick)
        brick->SetIsSelected(true);
}

// ---------------------------------------------------------------- a new piece

BuildingManager::Pose BuildingManager::PoseOf(const BrickBase& brick) { return {brick.Object().LocalPosition(), brick.Object().LocalRotation()}; }
// Turns the front of a piece to the camera.
static Quaternion ToViewer() { return Rotation(0, 180, 0); }
static Quaternion AnyTurn() { return Rotation(0, 90 * float(SharedRandom().Range(0, 4)), 0); }

const BuildBlueprintAsset& BuildingManager::PlanOf(const BuildBlueprintAsset& blueprint)
{
    const bool isWhole = blueprint.GetModel()->id == Const::PLAN_BROKEN_RADIO
        && The<orders::CollectableManager>().GetCollectableStatus(Const::ORDER_MEND_RADIO) == orders::CollectableStatus::Completed;
    const auto& plans = The<player::ItemsDatabase>().BlueprintBuildings();
    const auto whole = isWhole ? plans.find(Const::PLAN_RADIO) : plans.end();
    // Without a whole plan in the database, the given blueprint counts even after the radio was
    // mended.
    return whole == plans.end() ? blueprint : *whole->second;
}

bool BuildingManager::SelectBlueprint(const BuildBlueprintAsset& blueprint, Vector3 playerPosition)
{
    CancelCurrentSelection();
    // On this way out the former selection is already cancelled, but the last blueprint is still
    // the former one.
    if (!PlanOf(blueprint).GetBuilding().Prefab())
        return false;                                    // there is no template for it yet
    _lastBlueprint = &blueprint;
    _lastCell = _lastDirection = {};
    const Cell near = LocalPosition2Cell(Object().FromWorld().Point(playerPosition));
    const Vector3 here = Cell2LocalPosition(near);
    WallLocation wall;
    Cell cell;
    // Prefers places where it can be built at once.
    if (IsWall(blueprint.GetPlaceType()))
        return (TryGetFreeWall(here, wall, true) || TryGetFreeWall(here, wall, false)) && Offer(wall);
    if (blueprint.GetPlaceType() == BuildPlaceTypes::Floor)
        return (TryFreeFloor(near, cell, true) || TryFreeFloor(near, cell, false)) && Offer(cell);
    return TryGetFreeFurniture(near, cell, blueprint.GetBuilding(), true) && Offer(cell);
}
// Offers one more of the last blueprint, beside the piece that was just built. False when there is no room, or IsTooMuch.
bool BuildingManager::PlaceNextBrick()
{
    // Needs a last blueprint, since IsTooMuch reads it without a test. The search then starts from
    // the last place, not from the player.
    if (IsTooMuch())
        return false;
    WallLocation wall;
    Cell cell;
    if (IsWall(_lastBlueprint->GetPlaceType()))
        return TryGetWallAround(_lastWallLocation, wall) && Offer(wall);
    if (_lastBlueprint->GetPlaceType() == BuildPlaceTypes::Floor)
        return (TryGetFloorAround(_lastCell, cell) || TryFreeFloor(_lastCell, cell, false)) && Offer(cell);
    return TryGetFreeFurniture(_lastCell, cell, _lastBlueprint->GetBuilding(), false) && Offer(cell);
}
bool BuildingManager::IsTooMuch() const { return !ContainsResources(*_lastBlueprint) || IsMachineLimit(*_lastBlueprint); }

bool BuildingManager::Offer(const WallLocation& wall)
{
    // A wall is offered as blocked only for lack of material or because of the limit; obstacles
    // aren't tested here, unlike for a cell.
    PlacePrefab({WallLocation2Position(wall), GetWallRotation(wall)}, IsTooMuch());
    return true;
}
bool BuildingManager::Offer(Cell cell)
{
    const Vector3 place = Cell2LocalPosition(cell);
    const bool isFloor = _lastBlueprint->GetPlaceType() == BuildPlaceTypes::Floor;
    const bool isBlocked = isFloor ? TestFloorObstacles(place) : TestFurnitureBase(place, _lastBlueprint->GetTier());
    PlacePrefab({place, isFloor ? AnyTurn() : ToViewer()}, isBlocked || IsTooMuch());
    return true;
}
void BuildingManager::PlacePrefab(Pose pose, bool isBlocked)
{
    const BuildingAsset& asset = PlanOf(*_lastBlueprint).GetBuilding();
    // The template comes from PlanOf, so the piece can differ from the blueprint that was chosen,
    // while costs and limits still go by the chosen one.
    Ref<BrickBase> brick = MakeUnsaved(asset.Prefab()->Name(), pose);
    brick->Asset = &asset;
    Select(brick);
    // Follows Select, because both set the tint and the later one stays: a blocked piece must not
    // end up in the colour of a free one.
    brick->SetIsBlocked(isBlocked);
    // The new piece was made after the building mode began and isn't in the maps yet, so it has to
    // be told by itself.
    brick->OnBuldingModeChanged(true);
    ShowRuinBehind(*brick, false);
    // Set at the end, since Select has put the mode back to None.
    _mode = EditMode::Create;
}

// ---------------------------------------------------------------- moving the selection

void BuildingManager::SetCurrentSelection(Ref<BrickBase> brick)
{
    // Settles the former selection first: a new piece is removed, a moved one is placed. The brick
    // passed in must not be null, as it is read right after.
    CancelCurrentSelection();
    Select(brick);
    _mode = brick->CanChangePosition() ? EditMode::Move : EditMode::Upgrade;
    if (_mode != EditMode::Move)
        return;
    // The pose is kept before anything can move the piece, so that a cancelled move can go back to
    // it.
    _movableCurrentSelectionStart = PoseOf(*brick);
    // Frees the piece's own cell, which would otherwise count as taken while it is moved. The
    // saved row stays, and placing updates it.
    RemoveBrickData(*brick, false);
    brick->SetIsBlocked(TestFloorObstacles(brick.Object().LocalPosition()));
}

const char* BuildingManager::MoveCurrentSelected(Vector3 worldPosition)
{
    if (!_currentSelection)
        return nullptr;
    constexpr float quadsFromBorder = 6;
    _lastCell = _lastDirection = {};
    const Ref<world::EnviropmentManager> place = Game().Enviropment;
    // Negative, six squares of the ground on each side, to hold the position back from the border.
    const float margin = -quadsFromBorder * place->LocationSettings()->QuadSize();
    SceneObject& piece = _currentSelection.Object();
    const BuildingAsset& asset = *_currentSelection->Asset;
    const bool isWall = IsWall(asset.Type()), isFloor = asset.Type() == BuildPlaceTypes::Floor;
    // Asked for the position as it was given, before it is clamped or a free place is searched.
    // The piece can therefore move to a place nearby while the reason for the refused spot is
    // still returned.
    const char* whyNotThere = WhyNotThere(asset, Object().FromWorld().Point(worldPosition));
    // Walls aren't kept within the border: they need a floor beside them anyway, and those of the outermost floors stand beyond it.
    const Vector3 to = Object().FromWorld().Point(isWall ? worldPosition : place->ClampPoint(worldPosition, {margin, margin}));
    WallLocation wall;
    Cell cell = LocalPosition2Cell(to);
    const bool hasRoom = isWall ? TryGetFreeWall(to, wall, false) : isFloor ? IsFloorFree(cell) : TryGetFreeFurniture(cell, cell, asset, false);
    if (!hasRoom)
        return whyNotThere;
    // The ruin at the old place is shown before the piece moves and the one at the new place
    // hidden afterwards, because both calls go by where the piece stands at that moment.
    ShowRuinBehind(*_currentSelection, true);
    piece.SetLocalPose(isWall ? WallLocation2Position(wall) : Cell2LocalPosition(cell), isWall ? GetWallRotation(wall) : piece.LocalRotation());
    ShowRuinBehind(*_currentSelection, false);
    // The mode is asked first, since IsTooMuch needs the last blueprint, which may be null when a
    // piece of the house is moved.
    _currentSelection->SetIsBlocked((_mode == EditMode::Create && IsTooMuch()) || HasBlockerSelected(true));
    return whyNotThere;
}
// Turns a wall by a half, and anything else by a quarter.
void BuildingManager::RotateCurrentPrefab()
{
    if (!_currentSelection)
        return;
    _currentSelection.Object().SetLocalRotation(_currentSelection.Object().LocalRotation() * Rotation(0, IsWall(_currentSelection->Asset->Type()) ? 180 : 90, 0));
    // No placing follows in this mode, so the turn is saved at once. In the other modes it is
    // saved when the piece is placed.
    if (_mode == EditMode::Upgrade)
        UpdateBrick(*_currentSelection);                 // a bench at work can't be moved, but it can be turned
}

// ---------------------------------------------------------------- the selection is placed or given up

// While it is selected, a new piece isn't saved. It goes back to the pool, and a saved one takes its place.
bool BuildingManager::PlaceCurrentPrefab(bool addNext, bool isNew)
{
    // A reference of its own, since Select(nullptr) below clears the member while the piece is
    // still needed.
    Ref<BrickBase> brick = _currentSelection;
    if (!brick)
        return false;
    const bool isMoved = brick->DbID() != -1;
    // Works on the selection, so it has to run before that is cleared.
    ReleaseCorpsOnSelected();
    Select(nullptr);
    if (!isMoved)
    {
        const BuildingAsset& asset = *brick->Asset;
        // Asset and pose are read before Release, after which the piece belongs to the pool again.
        // The asset is part of the game's data and outlives the piece.
        const Pose pose = PoseOf(*brick);
        brick->Release();
        brick = Make(asset, pose);
    }
    Place(*brick);
    // Only a moved piece needs its pose written here; a new one was saved with its pose by Make.
    if (isMoved)
        UpdateBrick(*brick);
    else if (isNew && IsWall(brick->Asset->Type()))
        CreateParticleEffect(_buildParticleId, *brick);
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::Build, {.Id = brick->Asset->ID()});
    // Follows the saving, because OnBuild batches the piece only if it has a row id, and hides the
    // grass where it now stands.
    brick->OnBuild();
    _movableCurrentSelectionStart.reset();
    return addNext && PlaceNextBrick();
}
void BuildingManager::CancelCurrentSelection()
{
    if (!_currentSelection)
        return;
    // A blocked piece must be back at its start before the branch for Move below, which places it
    // wherever it stands.
    UpdateCurrentSelection();
    ShowRuinBehind(*_currentSelection, true);
    if (_mode == EditMode::Move)
        PlaceCurrentPrefab(false, false);
    else if (_mode == EditMode::Create)
    {
        Ref<BrickBase> brick = _currentSelection;
        // Deselects before the release, so that the piece goes back to the pool without its tint.
        Select(nullptr);
        brick->Release();
    }
    // Still needed for the mode Upgrade, which neither branch handles. After the other two the
    // selection is already empty and this does nothing.
    Select(nullptr);
    // A start left behind would be applied to the next selection that is cancelled while blocked,
    // even to a new piece.
    _movableCurrentSelectionStart.reset();
}
void BuildingManager::UpdateCurrentSelection()
{
    // The selection must not be null here. A new piece has no start and so isn't put back, even
    // when it is blocked.
    if (_currentSelection->IsBlocked() && _movableCurrentSelectionStart)
        _currentSelection.Object().SetLocalPose(_movableCurrentSelectionStart->position, _movableCurrentSelectionStart->rotation);
}

}

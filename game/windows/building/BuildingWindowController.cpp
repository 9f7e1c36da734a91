/*
 * Runs the building window: touches on recipes, buttons and the world arrive here as handlers,
 * change the selection in BuildingManager, and the result is then pushed back to the view. The
 * manager holds the piece and the edit mode, while _selectedReceipt holds the recipe that goes
 * with them, so handlers call Reselect or ClearSelection afterwards to bring buttons, camera and
 * recipe list back in line. Building, upgrading and destroying also refresh the view. Show fetches
 * the manager and creates the notifier that Subscribe binds to, and Hide drops both, so the
 * handlers may run only in between.
 */
#include "game/windows/building/BuildingWindowController.h"
#include "engine/physics/Physics.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/building/Furniture.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/SrvLogger.h"
#include "game/home/HomeStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingDestroyPopupController.h"
#include "game/windows/cells/Inventory.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Build;

using core::Game;
using building::BrickBase;
using building::BuildingManager;
using building::EditMode;
using player::BuildBlueprintAsset;
using player::ItemsDatabase;

COMPONENT(BuildingWindowView, screenId, buildingControls, buildingReceipts, buildingFilters, buildingCamera, btnClose, panelHint)
WINDOW(BuildingWindowController)

// ---------------------------------------------------------------- the view

void BuildingWindowView::SelectReceipt(const BuildBlueprintAsset* blueprint, Ref<BrickBase> brick, EditMode mode)
{
    panelHint->SetActive(!brick);
    buildingCamera->Set(mode, brick);
    // A piece can be selected without having a recipe. Then the list loses its selection and the
    // camera isn't moved, though camera and buttons still get the brick.
    if (!blueprint)
        buildingReceipts->Deselect();
    else if (brick)
        buildingCamera->MoveCamera(brick.Object().Position());
    buildingControls->Set(blueprint, brick);             // after MoveCamera, as it needs the way that the camera still has to go
}
void BuildingWindowView::Refresh()
{
    buildingReceipts->Refresh();
    buildingFilters->RefreshMarks();                     // he may have reached a new level
    Inventory::Select();
}

// ---------------------------------------------------------------- open and closed

void BuildingWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    player = The<player::PlayerManager>().Controller();
    follower = Game().CameraController;
    if (player)
        player->SetEnabled(false);
    if (follower)
        follower->SetEnabled(false);
    _buildingManager = Game().GetStage<home::HomeStageManagerBase>()->Buildings();
    _buildingManager->SetEnabled(true);
    // Subscribe dereferences the notifier, so it has to exist before that call.
    _problemNotifier = std::make_unique<BuildProblemNotifier>(*_buildingManager);
    _selectedReceipt = nullptr;
    // Reset on opening and not in Hide, so GetCloseParams can still report the numbers after the
    // window was hidden.
    buildCount = wallCount = 0;
    view->buildingControls->Show(*_buildingManager);
    view->buildingFilters->Show();
    view->buildingCamera->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
    ShowReceipts(view->buildingFilters->GetDefault());
}
void BuildingWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->buildingControls->Hide();
    view->buildingReceipts->Hide();
    view->buildingFilters->Hide();
    view->buildingCamera->Hide();
    if (player)
        player->SetEnabled(true);
    if (follower)
        follower->SetEnabled(true);
    if (_buildingManager)
        _buildingManager->SetEnabled(false);
    _buildingManager = nullptr;
    _problemNotifier = nullptr;
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void BuildingWindowController::Subscribe()
{
    using Self = BuildingWindowController;
    AbstractWindowController::Subscribe();
    // The three onDisable handlers point into the notifier, which Hide destroys, so they must not
    // be called after that.
    BuildProblemNotifier& problems = *_problemNotifier;
    view->buildingControls->Subscribe({.onBuild = {this, &Self::OnBuildClick}, .onRotate = {this, &Self::OnRotateClick}, .onCancel = {this, &Self::OnCancelClick}, .onDestroy = {this, &Self::OnDestroyClick},
        .onUpgrade = {this, &Self::OnUpgradeClick}, .onDisableBuild = {&problems, &BuildProblemNotifier::OnDisableBuildClick}, .onDisableDestroy = {&problems, &BuildProblemNotifier::OnDisableDestroyClick},
        .onDisableUpgrade = {&problems, &BuildProblemNotifier::OnDisableUpgradeClick}});
    // The last handler goes straight to the filters: a touched recipe may no longer be new, so the
    // marks on the tabs have to be refreshed.
    view->buildingReceipts->Subscribe({this, &Self::OnReceiptSelect}, {this, &Self::OnCancelClick}, {view->buildingFilters.Get(), &BuildingFilters::RefreshMarks});
    view->buildingFilters->Subscribe({this, &Self::OnFilterSelect});
    view->buildingCamera->Subscribe({this, &Self::OnGroundClick}, {this, &Self::OnPieceDrag});
    view->btnClose->Subscribe({this, &Self::OnCloseClick});
}

// ---------------------------------------------------------------- the selection

std::string BuildingWindowController::SelectedName() const { return _selectedReceipt ? _selectedReceipt->GetElementName() : ""; }
// Reads piece and mode afresh from the manager, so call it after the manager has changed. The
// recipe doesn't come from the manager: set _selectedReceipt first.
void BuildingWindowController::Reselect() { view->SelectReceipt(_selectedReceipt, _buildingManager->CurrentSelection(), _buildingManager->Mode()); }
void BuildingWindowController::ClearSelection() { view->SelectReceipt(nullptr, nullptr, EditMode::None); }
void BuildingWindowController::Deselect()
{
    _selectedReceipt = nullptr;
    _buildingManager->CancelCurrentSelection();
    ClearSelection();
}

// ---------------------------------------------------------------- recipes

void BuildingWindowController::ShowReceipts(config::FilterTypes filter)
{
    std::vector<const BuildBlueprintAsset*> receipts = The<ItemsDatabase>().GetBuildBlueprintList(filter);
    std::erase_if(receipts, [](const BuildBlueprintAsset* receipt) { return !receipt->IsShow(); });
    view->buildingReceipts->BuildReceipts(std::move(receipts));
    view->buildingFilters->RefreshMarks();
}
// The selection ends in the manager first and in the view last, when BuildReceipts has already
// filled the list in which ClearSelection deselects.
void BuildingWindowController::OnFilterSelect(config::FilterTypes filter)
{
    _buildingManager->CancelCurrentSelection();
    ShowReceipts(filter);
    ClearSelection();
    Inventory::Select();
    Tell::build_tab_select(std::string(NameOf(filter)));
}
// Most pieces need a floor, so its lack is the likely reason when there is no place for them.
void BuildingWindowController::OnReceiptSelect(const BuildBlueprintAsset& receipt)
{
    // Set even when the manager finds no place: the recipe then stays selected, and Reselect shows
    // it with whatever piece the manager has.
    _selectedReceipt = &receipt;
    if (!_buildingManager->SelectBlueprint(receipt, view->buildingCamera->GetPlayerPosition()))
        ui::NotificationHelper::PushInfoUI(receipt.GetPlaceType() == config::BuildPlaceTypes::Floor ? "notify.building.build.not_suitable_place" : "notify.building.build.need_floor");
    Tell::build_item_select(SelectedName());
    Inventory::Select();
    Reselect();
}

// ---------------------------------------------------------------- buttons

void BuildingWindowController::OnBuildClick()
{
    using enum config::BuildPlaceTypes;
    // The recipe is used without a check, so this handler may run only while one is selected.
    const config::BuildPlaceTypes type = _selectedReceipt->GetPlaceType();
    // Read before PlaceCurrentPrefab, which may change the mode.
    const bool isNew = _buildingManager->Mode() == EditMode::Create;
    Tell::build_place(SelectedName(), "button");
    buildCount++;
    // Adds 1 or 0. Moves count as well: a new floor, the same floor moved, and then a new piece of
    // a type not named here give buildCount 3 and wallCount 2.
    wallCount += type == Door || type == Floor || type == Wall || type == Window;
    // Only a new piece costs material and gives experience; moving one is free.
    if (isNew)
    {
        player::PlayerManager& manager = The<player::PlayerManager>();
        player::SpendAtHand(_selectedReceipt->GetIngredients());
        manager.IssueExperience(_selectedReceipt->GetExp());
        // The level is read after the experience was issued, so a level gained with this piece is
        // already in the report.
        Tell::build_complete(SelectedName(), manager.LevelAttribute().CurrentValue());
        core::SrvLogger::PostSoundEventGlobal("Build_New");
    }
    else
        Tell::build_move(SelectedName());
    // Both arguments are true for a new piece and false for a moved one. On true the view shows
    // what the manager has selected now, on false it shows no selection.
    if (_buildingManager->PlaceCurrentPrefab(isNew, isNew))
        Reselect();
    else
        ClearSelection();
    view->Refresh();
}
void BuildingWindowController::OnRotateClick() { _buildingManager->RotateCurrentPrefab(); }
// Unlike Deselect, this leaves _selectedReceipt as it is.
void BuildingWindowController::OnCancelClick()
{
    _buildingManager->CancelCurrentSelection();
    ClearSelection();
}
void BuildingWindowController::OnCloseClick()
{
    // Comes before GoBack because it needs _buildingManager, which Hide sets to null.
    OnCancelClick();
    ui::GoBack();
}
// The player gets the experience of the former tier.
void BuildingWindowController::OnUpgradeClick()
{
    const ItemsDatabase& items = The<ItemsDatabase>();
    player::PlayerManager& manager = The<player::PlayerManager>();
    // Needs a selected piece that has both a recipe and a next tier, as neither result is checked
    // for null.
    const BuildBlueprintAsset* current = items.GetReceipt(*_buildingManager->CurrentSelection()->Asset);
    const BuildBlueprintAsset* next = items.GetBlueprintNextTier(current);
    // Checked before anything is spent, so a player whose level is too low loses no material.
    if (!next->IsReached())
        return BuildProblemNotifier::NeedLevelNotify(next->GetLevel());
    Tell::build_upgrade(current->GetElementName());
    // The price is that of the tier which the piece becomes, not of the one it has.
    player::SpendAtHand(next->GetIngredients());
    manager.IssueExperience(current->GetExp());
    _buildingManager->UpgradeSelected();
    core::SrvLogger::PostSoundEventGlobal("Build_Upgrade");
    // Moves on to the new tier before Reselect, so that the buttons and SelectedName no longer
    // refer to the former one.
    _selectedReceipt = next;
    Reselect();
    view->Refresh();
    if (_buildingManager->CanUpgradeSelected())
        Tell::build_pick(current->GetElementName());
}
void BuildingWindowController::OnDestroyClick()
{
    const player::BuildingAsset& building = *_buildingManager->CurrentSelection()->Asset;
    // A broken wall goes without a question. This path also doesn't need a recipe, while the popup
    // below dereferences _selectedReceipt.
    if (building.Type() == config::BuildPlaceTypes::BrokenWall)
        return Destroy();
    // The popup lists the material with the same ReturnFactor that Destroy passes on, so keep the
    // two calls in step. "No" only shows the unchanged selection again.
    ui::WindowsManager::Open<BuildingDestroyPopupController>(BuildingDestroyPopupController::Config{.ItemId = SelectedName(), .Picture = building.GetSprite(),
        .Ingredients = BuildingManager::GetReceiptResources(*_selectedReceipt, BuildingManager::ReturnFactor()), .OnYesClick = {this, &BuildingWindowController::Destroy}, .OnNoClick = {this, &BuildingWindowController::Reselect}}, true);
}
void BuildingWindowController::Destroy()
{
    if (_selectedReceipt)
        Tell::build_delete(SelectedName());
    // When the manager refuses, the piece stays selected; the lists are refreshed in either case.
    if (_buildingManager->DestroySelected(BuildingManager::ReturnFactor()))
    {
        core::SrvLogger::PostSoundEventGlobal("Build_Remove");
        ClearSelection();
    }
    view->Refresh();
}

// ---------------------------------------------------------------- touches in the world

void BuildingWindowController::OnGroundClick(const std::vector<RayHit>& hits)
{
    core::SrvLogger::PostSoundEventGlobal("UI_Build_Place");
    // Only the first hit counts. Its collider may belong to no brick, so OnBrickClick must cope
    // with an empty one.
    if (!hits.empty())
        return OnBrickClick(hits.front().collider.Object().GetInParents<BrickBase>(), hits.front().point);
    // A touch that hits nothing ends the selection, but furniture stays selected.
    if (dynamic_cast<building::BrickFurniture*>(_buildingManager->CurrentSelection().Get()))
        return;
    if (_buildingManager->Mode() == EditMode::Move)
        Tell::build_place(SelectedName(), "terrain");
    Deselect();
}
// Doesn't move the camera.
void BuildingWindowController::OnPieceDrag(Vector3 point)
{
    // The reason for a refused move is dropped here, so a drag shows no message, unlike a touch in
    // OnBrickClick.
    _buildingManager->MoveCurrentSelected(point);
    view->buildingControls->Set(_selectedReceipt, _buildingManager->CurrentSelection());
}
void BuildingWindowController::OnBrickClick(Ref<BrickBase> brick, Vector3 point)
{
    const EditMode mode = _buildingManager->Mode();
    // Such a stub swallows the touch, even while another piece is being placed or moved.
    if (auto* stub = dynamic_cast<building::BrickStab*>(brick.Get()); stub && !stub->IsSelectable())
        return;
    // A touch on the selected piece itself ends the selection.
    if (brick == _buildingManager->CurrentSelection() && (mode == EditMode::Upgrade || !_buildingManager->HasBlockerSelected(true)))
    {
        if (mode == EditMode::Move)
            Tell::build_place(SelectedName(), "itself");
        return Deselect();
    }
    // A touch on the selected piece also gets here while a blocker is reported: the piece then
    // moves to the touched point and stays selected. Another brick touched in these modes isn't
    // selected; it only supplies the point.
    if (mode == EditMode::Create || mode == EditMode::Move)
    {
        // Null means that the piece was moved; otherwise this is the key of the message to show.
        if (const char* whyNotThere = _buildingManager->MoveCurrentSelected(point))
            ui::NotificationHelper::PushInfoUI(whyNotThere);
        if (_selectedReceipt)
            Tell::build_move(SelectedName());
    }
    else if (brick)
    {
        // May be null for a piece without a recipe. The piece is selected all the same, and
        // SelectReceipt then clears the recipe list.
        _selectedReceipt = The<ItemsDatabase>().GetReceipt(*brick->Asset);
        _buildingManager->SetCurrentSelection(brick);
        if (_selectedReceipt)
            Tell::build_pick(SelectedName());
    }
    Reselect();
}

}

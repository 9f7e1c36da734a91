#include "game/windows/building/BuildingWindowController.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/behaviours/ElevatorInteractionBehaviour.h"
#include "game/interaction/building/Furniture.h"
#include "game/player/PlayerManager.h"
#include "game/player/bunker/BunkerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/cells/Inventory.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingDestroyPopupController.h"
#include "game/world/HomeStageManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Build;

using core::Game;
using interaction::BrickBase;
using interaction::BuildingManager;
using interaction::EditMode;
using player::BuildBlueprintAsset;
using player::ItemsDatabase;

COMPONENT(BuildingWindowView, screenId, buildingControls, buildingReceipts, buildingFilters, buildingCamera, btnClose, panelHint)
WINDOW(BuildingWindowController)

// ---------------------------------------------------------------- the view

static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }
static int FirstDoorLevel()
{
    int first = std::numeric_limits<int>::max();
    for (const auto& [id, plan] : The<ItemsDatabase>().BlueprintBuildings())
        if (plan->GetPlaceType() == config::BuildPlaceTypes::Door)
            first = std::min(first, plan->GetLevel());
    return first;
}
// What he gets for a part of the house that can't be moved, but taken down; empty for any other.
static std::string WhatRemovingGives(const Ref<BrickBase>& piece, EditMode mode)
{
    const bool isPart = piece && mode == EditMode::Upgrade && piece->Asset->BaseType() == config::ElementTypes::Building;
    const bool canGo = isPart && Game().GetStage<world::HomeStageManagerBase>()->Buildings()->CanDestroySelected();
    return canGo ? ui::SpellList(ui::SpellEach(BuildingManager::WhatComesBack(*piece, BuildingManager::ReturnFactor()))) : "";
}
// What a touch does, and how walls are meant until he has built a few; none when he knows.
static const char* HintFor(const Ref<BrickBase>& piece, bool isPlacing, bool hasMoved)
{
    constexpr int Few = 4;
    if (!piece)
        return "window.building.hint";
    if (isPlacing && BuildingManager::IsWall(piece->Asset->Type()) && !player::BunkerManager::AreNightsOver() && Game().GetStage<world::HomeStageManagerBase>()->Buildings()->CountWalls() < Few)
        return PlayerLevel() < FirstDoorLevel() ? "window.building.hint_fence" : "window.building.hint_wall";
    return isPlacing && !hasMoved ? "window.building.hint_place" : nullptr;
}
void BuildingWindowView::SelectReceipt(const BuildBlueprintAsset* blueprint, Ref<BrickBase> brick, EditMode mode, Comes how)
{
    ui::ForgetAnswer();
    buildingControls->Set(blueprint, brick, how == Comes::Next);
    const std::string back = WhatRemovingGives(brick, mode);
    const char* hint = HintFor(brick, mode == EditMode::Create || mode == EditMode::Move, hasMoved);
    panelHint->SetActive(hint || !back.empty());
    if (!back.empty())
        panelHint->GetInChildren<Label>(true)->Say("window.building.hint_remove", back);
    else if (hint)
        panelHint->GetInChildren<Label>(true)->Say(hint, FirstDoorLevel());
    buildingCamera->Set(mode, brick);
    if (!blueprint)
        buildingReceipts->Deselect();
    if (brick && how == Comes::Next)
        buildingCamera->Bring(brick.Object().Position(), buildingControls->PlaceInRow());
    else if (brick && how == Comes::Chosen)              // else the next touch would go astray
        buildingCamera->MoveCamera(brick.Object().Position(), buildingControls->upgradeReceiptPanel->ActiveSelf());
}
void BuildingWindowView::Refresh()
{
    buildingReceipts->Refresh();
    ui::Inventory::Select();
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
    _buildingManager = Game().GetStage<world::HomeStageManagerBase>()->Buildings();
    _buildingManager->SetEnabled(true);
    _problemNotifier = std::make_unique<BuildProblemNotifier>(*_buildingManager);
    _selectedReceipt = nullptr;
    buildCount = wallCount = 0;
    view->buildingControls->Show(*_buildingManager);
    view->buildingFilters->Show();
    view->buildingCamera->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
    ShowReceipts(view->buildingFilters->GetDefault());
}
// Whoever has built himself in, and can go neither to the lift nor away, stands before the lift again.
static void LetOut(actors::PlayerController& player)
{
    constexpr float Near = 5;                            // metres from the edge, where a way ends
    const Vector3 here = player.Object().Position(), away = Game().Enviropment->GetNearestExitPoint(here);
    const Ref<interaction::ElevatorInteractionBehaviour> lift = Find<interaction::ElevatorInteractionBehaviour>();
    if (!lift)
        return;
    const Vector3 front = lift->PlayerFollowTransform()->Position();
    const NavigationPath out = FindPath(here, away);
    const bool canLeave = !out.corners.empty() && Distance(out.corners.back(), {away.x, out.corners.back().y, away.z}) < Near;
    if (!canLeave && FindPath(here, front).status != PathStatus::Complete)
        player.Warp(front, player.Object().Forward());
}
void BuildingWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->buildingControls->Hide();
    view->buildingReceipts->Hide();
    view->buildingFilters->Hide();
    view->buildingCamera->Hide();
    if (player)
    {
        player->SetEnabled(true);
        LetOut(*player);
    }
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
    BuildProblemNotifier& problems = *_problemNotifier;
    view->buildingControls->Subscribe({.onBuild = {this, &Self::OnBuildClick}, .onRotate = {this, &Self::OnRotateClick}, .onCancel = {this, &Self::OnCancelClick}, .onDestroy = {this, &Self::OnDestroyClick},
        .onUpgrade = {this, &Self::OnUpgradeClick}, .onDisableBuild = {&problems, &BuildProblemNotifier::OnDisableBuildClick}, .onDisableDestroy = {&problems, &BuildProblemNotifier::OnDisableDestroyClick},
        .onDisableUpgrade = {&problems, &BuildProblemNotifier::OnDisableUpgradeClick}});
    view->buildingReceipts->Subscribe({this, &Self::OnReceiptSelect}, {this, &Self::OnCancelClick}, {view->buildingFilters.Get(), &BuildingFilters::RefreshMarks});
    view->buildingFilters->Subscribe({this, &Self::OnFilterSelect});
    view->buildingCamera->Subscribe({this, &Self::OnGroundClick});
    view->btnClose->Subscribe({this, &Self::OnCloseClick});
}

// ---------------------------------------------------------------- what is at hand

std::string BuildingWindowController::SelectedName() const { return _selectedReceipt ? _selectedReceipt->GetElementName() : ""; }
void BuildingWindowController::Reselect()
{
    view->SelectReceipt(_selectedReceipt, _buildingManager->CurrentSelection(), _buildingManager->Mode());
}
void BuildingWindowController::ClearSelection()
{
    view->SelectReceipt(nullptr, nullptr, EditMode::None);
}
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
void BuildingWindowController::OnFilterSelect(config::FilterTypes filter)
{
    _buildingManager->CancelCurrentSelection();
    ShowReceipts(filter);
    ClearSelection();
    ui::Inventory::Select();
    Tell::build_tab_select(std::string(NameOf(filter)));
}
// What such a piece stands on.
static const char* WhyNotThere(const player::BuildingAsset& piece, const Ref<BrickBase>& touched = nullptr)
{
    using enum config::BuildPlaceTypes;
    auto* machine = dynamic_cast<const config::BaseConstructionModel*>(piece.GetModel());
    const bool isOutdoor = machine && machine->IsPlaceOnFloor();
    if (BuildingManager::IsWall(piece.Type()))
        return "notify.building.build.at_floor";
    if (isOutdoor && touched && touched->Asset && touched->Asset->Type() == Floor)
        return "notify.building.build.bare_ground";
    return isOutdoor || piece.Type() == Floor ? "notify.building.build.no_room" : "notify.building.build.need_floor";
}
void BuildingWindowController::OnReceiptSelect(const BuildBlueprintAsset& receipt)
{
    _selectedReceipt = &receipt;
    const BuildingCamera& camera = *view->buildingCamera;
    if (!_buildingManager->SelectBlueprint(receipt, receipt.GetPlaceType() == config::BuildPlaceTypes::Floor ? camera.WhereHeLooks() : camera.GetPlayerPosition()))
        ui::NotificationHelper::PushInfoUI(WhyNotThere(receipt.GetBuilding()));
    Tell::build_item_select(SelectedName());
    ui::Inventory::Select();
    Reselect();
}

// ---------------------------------------------------------------- buttons

// Another one of the same kind: else one goes on looking at what one has built.
bool BuildingWindowController::IsWorthOffering(Vector3 built) const
{
    const Ref<BrickBase>& next = _buildingManager->CurrentSelection();
    constexpr float Beside = 8, BesideOwn = 5;           // metres
    const Vector3 there = next.Object().Position();
    const bool isWall = BuildingManager::IsWall(next->Asset->Type()), isOwn = isWall && _buildingManager->KeepsNobodyOut(built);
    if (isWall && !isOwn && _buildingManager->KeepsNobodyOut(there))
        return false;                                    // the outside is done: what he wants within is his own
    const float reach = isOwn ? BesideOwn : Beside;      // he isn't led away from there: else he wouldn't see what he has built
    return !next->IsBlocked() && !_buildingManager->HasBlockerSelected(true) && Distance(there, built) < reach;
}
// As if he had chosen it in the list, where he reads what it takes.
void BuildingWindowController::ChooseRebuilt()
{
    const Ref<BrickBase> ruin = _buildingManager->CurrentSelection();
    const BuildBlueprintAsset* whole = The<ItemsDatabase>().GetBlueprintRebuilt(*ruin->Asset);
    if (!whole)
        return;
    view->buildingFilters->SelectFilter(whole->GetFilterType());
    _buildingManager->SetCurrentSelection(ruin);
    view->buildingReceipts->Choose(whole->GetId());
}
void BuildingWindowController::OnBuildClick()
{
    using enum config::BuildPlaceTypes;
    if (_buildingManager->Mode() == EditMode::Upgrade)
        return ChooseRebuilt();
    const config::BuildPlaceTypes type = _selectedReceipt->GetPlaceType();
    const bool isNew = _buildingManager->Mode() == EditMode::Create;
    Tell::build_place(SelectedName(), "button");
    buildCount++;
    wallCount += type == Door || type == Floor || type == Wall || type == Window;
    _buildingManager->ReleaseCorpsOnSelected();
    if (isNew)
    {
        player::PlayerManager& manager = The<player::PlayerManager>();
        player::SpendAtHand(_selectedReceipt->GetIngredients());
        manager.IssueExperience(_selectedReceipt->GetExp());
        Tell::build_complete(SelectedName(), manager.LevelAttribute().CurrentValue());
        core::SrvLogger::PostSoundEventGlobal("Build_New");
    }
    else
        Tell::build_move(SelectedName());
    const Vector3 built = _buildingManager->CurrentSelection().Object().Position();
    const bool goesOn = isNew && type != Furniture && type != Door; // of what one uses, one is enough
    if (_buildingManager->PlaceCurrentPrefab(goesOn, isNew) && IsWorthOffering(built))
        view->SelectReceipt(_selectedReceipt, _buildingManager->CurrentSelection(), _buildingManager->Mode(), BuildingWindowView::Comes::Next);
    else
    {
        OnCancelClick();
        if (isNew && BuildingManager::IsWall(type) && _buildingManager->IsRingShortOfFloor() && !player::BunkerManager::AreNightsOver())
            ui::NotificationHelper::PushInfoUI("notify.building.build.ring_floor");
    }
    view->Refresh();
}
void BuildingWindowController::OnRotateClick() { _buildingManager->RotateCurrentPrefab(); }
void BuildingWindowController::OnCancelClick()
{
    _buildingManager->CancelCurrentSelection();
    ClearSelection();
}
void BuildingWindowController::OnCloseClick()
{
    OnCancelClick();
    ui::GoBack();
}
// What one learns is that of the piece that goes.
void BuildingWindowController::OnUpgradeClick()
{
    const ItemsDatabase& items = The<ItemsDatabase>();
    player::PlayerManager& manager = The<player::PlayerManager>();
    const BuildBlueprintAsset* current = items.GetReceipt(*_buildingManager->CurrentSelection()->Asset);
    const BuildBlueprintAsset* next = items.GetBlueprintNextTier(current);
    if (manager.LevelAttribute().CurrentValue() < next->GetLevel())
        return BuildProblemNotifier::NeedLevelNotify(next->GetLevel());
    Tell::build_upgrade(current->GetElementName());
    player::SpendAtHand(next->GetIngredients());
    manager.IssueExperience(current->GetExp());
    _buildingManager->UpgradeSelected();
    core::SrvLogger::PostSoundEventGlobal("Build_Upgrade");
    _selectedReceipt = next;
    Reselect();
    view->Refresh();
    if (_buildingManager->CanUpgradeSelected())
        Tell::build_pick(current->GetElementName());
}
void BuildingWindowController::OnDestroyClick()
{
    const player::BuildingAsset& building = *_buildingManager->CurrentSelection()->Asset;
    if (building.Type() == config::BuildPlaceTypes::BrokenWall)
        return Destroy();
    ui::WindowsManager::Open<BuildingDestroyPopupController>(BuildingDestroyPopupController::Config{.ItemId = SelectedName(), .Picture = building.GetSprite(),
        .Ingredients = BuildingManager::GetReceiptResources(*_selectedReceipt, BuildingManager::ReturnFactor()), .OnYesClick = {this, &BuildingWindowController::Destroy}, .OnNoClick = {this, &BuildingWindowController::Reselect}}, true);
}
void BuildingWindowController::Destroy()
{
    if (_selectedReceipt)
        Tell::build_delete(SelectedName());
    if (_buildingManager->DestroySelected(BuildingManager::ReturnFactor()))
    {
        core::SrvLogger::PostSoundEventGlobal("Build_Remove");
        ClearSelection();
    }
    view->Refresh();
}

// ---------------------------------------------------------------- the world

// He wants the new one where that stands, which can become one.
static bool IsToReplace(const Ref<BrickBase>& old, const BrickBase& piece)
{
    return old && old->Asset && old->Asset->Type() == piece.Asset->Type() && BuildingManager::IsWall(piece.Asset->Type()) && old->Asset->Tier() < piece.Asset->Tier();
}
static bool IsRuin(const Ref<BrickBase>& piece) { return piece && piece->Asset && piece->Asset->Type() == config::BuildPlaceTypes::BrokenWall; }
// Over the yard trees give way to the look: the ground or the piece behind them is meant. For a new wall it is the edge of a floor, whatever stands before it.
static const RayHit& Meant(const std::vector<RayHit>& hits, const Ref<BrickBase>& atHand)
{
    const bool isWall = atHand && atHand->Asset && BuildingManager::IsWall(atHand->Asset->Type());
    auto isMeant = [&](const RayHit& hit) {
        const Ref<BrickBase> piece = hit.collider.Object().GetInParents<BrickBase>();
        const bool isFloor = piece && piece->Asset && piece->Asset->Type() == config::BuildPlaceTypes::Floor;
        return hit.collider.Object().Tag() == "Terrain" || (isWall ? isFloor || IsRuin(piece) || piece == atHand || IsToReplace(piece, *atHand) : bool(piece));
    };
    const auto meant = std::ranges::find_if(hits, isMeant);
    return meant != hits.end() ? *meant : hits.front();
}
void BuildingWindowController::OnGroundClick(const std::vector<RayHit>& hits)
{
    core::SrvLogger::PostSoundEventGlobal("UI_Build_Place");
    if (!hits.empty())
    {
        const RayHit& meant = Meant(hits, _buildingManager->Mode() == EditMode::Create ? _buildingManager->CurrentSelection() : nullptr);
        return OnBrickClick(meant.collider.Object().GetInParents<BrickBase>(), meant.point);
    }
    if (auto* furniture = dynamic_cast<interaction::BrickFurniture*>(_buildingManager->CurrentSelection().Get()))
        return Refuse(WhyNotThere(*furniture->Asset));
    if (_buildingManager->Mode() == EditMode::Move)
        Tell::build_place(SelectedName(), "terrain");
    Deselect();
}
// Why it can't stand where the finger went down: it has gone elsewhere, or not at all. Else none.
static const char* WhyElsewhere(const BuildingManager& house, Vector3 touched, const Ref<BrickBase>& old)
{
    const Ref<BrickBase>& piece = house.CurrentSelection();
    constexpr float Beside = 2.6f, Inside = 1.2f;        // metres: a cell is as wide, and half as wide
    if (!piece || !piece->Asset)
        return nullptr;
    const bool isWall = BuildingManager::IsWall(piece->Asset->Type());
    if (isWall && house.IsKeptFreeOfWalls(touched))
        return "notify.building.build.no_wall_at_lift";
    const Vector3 at = piece.Object().Position();
    const float aside = std::max(std::abs(at.x - touched.x), std::abs(at.z - touched.z));
    const bool isThere = aside < (old && isWall ? Beside : Inside); // a floor's nearer edges may be taken
    return isThere ? nullptr : house.IsKeptFree(touched) ? "notify.building.build.kept_free" : WhyNotThere(*piece->Asset, old);
}
// The buttons are about another place than the one that was touched: he sees it, and reads why.
void BuildingWindowController::Refuse(const char* reason)
{
    Reselect();
    view->buildingControls->ExplainElsewhere(reason);
}
void BuildingWindowController::OnBrickClick(Ref<BrickBase> brick, Vector3 point)
{
    const EditMode mode = _buildingManager->Mode();
    if (auto* stub = dynamic_cast<interaction::BrickStab*>(brick.Get()); stub && !stub->IsSelectable())
        return;
    // The piece at hand itself.
    if (brick == _buildingManager->CurrentSelection() && (mode == EditMode::Upgrade || !_buildingManager->HasBlockerSelected(true)))
    {
        if (mode == EditMode::Move)
            Tell::build_place(SelectedName(), "itself");
        return Deselect();
    }
    const bool isUpgrade = mode == EditMode::Create && IsToReplace(brick, *_buildingManager->CurrentSelection());
    if (isUpgrade)
        view->buildingReceipts->Deselect();
    else if (mode == EditMode::Create || mode == EditMode::Move)
    {
        const Vector3 to = IsRuin(brick) ? brick.Object().Position() : point;
        const Ref<BrickBase> piece = _buildingManager->CurrentSelection();
        const Vector3 before = piece.Object().Position();
        _buildingManager->MoveCurrentSelected(to);
        view->hasMoved = true;
        if (_selectedReceipt)
            Tell::build_move(SelectedName());
        if (const char* reason = WhyElsewhere(*_buildingManager, to, brick))
            return Refuse(reason);
        view->SelectReceipt(_selectedReceipt, piece, mode, BuildingWindowView::Comes::Touched);
        if (Distance(piece.Object().Position(), before) < 0.01f)
            view->buildingControls->ExplainButton();
        return;
    }
    if (brick)
    {
        _selectedReceipt = The<ItemsDatabase>().GetReceipt(*brick->Asset);
        _buildingManager->SetCurrentSelection(brick);
        if (_selectedReceipt)
            Tell::build_pick(SelectedName());
    }
    Reselect();
}

}

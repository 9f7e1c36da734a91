#include "game/windows/building/BuildingControls.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/ui/UIManager.h"
#include "game/windows/building/BuildProblemNotifier.h"

namespace windows {

using building::BrickBase;
using building::EditMode;
using player::BuildBlueprintAsset;

COMPONENT(BuildingControls, labelSelected, labelBuild, labelReason, panelReason, btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade, upgradeReceiptPanel, componentsList)

void BuildingControls::Show(building::BuildingManager& buildingManager)
{
    _buildingManager = buildingManager;
    Set(nullptr, nullptr);
}
void BuildingControls::Hide()
{
    Set(nullptr, nullptr);
    _buildingManager = nullptr;
}
void BuildingControls::Subscribe(const Clicks& all)
{
    clicks = all;
    btnBuild->Subscribe(all.onBuild, {this, &BuildingControls::OnDisableBuildClick});
    btnRotate->Subscribe(all.onRotate);
    btnCancel->Subscribe(all.onCancel);
    btnDestroy->Subscribe(all.onDestroy, {this, &BuildingControls::OnDestroyDisableClick});
    btnUpgrade->Subscribe(all.onUpgrade, {this, &BuildingControls::OnDisableUpgradeClick});
}
void BuildingControls::UnsubscribeAll()
{
    for (const Ref<ui::SimpleButton>& button : {btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade})
        button->UnsubscribeAll();
    clicks = {};
}

// Moving costs nothing.
bool BuildingControls::CanBuild() const
{
    if (!_blueprint || _buildingManager->HasBlockerSelected(true))
        return false;
    return _buildingManager->Mode() == EditMode::Move
        || (_brick && !_brick->IsBlocked() && _blueprint->IsReached() && _buildingManager->ContainsResources(*_blueprint) && !_buildingManager->IsMachineLimit(*_blueprint));
}
void BuildingControls::Set(const BuildBlueprintAsset* blueprint, Ref<BrickBase> brick)
{
    _blueprint = blueprint;
    _brick = brick;
    const EditMode mode = _buildingManager ? _buildingManager->Mode() : EditMode::None;
    const bool isShown = mode != EditMode::None && brick;
    Object().SetActive(isShown);
    if (!isShown)
        return;
    const bool isNew = mode == EditMode::Create;
    labelSelected->Say(brick->Asset->GetNameKey());
    labelBuild->Say(isNew ? "window.building.build" : "window.building.place");
    btnBuild->SetActive(isNew || mode == EditMode::Move);
    btnBuild->SetInteractable(CanBuild());
    btnRotate->SetActive(brick->Asset->BaseType() != config::ElementTypes::Building);
    btnCancel->SetActive(isNew);
    btnDestroy->SetActive(!isNew);
    btnDestroy->SetInteractable(_buildingManager->CanDestroySelected());
    panelReason->SetActive(false);
    DrawUpgrade();
    if (brick->Asset->Type() == config::BuildPlaceTypes::BrokenWall)
        Explain("window.building.ruin");
    else if (btnBuild.Object().IsActive() && !CanBuild())
        ExplainPlace();
    UpdatePosition();
}

// ---- why not
void BuildingControls::Explain(const char* key, int level)
{
    panelReason->SetActive(true);
    labelReason->Say(key, level);
}
void BuildingControls::ExplainPlace()
{
    if (!_blueprint)
        return;
    const BuildProblemTypes problem = BuildProblemNotifier::WhyNotBuild(*_buildingManager, *_blueprint);
    if (problem != BuildProblemTypes::OtherProblem)
        Explain(BuildProblemNotifier::KeyOf(problem));
    else if (_buildingManager->HasBlockerSelected(true))
        Explain("window.building.too_far");
    else if (!_blueprint->IsReached())
        Explain("notify.ui.upgrade.level", _blueprint->GetLevel());
    else
        Explain("notify.building.build.need_floor");
}
void BuildingControls::DrawUpgrade()
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const bool isNew = _buildingManager->Mode() == EditMode::Create;
    const BuildBlueprintAsset* next = isNew ? nullptr : items.GetBlueprintNextTier(items.GetReceipt(*_brick->Asset));
    btnUpgrade->SetActive(next);
    upgradeReceiptPanel->SetActive(next);
    if (!next)
        return;
    const bool canUpgrade = next->IsReached() && _buildingManager->CanUpgradeSelected() && _buildingManager->ContainsResources(*next);
    btnUpgrade->SetInteractable(canUpgrade);
    if (!next->IsReached())
        Explain("window.building.upgrade_level", next->GetLevel());
    else if (!canUpgrade)
        Explain(BuildProblemNotifier::KeyOf(BuildProblemNotifier::WhyNotUpgrade(*_buildingManager, *next)));
    const std::vector<player::Ingredient> parts = next->GetIngredients();
    for (size_t i = 0; i < componentsList.size(); i++)
        if (i < parts.size())
            componentsList[i]->Set(parts[i], 1);
        else
            componentsList[i]->Hide();
}

// Over the piece, but never over the list, nor beyond the edges.
void BuildingControls::UpdatePosition()
{
    constexpr float overHead = 1.5f, list = 432, edge = 16;  // metres, then units of the canvas
    if (!_brick)
        return;
    const Vector2 screen = ui::UIManager::ScreenSize(), at = ui::UIManager::WorldToCanvasPoint(_brick.Object().Position() + Vector3{0, overHead, 0});
    Rect& rect = *Part<Rect>(Object());
    const Vector2 size{rect.Box().width, rect.Box().height};
    const Sides& pad = rect.Above()->Where().pad;            // more of it where a notch is
    const float left = list + pad.left, right = screen.x - edge - pad.right - size.x, top = edge + pad.top, bottom = screen.y - edge - pad.bottom - size.y;
    rect.SetShift(Vector2{std::clamp(at.x - size.x / 2, left, std::max(left, right)), std::clamp(at.y - size.y, top, std::max(top, bottom))} - Vector2{pad.left, pad.top});
}

}

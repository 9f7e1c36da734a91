#include "game/windows/building/BuildingControls.h"
#include "engine/picture/Camera.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/kinds/Missing.h"
#include "game/ui/UIManager.h"
#include "game/windows/building/BuildProblemNotifier.h"

namespace windows {

using interaction::BrickBase;
using interaction::EditMode;
using player::BuildBlueprintAsset;

COMPONENT(BuildingControls, labelSelected, labelBuild, labelReason, panelReason, btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade, upgradeReceiptPanel, componentsList)

void BuildingControls::Show(interaction::BuildingManager& buildingManager)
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

static bool IsReached(const BuildBlueprintAsset& blueprint) { return The<player::PlayerManager>().LevelAttribute().CurrentValue() >= blueprint.GetLevel(); }
// Moving costs nothing.
bool BuildingControls::CanBuild() const
{
    if (!_blueprint || _buildingManager->HasBlockerSelected(true))
        return false;
    return _buildingManager->Mode() == EditMode::Move
        || (_brick && !_brick->IsBlocked() && IsReached(*_blueprint) && _buildingManager->ContainsResources(*_blueprint) && !_buildingManager->IsMachineLimit(*_blueprint));
}
// The signs that float over things would lie among the buttons.
static void ShowSigns(bool areShown)
{
    if (Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>())
        Part<Rect>(interface->World())->SetOpacity(areShown ? 1 : 0);
}
void BuildingControls::Set(const BuildBlueprintAsset* blueprint, Ref<BrickBase> brick)
{
    _blueprint = blueprint;
    _brick = brick;
    const EditMode mode = _buildingManager ? _buildingManager->Mode() : EditMode::None;
    const bool isShown = mode != EditMode::None && brick;
    Object().SetActive(isShown);
    ShowSigns(!isShown);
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
    else if (isNew)
        WarnOfLift(*blueprint);
    UpdatePosition();
}

// ---- why not
void BuildingControls::Explain(const char* key, const std::string& detail, const std::string& more)
{
    panelReason->SetActive(true);
    labelReason->Say(key, detail, more);
}
void BuildingControls::WarnOfLift(const BuildBlueprintAsset& plan)
{
    if (const std::optional<quests::LiftsLack> lack = quests::LackAfter(plan.GetIngredients()))
        Explain("window.craft.lift_wants", lack->Wanted, lack->Kept);
}
void BuildingControls::ExplainPlace()
{
    if (!_blueprint)
        return;
    const BuildProblemTypes problem = BuildProblemNotifier::WhyNotBuild(*_buildingManager, *_blueprint);
    if (problem != BuildProblemTypes::OtherProblem)
        Explain(BuildProblemNotifier::KeyOf(problem), BuildProblemNotifier::SpellMissing(*_blueprint));
    else if (_buildingManager->HasBlockerSelected(true))
        Explain("window.building.too_far");
    else if (!IsReached(*_blueprint))
        Explain("notify.ui.upgrade.level", ToText(_blueprint->GetLevel()));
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
    const bool canUpgrade = IsReached(*next) && _buildingManager->CanUpgradeSelected() && _buildingManager->ContainsResources(*next);
    btnUpgrade->SetInteractable(canUpgrade);
    if (!IsReached(*next))
        Explain("window.building.upgrade_level", ToText(next->GetLevel()));
    else if (!canUpgrade)
        Explain(BuildProblemNotifier::KeyOf(BuildProblemNotifier::WhyNotUpgrade(*_buildingManager, *next)), BuildProblemNotifier::SpellMissing(*next));
    else
        WarnOfLift(*next);
    const std::vector<player::Ingredient> parts = next->GetIngredients();
    for (size_t i = 0; i < componentsList.size(); i++)
        if (i < parts.size())
            componentsList[i]->Set(parts[i], 1);
        else
            componentsList[i]->Hide();
}

// Over the piece, but never over the list, nor beyond the edges. What an upgrade takes is shown below.
// Sideways they keep to the middle as long as the piece is beneath them: no button comes where another one was a moment ago.
void BuildingControls::UpdatePosition()
{
    constexpr float overHead = 1.5f, half = 1.25f, list = 432, edge = 16, below = 136; // metres: half of what a wall is long; then units of the canvas
    const Ref<Camera> camera = Camera::Main();
    if (!_brick || !camera)
        return;
    const Vector3 view = camera.Object().Forward(), farEnd = Normalized(Vector3{view.x, 0, view.z}) * half;
    const Vector2 screen = ui::UIManager::ScreenSize(), at = ui::UIManager::WorldToCanvasPoint(_brick.Object().Position() + farEnd + Vector3{0, overHead, 0});
    Rect& rect = *Part<Rect>(Object());
    const Vector2 size{rect.Box().width, rect.Box().height};
    const Sides& pad = rect.Above()->Where().pad;            // more of it where a notch is
    const float middle = (list + pad.left + screen.x - pad.right) / 2, x = std::clamp(middle, at.x - size.x / 2, at.x + size.x / 2);
    const float left = list + pad.left, right = screen.x - edge - pad.right - size.x, top = edge + pad.top, bottom = screen.y - below - pad.bottom - size.y;
    rect.SetShift(Vector2{std::clamp(x - size.x / 2, left, std::max(left, right)), std::clamp(at.y - size.y, top, std::max(top, bottom))} - Vector2{pad.left, pad.top});
}

}

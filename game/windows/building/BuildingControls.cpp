/*
 * Shows the buttons that fit the selected piece and the current edit mode, and keeps them beside
 * the piece on the screen. Set is the centre: it stores recipe and piece, hides everything if
 * there is no mode or piece, and otherwise refreshes labels, buttons, the upgrade panel and the
 * position. What is allowed is read from the building manager at that moment, so Set has to be
 * called again when mode, material or place change. The position is the one thing that Update
 * follows by itself.
 */
#include "game/windows/building/BuildingControls.h"
#include "game/windows/building/BuildingCamera.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/ui/UIManager.h"
#include "game/windows/building/BuildProblemNotifier.h"

namespace windows {

using building::BrickBase;
using building::EditMode;
using player::BuildBlueprintAsset;

COMPONENT(BuildingControls, labelSelected, labelBuild, labelUpgrade, btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade, upgradeReceiptPanel, componentsList, buildingCamera)

void BuildingControls::Show(building::BuildingManager& buildingManager)
{
    _buildingManager = buildingManager;
    // The manager is stored but nothing is selected yet, so this switches the controls off.
    Set(nullptr, nullptr);
}
void BuildingControls::Hide()
{
    Set(nullptr, nullptr);
    _buildingManager = nullptr;
}
void BuildingControls::Subscribe(const Clicks& all)
{
    // The copy is needed because the handlers for disabled buttons look up their callback here
    // when they are touched.
    clicks = all;
    // Touches on a disabled button go through this class first, which adds the stored recipe or
    // piece that the outer handler expects.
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

// Moving a piece needs no material.
bool BuildingControls::CanBuild() const
{
    // A recipe and a free place are required in both modes, Move included.
    if (!_blueprint || _buildingManager->HasBlockerSelected(true))
        return false;
    return _buildingManager->Mode() == EditMode::Move
        || (_brick && !_brick->IsBlocked() && _blueprint->IsReached() && _buildingManager->ContainsResources(*_blueprint) && !_buildingManager->IsMachineLimit(*_blueprint));
}
void BuildingControls::Set(const BuildBlueprintAsset* blueprint, Ref<BrickBase> brick)
{
    _blueprint = blueprint;
    _brick = brick;
    // Without a manager the mode counts as None, which makes the early return below protect the
    // later uses of _buildingManager.
    const EditMode mode = _buildingManager ? _buildingManager->Mode() : EditMode::None;
    const bool isShown = mode != EditMode::None && brick;
    Object().SetActive(isShown);
    if (!isShown)
        return;
    const bool isNew = mode == EditMode::Create;
    // The reason replaces the name while the piece is blocked. WhyNotHere gives an empty key for
    // an unknown reason, and then the name is shown after all.
    const std::string whyNot = brick->IsBlocked() && blueprint ? BuildProblemNotifier(*_buildingManager).WhyNotHere(*blueprint) : "";
    labelSelected->Say(whyNot.empty() ? brick->Asset->GetNameKey() : whyNot);
    labelBuild->Say(isNew ? "window.building.build" : "window.building.place");
    btnBuild->SetActive(isNew || mode == EditMode::Move);
    btnBuild->SetInteractable(CanBuild());
    btnRotate->SetActive(brick->Asset->BaseType() != config::ElementTypes::Building);
    btnCancel->SetActive(isNew);
    btnDestroy->SetActive(!isNew);
    btnDestroy->SetInteractable(_buildingManager->CanDestroySelected());
    labelUpgrade->Say(brick->Asset->Type() == config::BuildPlaceTypes::BrokenWall ? "window.building.rebuild" : "window.building.upgrade");
    DrawUpgrade();
    // Done here as well as in Update, so that freshly shown controls don't appear at the place of
    // the previous piece.
    UpdatePosition();
}

void BuildingControls::DrawUpgrade()
{
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    const bool isNew = _buildingManager->Mode() == EditMode::Create;
    // A piece that is still being placed has no upgrade, so next stays null and both the button
    // and its panel disappear.
    const BuildBlueprintAsset* next = isNew ? nullptr : items.GetBlueprintNextTier(items.GetReceipt(*_brick->Asset));
    btnUpgrade->SetActive(next);
    upgradeReceiptPanel->SetActive(next);
    if (!next)
        return;
    btnUpgrade->SetInteractable(next->IsReached() && _buildingManager->CanUpgradeSelected() && _buildingManager->ContainsResources(*next));
    const std::vector<player::Ingredient> parts = next->GetIngredients();
    // Slots without an ingredient are hidden, as they may still show one from the previous piece.
    // Ingredients beyond the number of slots are not shown.
    for (size_t i = 0; i < componentsList.size(); i++)
        if (i < parts.size())
            componentsList[i]->Set(parts[i], 1);
        else
            componentsList[i]->Hide();
}

// Places the controls above the selected piece, or below it when there is no room above. They never cover the piece, the recipes, messages or the close button, and
// stay on the screen. While the camera moves, they wait where it will show the piece, so that one can place a row of pieces with quick taps.
void BuildingControls::UpdatePosition()
{
    constexpr float overHead = 5, beside = 1.5f;             // metres
    constexpr float list = 432, message = 64, close = 96, edge = 16; // canvas units
    if (!_brick)
        return;
    // When the view still has to move by 3 in x, a piece at x 10 will appear where x 7 appears
    // now, hence the subtraction.
    auto seen = [this](Vector3 from) { return ui::UIManager::WorldToCanvasPoint(_brick.Object().Position() - buildingCamera->WayLeft() + from); };
    const Vector2 screen = ui::UIManager::ScreenSize(), at = seen({0, overHead, 0});
    Rect& rect = *Part<Rect>(Object());
    const Vector2 size{rect.Box().width, rect.Box().height};
    const Sides& pad = rect.Above()->Where().pad;            // it is larger where there is a notch
    // These are limits for the upper left corner, so the size is taken off at the right and the
    // bottom. On a canvas 1280 wide, without pads and with controls 300 wide, right is 1280 - 16 -
    // 96 - 300 = 868.
    const float left = list + pad.left, right = screen.x - edge - close - pad.right - size.x, top = edge + message + pad.top, bottom = screen.y - edge - pad.bottom - size.y;
    // Canvas y grows downwards. With a height of 200 and at.y of 200, above is held at top, 80,
    // and the lower edge comes to 280. If the far side of the piece is seen at 260, the controls
    // would cover it, so they start below its near side instead.
    const float above = std::max(at.y - size.y, top), y = above + size.y < seen({0, 0, beside}).y ? above : seen({0, 0, -beside}).y;
    // The inner max keeps the upper limit from falling under the lower one on a small screen,
    // which std::clamp doesn't allow; left and top win then.
    rect.SetShift(Vector2{std::clamp(at.x - size.x / 2, left, std::max(left, right)), std::clamp(y, top, std::max(top, bottom))} - Vector2{pad.left, pad.top});
}

}

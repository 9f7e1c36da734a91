#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/building/BuildProblemNotifier.h"
#include "game/windows/building/BuildingCamera.h"
#include "game/windows/building/BuildingControls.h"

namespace actors { class CameraFollowController; class PlayerController; }

namespace windows {

class BuildingWindowView : public ui::AbstractWindowView
{
public:
    Ref<BuildingControls> buildingControls;
    Ref<BuildingReceipts> buildingReceipts;
    Ref<BuildingFilters> buildingFilters;
    Ref<BuildingCamera> buildingCamera;
    Ref<ui::SimpleButton> btnClose;
    Ref<SceneObject> panelHint;                                  // a help text, shown while nothing is selected

    // Shows the buttons for the selected piece, and moves the camera to it. Without a recipe nothing is selected.
    void SelectReceipt(const player::BuildBlueprintAsset* blueprint, Ref<building::BrickBase> brick, building::EditMode mode);
    // Call when the player's material or buildings have changed.
    void Refresh();
};

// The window in which the player builds at home: he selects a recipe, moves the new piece to its place, and pays for it; or he selects a piece of the house.
// The rules for that are in BuildingManager.
class BuildingWindowController : public ui::AbstractWindowController<BuildingWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    bool TakesManyFingers() const override { return true; }
    core::ParameterMap GetCloseParams() const override { return {{"builds", buildCount}, {"walls", wallCount}}; }

private:
    void OnFilterSelect(config::FilterTypes filter);
    void OnReceiptSelect(const player::BuildBlueprintAsset& receipt);
    void OnBuildClick();
    void OnRotateClick();
    void OnCancelClick();
    void OnUpgradeClick();
    void OnDestroyClick();
    void OnCloseClick();

    // ---- touches in the world
    void OnGroundClick(const std::vector<RayHit>& hits);
    void OnPieceDrag(Vector3 point);
    void OnBrickClick(Ref<building::BrickBase> brick, Vector3 point);

    void ShowReceipts(config::FilterTypes filter);
    // Shows the current selection of _buildingManager.
    void Reselect();
    void ClearSelection();
    // Ends the selection. Removes a new piece, but leaves a piece of the house.
    void Deselect();
    void Destroy();
    std::string SelectedName() const;

    Ref<building::BuildingManager> _buildingManager;
    const player::BuildBlueprintAsset* _selectedReceipt = nullptr;
    std::unique_ptr<BuildProblemNotifier> _problemNotifier;
    Ref<actors::PlayerController> player;                // disabled while the window is open, as is the next one
    Ref<actors::CameraFollowController> follower;
    int buildCount = 0, wallCount = 0;                   // since the window was opened, for analytics
};

}

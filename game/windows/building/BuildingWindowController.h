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
    Ref<SceneObject> panelHint;                                  // what one can do while nothing is chosen

    // Shows what can be done with a piece; without a recipe there is none.
    void SelectReceipt(const player::BuildBlueprintAsset* blueprint, Ref<building::BrickBase> brick, building::EditMode mode);
    // What there is has changed.
    void Refresh();
};

// Where the player builds at home: chooses a recipe, moves the piece about, and pays for it; or picks one that stands there already.
// The house's own rules are BuildingManager's.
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

    // ---- the world was touched
    void OnGroundClick(const std::vector<RayHit>& hits);
    void OnPieceDrag(Vector3 point);
    void OnBrickClick(Ref<building::BrickBase> brick, Vector3 point);

    void ShowReceipts(config::FilterTypes filter);
    // What the manager has at hand now.
    void Reselect();
    void ClearSelection();
    // It stays where it is.
    void Deselect();
    void Destroy();
    std::string SelectedName() const;

    Ref<building::BuildingManager> _buildingManager;
    const player::BuildBlueprintAsset* _selectedReceipt = nullptr;
    std::unique_ptr<BuildProblemNotifier> _problemNotifier;
    Ref<actors::PlayerController> player;                // both rest meanwhile
    Ref<actors::CameraFollowController> follower;
    int buildCount = 0, wallCount = 0;                   // since it was opened
};

}

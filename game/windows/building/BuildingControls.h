#pragma once
#include "game/building/BuildingManager.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/building/BuildingReceipts.h"

namespace windows {

class BuildingCamera;

// The buttons for the selected piece, which float above it.
class BuildingControls : public View, public ui::IUnsubscribe
{
public:
    struct Clicks
    {
        Handler<> onBuild, onRotate, onCancel, onDestroy, onUpgrade;
        // for buttons that are disabled
        Handler<const player::BuildBlueprintAsset&> onDisableBuild;
        Handler<building::BrickBase&> onDisableDestroy, onDisableUpgrade;
    };
    // Hides the controls until Set is called with a selected piece.
    void Show(building::BuildingManager& buildingManager);
    void Hide();
    void Subscribe(const Clicks& clicks);
    void UnsubscribeAll() override;
    // Hides the controls when one of the two is missing.
    void Set(const player::BuildBlueprintAsset* blueprint, Ref<building::BrickBase> brick);

    Ref<Label> labelSelected, labelBuild, labelUpgrade;
    Ref<ui::SimpleButton> btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade;
    Ref<SceneObject> upgradeReceiptPanel;
    std::vector<Ref<BuildIngredientItem>> componentsList;        // the material for the next tier
    Ref<BuildingCamera> buildingCamera;

private:
    void Update() override { UpdatePosition(); }
    void UpdatePosition();
    void DrawUpgrade();
    bool CanBuild() const;
    void OnDisableBuildClick() { if (_blueprint) clicks.onDisableBuild(*_blueprint); }
    void OnDestroyDisableClick() { if (_brick) clicks.onDisableDestroy(*_brick); }
    void OnDisableUpgradeClick() { if (_brick) clicks.onDisableUpgrade(*_brick); }

    Clicks clicks;
    const player::BuildBlueprintAsset* _blueprint = nullptr;
    Ref<building::BrickBase> _brick;
    Ref<building::BuildingManager> _buildingManager;
};

}

/*
 * Splits the HUD into a view, which holds the parts and knows how to display values, and a
 * controller, which listens to the game and the buttons. The controller calls the view's setters
 * and reaches directly into its parts. The view by itself only fades with the input state and
 * hides the belt. The only state the controller keeps is the present target.
 */
#pragma once
#include "game/actors/hud/RadarController.h"
#include "game/actors/hud/WorkProgressController.h"
#include "game/config/balance/Blueprint.h"
#include "game/core/StageIDs.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/ui/widgets/NotificationButton.h"
#include "game/ui/widgets/SimpleToggle.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/cells/BaseContainerComponent.h"
#include "game/windows/hud/InfluencePanel.h"
#include "game/windows/hud/PlayerStatusView.h"
#include "game/windows/hud/RightControlsView.h"

namespace actors { struct ICombatTarget; }
namespace player { class InventoryItem; enum class EquipmentSlot; }

namespace windows {

class GameWindowView : public ui::AbstractWindowView
{
public:
    // Only binds the belt. Showing and subscribing it are separate steps of the controller, in
    // Show and Subscribe.
    void SetBelt(Ref<player::ContainerModel> container) { belt->Initialize(container); }
    // For a HUD that is already open: does the unbinding, binding, showing and subscribing in one
    // go.
    void ChangeBelt(Ref<player::ContainerModel> container);
    // Shows again what can have changed while another window was open.
    void Refresh();
    void SetTarget(Ref<actors::ICombatTarget> target);
    // `normalized` is the share of full health, which sets both the length and the colour of the
    // bar.
    void SetTargetStatus(int current, float normalized);
    // The parts that take touches only while the player can act.
    std::vector<Ref<Rect>> GameRaycasters() const;

    Ref<PlayerStatusView> playerStatusView, enemyStatusView;
    // Both draw nothing until they get a container: the player's comes from the controller's Show,
    // the enemy's from SetTarget.
    Ref<InfluencePanel> _playerInfluencePanel, _enemyInfluencePanel;
    Ref<PlayerLevelView> playerLevelView;
    Ref<core::VirtualJoystick> virtualJoystick;
    Ref<actors::RadarController> radar;
    Ref<RightControlsView> rightControlsView;
    Ref<actors::WorkProgressController> _workProgress;
    Ref<BaseContainerComponent> belt;
    Ref<ui::SimpleButton> btnInventory, btnDebug, btnSettings, btnShop;
    Ref<ui::NotificationButton> btnCraft, btnBuild, btnSkill;
    Ref<ui::SimpleToggle> toggleAutomine;
    Ref<Rect> overWorld;

protected:
    void Update() override;
    void HideLogic(Handler<> onComplete) override;
};

// The HUD: the player's state, the radar, and the buttons for acting in the world and for opening other windows.
class GameWindowController : public ui::AbstractWindowController<GameWindowView>
{
public:
    void Open() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    // The joystick has to stay held while another finger presses an action button.
    bool TakesManyFingers() const override { return true; }
    void Unsubscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    // ---- display
    void UpdateStatus();
    void UpdateExperience();
    void UpdateConnection(core::ConnectionStatus status) { view->playerStatusView->SetConnectionStatus(status); }
    void UpdateBuildButton(int stageId);
    void OnStageLoaded(core::StageIDs stage) { UpdateBuildButton(int(stage)); }
    void OnBlueprintCount(config::BlueprintTypes type, int count);
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem& item);
    // Keeps the toggle right when auto work changes by other means than a touch on it.
    void OnAutoWorkChange(bool value) { view->toggleAutomine->GetToggle().SetOn(value); }
    void OnSelectedChange(Ref<actors::ICombatTarget> target);
    // The parameters have to match OnValueChangedEvent; the unnamed ones aren't needed here.
    void OnTargetHealth(int, int current, int, float normalized) { view->SetTargetStatus(current, normalized); }

    // ---- buttons
    void OnInventoryClick();
    void OnCraftClick();
    void OnBuildClick();
    void OnSettingsClick();
    void OnShopClick();
    void OnSkillClick();
    void OnDebugClick();
    void OnPlayerNameClick();
    void OnAutomineClick(bool value);

    // Kept so that OnSelectedChange can take its health handler off the former target. Null while
    // there is none.
    Ref<actors::ICombatTarget> _playerTarget;
};

}

/*
 * Joins the HUD to the player's data, the stage, the connection and the input. Show fills the view
 * first and then adds handlers for the player's state, belt and target; Subscribe does the same
 * for the buttons, blueprint counts, auto work and connection checks. From then on events push
 * single values into the view, while clicks go out to other windows, analytics or the player
 * controller. Hide and Unsubscribe take the handlers off the long-lived objects again, so a
 * handler added in one of a pair has to be removed in the other.
 */
#include "game/windows/hud/GameWindowController.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/letters/Texts.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/ColorPresets.h"
#include "game/interaction/IInteractionController.h"
#include "game/interaction/ModelElements.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/WindowsHelper.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/craft/SkillWindowController.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

class SettingsWindowController;

namespace Tell = services::AnalyticsHelper::Game;

using core::Game;
using ui::WindowsManager;

WINDOW(GameWindowController)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }
// Goes from the target over its damageable controller to the element that holds the health. Each
// of the three can be missing, and the result is then null, so callers have to test it.
static player::HealthAttributive* HealthOf(const Ref<actors::ICombatTarget>& target)
{
    Ref<interaction::IDamageableInteractionController> controller = target ? target->DamageableInteractionController() : nullptr;
    auto* element = controller ? controller->DamageableElement() : nullptr;
    return element ? &element->Health() : nullptr;
}

// ---- opened and closed
void GameWindowController::Open()
{
    // Hands parts of the HUD to the managers, through which code outside this window reaches them.
    // The joystick goes to the input manager, the rest to the UIManager.
    ui::UIManager& interface = The<ui::UIManager>();
    interface.GameWindowView = view;
    interface.OverWorld = view->overWorld;
    interface.Radar = view->radar;
    interface.AmmoCounter = view->rightControlsView->GetAmmo();
    interface.WorkProgress = view->_workProgress;
    Game().InputManager->SetJoystick(view->virtualJoystick);
}
void GameWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    // The view is filled before the base Show, so that it doesn't appear with the belt, counts or
    // target of the last time.
    view->SetBelt(Player().Inventory().Belt());
    view->belt->Show();
    // Clears what the former target left. Further down a target is set only if the player has a
    // controller, so without one this state remains.
    view->SetTarget(nullptr);
    view->Refresh();
    AbstractWindowController::Show(playAnimation, onComplete);

    // An event tells only of later changes. What is shown until then comes from the calls in
    // Subscribe and from the direct calls below, such as the one with the present combat
    // selection.
    Player().PlayerPropertyChangedEvent.Add(this, &GameWindowController::UpdateStatus);
    Player().ExperienceAttribute().OnValueChangedEvent.Add(this, &GameWindowController::UpdateExperience);
    Player().Inventory().Equipment().OnEquipmentChangedEvent.Add(this, &GameWindowController::OnEquipmentChange);
    if (Game().Runner)
        Game().Runner->StageLoadedEvent.Add(this, &GameWindowController::OnStageLoaded);
    // The player may have no controller, as on the map. Target, ammo and influences are then left
    // alone.
    if (Ref<actors::PlayerController> person = Player().Controller())
    {
        person->OnCombatSelectionChangedEvent.Add(this, &GameWindowController::OnSelectedChange);
        OnSelectedChange(person->CombatSelection());
        person->ShowAmmo();
        // The panel keeps the container and reads it anew each time it follows, so no event is
        // needed for the player's influences.
        view->_playerInfluencePanel->InfluenceContainer = person->SelfTargetComponent()->InfluencesContainer();
    }
    // OnCheck reports only when a check takes place, so the state known now is shown at once.
    UpdateConnection(core::ConnectionManager::Status());
}
// Does nothing on the map, where the player has no body.
static void SetAutoWork(bool value)
{
    if (Game().GetStage<places::GeneralStageManager>() && Player().Controller())
        Player().Controller()->SetAutoWorkMode(value);
}
void GameWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    // Mirrors Show: each handler added there is removed here. The runner and the controller are
    // looked up again and tested, since either can be missing by now.
    Player().PlayerPropertyChangedEvent.Remove(this, &GameWindowController::UpdateStatus);
    Player().ExperienceAttribute().OnValueChangedEvent.Remove(this, &GameWindowController::UpdateExperience);
    Player().Inventory().Equipment().OnEquipmentChangedEvent.Remove(this, &GameWindowController::OnEquipmentChange);
    if (Game().Runner)
        Game().Runner->StageLoadedEvent.Remove(this, &GameWindowController::OnStageLoaded);
    if (Ref<actors::PlayerController> person = Player().Controller())
        person->OnCombatSelectionChangedEvent.Remove(this, &GameWindowController::OnSelectedChange);
    OnSelectedChange(nullptr);                           // before the base Hide: that can open the next window, and this may be the same one again
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void GameWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    UpdateExperience();
    UpdateStatus();
    // StageLoadedEvent comes only with the next stage, so the button is first set from the present
    // one.
    UpdateBuildButton(Game().StageManager ? Game().StageManager->StageID() : -1);
    view->Refresh();

    view->btnInventory->Subscribe({this, &GameWindowController::OnInventoryClick});
    view->btnCraft->Subscribe({this, &GameWindowController::OnCraftClick});
    view->btnBuild->Subscribe({this, &GameWindowController::OnBuildClick});
    view->btnSettings->Subscribe({this, &GameWindowController::OnSettingsClick});
    view->btnShop->Subscribe({this, &GameWindowController::OnShopClick});
    view->btnSkill->Subscribe({this, &GameWindowController::OnSkillClick});
    view->btnDebug->SetActive(WindowsHelper::IsDebugWindowAllowed());
    view->btnDebug->Subscribe({this, &GameWindowController::OnDebugClick});
    view->playerStatusView->Subscribe({this, &GameWindowController::OnPlayerNameClick});
    view->toggleAutomine->Subscribe({this, &GameWindowController::OnAutomineClick});
    view->rightControlsView->Subscribe();
    view->belt->Subscribe();

    // These areas take touches only while game input is enabled. Unsubscribe clears them, so a HUD
    // that is no longer in use doesn't keep them registered.
    Game().InputManager->RegisterGameRaycasters(view->GameRaycasters());
    Player().NewBlueprintInspector().OnNewBlueprintCountChangedEvent.Add(this, &GameWindowController::OnBlueprintCount);
    if (Ref<actors::PlayerController> person = Player().Controller())
        person->OnAutoWorkChangedEvent.Add(this, &GameWindowController::OnAutoWorkChange);
    if (Ref<core::ConnectionManager> connection = core::ConnectionManager::Instance())
        connection->OnCheck.Add(this, &GameWindowController::UpdateConnection);
}
void GameWindowController::Unsubscribe()
{
    // Takes back the handlers on the connection, the controller and the blueprint inspector, which
    // would otherwise go on calling a HUD that isn't in use. The first two may be gone already.
    if (Ref<core::ConnectionManager> connection = core::ConnectionManager::Instance())
        connection->OnCheck.Remove(this, &GameWindowController::UpdateConnection);
    if (Ref<actors::PlayerController> person = Player().Controller())
        person->OnAutoWorkChangedEvent.Remove(this, &GameWindowController::OnAutoWorkChange);
    Player().NewBlueprintInspector().OnNewBlueprintCountChangedEvent.Remove(this, &GameWindowController::OnBlueprintCount);
    Game().InputManager->ClearGameRaycasters();
    view->belt->Unsubscribe();
    AbstractWindowController::Unsubscribe();
}

// ---- display
void GameWindowController::UpdateStatus()
{
    // Writes everything anew at any change of a player property, without asking which one it was.
    // SetCurrentLevel has to bear being given the same text again for that reason.
    PlayerStatusView& status = *view->playerStatusView;
    const player::HealthAttributive& health = Player().HealthAttribute();
    status.SetPlayerName(The<save::PlayerDataDb>().GetString(save::PP::PLAYER_NAME));
    status.SetCurrentHeals(health.CurrentValue());
    // The type of the first argument picks the overload: the whole number above sets the text,
    // this share sets the fill and colour of the bar.
    status.SetCurrentHeals(health.NormalizedValue(), Game().Presets().ColorPresets->HealthGradient().At(health.NormalizedValue()));
    // Hunger and thirst are kept as shares and shown as whole percent: 0.296 becomes 30, which is
    // just low enough to be coloured as a warning.
    status.SetStatus(RoundToInt(Player().HungerAttribute().CurrentValue() * 100), RoundToInt(Player().ThirstAttribute().CurrentValue() * 100),
                     Player().EnergyAttribute().CurrentValue());
    view->playerLevelView->SetCurrentLevel(FormatShown(ui::Localization::Get("hud.label.level"), Player().LevelAttribute().CurrentValue()));
}
// The share is clamped because it sets the bar as well as the text: 1.2 is shown as a full bar.
void GameWindowController::UpdateExperience() { view->playerLevelView->SetTargetLevelExpText(Clamp01(Player().ExperienceAttribute().NormalizedValue())); }
// Takes a plain number rather than the enum, so that Subscribe can pass -1 when there is no stage
// manager.
void GameWindowController::UpdateBuildButton(int stageId) { view->btnBuild->SetActive(stageId == int(core::StageIDs::Home)); }
// Only blueprints for crafting and building have a button here; other types change nothing.
void GameWindowController::OnBlueprintCount(config::BlueprintTypes type, int count)
{
    if (type == config::BlueprintTypes::Craft)
        view->btnCraft->SetNotificationCount(count);
    if (type == config::BlueprintTypes::Build)
        view->btnBuild->SetNotificationCount(count);
}
// Of the equipment the HUD shows only the belt, so changes in other slots are ignored. The
// container is asked for again, since the view has to be bound to the one in use now.
void GameWindowController::OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem&)
{
    if (slot == player::EquipmentSlot::Belt)
        view->ChangeBelt(Player().Inventory().Belt());
}
// The only place where _playerTarget changes. The health handler moves with it: off the former
// target first, then on to the new one, so that hits on an enemy no longer selected don't alter
// the display. Null is allowed and leaves no target, which Hide relies on.
void GameWindowController::OnSelectedChange(Ref<actors::ICombatTarget> target)
{
    if (player::HealthAttributive* former = HealthOf(_playerTarget))
        former->OnValueChangedEvent.Remove(this, &GameWindowController::OnTargetHealth);
    _playerTarget = target;
    // Health is followed only for a target that has some and can be selected. The values are set
    // at once, because the event comes only with the next change.
    if (player::HealthAttributive* health = HealthOf(target); health && target->IsSelectable())
    {
        health->OnValueChangedEvent.Add(this, &GameWindowController::OnTargetHealth);
        view->SetTargetStatus(health->CurrentValue(), health->NormalizedValue());
    }
    view->SetTarget(target);
    // The controls on the right learn of any target, even one without health to follow.
    view->rightControlsView->SetHasFoe(bool(target));
}

// ---- buttons
void GameWindowController::OnInventoryClick()
{
    Tell::game_window_inventory();
    WindowsManager::Open<InventoryWindowController>();
}
void GameWindowController::OnCraftClick()
{
    WindowsManager::Open<CraftWindowController>(CraftWindowController::Config{config::CraftPlaceTypes::Backpack}, false);
    Tell::game_window_craft();
}
void GameWindowController::OnBuildClick()
{
    SetAutoWork(false);                                  // before the window opens, so that the player is told
    WindowsManager::Open<BuildingWindowController>();
    Tell::game_window_build();
}
void GameWindowController::OnSettingsClick()
{
    Tell::game_window_settings();
    WindowsManager::Open<SettingsWindowController>();
}
void GameWindowController::OnShopClick()
{
    ShopWindowController::OpenOn(ShopPanel::Popular);
    Tell::game_window_shop();
}
void GameWindowController::OnSkillClick() { WindowsManager::Open<SkillWindowController>(); }
void GameWindowController::OnDebugClick() { WindowsHelper::OpenDebugWindow(); }
void GameWindowController::OnPlayerNameClick()
{
    services::AnalyticsHelper::Pvp::pvp_connection_state("game", std::string(NameOf(core::ConnectionManager::Status())));
    ui::NotificationHelper::PushConnectionState();
}
void GameWindowController::OnAutomineClick(bool value)
{
    // The click is reported with the scene and the wanted value even where SetAutoWork then does
    // nothing for lack of a player controller.
    Tell::game_window_autocollect(Game().StageManager->SceneName(), value);
    SetAutoWork(value);
}

}

/*
 * Keeps the window over the map in step with the player and passes clicks on to other windows or
 * to the map. The map and the window know each other only through the shared MapWindowSettings:
 * the map reports the start and end of a walk there, and the window sends back clicks on the
 * destination and the player. Open must store these settings before Show, which sets its handlers
 * in them and then asks for the last report again. Name, level, connection and the number of new
 * blueprints come from events of their own.
 */
#include "game/windows/map/MapWindowController.h"
#include "game/core/CurrentGame.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/services/SettingsManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/map/StageSettings.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

// Named only as template arguments of WindowsManager::Open, so declarations do without the
// headers.
class InventoryWindowController;
class SettingsWindowController;

namespace Tell = services::AnalyticsHelper;

using config::BlueprintTypes;
using core::ConnectionManager;
using services::SettingsManager;
using player::PlayerManager;
using ui::WindowsManager;

COMPONENT(MapWindowView, screenId, energyPanel, currencyPanel, labelTarget, labelPosition, labelPlayerName, labelPlayerLevel, btnSettings, btnShop, btnInventory, btnCraft, btnDestination, btnPlayer,
          btnConnection, iconConnection)
WINDOW(MapWindowController)

// ---------------------------------------------------------------- the view

void MapWindowView::UpdatePlayer(const std::string& name, int level)
{
    // The name is shown as it is, while the level goes through Say with a text key.
    labelPlayerName->SetText(name);
    labelPlayerLevel->Say("hud.label.level", level);
}
// Both arguments are text keys, not finished texts.
void MapWindowView::UpdateLocation(const std::string& title, const std::string& name)
{
    labelTarget->Say(title);
    labelPosition->Say(name);
}
void MapWindowView::SetConnectionStatus(core::ConnectionStatus status) { iconConnection->SetColor(core::Game().Presets().ColorPresets->GetConnectionColor(status)); }
void MapWindowView::SetBlueprintCount(BlueprintTypes type, int count)
{
    // The inspector's event passes its type along; counts of other types have no button here and
    // are ignored.
    if (type == BlueprintTypes::Craft)
        btnCraft->SetNotificationCount(count);
}

// ---------------------------------------------------------------- the controller

void MapWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    PlayerManager& player = The<PlayerManager>();
    view->energyPanel->Show();
    view->currencyPanel->Show();
    view->SetBlueprintCount(BlueprintTypes::Craft, player.NewBlueprintInspector().GetNewBlueprintsCount(BlueprintTypes::Craft));
    _config->OnWalkStart = {this, &MapWindowController::OnStartWalk};
    _config->OnWalkFinish = {this, &MapWindowController::OnFinishWalk};
    AbstractWindowController::Show(playAnimation, onComplete);
    // These two events are followed only between Show and Hide. The direct call below catches up
    // with changes made while the window was hidden.
    player.PlayerPropertyChangedEvent.Add(this, &MapWindowController::OnPlayerPropertyChange);
    SettingsManager::OnPlayerNameChange.Add(this, &MapWindowController::OnPlayerPropertyChange);
    OnPlayerPropertyChange();
    // Needs the handlers set above. It repeats the last report, so the labels are right even if a
    // walk began or ended while the window was hidden, and does nothing if no place was reported
    // yet.
    _config->TellAgain();
    // Colours the icon at once instead of waiting for the next check.
    OnConnectionCheck(ConnectionManager::Status());
}
void MapWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->energyPanel->Hide();
    view->currencyPanel->Hide();
    // The next showing counts as a new opening for analytics.
    isSendOpen = false;
    // The settings are shared with the map, so without this a walk would go on calling a hidden
    // window.
    _config->OnWalkStart = _config->OnWalkFinish = {};
    The<PlayerManager>().PlayerPropertyChangedEvent.Remove(this, &MapWindowController::OnPlayerPropertyChange);
    SettingsManager::OnPlayerNameChange.Remove(this, &MapWindowController::OnPlayerPropertyChange);
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void MapWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->energyPanel->Subscribe();
    view->currencyPanel->Subscribe();
    view->btnSettings->Subscribe({this, &MapWindowController::OnSettingsClick});
    view->btnShop->Subscribe({this, &MapWindowController::OnShopClick});
    view->btnInventory->Subscribe({this, &MapWindowController::OnInventoryClick});
    view->btnCraft->Subscribe({this, &MapWindowController::OnCraftClick});
    view->btnDestination->Subscribe({this, &MapWindowController::OnDestinationClick});
    view->btnPlayer->Subscribe({this, &MapWindowController::OnPlayerClick});
    view->btnConnection->Subscribe({this, &MapWindowController::OnConnectionClick});
    // Bound to the view and not to the controller, so Unsubscribe must pass the same view pointer
    // to remove it.
    The<PlayerManager>().NewBlueprintInspector().OnNewBlueprintCountChangedEvent.Add(view.Get(), &MapWindowView::SetBlueprintCount);
    The<ConnectionManager>().OnCheck.Add(this, &MapWindowController::OnConnectionCheck);
}
void MapWindowController::Unsubscribe()
{
    AbstractWindowController::Unsubscribe();
    The<PlayerManager>().NewBlueprintInspector().OnNewBlueprintCountChangedEvent.Remove(view.Get(), &MapWindowView::SetBlueprintCount);
    The<ConnectionManager>().OnCheck.Remove(this, &MapWindowController::OnConnectionCheck);
}

void MapWindowController::OnStartWalk(const BaseStageSettings& destination) { view->UpdateLocation("map.header.title.target", destination.nameKey); }
void MapWindowController::OnFinishWalk(const BaseStageSettings& place)
{
    view->UpdateLocation("map.header.title.current", place.nameKey);
    // The exchange returns the old value, so the event is sent at the first report of a place
    // where the player stands, and not again until Hide resets the flag. If the window is shown
    // during a walk, the event waits for the arrival.
    if (!std::exchange(isSendOpen, true))
        Tell::Map::map_open(place.stageKey);
}
// Serves both events, so it reads name and level anew whichever of them has changed.
void MapWindowController::OnPlayerPropertyChange() { view->UpdatePlayer(SettingsManager::GetPlayerName(), The<PlayerManager>().LevelAttribute().CurrentValue()); }

void MapWindowController::OnSettingsClick() { WindowsManager::Open<SettingsWindowController>(); }
void MapWindowController::OnShopClick() { ShopWindowController::OpenOn(ShopPanel::Popular); }
void MapWindowController::OnInventoryClick() { WindowsManager::Open<InventoryWindowController>(); }
void MapWindowController::OnCraftClick() { WindowsManager::Open<CraftWindowController>(CraftWindowController::Config{.CraftPlace = config::CraftPlaceTypes::Backpack}, false); }
void MapWindowController::OnDestinationClick()
{
    // The window has no access to the map itself, so the map's own handler does the work.
    _config->OnDestinationClick();
    Tell::Map::map_centred();
}
void MapWindowController::OnConnectionClick()
{
    // Asks for the status at the moment of the click and does not rely on what the icon last
    // showed.
    Tell::Pvp::pvp_connection_state("map", NameOf(ConnectionManager::Status()));
    ui::NotificationHelper::PushConnectionState();
}

}

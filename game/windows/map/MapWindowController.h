#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/config/balance/Blueprint.h"
#include "game/ui/widgets/NotificationButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/panels/CurrencyPanelController.h"
#include "game/windows/panels/EnergyPanelController.h"

namespace core { enum class ConnectionStatus; }

namespace windows {

class BaseStageSettings;

// Connects the BaseMapManager with its window.
struct MapWindowSettings
{
    Handler<const BaseStageSettings&> OnWalkStart, OnWalkFinish;         // set by the window
    Handler<> OnDestinationClick, OnPlayerClick;                         // set by the BaseMapManager

    void StartWalk(const BaseStageSettings& destination) { Tell(destination, true); }
    void FinishWalk(const BaseStageSettings& there) { Tell(there, false); }
    // Calls the last handler again, for a window that was hidden at that time.
    void TellAgain() const
    {
        if (place)
            (isWalking ? OnWalkStart : OnWalkFinish)(*place);
    }

private:
    void Tell(const BaseStageSettings& where, bool walks)
    {
        place = &where;
        isWalking = walks;
        TellAgain();
    }
    const BaseStageSettings* place = nullptr;                            // where the player is, or to which place he walks
    bool isWalking = false;
};

class MapWindowView : public ui::AbstractWindowView
{
public:
    void UpdatePlayer(const std::string& name, int level);
    void UpdateLocation(const std::string& title, const std::string& name);
    void SetConnectionStatus(core::ConnectionStatus status);
    void SetBlueprintCount(config::BlueprintTypes type, int count);

    Ref<EnergyPanelController> energyPanel;
    Ref<CurrencyPanelController> currencyPanel;
    Ref<Label> labelTarget, labelPosition, labelPlayerName, labelPlayerLevel;
    Ref<ui::SimpleButton> btnSettings, btnShop, btnInventory;
    Ref<ui::NotificationButton> btnCraft;
    Ref<ui::SimpleButton> btnDestination, btnPlayer, btnConnection;
    Ref<Image> iconConnection;
};

// The window over the map: shows where the player is or to which place he walks, and opens other windows.
class MapWindowController : public ui::AbstractWindowController<MapWindowView>, public ui::IOpen<std::shared_ptr<MapWindowSettings>>
{
public:
    using Settings = MapWindowSettings;

    void Open(const std::shared_ptr<Settings>& settings) override { _config = settings; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    bool TakesManyFingers() const override { return true; }
    void Unsubscribe() override;

private:
    void OnStartWalk(const BaseStageSettings& destination);
    void OnFinishWalk(const BaseStageSettings& place);
    void OnPlayerPropertyChange();
    void OnConnectionCheck(core::ConnectionStatus status) { view->SetConnectionStatus(status); }

    void OnSettingsClick();
    void OnShopClick();
    void OnInventoryClick();
    void OnCraftClick();
    void OnDestinationClick();
    void OnPlayerClick() { _config->OnPlayerClick(); }
    void OnConnectionClick();

    std::shared_ptr<Settings> _config;
    bool isSendOpen = false;                             // whether analytics were told that the map was opened
};

}

#pragma once
#include "game/config/balance/Item.h"
#include "game/things/BenchInteractionController.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/bag/BoxMoves.h"
#include "game/windows/craft/BlueprintCraftPanel.h"
#include "game/windows/craft/BlueprintListPanel.h"
#include "game/windows/craft/BlueprintQueuePanel.h"
#include "game/windows/panels/CurrencyPanelController.h"
#include "game/windows/panels/EnergyPanelController.h"

// Windows for making things, and for the player's perks.
namespace windows {

class CraftWindowView : public ui::AbstractWindowView
{
public:
    // Shows the player's items and the bench's orders anew. The queue goes first, since its free places decide whether the craft button is enabled.
    void Refresh();
    const player::CraftBlueprintAsset* GetSelectedBlueprint() const { return frameBlueprintCraft->GetSelectedBlueprint(); }

    Ref<EnergyPanelController> energyPanel;
    Ref<CurrencyPanelController> currencyPanel;
    Ref<Label> labelCraftPlaceName;
    Ref<ui::SimpleButton> btnClose;
    Ref<BlueprintListPanel> frameBlueprintList;
    Ref<BlueprintCraftPanel> frameBlueprintCraft;
    Ref<BlueprintQueuePanel> frameCraftQueue;
    Ref<CraftFilter> defaultSelected;                            // the tab that is open at first
};

// The recipes, the selected one in detail, and the orders of the bench. Without a bench, things are made by hand and at once.
class CraftWindowController : public ui::AbstractWindowController<CraftWindowView>, public ui::IOpen<things::CraftWindowConfig>
{
public:
    using Config = things::CraftWindowConfig;
    using Queue = player::CraftQueue;

    void Open(const Config& config) override;
    void Subscribe() override;
    void Unsubscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    core::ParameterMap GetOpenParams() const override { return {{"bench_type", _config.CraftPlace}}; }
    core::ParameterMap GetCloseParams() const override { return {{"bench_type", _config.CraftPlace}, {"craft_count", _craftCount}}; }

private:
    using AbstractWindowController::Open;

    void OnLevelChange(int previous, int current, int most, float share);
    void OnCraftProgressSwitch(bool finished) { view->frameBlueprintCraft->SwitchCraftProgress(finished); }
    void OnFilterSelect(config::ElementTypes filter);
    void OnBlueprintSelect(const player::CraftBlueprintAsset& blueprint);
    void OnCraftClick(const player::CraftBlueprintAsset& blueprint, int count);
    void OnDisableCraftClick(const player::CraftBlueprintAsset& blueprint, CraftProblemTypes problem);

    // ---- orders of a bench
    void OnTakeClick(Queue& queue, Queue::Order element);
    void OnCancelClick(Queue& queue, Queue::Order element);
    void OnRemoveConfirm(Queue& queue, const Queue::Order& element);

    // ---- things that the player can pay for
    void OnBoostClick(Queue& queue);
    void Boost(Queue& queue, bool isPaid);
    void OnLockSlotClick();
    void AskForSlot(const char* source);
    void UnlockSlot(Ref<things::BenchInteractionController> bench, bool isPaid);

    Config _config;
    int _craftCount = 0;                                         // how often something was ordered since the window was opened, for analytics
    const player::CraftBlueprintAsset* _chosen = nullptr;        // the selected recipe, while another window lies over this one
    Ref<Queue> _waiting;                                         // the queue that is paused until the player has answered a question
    BoxMoves bags;                                               // they can fill under the open window, when the player gathers by himself
};

}

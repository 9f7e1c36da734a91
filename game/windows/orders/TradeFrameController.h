#pragma once
#include "engine/canvas/widgets/Plate.h"
#include "game/windows/orders/BaseCollectableFrameController.h"
#include "game/windows/orders/OrderPanels.h"
#include "game/windows/things/BaseItem.h"

namespace windows {

// An item that the trader gives.
class TradeItem : public BaseItem
{
public:
    TradeItem() { longTapTime = 0.25f; }
    void Show(const player::Ingredient& ingredient) { Set(ingredient, true); }
};

class TradeFrameView : public ui::InterfaceComponent
{
public:
    using OnContent = CollectableContainerComponent::OnContent;
    using OnTransfer = CollectableContainerComponent::OnTransfer;
    void Open(const std::vector<player::Ingredient>& goods, const std::vector<player::Ingredient>& receipt, Ref<player::ContainerModel> order, OnContent onContentChange, OnTransfer onItemTransfer);
    void Show(int price);
    void Set(const std::string& titleKey, const std::string& descriptionKey, Ref<core::ITimer> timer, int repeats);
    // `on`: whether the player can trade now.
    void SwitchState(bool on);
    void SetStatus(const std::string& key) { labelStatus->Say(key); }
    void RefreshContainer();
    void Subscribe(Handler<> onTrade, Handler<> onTradeDisable, Handler<> onUpdate);
    void Hide() override;
    void Unsubscribe() override;
    void Release() override { collectableContainer->Release(); }

    Ref<CollectableContainerComponent> collectableContainer;
    std::vector<Ref<CollectableCellComponent>> collectableCells;
    std::vector<Ref<TradeItem>> tradeItems;
    Ref<ui::SimpleButton> btnTrade, btnUpdate;
    Ref<Label> labelTitle, labelDescription, labelStatus, labelTimer, labelRepeats, labelUpdateCost;
    Ref<Plate> imageArrow;
    Color colorActive, colorDisabled;

private:
    void Follow(Ref<core::ITimer> timer);
    void OnTimerUpdate(TimeSpan rest, float);
    Ref<core::ITimer> _timer;
    ui::CountdownText countdown;
};

// The offer of a trader. It lasts for some hours, and can be used several times. The player can wait for the next one, or pay for it.
class TradeFrameController : public BaseCollectableFrameController<TradeFrameView>
{
public:
    void Open(Ref<orders::ICollectable> collectable, Handler<orders::ICollectable&> onCollectableChange, int baseId) override;
    void Show() override;
    void Subscribe() override;
    void Hide() override;
    void Unsubscribe() override;

private:
    void OpenCollectable();
    // `isOpening`: an offer whose time is over is shown as closed. Otherwise the player can still use the one that he is looking at.
    void ShowCollectable(bool isOpening);
    void SelectNextCollectable();
    void OnTimerComplete();
    void OnContentChange(player::InventoryItem& item);
    void OnItemTransfer(bool put, player::InventoryItem& item);
    bool IsEmpty() const;
    const char* StatusKey(bool isOver) const;
    void ShowState();

    void OnTradeClick();
    void OnTradeDisableClick();
    void OsBoostClick();

    Ref<core::ITimer> _lifeTimer;
    bool isListening = false;                                    // whether it is subscribed to its buttons
};

}

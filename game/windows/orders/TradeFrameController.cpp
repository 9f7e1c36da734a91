/*
 * Runs the part of the trade window that shows a trader's offer, the container the player fills
 * for it, and a countdown. Open and Show bind the view to the current Collectable; content
 * changes, the life timer and the buttons then lead back to ShowState or ShowCollectable, which
 * redraw it. An offer can be swapped once its repeats are gone, when its time ends with nothing
 * put in, or for a price. SelectNextCollectable does the swap by running the hide and show cycle
 * again on the new offer.
 */
#include "game/windows/orders/TradeFrameController.h"
#include "game/config/balance/Collectable.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/orders/CollectableActions.h"
#include "game/orders/CollectableManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using player::Ingredient;
using orders::CollectableStatus;
using orders::ICollectable;
using ui::NotificationHelper;
namespace Tell = services::AnalyticsHelper;

COMPONENT(TradeItem)
COMPONENT(TradeFrameView, collectableContainer, collectableCells, tradeItems, btnTrade, btnUpdate, labelTitle, labelDescription, labelStatus, labelTimer, labelRepeats,
          labelUpdateCost, imageArrow, colorActive, colorDisabled)
COMPONENT(TradeFrameController, view)

// ---------------------------------------------------------------- the view

void TradeFrameView::Open(const std::vector<Ingredient>& goods, const std::vector<Ingredient>& receipt, Ref<player::ContainerModel> order, OnContent onContentChange, OnTransfer onItemTransfer)
{
    for (size_t i = 0; i < tradeItems.size(); i++)
    {
        tradeItems[i].Object().SetActive(i < goods.size());
        if (i < goods.size())
            tradeItems[i]->Show(goods[i]);
    }
    std::vector<Ref<CollectableCellComponent>> shown;
    // Takes one cell for each receipt entry, in order, and switches the rest off. With a receipt
    // of 2 and 3 cells, shown.size() is 0, 1 and then 2, so the third cell stays off and does not
    // reach the container.
    for (const Ref<CollectableCellComponent>& cell : collectableCells)
    {
        cell.Object().SetActive(shown.size() < receipt.size());
        if (shown.size() < receipt.size())
            shown.push_back(cell);
    }
    collectableContainer->Initialize(shown, order, receipt, onContentChange, onItemTransfer);
}
void TradeFrameView::Show(int price)
{
    collectableContainer->Show();
    labelUpdateCost->SetText(ToText(price));
}
void TradeFrameView::Follow(Ref<core::ITimer> timer)
{
    // Leaves the old timer first, so that the label follows one timer at a time although Set comes
    // here on every redraw. Null is allowed and just ends the following.
    if (_timer)
        _timer->Unsubscribe({this, &TradeFrameView::OnTimerUpdate}, {}, {});
    _timer = timer;
    if (_timer)
        _timer->Subscribe({this, &TradeFrameView::OnTimerUpdate}, {}, {});
}
void TradeFrameView::Set(const std::string& titleKey, const std::string& descriptionKey, Ref<core::ITimer> timer, int repeats)
{
    labelTitle->Say(titleKey);
    labelDescription->Say(descriptionKey);
    labelRepeats->Say("window.trade.repeats", repeats);
    Follow(timer);
    // Writes the time at once instead of waiting for the timer's next update; without a timer it
    // passes a zero span.
    OnTimerUpdate(timer ? timer->LoopRest() : TimeSpan(), 0);
}
void TradeFrameView::OnTimerUpdate(TimeSpan rest, float)
{
    countdown.Show(*labelTimer, "format.timer.hh_mm_ss", rest);
}
void TradeFrameView::SwitchState(bool on)
{
    imageArrow->SetFill(on ? colorActive : colorDisabled);
    btnTrade->SetInteractable(on);
}
void TradeFrameView::RefreshContainer()
{
    collectableContainer->Unsubscribe();
    collectableContainer->Hide();
    collectableContainer->Show();
    collectableContainer->Subscribe();
}
void TradeFrameView::Subscribe(Handler<> onTrade, Handler<> onTradeDisable, Handler<> onUpdate)
{
    btnUpdate->Subscribe(onUpdate);
    btnTrade->Subscribe(onTrade, onTradeDisable);
    collectableContainer->Subscribe();
}
void TradeFrameView::Unsubscribe()
{
    btnUpdate->UnsubscribeAll();
    btnTrade->UnsubscribeAll();
    collectableContainer->Unsubscribe();
}
void TradeFrameView::Hide()
{
    for (const Ref<Label>& label : {labelTitle, labelDescription, labelStatus})
        label->SetText("");
    collectableContainer->Hide();
    btnTrade->SetInteractable(true);
    Follow(nullptr);
}

// ---------------------------------------------------------------- shown and hidden

// What the trader gives.
static std::vector<Ingredient> GoodsOf(const ICollectable& offer)
{
    // The first ItemAction alone counts. An offer without one yields no goods, and the view then
    // switches every trade slot off.
    for (const auto& action : offer.GetModel().GetActions())
        if (auto* items = dynamic_cast<const orders::ItemAction*>(action.get()))
            return items->GetResult();
    return {};
}
void TradeFrameController::Open(Ref<ICollectable> collectable, Handler<ICollectable&> onCollectableChange, int baseId)
{
    BaseCollectableFrameController::Open(collectable, onCollectableChange, baseId);
    OpenCollectable();
}
void TradeFrameController::OpenCollectable()
{
    view->Open(GoodsOf(*Collectable), Collectable->GetModel().GetReceipt(), Collectable->GetContainer().GetContainer(), {this, &TradeFrameController::OnContentChange},
               {this, &TradeFrameController::OnItemTransfer});
}
void TradeFrameController::Show()
{
    // Kept in a field because SelectNextCollectable has already replaced Collectable when it calls
    // Hide, which must unsubscribe from the timer of the old offer.
    _lifeTimer = Collectable->GetLifeTimer();
    if (_lifeTimer)
        _lifeTimer->Subscribe({}, {}, {this, &TradeFrameController::OnTimerComplete});
    SetTarget(Collectable.Get());
    view->Show(GetBoostCost(*Collectable));
    ShowCollectable(true);
}
void TradeFrameController::Subscribe()
{
    isListening = true;
    ShowCollectable(true);
    using Me = TradeFrameController;
    view->Subscribe({this, &Me::OnTradeClick}, {this, &Me::OnTradeDisableClick}, {this, &Me::OsBoostClick});
}
void TradeFrameController::Unsubscribe()
{
    isListening = false;
    BaseCollectableFrameController::Unsubscribe();
}
void TradeFrameController::Hide()
{
    if (_lifeTimer)
        _lifeTimer->Unsubscribe({}, {}, {this, &TradeFrameController::OnTimerComplete});
    _lifeTimer = nullptr;
    SetTarget(nullptr);
    BaseCollectableFrameController::Hide();
}

// ---------------------------------------------------------------- the offer

bool TradeFrameController::IsEmpty() const { return Collectable->GetContainer().GetContainer().IsEmpty(); }
const char* TradeFrameController::StatusKey(bool isOver) const
{
    if (!isOver)
        return "window.trade.status.available";
    return IsEmpty() ? "window.trade.status.disabled" : "window.trade.status.disabled.take_resources";
}
void TradeFrameController::ShowState()
{
    view->SwitchState(Collectable->GetContainer().IsComplete() && Collectable->GetStatus() == CollectableStatus::Started);
    view->collectableContainer->btnPutIn->SetActive(TakesMore(*Collectable));
}
void TradeFrameController::ShowCollectable(bool isOpening)
{
    const CollectableStatus status = Collectable->GetStatus();
    Ref<core::ITimer> life = Collectable->GetLifeTimer();
    // The callback holds a copy of the status as it is now, so a later change of status does not
    // reach it. After Complete, OnTradeClick therefore comes back here or moves on to another
    // offer.
    Collectable->GetContainer().GetContainer().CanPutItemFromOtherContainerCallback = {this, [status](player::ContainerModel&) { return status < CollectableStatus::Completed; }};
    view->Set(Collectable->GetModel().GetData().getNameKey(), Collectable->GetModel().GetData().getDescriptionKey(), life, Collectable->GetRepeats());
    // A completed offer is over in any case; one whose timer is missing or stopped is over only on
    // opening. With a stopped timer and a status of Started, Show thus gives a "disabled" text,
    // while OnTimerComplete gives "available".
    view->SetStatus(StatusKey(status == CollectableStatus::Completed || (isOpening && !(life && life->IsRunning()))));
    ShowState();
}
// Shows the next offer in place of this one, while the window stays open.
void TradeFrameController::SelectNextCollectable()
{
    Collectable = The<orders::CollectableManager>().GetNextByMass(*Collectable, BaseId);
    Collectable->Start();
    // Read before Unsubscribe, which sets isListening to false. Read later, it would be false each
    // time and the new offer would get no button handlers.
    const bool wasListening = isListening;
    Unsubscribe();
    Hide();
    OpenCollectable();
    Show();
    if (wasListening)                                            // false while a popup lies over the window
        Subscribe();
    OnCollectableChange(*Collectable);
}
void TradeFrameController::OnTimerComplete()
{
    // Things left in the container hold the offer in place, so it is not replaced while they lie
    // there.
    if (IsEmpty())
        SelectNextCollectable();
    else
        ShowCollectable(false);
}
void TradeFrameController::OnContentChange(player::InventoryItem& item)
{
    ShowState();
    view->SetStatus(StatusKey(Collectable->GetStatus() == CollectableStatus::Completed));
    TellFull(*Collectable, item);
}
void TradeFrameController::OnItemTransfer(bool put, player::InventoryItem& item)
{
    if (put && item.DurabilityNormalized() < 1)
        NotificationHelper::PushInfoUI("notify.ui.trade.broken");
    TellTransfer(*Collectable, put, item);
}

// ---------------------------------------------------------------- buttons

void TradeFrameController::OnTradeClick()
{
    if (!Collectable->GetContainer().IsComplete())
        return;
    Collectable->Complete();
    const auto& model = Collectable->GetModel();
    const int repeats = Collectable->GetRepeats();
    // Reports how many repeats are used, as the total less those left after Complete: a
    // RepeatCount of 5 with 3 left gives 2.
    Tell::Trade::trade_complete(model.GetId(), PlayerLevel(), model.RepeatCount() - repeats);
    Tell::Collectable::collectable_complete(model.GetId(), PlayerLevel());
    view->RefreshContainer();
    Ref<core::ITimer> life = Collectable->GetLifeTimer();
    // The offer changes only with no repeats left, and then only if its time is over and the
    // container is empty, or if the remote config asks for a refresh. A missing timer counts as
    // over.
    const bool isOver = !(life && life->IsRunning()) && IsEmpty();
    if (repeats <= 0 && (isOver || The<config::RemoteConfig>().Collectable.Get()->IsNeedRefresh(model.GetBase())))
        SelectNextCollectable();
    else
        ShowCollectable(false);
}
void TradeFrameController::OnTradeDisableClick()
{
    // Missing goods are given as the reason only while repeats remain; with none left, more goods
    // would not make the trade possible.
    const bool isMissing = Collectable->GetRepeats() > 0 && !Collectable->GetContainer().IsComplete();
    NotificationHelper::PushInfoUI(isMissing ? "notify.ui.need_resources" : "notify.ui.trade.disabled");
}
void TradeFrameController::OsBoostClick()
{
    // Both checks come before PayBoost, so the player does not pay while his things still lie in
    // the container or when there is no other offer to go to.
    if (!IsEmpty())
        return NotificationHelper::PushInfoUI("notify.ui.trade.not_empty");
    if (!The<orders::CollectableManager>().HasOther(*Collectable, BaseId))
        return NotificationHelper::PushInfoUI("notify.ui.trade.no_other");
    Ref<core::ITimer> life = Collectable->GetLifeTimer();
    // Read before SelectNextCollectable replaces the offer. The cast cuts off the fraction: 2.9
    // hours left are reported as 2.
    const int hours = life ? int(life->LoopRest().TotalHours()) : 0;
    const bool isPaid = PayBoost(*Collectable);
    Tell::Trade::trade_refresh(Collectable->GetModel().GetId(), hours, isPaid, PlayerLevel());
    if (isPaid)
        SelectNextCollectable();
    else
        SendToShop();
}

}

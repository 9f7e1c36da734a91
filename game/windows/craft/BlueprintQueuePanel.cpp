/*
 * Shows the orders of a bench as rows and turns craft requests into orders. Open picks the queue,
 * either the bench's or a private one for things made by hand, and follows its events. At a bench,
 * changes redraw the rows, while progress events move one gauge and the timers. `places` links
 * rows to orders and is rebuilt by Refresh, so a row number holds only until the next one. Release
 * must end the use, because UnsubscribeAll leaves the queue's events connected.
 */
#include "game/windows/craft/BlueprintQueuePanel.h"
#include "engine/base/ColorNames.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/things/BenchInteractionController.h"

namespace windows {

COMPONENT(BlueprintQueueItem, panelEmpty, panelUnlock, imageItemIcon, quality, btnCancel, btnTake, btnLock, labelCount, imageFillProgress)
COMPONENT(BlueprintQueuePanel, btnBoost, _queueItems, labelCurrentTime, labelAllTime)

// ---------------------------------------------------------------- a place for an order
void BlueprintQueueItem::Set(const Order& element, bool locked)
{
    _element = element;
    // An order in a row beyond the limit still shows as an order, not as a lock.
    btnLock->SetActive(locked && !element);
    panelEmpty->SetActive(!locked && !element);
    panelUnlock->SetActive(bool(element));
    if (!element)
        return;
    bool isDone = element->CraftedCount == element->ItemsAmount;
    imageItemIcon->SetSprite(element->Blueprint.GetSprite());
    quality->Show(element->Blueprint.GetTarget().GetRarity());
    labelCount->SetText(isDone ? ToText(element->ItemsAmount) : Format("{0}/{1}", element->CraftedCount, element->ItemsAmount));
    imageFillProgress->SetFill(isDone ? 1 : 0);
    imageFillProgress->SetColor(ColorOf(isDone ? "good" : "news"));
    // The first finished piece swaps cancel for take, so just one of the two buttons shows.
    btnCancel->SetActive(element->CraftedCount == 0);
    btnTake->SetActive(element->CraftedCount > 0);
}
void BlueprintQueueItem::Subscribe(Handler<Order> onCancelClick, Handler<Order> onTakeClick, Handler<> onLockClick)
{
    _onCancelClick = onCancelClick;
    _onTakeClick = onTakeClick;
    btnCancel->Subscribe({this, &BlueprintQueueItem::OnCancel});
    btnTake->Subscribe({this, &BlueprintQueueItem::OnTake});
    btnLock->Subscribe(onLockClick);
}
void BlueprintQueueItem::Unsubscribe()
{
    for (const Ref<ui::SimpleButton>& button : {btnCancel, btnTake, btnLock})
        button->UnsubscribeAll();
}

// ---------------------------------------------------------------- the panel
void BlueprintQueuePanel::Open(Ref<things::BenchInteractionController> bench, Handler<bool> onCraftSwitchState)
{
    Object().SetActive(bool(bench));
    // The events of the former queue are dropped before _queue changes and before a former `hand`
    // is destroyed below.
    Follow(false);
    _bench = bench;
    _onCraftSwitchState = onCraftSwitchState;
    hand = bench ? nullptr : std::make_unique<Queue>(Guid(), 1);
    _queue = bench ? bench->Queue() : Ref<Queue>(*hand);
    SetTimer({}, {});
    Follow(true);
}
// Not ended by UnsubscribeAll: the times go on while a popup lies over the window.
void BlueprintQueuePanel::Follow(bool isFollowing)
{
    if (!_queue)
        return;
    auto follow = [&](auto& event, auto operation) { isFollowing ? event.Add(this, operation) : event.Remove(this, operation); };
    follow(_queue->OnQueueChange, &BlueprintQueuePanel::OnQueueChange);
    follow(_queue->OnElementUpdate, &BlueprintQueuePanel::OnElementUpdate);
    follow(_queue->OnElementProgress, &BlueprintQueuePanel::OnElementProgress);
}
void BlueprintQueuePanel::Subscribe(Handler<Queue&> onBoostClick, Handler<Queue&, Queue::Order> onCancelClick, Handler<Queue&, Queue::Order> onTakeClick, Handler<> onLockClick)
{
    _onBoostClick = onBoostClick;
    _onQueueCancelClick = onCancelClick;
    _onQueueTakeClick = onTakeClick;
    btnBoost->Subscribe({this, &BlueprintQueuePanel::OnBoost});
    for (const Ref<BlueprintQueueItem>& item : _queueItems)
        item->Subscribe({this, &BlueprintQueuePanel::OnCancel}, {this, &BlueprintQueuePanel::OnTake}, onLockClick);
    Refresh();                                                   // UnsubscribeAll has enabled the buttons
}
void BlueprintQueuePanel::UnsubscribeAll()
{
    _onBoostClick = {};
    _onQueueCancelClick = _onQueueTakeClick = {};
    btnBoost->UnsubscribeAll();
    for (const Ref<BlueprintQueueItem>& item : _queueItems)
        item->Unsubscribe();
}
void BlueprintQueuePanel::Release()
{
    // Must run while _queue is still set, or the events would stay connected.
    Follow(false);
    _bench = nullptr;
    _queue = nullptr;
    hand = nullptr;
    places.clear();
    _onCraftSwitchState = {};
    _totalTime = {};
    for (const Ref<BlueprintQueueItem>& item : _queueItems)
        item->Set(nullptr, false);
}

// ---------------------------------------------------------------- orders
Ref<ui::SimpleButton> BlueprintQueuePanel::TakeButton(int blueprintId) const
{
    // Free rows hold null. For things made by hand Refresh doesn't fill `places`, so no button is
    // found.
    for (size_t i = 0; i < places.size(); i++)
        if (places[i] && places[i]->Blueprint.GetId() == blueprintId && places[i]->CraftedCount > 0)
            return _queueItems[i]->btnTake;
    return nullptr;
}
int BlueprintQueuePanel::CreateBlueprint(const player::CraftBlueprintAsset& blueprint, int count)
{
    // With at most 20 in an order, 50 become 20, 20 and 10; with two free rows only 40 are
    // ordered, and 40 is returned. _queue is tested on each pass because Add can raise events, and
    // their handlers may release this panel.
    int left = count;
    while (left > 0 && _queue && HasRoom())
    {
        int crafts = std::min(blueprint.MostInAnOrder(), left);
        left -= crafts;
        _queue->Add(blueprint, crafts);
    }
    return count - left;
}
void BlueprintQueuePanel::OnQueueChange(const Queue::Orders& waiting, const Queue::Orders& finished)
{
    // Without a bench there is no row to click, so the finished order is taken here. The handler
    // may lead to Release, which is why _queue is tested again afterwards.
    if (!_bench && finished.size() == 1)
        _onQueueTakeClick(*_queue, finished.front());
    if (!_queue)
        return;
    _onCraftSwitchState(_bench ? HasRoom() : waiting.empty());
    Refresh();
}

// ---------------------------------------------------------------- display
void BlueprintQueuePanel::Refresh()
{
    if (!_bench || !_queue)
        return;
    // Waiting orders come first in this list: with A and B waiting and F finished, A B F is turned
    // into F A B.
    places = _queue->GetAllList();
    std::ranges::rotate(places, places.begin() + std::ssize(_queue->GetQueue())); // finished orders are the oldest: no row moves until one is taken
    // Fills the remaining rows with null, or cuts off orders that have no row. With a limit of 3,
    // rows 0 to 2 are open and row 3 is the first locked one.
    places.resize(_queueItems.size());
    for (size_t i = 0; i < _queueItems.size(); i++)
        _queueItems[i]->Set(places[i], int(i) >= _queue->QueueMaxSize());
    _totalTime = CalcTime();
    btnBoost->SetInteractable(!_queue->IsQueueComplete());
    if (_queue->IsQueueComplete())
        SetTimer({}, {});
}
TimeSpan BlueprintQueuePanel::CalcTime() const
{
    double seconds = 0;
    Queue::Orders waiting = _queue->GetQueue();
    // Starts at 1, because the first order's time comes with the progress events and is added
    // there. A second order with 3 loops of 60 seconds gives 180; with 40 seconds left for the
    // first, the total shows 220.
    for (size_t i = 1; i < waiting.size(); i++)
        seconds += double(waiting[i]->Blueprint.GetTime()) * waiting[i]->LoopsLeft();
    return TimeSpan::FromSeconds(seconds);
}
void BlueprintQueuePanel::SetTimer(TimeSpan current, TimeSpan all)
{
    currentRest.Show(*labelCurrentTime, "format.timer.hh_mm_ss", current);
    allRest.Show(*labelAllTime, "format.timer.hh_mm_ss", all);
}
void BlueprintQueuePanel::OnElementProgress(player::QueueElement& element, TimeSpan timeLeft, float progress)
{
    if (!_bench)
        return;
    // Orders are matched by address. One without a row moves no gauge, but the timers still
    // change.
    if (auto place = std::ranges::find(places, &element, &Queue::Order::get); place != places.end())
        _queueItems[size_t(place - places.begin())]->UpdateProgress(progress);
    SetTimer(timeLeft, _totalTime + timeLeft);
}

}

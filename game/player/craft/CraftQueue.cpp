/*
 * Makes ordered items one order after another, with one timer for each bench. The front of _queue
 * is the order being made: its timer reports finished loops and then the end of the order, which
 * moves it to _finished and starts the next. Changes to the orders are written to the player data
 * under the bench's key, from which the queue is rebuilt. A queue without a bench uuid isn't
 * saved, and what is added to it is finished at once.
 */
#include "game/player/craft/CraftQueue.h"
#include "game/core/Dependency.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/PlayerDataDb.h"

namespace player {

using core::Dependency;
using core::ITimerManager;
using save::PlayerDataDb;

CraftQueue::CraftQueue(const Guid& uuid, int maxSize) : _benchUUID(uuid), queueMaxSize(maxSize)
{
    if (!uuid.IsEmpty())
        RestoreQueue();
}
CraftQueue::~CraftQueue() { ClearTimer(); } // otherwise the timer would go on, and what it counts would be lost

// ---------------------------------------------------------------- the save
std::vector<QueueItem> CraftQueue::Saved(const Guid& uuid) { return The<PlayerDataDb>().GetObject<std::vector<QueueItem>>(KeyOf(uuid)); }
// Works out how far the orders have come without building a queue or changing the save: it adds
// the loops that fit into the time since the timer's start to the saved counts.
std::vector<QueueItem> CraftQueue::Known(const Guid& uuid)
{
    std::vector<QueueItem> orders = Saved(uuid);
    const Ref<core::ITimer> timer = The<ITimerManager>().GetTimer(uuid.ToText());
    const auto& blueprints = The<ItemsDatabase>().BlueprintItems();
    double passed = timer ? (DeviceTime() - timer->StartTime()).TotalSeconds() : 0;
    for (QueueItem& order : orders)
    {
        auto blueprint = blueprints.find(order.item);
        if (blueprint == blueprints.end() || order.count >= order.total)
            continue;
        const int left = QueueElement{*blueprint->second, order.total, order.count}.LoopsLeft(), time = std::max(blueprint->second->GetTime(), 1);
        // With 25 s passed, 10 s per loop and 3 loops left, this gives 2, and later orders haven't
        // begun. With 45 s it gives 3, and 15 s remain for the next order. A clock that was set
        // back gives 0.
        const int loops = int(std::clamp(passed / time, 0., double(left)));
        order.count = std::min(order.count + loops * blueprint->second->GetAmount(), order.total);
        if (loops < left)
            break;
        passed -= double(loops) * time;
    }
    return orders;
}
void CraftQueue::RestoreQueue()
{
    const std::vector<QueueItem> stored = Saved(_benchUUID);
    const auto& blueprints = The<ItemsDatabase>().BlueprintItems();
    for (const QueueItem& item : stored)
    {
        auto blueprint = blueprints.find(item.item);
        if (blueprint == blueprints.end())
        {
            LogWarning(Format("an order of {0}, which nobody knows how to make, is left out", item.item));
            // Kept aside so that Save writes it back.
            unknown.push_back(item);
            continue;
        }
        Orders& to = item.count < item.total ? _queue : _finished;
        to.push_back(std::make_shared<QueueElement>(*blueprint->second, item.total, item.count));
    }
    // Not forced, since a timer for this bench may exist already.
    StartCraftTimer({}, false);
    ForceBroadcast();
    Save();
}
void CraftQueue::Save()
{
    if (_benchUUID.IsEmpty())
        return;
    std::vector<QueueItem> items;
    // The sequence counts: RestoreQueue makes the first unfinished order the current one.
    for (const Order& order : GetAllList())
        items.push_back({order->Blueprint.GetId(), order->ItemsAmount, order->CraftedCount});
    items.insert(items.end(), unknown.begin(), unknown.end());
    The<PlayerDataDb>().SetObject(Key(), items);
}
void CraftQueue::Destroy()
{
    ClearTimer();
    The<ITimerManager>().RemoveTimer(_benchUUID.ToText());
    The<PlayerDataDb>().Delete(Key());
}
void CraftQueue::Release()
{
    ClearTimer();
    // Without a uuid Save does nothing, so the cleared lists can't overwrite the saved orders.
    _benchUUID = {};
    _queue.clear();
    _finished.clear();
}

// ---------------------------------------------------------------- the time
// Rounded up, since the recipe may make another number of pieces than when they were ordered.
int QueueElement::LoopsLeft() const
{
    // With 10 ordered, 3 made and 4 per loop, (7 + 3) / 4 gives 2 loops. An amount of 0 is caught
    // because it would divide by zero.
    int amount = Blueprint.GetAmount();
    return amount == 0 ? 0 : (ItemsAmount - CraftedCount + amount - 1) / amount;
}
void CraftQueue::StartCraftTimer(std::optional<DateTime> startTime, bool force)
{
    if (force)
        ClearTimer();
    if (_queue.empty())
        return;
    const QueueElement& order = *_queue.front();
    _eventTimer = The<ITimerManager>().GetOrCreateTimer(_benchUUID.ToText());
    // Subscribed before Setup, which may report loops that are long over. Setup stays the last
    // step, since those reports can replace _eventTimer.
    _eventTimer->Subscribe({this, &CraftQueue::OnProgress}, {this, &CraftQueue::OnItemsCrafted}, {this, &CraftQueue::OnOrderFinished});
    _eventTimer->Setup({.startTime = startTime, .force = force, .loops = order.LoopsLeft(), .local = true,
        .tickSpan = TimeSpan::FromMilliseconds(10), .loopSpan = TimeSpan::FromSeconds(order.Blueprint.GetTime())});
}
void CraftQueue::ClearTimer()
{
    if (!_eventTimer)
        return;
    _eventTimer->Unsubscribe({this, &CraftQueue::OnProgress}, {this, &CraftQueue::OnItemsCrafted}, {this, &CraftQueue::OnOrderFinished});
    _eventTimer->Drop();
    _eventTimer = nullptr;
}

void CraftQueue::OnProgress(TimeSpan rest, float progress)
{
    if (_queue.empty())
        return;
    Order order = _queue.front();
    // With 3 loops left of 10 s each, and 4 s to go in the current one, 24 s are reported.
    OnElementProgress.Raise(*order, TimeSpan::FromSeconds(double(order->Blueprint.GetTime()) * (order->LoopsLeft() - 1)) + rest, progress);
}
void CraftQueue::OnItemsCrafted(int loops)
{
    if (_queue.empty())
        return;
    Order order = _queue.front();
    // The last loop may make more than is needed: at 8 of 10 with 4 per loop, 2 are added.
    order->CraftedCount += std::clamp(loops * order->Blueprint.GetAmount(), 0, order->ItemsAmount - order->CraftedCount);
    OnElementUpdate.Raise(*order);
    Save();
}
// The next order began when this one ended. If that was long ago, it is finished inside this call, too.
void CraftQueue::OnOrderFinished()
{
    DateTime end = _eventTimer->StartTime();
    // Cleared so that the forced start below has no timer to drop. The order must be in _finished
    // by then, since that start may run this method again for the next one. Its count isn't set
    // here, but relies on OnItemsCrafted.
    _eventTimer = nullptr;
    Order order = _queue.front();
    _queue.erase(_queue.begin());
    _finished.push_back(order);
    StartCraftTimer(end, true);
    OnElementProgress.Raise(*order, {}, 1);
    ForceBroadcast();
    Save();
}

// ---------------------------------------------------------------- orders
CraftQueue::Orders CraftQueue::GetAllList() const
{
    Orders all = _queue;
    all.insert(all.end(), _finished.begin(), _finished.end());
    return all;
}

void CraftQueue::Add(const CraftBlueprintAsset& blueprint, int amount)
{
    // `amount` counts loops: 3 of them with 2 pieces each make an order of 6.
    Order order = std::make_shared<QueueElement>(blueprint, amount * blueprint.GetAmount(), 0);
    if (_benchUUID.IsEmpty())
    {
        order->CraftedCount = order->ItemsAmount;
        _finished.push_back(order);
        OnElementProgress.Raise(*order, {}, 1);
        OnElementUpdate.Raise(*order);
        ForceBroadcast();
        return;
    }
    _queue.push_back(order);
    if (!IsCrafting())
        StartCraftTimer({}, true);
    ForceBroadcast();
    Save();
}
void CraftQueue::Remove(QueueElement& element)
{
    auto isIt = [&](const Order& order) { return order.get() == &element; };
    // Asked before erasing, which changes the front and may destroy the element. The test compares
    // addresses and doesn't read the element.
    bool isRunning = !_queue.empty() && isIt(_queue.front());
    std::erase_if(_queue, isIt);
    std::erase_if(_finished, isIt);
    if (isRunning)
    {
        ClearTimer();
        // Otherwise the next order could take over the progress of this one, as both use the same
        // timer name.
        The<ITimerManager>().RemoveTimer(_benchUUID.ToText());
        StartCraftTimer({}, false);
    }
    ForceBroadcast();
    Save();
}
void CraftQueue::DecreaseAmountAndCount(QueueElement& element, int count)
{
    // What is left to make stays the same, so the timer can go on: 6 of 10 made, less 4, is 2 of
    // 6.
    element.ItemsAmount -= count;
    element.CraftedCount -= count;
    ForceBroadcast();
    Save();
}

bool CraftQueue::QuickFinishCurrent()
{
    if (_queue.empty())
        return false;
    _eventTimer->Complete(_queue.front()->LoopsLeft());
    return true;
}
void CraftQueue::QuickFinish()
{
    QuickFinishCurrent();
    // Finishing the first order may have started the timer of the second, which has to stop before
    // the rest is moved.
    ClearTimer();
    // The waiting orders are replaced by new objects, so Remove no longer matches a reference to
    // an old one.
    for (const Order& order : _queue)
        _finished.push_back(std::make_shared<QueueElement>(order->Blueprint, order->ItemsAmount, order->ItemsAmount));
    _queue.clear();
    ForceBroadcast();
    Save();
}
void CraftQueue::BoostQueue(TimeSpan span)
{
    // An earlier start makes more loops due at once. A span longer than the order runs on into the
    // next one through OnOrderFinished.
    if (_eventTimer)
        StartCraftTimer(_eventTimer->StartTime() - span, true);
}
void CraftQueue::PauseCraftTimer(bool isPause)
{
    // A pause isn't remembered: without a timer the call has no effect on one that starts later.
    if (_eventTimer)
        _eventTimer->Pause(isPause);
}

}

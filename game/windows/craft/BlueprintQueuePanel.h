#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/player/craft/CraftQueue.h"
#include "game/ui/UIPool.h"
#include "game/ui/languages/Countdown.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/craft/QualityFrame.h"

namespace things { class BenchInteractionController; }

namespace windows {

// A place for an order in the bench's queue: taken, free or still locked.
class BlueprintQueueItem : public ui::UIPoolObject
{
public:
    using Order = player::CraftQueue::Order;

    // An empty order means that the place is free.
    void Set(const Order& element, bool locked);
    // `progress` is the share of the current piece that is still to be made.
    void UpdateProgress(float progress) { imageFillProgress->SetFill(1 - progress); }
    void Subscribe(Handler<Order> onCancelClick, Handler<Order> onTakeClick, Handler<> onLockClick);
    void Unsubscribe();

    Ref<SceneObject> panelEmpty, panelUnlock;
    Ref<Image> imageItemIcon;
    Ref<QualityFrame> quality;
    Ref<ui::SimpleButton> btnCancel, btnTake, btnLock;
    Ref<Label> labelCount;
    Ref<Gauge> imageFillProgress;

private:
    void OnCancel() { _onCancelClick(_element); }
    void OnTake() { _onTakeClick(_element); }

    Order _element;
    Handler<Order> _onCancelClick, _onTakeClick;
};

// The orders of a bench, those in work and those that are finished. Without a bench the panel is hidden, and what is made is taken at once.
class BlueprintQueuePanel : public View, public ui::IUnsubscribe
{
public:
    using Queue = player::CraftQueue;

    // The callback gets whether another order can be added.
    void Open(Ref<things::BenchInteractionController> bench, Handler<bool> onCraftSwitchState);
    void Subscribe(Handler<Queue&> onBoostClick, Handler<Queue&, Queue::Order> onCancelClick, Handler<Queue&, Queue::Order> onTakeClick, Handler<> onLockClick);
    void UnsubscribeAll() override;
    void Refresh();
    void Release();
    // Orders the recipe `count` times, at most one stack in each order. Gives for how many times there was room.
    int CreateBlueprint(const player::CraftBlueprintAsset& blueprint, int count);
    // The button that takes what was made of this recipe; none when nothing is ready.
    Ref<ui::SimpleButton> TakeButton(int blueprintId) const;
    // The number of all orders, with those that are finished.
    int QueueSize() const { return _queue ? _queue->QueueSize() : 0; }

    Ref<ui::SimpleButton> btnBoost;
    std::vector<Ref<BlueprintQueueItem>> _queueItems;
    Ref<Label> labelCurrentTime, labelAllTime;                   // the time left for the first order, and for all

private:
    bool HasRoom() const { return _queue->QueueSize() < _queue->QueueMaxSize(); }
    void Follow(bool isFollowing);
    void SetTimer(TimeSpan current, TimeSpan all);
    TimeSpan CalcTime() const;
    void OnQueueChange(const Queue::Orders& waiting, const Queue::Orders& finished);
    void OnElementUpdate(player::QueueElement&) { Refresh(); }
    void OnElementProgress(player::QueueElement& element, TimeSpan timeLeft, float progress);
    void OnBoost() { _onBoostClick(*_queue); }
    void OnCancel(Queue::Order order) { _onQueueCancelClick(*_queue, order); }
    void OnTake(Queue::Order order) { _onQueueTakeClick(*_queue, order); }

    Ref<things::BenchInteractionController> _bench;
    Ref<Queue> _queue;
    std::unique_ptr<Queue> hand;                                 // used when there is no bench
    Queue::Orders places;                                        // the order in each row
    TimeSpan _totalTime;                                         // the time for all orders after the first
    ui::CountdownText currentRest, allRest;
    Handler<bool> _onCraftSwitchState;
    Handler<Queue&> _onBoostClick;
    Handler<Queue&, Queue::Order> _onQueueCancelClick, _onQueueTakeClick;
};

}

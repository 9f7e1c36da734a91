#pragma once
#include "engine/base/Guid.h"
#include "engine/base/Text.h"
#include "game/core/timers/ITimerManager.h"
#include "game/save/PP.h"
#include <vector>

// What is made at benches, and which recipes are new.
namespace player {

class CraftBlueprintAsset;

// An order: so many pieces, some of them made already.
struct QueueElement
{
    const CraftBlueprintAsset& Blueprint;
    int ItemsAmount = 0, CraftedCount = 0;
    int Place = -1;                                                    // at the bench, from when it was first seen there
};
// The form in which an order is saved.
struct QueueItem { int item = 0, total = 0, count = 0; };

// The orders of one bench, made one after another in real time, also while the game is closed or nobody is at home. What is made waits
// there until the player takes it. Without a bench one works by hand: then everything is made at once, and nothing is kept.
//     CraftQueue queue(benchUUID, 3);
//     queue.Add(The<ItemsDatabase>()->BlueprintItems().at(121001), 2);
class CraftQueue : public Mortal
{
public:
    using Order = std::shared_ptr<QueueElement>;
    using Orders = std::vector<Order>;

    // With a bench's identity it goes on where that bench was left.
    CraftQueue(const Guid& uuid, int maxSize);
    ~CraftQueue() override;

    Event<QueueElement&, TimeSpan, float> OnElementProgress;     // the time left for the whole order, and the share left of this piece
    Event<QueueElement&> OnElementUpdate;                        // some more are made
    Event<const Orders&, const Orders&> OnQueueChange;                 // those to make, and those that are made

    // So many times what the recipe makes. Whether there is a place for it is for the caller to ask.
    void Add(const CraftBlueprintAsset& blueprint, int amount);
    void Remove(QueueElement& element);
    // The player took so many of it.
    void DecreaseAmountAndCount(QueueElement& element, int count);
    // Makes what is left of the first order, or of all, now. Without an order the first gives false.
    bool QuickFinishCurrent();
    void QuickFinish();
    // As if so much time had passed.
    void BoostQueue(TimeSpan span);
    // Time goes on meanwhile, but nothing is finished.
    void PauseCraftTimer(bool isPause);
    void ForceBroadcast() { OnQueueChange.Raise(_queue, _finished); }

    // The orders of a bench by now, also when nobody is there.
    static std::vector<QueueItem> Known(const Guid& uuid);

    // The bench is gone, with all that is saved of it.
    void Destroy();
    // Nobody is there any more; the save keeps everything for the bench's next queue. This one is not to be used afterwards.
    void Release();

    Orders GetAllList() const;
    const Orders& GetQueue() const { return _queue; }
    // Places for orders. Finished ones keep theirs until they are taken.
    int QueueMaxSize() const { return queueMaxSize; }
    void SetMaxSize(int maxSize) { queueMaxSize = maxSize; }
    int QueueSize() const { return int(_queue.size() + _finished.size()); }
    bool IsCrafting() const { return bool(_eventTimer); }
    // There is something to take.
    bool IsDone() const { return !_finished.empty() || (!_queue.empty() && _queue[0]->CraftedCount > 0); }
    bool IsQueueComplete() const { return _queue.empty(); }

private:
    static std::string KeyOf(const Guid& uuid) { return Format(save::PP::BENCH_QUEUE, uuid.ToText()); }
    std::string Key() const { return KeyOf(_benchUUID); }
    // How often it still has to be made.
    static int LoopsLeft(const QueueElement& order);
    static std::vector<QueueItem> Saved(const Guid& uuid);
    void RestoreQueue();
    void Save();
    void StartCraftTimer(std::optional<DateTime> startTime, bool force);
    void ClearTimer();
    void OnProgress(TimeSpan rest, float progress);
    void OnItemsCrafted(int loops);
    void OnOrderFinished();

    Guid _benchUUID;
    Orders _queue, _finished;                                          // the first is in the making
    std::vector<QueueItem> unknown;                                    // of recipes that the game doesn't have now: kept as they are
    Ref<core::ITimer> _eventTimer;
    int queueMaxSize;
};

}

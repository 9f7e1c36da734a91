#pragma once
#include "engine/base/Guid.h"
#include "engine/base/Text.h"
#include "game/core/timers/ITimerManager.h"
#include "game/save/PP.h"
#include <vector>

// Crafting: the orders at benches, and the recipes that are new to the player.
namespace player {

class CraftBlueprintAsset;

// An order for a number of pieces, of which some are made already.
struct QueueElement
{
    const CraftBlueprintAsset& Blueprint;
    int ItemsAmount = 0, CraftedCount = 0;

    // How many times the recipe still has to be made.
    int LoopsLeft() const;
};
// An order as it is saved.
struct QueueItem { int item = 0, total = 0, count = 0; };

// The orders of one bench. They are made one after another, in real time, also while the game is closed or the player isn't at home. Finished pieces wait
// there until the player takes them. Without a bench the player works by hand: then everything is made at once, and nothing is saved.
//     CraftQueue queue(benchUUID, 3);
//     queue.Add(*The<ItemsDatabase>().BlueprintItems().at(121001), 2);
class CraftQueue : public Mortal
{
public:
    using Order = std::shared_ptr<QueueElement>;
    using Orders = std::vector<Order>;

    // With the Guid of a bench it continues the orders that were saved for that.
    CraftQueue(const Guid& uuid, int maxSize);
    ~CraftQueue() override;

    Event<QueueElement&, TimeSpan, float> OnElementProgress;     // the time left for the whole order, and the share left of the present piece
    Event<QueueElement&> OnElementUpdate;                        // more pieces are finished
    Event<const Orders&, const Orders&> OnQueueChange;                 // orders to be made, and finished ones

    // Orders what the recipe makes, `amount` times. The caller checks before whether there is a place for it.
    void Add(const CraftBlueprintAsset& blueprint, int amount);
    void Remove(QueueElement& element);
    // Called when the player has taken pieces of an order.
    void DecreaseAmountAndCount(QueueElement& element, int count);
    // Finish the first order, or all orders, at once. The first function returns false when there is none.
    bool QuickFinishCurrent();
    void QuickFinish();
    // Continues as if that much time had passed.
    void BoostQueue(TimeSpan span);
    // While it is paused the time goes on, but nothing is finished.
    void PauseCraftTimer(bool isPause);
    void ForceBroadcast() { OnQueueChange.Raise(_queue, _finished); }

    // The saved orders of a bench, with the pieces that are finished by now. The bench needn't exist at present.
    static std::vector<QueueItem> Known(const Guid& uuid);

    // Deletes all that is saved for the bench, because that is gone.
    void Destroy();
    // Ends this queue, which can't be used afterwards. The save keeps everything for the bench's next queue.
    void Release();

    Orders GetAllList() const;
    const Orders& GetQueue() const { return _queue; }
    // How many orders it takes. Finished ones count until they are taken.
    int QueueMaxSize() const { return queueMaxSize; }
    void SetMaxSize(int maxSize) { queueMaxSize = maxSize; }
    int QueueSize() const { return int(_queue.size() + _finished.size()); }
    bool IsCrafting() const { return bool(_eventTimer); }
    // Whether there is something to take.
    bool IsDone() const { return !_finished.empty() || (!_queue.empty() && _queue[0]->CraftedCount > 0); }
    bool IsQueueComplete() const { return _queue.empty(); }

private:
    static std::string KeyOf(const Guid& uuid) { return Format(save::PP::BENCH_QUEUE, uuid.ToText()); }
    std::string Key() const { return KeyOf(_benchUUID); }
    static std::vector<QueueItem> Saved(const Guid& uuid);
    void RestoreQueue();
    void Save();
    void StartCraftTimer(std::optional<DateTime> startTime, bool force);
    void ClearTimer();
    void OnProgress(TimeSpan rest, float progress);
    void OnItemsCrafted(int loops);
    void OnOrderFinished();

    Guid _benchUUID;
    Orders _queue, _finished;                                          // the first one of _queue is being made
    std::vector<QueueItem> unknown;                                    // orders whose recipes the game doesn't have now, to save them again
    Ref<core::ITimer> _eventTimer;
    int queueMaxSize;
};

}

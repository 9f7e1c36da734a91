#pragma once
#include "game/config/balance/Item.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/player/craft/CraftQueue.h"

// What the player makes things at: benches, fires, furnaces.
namespace things {

// The craft queue of a bench, and how many orders it takes.
class CraftQueueInteractionModelElement : public interaction::IChangeableInteractionModelElement, public interaction::IUuidProviderInteractionModelElement
{
public:
    // Reads the orders that the save has for this Guid.
    CraftQueueInteractionModelElement(const Guid& uuid, int size);

    // None after DisableQueue.
    Ref<player::CraftQueue> CraftQueue() const { return craftQueue ? Ref<player::CraftQueue>(*craftQueue) : nullptr; }
    const Guid& UUID() const override { return uuid; }
    int Size() const { return size; }
    void ExpandSize(int count);
    // Ends the queue. Its orders stay in the save.
    void DisableQueue();
    // Whether something is being made, or waits to be taken.
    bool IsBusy() const { return craftQueue && craftQueue->QueueSize() > 0; }

private:
    Guid uuid;
    int size;
    std::unique_ptr<player::CraftQueue> craftQueue;
};

// Opens the craft window, and shows that something is being made.
class BenchInteractionController : public interaction::WorkInteractionControllerBase
{
public:
    config::CraftPlaceTypes CraftPlace() const;
    // None without a model.
    Ref<player::CraftQueue> Queue() const;
    int CraftQueueSize() const;
    void ExpandCraftQueue(int count);

    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
    void RemoveModel() override;

    // Show, or stop showing, that something is being made.
    void StartExhibition();
    void StopExhibition() { SetWorkExhibition(false); }
    void SetWorkExhibition(bool on);

protected:
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override { RemoveModel(); }             // nobody calls RemoveModel when the place is left

private:
    CraftQueueInteractionModelElement* Element() const;
    void OnQueueChange(const player::CraftQueue::Orders& waiting, const player::CraftQueue::Orders& finished);

    bool _isWorkExhibitionStarted = false;
};

// The argument of the craft window.
struct CraftWindowConfig
{
    config::CraftPlaceTypes CraftPlace = config::CraftPlaceTypes::None;
    Ref<BenchInteractionController> Bench;               // with a bench, its own CraftPlace is used
};

}

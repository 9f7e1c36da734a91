#pragma once
#include "game/config/balance/Item.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/player/craft/CraftQueue.h"

// What the player makes things at: benches, fires, furnaces.
namespace things {

// The orders of a bench, and how many it takes.
class CraftQueueInteractionModelElement : public interaction::IChangeableInteractionModelElement, public interaction::IUuidProviderInteractionModelElement
{
public:
    // With the orders that were left there.
    CraftQueueInteractionModelElement(const Guid& uuid, int size);

    // None once nobody is there any more who could take what is made.
    Ref<player::CraftQueue> CraftQueue() const { return craftQueue ? Ref<player::CraftQueue>(*craftQueue) : nullptr; }
    const Guid& UUID() const override { return uuid; }
    int Size() const { return size; }
    void ExpandSize(int count);
    // The orders stay in the save, for whoever asks for them next.
    void DisableQueue();
    // Something is being made, or waits to be taken.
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

    // Whether it looks and sounds like work.
    void StartExhibition();
    void StopExhibition() { SetWorkExhibition(false); }
    void SetWorkExhibition(bool on);

protected:
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override { RemoveModel(); }             // places are left without a word to their benches

private:
    CraftQueueInteractionModelElement* Element() const;
    void OnQueueChange(const player::CraftQueue::Orders& waiting, const player::CraftQueue::Orders& finished);

    bool _isWorkExhibitionStarted = false;
};

// What the window of recipes is opened with.
struct CraftWindowConfig
{
    config::CraftPlaceTypes CraftPlace = config::CraftPlaceTypes::None;
    Ref<BenchInteractionController> Bench;               // then the place is the bench's
};

}

/*
 * Gives a bench its queue of craft orders, opens the craft window and shows when work is going on.
 * The queue belongs to an element of the bench's model, and Element looks it up at each call, so
 * without a model the queries give empty values. While the bench is enabled it listens to the
 * queue, and changes there start or stop the show of work. RemoveModel ends the queue.
 */
#include "game/things/BenchInteractionController.h"
#include "game/config/balance/Construction.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows { class CraftWindowController; }

namespace things {

using namespace interaction;
using player::CraftQueue;
using windows::CraftWindowController;

COMPONENT(BenchInteractionController)

// ---- the queue
CraftQueueInteractionModelElement::CraftQueueInteractionModelElement(const Guid& uuid, int size)
    : uuid(uuid), size(size), craftQueue(std::make_unique<player::CraftQueue>(uuid, size)) {}

// The size grows even after DisableQueue. Listeners are told last, when the queue already has its
// new limit: 2 expanded by 1 is 3 in both places.
void CraftQueueInteractionModelElement::ExpandSize(int count)
{
    size += count;
    if (craftQueue)
        craftQueue->SetMaxSize(size);
    OnElementChangedEvent.Raise(*this);
}
void CraftQueueInteractionModelElement::DisableQueue()
{
    // A second call finds no queue and does nothing.
    if (craftQueue)
        craftQueue->Release();
    craftQueue = nullptr;
}

// ---- the bench
CraftQueueInteractionModelElement* BenchInteractionController::Element() const
{
    return ModelContainer() ? ModelContainer()->GetElement<CraftQueueInteractionModelElement>() : nullptr;
}
config::CraftPlaceTypes BenchInteractionController::CraftPlace() const
{
    using Machine = ConstructionInteractionModelElement<config::BaseConstructionModel>;
    auto* machine = ModelContainer() ? ModelContainer()->GetElement<Machine>() : nullptr;
    // None also stands for a bench without a model, or whose model isn't a construction.
    return machine ? machine->ConfigModel.craftPlaceType : config::CraftPlaceTypes::None;
}
Ref<CraftQueue> BenchInteractionController::Queue() const { return Element() ? Element()->CraftQueue() : nullptr; }
int BenchInteractionController::CraftQueueSize() const { return Element() ? Element()->Size() : 0; }
void BenchInteractionController::ExpandCraftQueue(int count)
{
    if (Element())
        Element()->ExpandSize(count);
}

void BenchInteractionController::Interact(BaseInteractionInfo& info)
{
    // The window isn't opened again while it is active, so repeated interaction doesn't stack
    // windows.
    if (info.HasElement<WorkInteractionInfoElement>() && !ui::WindowsManager::IsActive<CraftWindowController>())
        ui::WindowsManager::Open<CraftWindowController>(CraftWindowConfig{.Bench = this}, false);
}
void BenchInteractionController::RemoveModel()
{
    // Comes before the base call, because Element needs the model to find the queue.
    if (Element())
        Element()->DisableQueue();
    WorkInteractionControllerBase::RemoveModel();
}

// ---- showing the work
void BenchInteractionController::Enabled()
{
    if (!PObject() || !Queue())
        return;
    // Added before the broadcast, so that this bench can hear it, too.
    Queue()->OnQueueChange.Add(this, &BenchInteractionController::OnQueueChange);
    Queue()->ForceBroadcast();
    StartExhibition();
}
void BenchInteractionController::Disabled()
{
    // The queue may be gone by now, but the show has to stop in either case.
    if (Queue())
        Queue()->OnQueueChange.Remove(this, &BenchInteractionController::OnQueueChange);
    StopExhibition();
}
void BenchInteractionController::OnQueueChange(const CraftQueue::Orders& waiting, const CraftQueue::Orders&)
{
    if (waiting.empty())
        StopExhibition();
    else
        StartExhibition();
}
void BenchInteractionController::StartExhibition()
{
    // A queue that isn't crafting leaves the show as it is; this never turns it off for lack of
    // work in progress.
    if (Ref<CraftQueue> queue = Queue(); queue && queue->IsCrafting())
        SetWorkExhibition(queue->QueueSize() > 0);
}
void BenchInteractionController::SetWorkExhibition(bool on)
{
    // Stores the new state and compares the old one in one step, so asking twice for the same
    // state tells the behaviour only once.
    if (std::exchange(_isWorkExhibitionStarted, on) == on || !InteractionBehaviour())
        return;
    if (on)
        InteractionBehaviour()->OnWorkStart();
    else
        InteractionBehaviour()->OnWorkFinish();
}

}

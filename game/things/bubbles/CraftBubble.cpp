/*
 * Follows a bench's craft queue and passes its state to the bubble: visible while the queue holds
 * something, marked done when finished orders wait, and otherwise filled by progress. Subscribe
 * finds the queue in the thing's model and asks it to broadcast, and from then on its events drive
 * the bubble.
 */
#include "game/things/BenchInteractionController.h"
#include "game/things/bubbles/StatusBubbles.h"
#include "game/ui/widgets/Bubbles.h"

namespace things {

using player::CraftQueue;

COMPONENT(CraftBubbleController)

void CraftBubbleController::Subscribe()
{
    auto* element = Element<CraftQueueInteractionModelElement>();
    _craftQueue = element ? element->CraftQueue() : nullptr;
    if (!_craftQueue)
        return;
    _craftQueue->OnQueueChange.Add(this, &CraftBubbleController::OnQueueChange);
    _craftQueue->OnElementProgress.Add(this, &CraftBubbleController::OnElementProgress);
    // Comes after both handlers are added, so that they hear this broadcast and needn't wait for
    // the next change.
    _craftQueue->ForceBroadcast();
}
void CraftBubbleController::Unsubscribe()
{
    if (!_craftQueue)
        return;
    _craftQueue->OnQueueChange.Remove(this, &CraftBubbleController::OnQueueChange);
    _craftQueue->OnElementProgress.Remove(this, &CraftBubbleController::OnElementProgress);
}
void CraftBubbleController::OnPush()
{
    // The base unsubscribes in here and needs the queue for that, so the pointer is cleared
    // afterwards.
    BubbleControllerBase::OnPush();
    _craftQueue = nullptr;
}
void CraftBubbleController::UpdateBubbleState() { SetBubbleActive(_craftQueue && _craftQueue->QueueSize() > 0); }
void CraftBubbleController::OnQueueChange(const CraftQueue::Orders&, const CraftQueue::Orders& finished)
{
    UpdateBubbleState();
    Bubble()->SetIsDone(!finished.empty());
    // With nothing finished, the fill of the previous order is wiped. Otherwise it is left as it
    // stands beside the done mark.
    if (finished.empty())
        Bubble()->SetProgress(0);
}
// `progress` is the share that is still to be made.
void CraftBubbleController::OnElementProgress(player::QueueElement&, TimeSpan, float progress)
{
    UpdateBubbleState();
    // Turned round for the bubble: with a share of 0.25 still to be made, it shows 0.75.
    Bubble()->SetProgress(1 - progress);
}

}

/*
 * Makes a trader's bubble follow the updates of its order as well as the changes in the order's
 * container, and hides it once the order is completed.
 */
#include "game/orders/OrderBubbles.h"

namespace orders {

COMPONENT(CollectableBubbleController)
COMPONENT(TradeBubbleController)

void TradeBubbleController::Subscribe()
{
    OrderBubble::Subscribe();
    if (auto* asks = Element<CollectableInteractionModelElement>())
        asks->OnCollectableUpdatedEvent.Add(this, &TradeBubbleController::UpdateBubbleState);
}
void TradeBubbleController::Unsubscribe()
{
    OrderBubble::Unsubscribe();
    if (auto* asks = Element<CollectableInteractionModelElement>())
        asks->OnCollectableUpdatedEvent.Remove(this, &TradeBubbleController::UpdateBubbleState);
}
void TradeBubbleController::SetBubbleActive(bool isActive)
{
    // UpdateBubbleState asks for true each time, so the decision to hide falls here; without an
    // order the request passes unchanged.
    OrderBubble::SetBubbleActive(isActive && !(Order() && Order()->GetStatus() == CollectableStatus::Completed));
}

}

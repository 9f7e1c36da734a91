#include "game/orders/OrderBubbles.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/orders/CollectableInteractionControllers.h"
#include "game/orders/CollectableManager.h"

namespace orders {

using things::BubbleControllerBase;

COMPONENT(CollectableBubbleController)
COMPONENT(TradeBubbleController)

// ---- things that ask for goods
void CollectableBubbleController::OnPop(core::PoolableObject& po)
{
    BubbleControllerBase::OnPop(po);
    UpdateBubbleState();
}
void CollectableBubbleController::Subscribe()
{
    if (auto* order = Element<CollectableInteractionModelElement>())
        order->Collectable()->GetContainer().GetContainer().CellContentChanged.Add(this, &CollectableBubbleController::UpdateBubbleState);
}
void CollectableBubbleController::Unsubscribe()
{
    if (auto* order = Element<CollectableInteractionModelElement>(); order && order->Collectable())
        order->Collectable()->GetContainer().GetContainer().CellContentChanged.Remove(this, &CollectableBubbleController::UpdateBubbleState);
}
void CollectableBubbleController::UpdateBubbleState()
{
    if (auto* order = Element<CollectableInteractionModelElement>())
        SetIsFull(order->Collectable()->GetContainer().IsComplete());
    SetBubbleActive(true);
}

// ---- people who swap
void TradeBubbleController::OnPop(core::PoolableObject& po)
{
    BubbleControllerBase::OnPop(po);
    UpdateBubbleState();
}
void TradeBubbleController::Subscribe()
{
    auto* order = Element<CollectableInteractionModelElement>();
    if (!order)
        return;
    order->Collectable()->GetContainer().GetContainer().CellContentChanged.Add(this, &TradeBubbleController::UpdateBubbleState);
    order->OnCollectableUpdatedEvent.Add(this, &TradeBubbleController::UpdateBubbleState);
}
void TradeBubbleController::Unsubscribe()
{
    auto* order = Element<CollectableInteractionModelElement>();
    if (!order)
        return;
    if (order->Collectable())
        order->Collectable()->GetContainer().GetContainer().CellContentChanged.Remove(this, &TradeBubbleController::UpdateBubbleState);
    order->OnCollectableUpdatedEvent.Remove(this, &TradeBubbleController::UpdateBubbleState);
}
void TradeBubbleController::UpdateBubbleState()
{
    auto* order = Element<CollectableInteractionModelElement>();
    if (order)
        SetIsFull(order->Collectable()->GetContainer().IsComplete());
    SetBubbleActive(!order || order->Collectable()->GetStatus() != CollectableStatus::Completed);
}

}

#pragma once
#include "game/orders/CollectableInteractionControllers.h"
#include "game/orders/ICollectable.h"
#include "game/player/containers/ContainerModel.h"
#include "game/things/bubbles/StatusBubbles.h"

// Signs over whoever asks for goods.
namespace orders {

// Full once all that is asked for is there. Asks: the element of the model that has the order.
template<class Asks, class Base = things::BubbleControllerBase> class OrderBubble : public Base
{
public:
    void OnPop(core::PoolableObject& po) override
    {
        Base::OnPop(po);
        UpdateBubbleState();
    }

protected:
    void Subscribe() override
    {
        if (Order())
            Order()->GetContainer().GetContainer().CellContentChanged.Add(this, &OrderBubble::UpdateBubbleState);
    }
    void Unsubscribe() override
    {
        if (Order())
            Order()->GetContainer().GetContainer().CellContentChanged.Remove(this, &OrderBubble::UpdateBubbleState);
    }
    void UpdateBubbleState() override
    {
        if (Order())
            this->SetIsFull(Order()->GetContainer().IsComplete());
        this->SetBubbleActive(true);
    }
    Ref<ICollectable> Order() const
    {
        auto* asks = this->template Element<Asks>();
        return asks ? asks->Collectable() : nullptr;
    }
};

class CollectableBubbleController : public OrderBubble<CollectableInteractionModelElement> {};
// Over people who swap.
class TradeBubbleController : public OrderBubble<CollectableInteractionModelElement>
{
    void Subscribe() override;
    void Unsubscribe() override;
    void SetBubbleActive(bool isActive) override;
};

}

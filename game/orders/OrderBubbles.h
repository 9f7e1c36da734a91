#pragma once
#include "game/orders/CollectableInteractionControllers.h"
#include "game/orders/ICollectable.h"
#include "game/player/containers/ContainerModel.h"
#include "game/things/bubbles/StatusBubbles.h"

// Bubbles over things and traders that ask for items.
namespace orders {

// The bubble is full when the order has everything. `Asks`: the element of the model that has the order.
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
// Over traders. Hidden when the order can't be filled any more.
class TradeBubbleController : public OrderBubble<CollectableInteractionModelElement>
{
    void Subscribe() override;
    void Unsubscribe() override;
    void SetBubbleActive(bool isActive) override;
};

}

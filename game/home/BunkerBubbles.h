#pragma once
#include "game/home/BunkerInteractionController.h"
#include "game/orders/OrderBubbles.h"

namespace player { class HealthAttributive; }

namespace home {

// Bubbles over the lift: one shows its health while that isn't full, the other one its order after that. At night both are hidden.
class BunkerBubbleControllerBase : public things::BubbleControllerBase
{
protected:
    void SetBubbleActive(bool isActive) override;
};
class BunkerRepairBubbleController : public BunkerBubbleControllerBase
{
    void Subscribe() override;
    void Unsubscribe() override;
    void SetBubbleActive(bool isActive) override;
    void OnHealthChanged(int previous, int current, int max, float normalized);
    Ref<player::HealthAttributive> _bunkerHealth;
};
class BunkerCollectableBubbleController : public orders::OrderBubble<BunkerCollectableInteractionModelElement, BunkerBubbleControllerBase>
{
    void Subscribe() override;
    void Unsubscribe() override;
    void SetBubbleActive(bool isActive) override;
};

}

#pragma once
#include "game/things/bubbles/StatusBubbles.h"

namespace player { class HealthAttributive; }

namespace home {

// Signs over the lift: one while it mends, and another one once it is whole. None at night: there is more to look at then.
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
class BunkerCollectableBubbleController : public BunkerBubbleControllerBase
{
    void Subscribe() override;
    void Unsubscribe() override;
    void SetBubbleActive(bool isActive) override;
    void UpdateBubbleState() override;
};

}

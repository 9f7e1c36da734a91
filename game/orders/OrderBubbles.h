#pragma once
#include "game/things/bubbles/StatusBubbles.h"

// Signs over whoever asks for goods.
namespace orders {

class CollectableBubbleController : public things::BubbleControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;

private:
    void Subscribe() override;
    void Unsubscribe() override;
    void UpdateBubbleState() override;
};
class TradeBubbleController : public things::BubbleControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;

private:
    void Subscribe() override;
    void Unsubscribe() override;
    void UpdateBubbleState() override;
};

}

#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/places/building/BrickBase.h"
#include "game/player/craft/CraftQueue.h"

namespace player { class HealthAttributive; class InventoryItem; }
namespace ui { class CraftInfoBubble; }

// Small signs over things: something is ready there, or is needed.
namespace places {

struct ICollectable;

// Stands on the pooled thing, or on a part of it, over which its sign appears. Each kind follows some elements of the thing's model.
class BubbleControllerBase : public Component, public core::IPoolable, public interaction::IWatchdogable, public IBuildingEventListener
{
public:
    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;
    void OnBuildingModeChanged(bool) override {}
    // While the player builds, the chosen piece shows none.
    void OnSelectionModeChanged(bool isSelected) override;

protected:
    void Enabled() override { UpdateBubbleState(); }
    void Disabled() override { SetBubbleActive(false); }
    void Destroyed() override { Leave(); }

    // ---- what each kind does
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}
    virtual void UpdateBubbleState() { SetBubbleActive(true); }
    virtual void SetBubbleActive(bool isActive);

    // The model's element; empty when it has none.
    template<class T> T* Element() const { return _model ? _model->GetElement<T>() : nullptr; }
    const Ref<ui::CraftInfoBubble>& Bubble() const { return _bubbleObject; }
    // Full when an order has all that it asks for.
    void ShowOrder(const ICollectable& order);

private:
    void Leave();

    std::string _bubblePoolId;                           // of the interface's things that stand in the world
    Ref<ui::CraftInfoBubble> _bubbleObject;              // none while there is nothing to tell
    interaction::ModelContainer _model;
};

// How far a bench is, and whether something can be taken.
class CraftBubbleController : public BubbleControllerBase
{
public:
    void OnPush() override;

private:
    void Subscribe() override;
    void Unsubscribe() override;
    void UpdateBubbleState() override;
    void OnQueueChange(const player::CraftQueue::Orders& queue, const player::CraftQueue::Orders& finished);
    void OnElementProgress(player::QueueElement& element, TimeSpan timeLeft, float progress);
    Ref<player::CraftQueue> _craftQueue;
};

// ---- whoever asks for goods
class CollectableBubbleController : public BubbleControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;

private:
    void Subscribe() override;
    void Unsubscribe() override;
    void UpdateBubbleState() override;
};
class TradeBubbleController : public BubbleControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;

private:
    void Subscribe() override;
    void Unsubscribe() override;
    void UpdateBubbleState() override;
};

// Somebody speaks on the radio.
class RadioBubbleController : public BubbleControllerBase
{
    void Subscribe() override;
    void Unsubscribe() override;
    void Switch(bool value);
    void OnCreateTimer(const std::string& name);
    void OnDeleteTimer(const std::string& name);
};

// ---- the lift: one sign while it mends, and another one once it is whole. At night there is more to look at
class BunkerBubbleControllerBase : public BubbleControllerBase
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

#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/player/craft/CraftQueue.h"
#include "game/things/IBuildingEventListener.h"

namespace ui { class CraftInfoBubble; }

// Small signs over things: something is ready there, or is needed.
namespace things {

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
    // Full when what is asked for is there.
    void SetIsFull(bool value);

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

// Somebody speaks on the radio.
class RadioBubbleController : public BubbleControllerBase
{
    void Subscribe() override;
    void Unsubscribe() override;
    void Switch(bool value);
    void OnCreateTimer(const std::string& name);
    void OnDeleteTimer(const std::string& name);
};

}

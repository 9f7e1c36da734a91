#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/player/craft/CraftQueue.h"
#include "game/things/IBuildingEventListener.h"

namespace ui { class CraftInfoBubble; }

// Bubbles over things: something is ready there, or is needed.
namespace things {

// Shows a bubble over a pooled thing. It stands on that, or on a part of it. Each kind follows some elements of the thing's model.
class BubbleControllerBase : public Component, public core::IPoolable, public interaction::IWatchdogable, public IBuildingEventListener
{
public:
    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;
    void OnBuildingModeChanged(bool) override {}
    // While the player builds, the selected piece shows no bubble.
    void OnSelectionModeChanged(bool isSelected) override;

protected:
    void Enabled() override { UpdateBubbleState(); }
    void Disabled() override { SetBubbleActive(false); }
    void Destroyed() override { Leave(); }

    // ---- for each kind of bubble
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}
    virtual void UpdateBubbleState() { SetBubbleActive(true); }
    virtual void SetBubbleActive(bool isActive);

    // The model's element; empty when it has none.
    template<class T> T* Element() const { return _model ? _model->GetElement<T>() : nullptr; }
    const Ref<ui::CraftInfoBubble>& Bubble() const { return _bubbleObject; }
    // Shows the bubble as full or empty.
    void SetIsFull(bool value);

private:
    void Leave();

    std::string _bubblePoolId;                           // its key in the CommonUIPool
    Ref<ui::CraftInfoBubble> _bubbleObject;              // none while the thing is in its pool, and for a thing without a model
    interaction::ModelContainer _model;
    bool isChosen = false;                               // the player is placing or changing the thing
};

// Shows the progress of a bench, and whether something can be taken there.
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

// Shows that the radio has a message.
class RadioBubbleController : public BubbleControllerBase
{
    void Enabled() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void Switch(bool value);
    void OnCreateTimer(const std::string& name);
    void OnDeleteTimer(const std::string& name);
};

}

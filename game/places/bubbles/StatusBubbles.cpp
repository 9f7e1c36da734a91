/*
 * Shows signs over things in the world that want something: goods, repair, a swap, or a radio that
 * plays. When a thing leaves its pool, the base takes a bubble from the interface and calls
 * Subscribe; when it goes back, Leave undoes both. Events of the model lead to UpdateBubbleState
 * or straight to the bubble. Whether it is seen is decided in the SetBubbleActive overrides, each
 * of which adds its own condition and passes the rest down to the base.
 */
#include "game/places/bubbles/StatusBubbles.h"
#include "game/core/Dependency.h"
#include "game/core/tools/SrvLogger.h"
#include "game/places/bunker/BunkerManager.h"
#include "game/places/orders/CollectableManager.h"
#include "game/places/things/BunkerInteractionController.h"
#include "game/places/things/CollectableInteractionControllers.h"
#include "game/places/things/RadioInteractionController.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/run/GameEngine.h"
#include "game/ui/UIManager.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/world/Here.h"

namespace places {

using interaction::IDamageableInteractionModelElement;

COMPONENT(BubbleControllerBase, _bubblePoolId)
COMPONENT(CollectableBubbleController)
COMPONENT(TradeBubbleController)
COMPONENT(RadioBubbleController)
COMPONENT(BunkerRepairBubbleController)
COMPONENT(BunkerCollectableBubbleController)

// ---- all
void BubbleControllerBase::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    // Without a model, elements or interface there is no bubble, and Subscribe is not called.
    // Later calls therefore have to bear an empty _bubbleObject.
    if (!_model || _model->Count() == 0 || !interface)
        return;
    _bubbleObject = interface->WorldPool().Pop<ui::CraftInfoBubble>(core::StringPoolIdentifier(_bubblePoolId));
    if (!_bubbleObject)
        return;
    _bubbleObject.Object().Get<ui::InworldTransformFollower>()->SetTarget(&Object());
    _bubbleObject.Object().SetIndex(0);                  // words lie over signs
    _bubbleObject->SetProgress(0);
    // Last, because overrides already use the bubble: the radio switches it and the repair sign
    // sets its progress.
    Subscribe();
}
void BubbleControllerBase::OnPush()
{
    // The handlers come off and the bubble goes back before the thing itself is returned to its
    // pool.
    Leave();
    IPoolable::OnPush();
}
void BubbleControllerBase::Leave()
{
    // No bubble means that nothing was subscribed. As the pointer is emptied below, a second call
    // does nothing.
    if (!_bubbleObject)
        return;
    Unsubscribe();
    _bubbleObject->Release();
    _bubbleObject = nullptr;
}
void BubbleControllerBase::OnSelectionModeChanged(bool isSelected)
{
    // Hidden while the thing is selected. Afterwards it is not simply shown again: the state may
    // have changed meanwhile, so it is worked out anew.
    if (isSelected)
        SetBubbleActive(false);
    else
        UpdateBubbleState();
}
void BubbleControllerBase::SetBubbleActive(bool isActive)
{
    // A request to show is only a wish: the thing itself must be active and its model must still
    // have elements. While the game quits nothing is touched.
    if (!core::CurrentGame::IsApplicationQuitting() && _bubbleObject)
        _bubbleObject.Object().SetActive(isActive && Object().IsActive() && _model && _model->Count() > 0);
}
void BubbleControllerBase::ShowOrder(const ICollectable& order)
{
    // All or nothing: an order that is half filled still shows 0.
    if (_bubbleObject)
        _bubbleObject->SetProgress(order.GetContainer().IsComplete() ? 1 : 0);
}

// ---- things that ask for goods
void CollectableBubbleController::OnPop(core::PoolableObject& po)
{
    BubbleControllerBase::OnPop(po);
    // The base has only set up the bubble; events report changes, so the first state has to be
    // fetched here.
    UpdateBubbleState();
}
void CollectableBubbleController::Subscribe()
{
    if (auto* order = Element<CollectableInteractionModelElement>())
        order->Collectable()->GetContainer().GetContainer().CellContentChanged.Add(this, &CollectableBubbleController::UpdateBubbleState);
}
void CollectableBubbleController::Unsubscribe()
{
    // The order itself may be gone by the time of leaving, so it is tested here, though not in
    // Subscribe.
    if (auto* order = Element<CollectableInteractionModelElement>(); order && order->Collectable())
        order->Collectable()->GetContainer().GetContainer().CellContentChanged.Remove(this, &CollectableBubbleController::UpdateBubbleState);
}
void CollectableBubbleController::UpdateBubbleState()
{
    if (auto* order = Element<CollectableInteractionModelElement>())
        ShowOrder(*order->Collectable());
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
    // The order can change without any cell changing, for instance in its status, which decides
    // below whether the bubble is seen.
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
        ShowOrder(*order->Collectable());
    // A full container only fills the bubble; it is the status Completed that hides it. Without an
    // order the bubble is shown.
    SetBubbleActive(!order || order->Collectable()->GetStatus() != CollectableStatus::Completed);
}

// ---- the radio
void RadioBubbleController::Subscribe()
{
    if (!Element<RadioInteractionModelElement>())
        return;
    core::ITimerManager& timers = The<core::ITimerManager>();
    timers.OnCreateTimer.Add(this, &RadioBubbleController::OnCreateTimer);
    timers.OnDeleteTimer.Add(this, &RadioBubbleController::OnDeleteTimer);
    // The timer events tell only of changes, so a radio that is already playing must be switched
    // on here.
    Switch(RadioInteractionModelElement::IsRadioActive());
}
void RadioBubbleController::Unsubscribe()
{
    // Asked for in the way that can give null, since the timers may be gone before the radio is.
    if (Ref<core::ITimerManager> timers = core::Dependency::Get<core::ITimerManager>())
    {
        timers->OnCreateTimer.Remove(this, &RadioBubbleController::OnCreateTimer);
        timers->OnDeleteTimer.Remove(this, &RadioBubbleController::OnDeleteTimer);
    }
    // Posted whatever the state was, so that no sound goes on for a thing that has left.
    core::SrvLogger::PostSoundEvent("Tool_Radio_Off", Object());
}
void RadioBubbleController::Switch(bool value)
{
    // This uses SetVisible, while selection goes through SetActive, so the two do not overwrite
    // each other.
    if (Bubble())
        Bubble()->SetVisible(value);
    core::SrvLogger::PostSoundEvent(value ? "Tool_Radio_On" : "Tool_Radio_Off", Object());
}
void RadioBubbleController::OnCreateTimer(const std::string& name)
{
    // The events come for all timers, so those with other names are passed over.
    if (name == RadioInteractionModelElement::RADIO_TIMER_NAME)
        Switch(RadioInteractionModelElement::IsRadioActive(true));
}
void RadioBubbleController::OnDeleteTimer(const std::string& name)
{
    if (name == RadioInteractionModelElement::RADIO_TIMER_NAME)
        Switch(RadioInteractionModelElement::IsRadioActive(false));
}

// ---- the lift
void BunkerBubbleControllerBase::SetBubbleActive(bool isActive)
{
    // Both lift signs derive from this, so neither is shown at night, whatever their own
    // conditions say.
    BubbleControllerBase::SetBubbleActive(isActive && !world::IsIn(world::StageType::Night));
}

void BunkerRepairBubbleController::Subscribe()
{
    auto* element = Element<IDamageableInteractionModelElement>();
    if (!element)
        return;
    // Kept for SetBubbleActive, which shows nothing as long as this is empty.
    _bunkerHealth = element->Health();
    element->OnHealthValueChangedEvent.Add(this, &BunkerRepairBubbleController::OnHealthChanged);
    Bubble()->SetProgress(_bunkerHealth->NormalizedValue());
}
void BunkerRepairBubbleController::Unsubscribe()
{
    if (auto* element = Element<IDamageableInteractionModelElement>())
        element->OnHealthValueChangedEvent.Remove(this, &BunkerRepairBubbleController::OnHealthChanged);
}
void BunkerRepairBubbleController::SetBubbleActive(bool isActive)
{
    // At a health of 0.6 the sign is shown, at 1 it is hidden. The test is made here too, because
    // calls with a plain true also arrive, as after a selection.
    BunkerBubbleControllerBase::SetBubbleActive(isActive && _bunkerHealth && _bunkerHealth->NormalizedValue() < 1);
}
void BunkerRepairBubbleController::OnHealthChanged(int, int, int, float normalized)
{
    SetBubbleActive(normalized < 1);
    Bubble()->SetProgress(normalized);
}

void BunkerCollectableBubbleController::Subscribe()
{
    if (auto* order = Element<BunkerCollectableInteractionModelElement>())
        order->Collectable()->GetContainer().GetContainer().CellContentChanged.Add(this, &BunkerCollectableBubbleController::UpdateBubbleState);
    // Health is listened to as well, since this sign may appear only when the repair is finished.
    if (auto* health = Element<IDamageableInteractionModelElement>())
        health->OnHealthValueChangedEvent.Add(this, &BunkerCollectableBubbleController::UpdateBubbleState);
}
void BunkerCollectableBubbleController::Unsubscribe()
{
    if (auto* order = Element<BunkerCollectableInteractionModelElement>(); order && order->Collectable())
        order->Collectable()->GetContainer().GetContainer().CellContentChanged.Remove(this, &BunkerCollectableBubbleController::UpdateBubbleState);
    if (auto* health = Element<IDamageableInteractionModelElement>())
        health->OnHealthValueChangedEvent.Remove(this, &BunkerCollectableBubbleController::UpdateBubbleState);
}
void BunkerCollectableBubbleController::SetBubbleActive(bool isActive)
{
    auto* health = Element<IDamageableInteractionModelElement>();
    Ref<places::BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    // False at the highest level, and also when there is no bunker manager: then there is nothing
    // to collect for.
    const bool wantsMore = bunker && bunker->LevelAttribute().NormalizedValue() < 1;
    // The counterpart of the repair sign: that one needs a health below 1, this one at least 1, so
    // the two are not due at the same time.
    BunkerBubbleControllerBase::SetBubbleActive(isActive && wantsMore && health && health->Health().NormalizedValue() >= 1);
}
void BunkerCollectableBubbleController::UpdateBubbleState()
{
    if (auto* order = Element<BunkerCollectableInteractionModelElement>())
        ShowOrder(*order->Collectable());
    // True only means that nothing here speaks against it; the override above still tests night,
    // level and health.
    SetBubbleActive(true);
}

}

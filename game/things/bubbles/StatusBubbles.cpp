/*
 * Lends a pooled thing a bubble from the interface's own pool and gives it back when the thing is
 * pooled or destroyed. A kind of bubble hooks into its events in Subscribe and decides in
 * UpdateBubbleState whether it wants to be seen, while SetBubbleActive has the last word. The
 * radio follows a named timer and switches visibility and sound together.
 */
#include "game/things/bubbles/StatusBubbles.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/SrvLogger.h"
#include "game/things/RadioInteractionController.h"
#include "game/ui/UIManager.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/ui/widgets/InworldTransformFollower.h"

namespace things {

COMPONENT(BubbleControllerBase, _bubblePoolId)
COMPONENT(RadioBubbleController)

// ---- all bubbles
void BubbleControllerBase::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    // The model has to be added before this call. Without one, or with an empty one, no bubble is
    // fetched and Subscribe isn't reached.
    if (!_model || _model->Count() == 0 || !interface)
        return;
    _bubbleObject = interface->WorldPool().Pop<ui::CraftInfoBubble>(core::StringPoolIdentifier(_bubblePoolId));
    if (!_bubbleObject)
        return;
    _bubbleObject.Object().Get<ui::InworldTransformFollower>()->SetTarget(&Object());
    _bubbleObject.Object().SetIndex(0);                  // behind the bubbles with phrases
    // The bubble comes from a pool and may still show another thing's progress. Subscribe follows
    // last, because its handlers may use the bubble at once.
    _bubbleObject->SetProgress(0);
    Subscribe();
}
void BubbleControllerBase::OnPush()
{
    Leave();
    IPoolable::OnPush();
}
// Reached from both OnPush and Destroyed; the cleared pointer makes a second call do nothing.
// Unsubscribe runs while the bubble is still held.
void BubbleControllerBase::Leave()
{
    if (!_bubbleObject)
        return;
    Unsubscribe();
    _bubbleObject->Release();
    _bubbleObject = nullptr;
}
void BubbleControllerBase::OnSelectionModeChanged(bool isSelected)
{
    isChosen = isSelected;
    // Goes through the virtual method, so that a bubble reappears after building only if its own
    // kind still wants it.
    UpdateBubbleState();
}
void BubbleControllerBase::SetBubbleActive(bool isActive)
{
    // A request to show is just one condition: the thing must also be active, not chosen, and have
    // a model with elements. A request to hide always wins.
    if (!core::CurrentGame::IsApplicationQuitting() && _bubbleObject)
        _bubbleObject.Object().SetActive(isActive && !isChosen && Object().IsActive() && _model && _model->Count() > 0);
}
void BubbleControllerBase::SetIsFull(bool value)
{
    if (_bubbleObject)
        _bubbleObject->SetProgress(value ? 1 : 0);
}

// ---- the radio
// Also calls again when the player comes back: it was silent while he was away.
void RadioBubbleController::Enabled()
{
    BubbleControllerBase::Enabled();
    if (Bubble())
        Switch(RadioInteractionModelElement::IsRadioActive());
}
void RadioBubbleController::Subscribe()
{
    // Without a radio element no handlers are added, and timers don't affect this bubble.
    if (!Element<RadioInteractionModelElement>())
        return;
    core::ITimerManager& timers = The<core::ITimerManager>();
    timers.OnCreateTimer.Add(this, &RadioBubbleController::OnCreateTimer);
    timers.OnDeleteTimer.Add(this, &RadioBubbleController::OnDeleteTimer);
}
void RadioBubbleController::Unsubscribe()
{
    // Looked up again and tested, since this can also run from Destroyed, when the manager may no
    // longer be there.
    if (Ref<core::ITimerManager> timers = core::Dependency::Get<core::ITimerManager>())
    {
        timers->OnCreateTimer.Remove(this, &RadioBubbleController::OnCreateTimer);
        timers->OnDeleteTimer.Remove(this, &RadioBubbleController::OnDeleteTimer);
    }
    core::SrvLogger::PostSoundEvent("Tool_Radio_Off", Object());
}
// Changes the bubble's visibility, which is separate from the active state that SetBubbleActive
// controls. The sound is posted even without a bubble.
void RadioBubbleController::Switch(bool value)
{
    if (Bubble())
        Bubble()->SetVisible(value);
    core::SrvLogger::PostSoundEvent(value ? "Tool_Radio_On" : "Tool_Radio_Off", Object());
}
void RadioBubbleController::OnCreateTimer(const std::string& name)
{
    // The manager reports timers by name, and those with another name are ignored here.
    if (name == RadioInteractionModelElement::RADIO_TIMER_NAME)
        Switch(RadioInteractionModelElement::IsRadioActive(true));
}
void RadioBubbleController::OnDeleteTimer(const std::string& name)
{
    if (name == RadioInteractionModelElement::RADIO_TIMER_NAME)
        Switch(RadioInteractionModelElement::IsRadioActive(false));
}

}

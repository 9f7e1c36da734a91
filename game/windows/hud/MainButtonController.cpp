/*
 * Turns touches into a pressed flag in the input manager, one for work and one for attack, and
 * displays the state of the action. Pointer calls set and clear the flag, LateUpdate ends very
 * short touches, and Update watches the work flag, which a key can set too.
 */
#include "game/windows/hud/MainButtonController.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"

namespace windows {

COMPONENT(MainButtonController, progressFill, actionImage, defaultIcon, energySpend, imageReady, labelSpendCount, isWorkButton)

// ---- pressing
void MainButtonController::SetPressed(bool value)
{
    // Without an input manager only the size of the button changes.
    if (Ref<core::InputManager> input = core::Game().InputManager)
        (isWorkButton ? input->IsWorkButtonPressed : input->IsAttackButtonPressed) = value;
    Part<Rect>(Object())->SetScale(value ? 0.94f : 1);
}
void MainButtonController::SetInteractable(bool value)
{
    _interactable = value;
    if (imageReady)
        imageReady->SetActive(value);
}
void MainButtonController::OnPointerDown(Pointer&)
{
    // A new touch also cancels the delayed release of a quick one before it.
    _pressedIn = FrameCount();
    _isOver = false;
    if (isWorkButton && !_interactable)
        OnDisabledClick();
    else
        SetPressed(true);
}
// A press lasts until the next frame at least. PlayerController may already have read the buttons in this frame.
void MainButtonController::OnPointerUp(Pointer&)
{
    // Down and up both in frame 100: the flag stays set, and LateUpdate of frame 101 clears it. Up
    // in frame 101 or later clears it here.
    if (!(_isOver = _pressedIn == FrameCount()))
        SetPressed(false);
}
void MainButtonController::LateUpdate()
{
    if (_isOver && _pressedIn != FrameCount())
        SetPressed(_isOver = false);
}
// The button can also be pressed with a key. When it is disabled, a new press is answered like a touch, and the button is released.
void MainButtonController::Update()
{
    if (!isWorkButton)
        return;
    const Ref<core::InputManager> input = core::Game().InputManager;
    // The former state is stored on each pass, even while the button is enabled, so that a key
    // held down as it becomes disabled doesn't count as a new press.
    const bool isPressed = input && input->IsWorkButtonPressed, wasPressed = std::exchange(_wasPressed, isPressed);
    if (_interactable || !isPressed)
        return;
    if (!wasPressed)
        OnDisabledClick();
    SetPressed(false);
}

// ---- display
void MainButtonController::SetProgress(float progress)
{
    progressFill->SetFill(progress);
    // The default icon is faint while there is no durability to show.
    Part<Rect>(defaultIcon.Object())->SetOpacity(progress > 0 ? 1 : 0.32f);
}
void MainButtonController::SetProgressColor(Color color) { progressFill->SetColor(color); }
void MainButtonController::SetActionSprite(Sprite sprite)
{
    if (!sprite)
        return SetActionDefault();
    actionImage->SetSprite(sprite);
    actionImage.Object().SetActive(true);
    defaultIcon.Object().SetActive(false);
}
void MainButtonController::SetActionDefault()
{
    actionImage.Object().SetActive(false);
    defaultIcon.Object().SetActive(true);
}
void MainButtonController::SetSpend(int count)
{
    // A button may be built without a cost display; its label is then left alone too.
    if (!energySpend)
        return;
    energySpend->SetActive(count > 0);
    labelSpendCount->SetText(ToText(count));
}

}

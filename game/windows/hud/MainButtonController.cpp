#include "game/windows/hud/MainButtonController.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/frame/Clock.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"

namespace windows {

COMPONENT(MainButtonController, progressFill, actionImage, defaultIcon, energySpend, imageReady, labelSpendCount, isWorkButton)

// ---- holding it
void MainButtonController::SetPressed(bool value)
{
    if (Ref<core::InputManager> input = core::Game().InputManager)
        (isWorkButton ? input->IsWorkButtonPressed : input->IsAttackButtonPressed) = value;
    Part<Rect>(Object())->SetScale(value ? 0.94f : 1);
}
void MainButtonController::SetInteractable(bool value)
{
    _interactable = value;
    ShowReady(value);
}
void MainButtonController::ShowReady(bool value)
{
    if (imageReady)
        imageReady->SetActive(value);
}
void MainButtonController::OnPointerDown(Pointer&)
{
    _pressedIn = FrameCount();
    _isTouched = true;
    if (isWorkButton && !_interactable)
        OnDisabledClick();
    if (!isWorkButton || _interactable)
        SetPressed(true);
}
// However short the touch was, the player sees it: he may already have looked in this frame.
void MainButtonController::OnPointerUp(Pointer&)
{
    _isTouched = false;
    if (!(_isOver = _pressedIn == FrameCount()))
        SetPressed(false);
}
void MainButtonController::LateUpdate()
{
    if (_isOver && _pressedIn != FrameCount())
        SetPressed(_isOver = false);
}
// Keys press it, too: a new press is answered like a touch. One that has begun before goes on: he may find something else to work on.
void MainButtonController::Update()
{
    if (!isWorkButton)
        return;
    const Ref<core::InputManager> input = core::Game().InputManager;
    const bool isPressed = input && input->IsWorkButtonPressed, wasPressed = std::exchange(_wasPressed, isPressed);
    if (_interactable || !isPressed || wasPressed)
        return;
    OnDisabledClick();
    if (!_interactable)
        SetPressed(false);
}

// ---- what it shows
void MainButtonController::SetProgress(float progress)
{
    progressFill->SetFill(progress);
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
    if (!energySpend)
        return;
    energySpend->SetActive(count > 0);
    labelSpendCount->SetText(ToText(count));
}

}

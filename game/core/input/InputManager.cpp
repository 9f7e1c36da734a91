/*
 * Gathers the player's input from the screen, keyboard and gamepad into one stick and two button
 * flags. Update copies key changes into the flags and the axes into the joystick, from which the
 * getters read. Two switches and the HUD's cover decide whether input counts: the switch for all
 * input also stops touches, and the one for the game's input also sets the registered raycasters.
 */
#include "game/core/input/InputManager.h"
#include "engine/canvas/layout/Rect.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/window/Fingers.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/core/settings/Const.h"

namespace core {

COMPONENT(InputManager)

void InputManager::Initialize(Handler<> onInitialize)
{
    Game().SelfRegisterInputManager(this);
    SetMultiTouch(IsEnabled());
    // The finger must move equally far, in millimetres, on fine and coarse screens. `coarse` is read once, so that a second call doesn't enlarge its own result.
    static const int coarse = DragThreshold();
    // With a threshold of 10, a screen of 320 dots per inch gets 20. One of 120 would get 7, but
    // keeps 10.
    SetDragThreshold(std::max(coarse, int(ThisDevice().dotsPerInch * float(coarse) / 160)));
    onInitialize();
}

void InputManager::SetIsAllInputEnable(bool value)
{
    isAllInputEnable = value;
    SetTouchesOn(value);
}
void InputManager::SetIsGameInputEnable(bool value)
{
    // The raycasters are touched only when the value really changes.
    if (std::exchange(_isGameInputEnable, value) != value)
        SwitchGameRaycasters();
}
void InputManager::RegisterGameRaycasters(std::vector<Ref<Rect>> raycasters)
{
    _gameRaycasters = std::move(raycasters);
    isCovered = false;
    // The new raycasters may have been left in another state, so they take the current one at
    // once.
    SwitchGameRaycasters();
}
void InputManager::ClearGameRaycasters()
{
    _gameRaycasters.clear();
    isCovered = true;
}
void InputManager::SwitchGameRaycasters() const
{
    // A registered part may have been destroyed since.
    for (const Ref<Rect>& raycaster : _gameRaycasters)
        if (raycaster)
            raycaster->SetTouchable(_isGameInputEnable);
}

// While input is off, keys can be released, but not pressed.
void InputManager::Update()
{
    const bool isOn = _isGameInputEnable && isAllInputEnable;
    // Under a window everything is let go in each frame, and keys aren't read.
    if (isOn && isCovered)
        return ResetInput();
    auto follow = [isOn](const char* button, bool& pressed) {
        // The flag changes only when the key does. Otherwise a key that isn't held would clear, in
        // each frame, what a button on the screen has set.
        if (WasPressed(button) || WasReleased(button))   // both in one frame, when somebody taps fast
            pressed = IsHeld(button) && (isOn || pressed);
    };
    follow("Jump", IsAttackButtonPressed);
    follow("Use", IsWorkButtonPressed);
    // A finger on the stick goes first; idle axes would pull the knob back to the middle.
    if (isOn && _joystick && !_joystick->IsDragging())
        _joystick->SetStickPosition({Axis("Horizontal"), Axis("Vertical")});
}

Vector2 InputManager::GetAxisOffset() const { return _joystick ? _joystick->Offset() : Vector2{}; }
bool InputManager::IsDrugingEnoughToMove() const
{
    Vector2 offset = GetAxisOffset();
    // Compares squares, which saves the square root.
    return offset.x * offset.x + offset.y * offset.y > Const::JOYSTICK_MIN_VALUE_SQR;
}
Vector2 InputManager::GetAxisOffsetRelative(Vector2 forward) const
{
    Vector2 offset = GetAxisOffset();
    float length = std::sqrt(forward.x * forward.x + forward.y * forward.y);
    // A direction without length can't turn anything, and dividing by it would fail.
    if (length < 1e-5f)
        return offset;
    float x = forward.x / length, y = forward.y / length;
    // An offset along `forward` comes out as up: with `forward` (1, 0), the offset (1, 0) becomes
    // (0, 1), and (0, 1) becomes (-1, 0).
    return {offset.x * y - offset.y * x, offset.x * x + offset.y * y};
}

void InputManager::ResetInput()
{
    if (_joystick)
        _joystick->ResetJoystick();
    IsAttackButtonPressed = IsWorkButtonPressed = false;
}

}

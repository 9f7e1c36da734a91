#pragma once
#include "game/core/IGameInput.h"
#include "game/core/IInitializable.h"

namespace engine { class Rect; }

namespace core {

class VirtualJoystick;

// What the player does: the stick and two buttons on the screen, or keys and a gamepad. And when nothing of it counts.
class InputManager : public Component, public IInitializable, public IGameInput
{
public:
    // Held by whoever shows the buttons.
    bool IsAttackButtonPressed = false, IsWorkButtonPressed = false;

    void Initialize(Handler<> onInitialize) override;

    // None while there is no HUD.
    Ref<VirtualJoystick> Joystick() const { return _joystick; }
    void SetJoystick(Ref<VirtualJoystick> value) { _joystick = value; }

    // Every touch of every window.
    bool IsAllInputEnable() const { return isAllInputEnable; }
    void SetIsAllInputEnable(bool value);
    // Those of the HUD, keys and the gamepad.
    bool IsGameInputEnable() const { return _isGameInputEnable; }
    void SetIsGameInputEnable(bool value);
    // What of the HUD takes touches only then. The HUD clears it when a window comes over it.
    void RegisterGameRaycasters(std::vector<Ref<Rect>> raycasters);
    void ClearGameRaycasters();
    // Keys and the gamepad reach the player as little as a thumb does while something is off, and under a window.
    bool ReachesPlayer() const { return _isGameInputEnable && isAllInputEnable && !isCovered; }

    // Within a circle of 1; x to the right, y up.
    Vector2 GetAxisOffset() const;
    bool IsDrugingEnoughToMove() const;
    // Turned so that `forward` is up.
    Vector2 GetAxisOffsetRelative(Vector2 forward) const;
    void ResetInput() override;

    void Update() override;

private:
    void SwitchGameRaycasters() const;

    Ref<VirtualJoystick> _joystick;
    std::vector<Ref<Rect>> _gameRaycasters;
    bool isAllInputEnable = true, _isGameInputEnable = false;
    bool isCovered = false;                              // the HUD lies under a window
};

}

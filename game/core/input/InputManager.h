#pragma once
#include "game/core/IGameInput.h"
#include "game/core/IInitializable.h"

namespace engine { class Rect; }

namespace core {

class VirtualJoystick;

// The player's input: the stick and two buttons on the screen, or the keyboard and a gamepad. It also knows when input is switched off.
class InputManager : public Component, public IInitializable, public IGameInput
{
public:
    // Whether the player holds the button. The buttons on the screen write these, too.
    bool IsAttackButtonPressed = false, IsWorkButtonPressed = false;

    void Initialize(Handler<> onInitialize) override;

    // None while there is no HUD.
    Ref<VirtualJoystick> Joystick() const { return _joystick; }
    void SetJoystick(Ref<VirtualJoystick> value) { _joystick = value; }

    // Whether touches reach any window at all.
    bool IsAllInputEnable() const { return isAllInputEnable; }
    void SetIsAllInputEnable(bool value);
    // Whether the game's own input is on: the stick and buttons on the screen, the keyboard and the gamepad.
    bool IsGameInputEnable() const { return _isGameInputEnable; }
    void SetIsGameInputEnable(bool value);
    // The parts of the HUD that take touches while the game's own input is on. The HUD clears them when a window covers it.
    void RegisterGameRaycasters(std::vector<Ref<Rect>> raycasters);
    void ClearGameRaycasters();
    // Whether the player's character can be controlled now: input is on, and no window covers the HUD.
    bool ReachesPlayer() const { return _isGameInputEnable && isAllInputEnable && !isCovered; }

    // The stick's position within a circle of 1; x to the right, y up.
    Vector2 GetAxisOffset() const;
    bool IsDrugingEnoughToMove() const;
    // Returns GetAxisOffset, turned so that `forward` is up.
    Vector2 GetAxisOffsetRelative(Vector2 forward) const;
    void ResetInput() override;

    void Update() override;

private:
    void SwitchGameRaycasters() const;

    Ref<VirtualJoystick> _joystick;
    std::vector<Ref<Rect>> _gameRaycasters;
    bool isAllInputEnable = true, _isGameInputEnable = false;
    bool isCovered = false;                              // a window lies over the HUD
};

}

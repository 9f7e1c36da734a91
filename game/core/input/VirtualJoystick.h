#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace core {

// The stick on the screen. Its base moves under the thumb that touches its area, and returns when the thumb is lifted.
class VirtualJoystick : public Component, public IDrag
{
public:
    // The stick's position within a circle of 1; x to the right, y up.
    Vector2 Offset() const { return stick / _radius; }
    // Takes the same values as Offset gives. Longer ones are cut to the circle.
    void SetStickPosition(Vector2 offset);
    void ResetJoystick();
    bool IsDragging() const { return isDragging; }
    // While it is off it ignores touches. Nothing in the game switches it off yet.
    bool IsEnabled() const { return _isEnabled; }
    void SetIsEnabled(bool value);

    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;

private:
    void Created() override;
    void Disabled() override { ResetJoystick(); }
    void FocusChanged(bool) override { ResetJoystick(); }
    void Place(Vector2 knob);

    float _radius = 80;                                  // units
    Ref<Rect> _joystickTransform, _stickTransform;       // the base, and the knob on it
    Vector2 _beginDragPosition, stick;
    bool _isEnabled = true, isDragging = false;
};

}

#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace core {

// The stick on the screen. It jumps under the thumb that touches its area, and goes back to its place.
class VirtualJoystick : public Component, public IDrag
{
public:
    // Within a circle of 1; x to the right, y up.
    Vector2 Offset() const { return stick / _radius; }
    // Longer ones end at the circle.
    void SetStickPosition(Vector2 offset);
    void ResetJoystick();
    bool IsDragging() const { return isDragging; }
    // Off: it takes no drags.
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

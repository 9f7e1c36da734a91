/*
 * Turns a drag, or a position given by the InputManager, into the stick's offset. Both ways end in
 * Place, which limits the offset to the circle and moves the knob. `stick` is kept in units with y
 * up, while positions on the canvas have y down, so y changes its sign on the way in and out.
 */
#include "game/core/input/VirtualJoystick.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"

namespace core {

COMPONENT(VirtualJoystick, _radius, _joystickTransform, _stickTransform)

void VirtualJoystick::Created()
{
    if (Ref<InputManager> input = Game().InputManager)
        input->SetJoystick(this);
}

void VirtualJoystick::OnBeginDrag(Pointer& pointer)
{
    if (!_isEnabled)
        return;
    isDragging = true;
    _beginDragPosition = pointer.position;
    // Puts the middle of the base under the finger; OnDrag measures from this same point.
    _joystickTransform->SetShift(pointer.position - _joystickTransform->OnCanvas().Middle());
}
void VirtualJoystick::OnDrag(Pointer& pointer)
{
    // A finger that goes from (100, 300) to (130, 260) gives (30, 40).
    if (isDragging)
        Place({pointer.position.x - _beginDragPosition.x, _beginDragPosition.y - pointer.position.y});
}
void VirtualJoystick::OnEndDrag(Pointer&)
{
    isDragging = false;
    ResetJoystick();
}

void VirtualJoystick::SetStickPosition(Vector2 offset) { Place(offset * _radius); }
void VirtualJoystick::Place(Vector2 knob)
{
    float length = std::sqrt(knob.x * knob.x + knob.y * knob.y);
    // With a radius of 80, the knob (120, 160) has the length 200 and is cut to (48, 64), which
    // Offset gives as (0.6, 0.8).
    stick = length < 0.00001f ? Vector2{} : length > _radius ? knob * (_radius / length) : knob;
    if (_stickTransform)
        _stickTransform->SetShift({stick.x, -stick.y});
}
void VirtualJoystick::ResetJoystick()
{
    if (_joystickTransform)
        _joystickTransform->SetShift({});
    Place({});
}
void VirtualJoystick::SetIsEnabled(bool value)
{
    // Goes on only when the stick changes from on to off.
    if (std::exchange(_isEnabled, value) == value || value)
        return;
    // OnDrag checks only this flag, so a drag under way would otherwise go on moving the stick.
    isDragging = false;
    ResetJoystick();
}

}

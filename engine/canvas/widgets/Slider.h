#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/pointer/Pointer.h"

namespace engine {

// A knob on a track, to choose a number. A touch anywhere on the track moves the knob there. OnChange is only raised when the value is another one.
class Slider : public Graphic, public IPress, public IDrag
{
public:
    Event<float> OnChange;
    float Value() const { return _value; }
    // The value is limited to the range, and rounded when the slider only has whole values.
    void SetValue(float value) { Change(value, true); }
    void SetValueQuietly(float value) { Change(value, false); }
    void SetRange(float least, float most);
    // Sets value and range without raising OnChange.
    void SetQuietly(float value, float least, float most) { _least = least, _most = most, Change(value, false), Redraw(); }
    float Least() const { return _least; }
    float Most() const { return _most; }
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool value) { Set(_interactable, value); }

    void Draw(Painter& to, Area area) override;
    float Height(float) override { return 80; }
    bool IsTouched() const override { return true; }
    void OnPointerDown(Pointer& pointer) override { Follow(pointer); }
    void OnDrag(Pointer& pointer) override { Follow(pointer); }

private:
    float _value = 0, _least = 0, _most = 1;
    bool _whole = false, _interactable = true;
    bool _fromRight = false;                     // its largest value is at the left
    bool _marked = false;                        // draws a mark on the track for each whole value
    void Change(float value, bool tell);
    void Follow(Pointer& pointer);
};

}

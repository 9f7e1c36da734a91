/*
 * Turns touches and calls from code into one number and draws it as a knob on a track. Setters and
 * touches end in Change, which rounds, limits and compares the value before it redraws and tells
 * others. Follow maps a position to a value and Draw maps it back; both leave a knob's radius free
 * at each end, so their formulas must stay in step.
 */
#include "engine/canvas/widgets/Slider.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Look.h"

namespace engine {

COMPONENT(Slider, _value, _least, _most, _whole, _fromRight, _marked, _interactable)

static constexpr float knob = 20, track = 12;

void Slider::Change(float value, bool tell)
{
    // NaN differs even from itself, so each call with it would count as a change.
    if (std::isnan(value)) return;
    if (_whole) value = std::round(value);
    // std::clamp needs ordered limits: a range of 5 to 3 is treated as 5 to 5.
    value = std::clamp(value, _least, std::max(_least, _most));
    if (value == _value) return;
    _value = value;
    Redraw();
    if (!tell) return;
    // Whatever TellUsed sets off may destroy this slider, so OnChange is only touched while the
    // Ref still holds.
    Ref<Slider> me = this;
    TellUsed(Object());
    if (me) OnChange.Raise(value);
}
void Slider::SetRange(float least, float most)
{
    _least = least;
    _most = most;
    Redraw();
    Change(_value, true);
}
void Slider::Follow(Pointer& pointer)
{
    if (!_interactable) return;
    float width = Rect().Box().width - 2 * knob;
    if (width <= 0) return;
    float share = Clamp01((Rect().FromScreen(pointer.screen).x - knob) / width);
    // In a box 240 wide, x = 70 gives a share of (70 - 20) / 200 = 0.25: in a range of 0 to 8 that
    // is 2, or 6 from the right.
    SetValue(_least + (_most - _least) * (_fromRight ? 1 - share : share));
}
void Slider::Draw(Painter& to, Area area)
{
    float share = _most > _least ? (_value - _least) / (_most - _least) : 0, middle = area.Middle().y;
    float at = area.x + knob + (area.width - 2 * knob) * (_fromRight ? 1 - share : share), from = _fromRight ? at : area.x + 2;
    const WidgetLook& look = Look();
    to.Rounded({area.x, middle - track / 2, area.width, track}, track / 2, look._track);
    to.Rounded({from, middle - track / 2 + 2, (_fromRight ? area.Right() - 2 : at) - from, track - 4}, track / 2 - 2, _interactable ? look._filled : look._offFilled);
    for (float mark = _least; _marked && mark <= _most; mark++)
    {
        constexpr float size = 10;
        float x = area.x + knob + (area.width - 2 * knob) * (mark - _least) / std::max(1.f, _most - _least);
        to.Rounded({x - size / 2, middle - size / 2, size, size}, size / 2, look._frame);
    }
    to.Rounded({at - knob - 1.5f, middle - knob - 1.5f, 2 * knob + 3, 2 * knob + 3}, knob + 1.5f, look._rim);
    to.Rounded({at - knob + 1.5f, middle - knob + 1.5f, 2 * knob - 3, 2 * knob - 3}, knob - 1.5f, _interactable ? look._letters : look._offLetters);
}

}

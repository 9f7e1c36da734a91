/*
 * Turns the wheel and the pinch into changes of one value, and raises OnZoomChanged with the
 * result. The drag callbacks keep the list of fingers, and exactly two of them make a pinch. Show
 * has to come first, since both limits are 0 until then and would hold the value at 0.
 */
#include "game/ui/widgets/SimpleZoom.h"
#include "engine/input/Input.h"

namespace ui {

COMPONENT(SimpleZoom)

void SimpleZoom::Show(float currentZoomValue, float minZoom, float maxZoom, float mouseWheelZoomFactor, float pinchZoomFactor)
{
    _currentZoomValue = currentZoomValue;
    _minZoom = minZoom;
    _maxZoom = maxZoom;
    _mouseWheelZoomFactor = mouseWheelZoomFactor;
    _pinchZoomFactor = pinchZoomFactor;
}
void SimpleZoom::Release()
{
    fingers.clear();
    isPinching = false;
}

void SimpleZoom::Update()
{
    if (const float wheel = isPinching ? 0 : Axis("Mouse ScrollWheel"); wheel != 0)
        Zoom(wheel / _mouseWheelZoomFactor);
}
void SimpleZoom::Zoom(float change)
{
    // The limit named max is the lower one, and clamp needs it to be no greater than the other.
    _currentZoomValue = std::clamp(_currentZoomValue - change, _maxZoom, _minZoom);
    OnZoomChanged.Raise(_currentZoomValue);
}

void SimpleZoom::OnBeginDrag(Pointer& pointer)
{
    fingers.push_back({pointer.finger, pointer.screen});
    if (fingers.size() != 2)
        return;
    isPinching = true;
    _zoomPosition = (fingers[0].place + fingers[1].place) / 2;
}
void SimpleZoom::OnDrag(Pointer& pointer)
{
    // Measured before the finger moves. If the distance grows from 200 to 250 pixels and the
    // factor is 100, the value falls by 0.5.
    const float before = fingers.size() == 2 ? Spread() : 0;
    for (Finger& finger : fingers)
        if (finger.id == pointer.finger)
            finger.place = pointer.screen;
    if (fingers.size() == 2)
        Zoom((Spread() - before) / _pinchZoomFactor);
}
void SimpleZoom::OnEndDrag(Pointer& pointer)
{
    std::erase_if(fingers, [&](const Finger& finger) { return finger.id == pointer.finger; });
    // One finger that is left still counts as pinching, which keeps the wheel off.
    isPinching = isPinching && !fingers.empty();
}

}

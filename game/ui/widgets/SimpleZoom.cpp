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
    _first = _second = {};
    _countFingersDown = 0;
    isPinching = false;
    _previousDistance = _delta = 0;
}

void SimpleZoom::Update()
{
    float wheel = isPinching ? 0 : Axis("Mouse ScrollWheel");
    if (wheel == 0)
        return;
    _delta = wheel;
    OnZoom();
}
void SimpleZoom::OnZoom()
{
    _currentZoomValue = std::clamp(_currentZoomValue - _delta / (isPinching ? _pinchZoomFactor : _mouseWheelZoomFactor), _maxZoom, _minZoom);
    OnZoomChanged.Raise(_currentZoomValue);
}
void SimpleZoom::Measure()
{
    float distance = Distance(_first.position, _second.position);
    _delta = distance - _previousDistance;
    _previousDistance = distance;
}

void SimpleZoom::OnBeginDrag(Pointer& pointer)
{
    int others = _countFingersDown++;
    if (_first.id < 0 && others == 0)
        _first = {pointer.finger, pointer.screen};
    else if (_first.id >= 0 && _second.id < 0 && others == 1)
    {
        _second = {pointer.finger, pointer.screen};
        Measure();
        isPinching = true;
        _zoomPosition = (_first.position + _second.position) / 2;
    }
}
void SimpleZoom::OnDrag(Pointer& pointer)
{
    Finger* finger = pointer.finger == _first.id ? &_first : pointer.finger == _second.id ? &_second : nullptr;
    if (!finger)
        return;
    finger->position = pointer.screen;
    Measure();
    if (isPinching && _countFingersDown == 2)
        OnZoom();
}
void SimpleZoom::OnEndDrag(Pointer& pointer)
{
    _countFingersDown--;
    for (Finger* finger : {&_first, &_second})
        if (finger->id == pointer.finger)
            finger->id = -1;
    isPinching = isPinching && (_first.id >= 0 || _second.id >= 0);
}

}

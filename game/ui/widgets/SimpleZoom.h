#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace ui {

// An area where two fingers or the mouse wheel change a zoom value. Spreading the fingers makes the value smaller.
class SimpleZoom : public Component, public IDrag
{
public:
    Event<float> OnZoomChanged;

    // Starts with a value between maxZoom, the smallest, and minZoom, the largest. The value changes by 1 for so many pixels of a pinch, or so much of the wheel.
    void Show(float currentZoomValue, float minZoom, float maxZoom, float mouseWheelZoomFactor, float pinchZoomFactor);
    // Forgets all fingers.
    void Release();
    bool IsPinching() const { return isPinching; }
    // The middle between the two fingers when the second one came down, in pixels.
    Vector2 ZoomPosition() const { return _zoomPosition; }

    void Update() override;
    bool TakesMoreFingers() const override { return true; }
    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;

private:
    struct Finger { int id; Vector2 place; };
    float Spread() const { return Distance(fingers[0].place, fingers[1].place); }
    void Zoom(float change);

    std::vector<Finger> fingers;                         // all that drag it now
    bool isPinching = false;                             // until both fingers have been lifted
    float _currentZoomValue = 0, _minZoom = 0, _maxZoom = 0, _mouseWheelZoomFactor = 1, _pinchZoomFactor = 1;
    Vector2 _zoomPosition;
};

}

#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/pointer/Pointer.h"
#include "game/Game.h"

namespace ui {

// A surface that turns two fingers, or the mouse wheel, into a zoom. Spreading the fingers makes it smaller.
class SimpleZoom : public Component, public IDrag
{
public:
    Event<float> OnZoomChanged;

    // From maxZoom, the smallest, to minZoom, the largest. The factors say how much movement makes a step of 1.
    void Show(float currentZoomValue, float minZoom, float maxZoom, float mouseWheelZoomFactor, float pinchZoomFactor);
    // No finger counts any more.
    void Release();
    bool IsPinching() const { return isPinching; }
    // Between the two fingers when they began, in pixels.
    Vector2 ZoomPosition() const { return _zoomPosition; }

    void Update() override;
    bool TakesMoreFingers() const override { return true; }
    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;

private:
    struct Finger { int id = -1; Vector2 position; };
    void Measure();
    void OnZoom();

    Finger _first, _second;
    int _countFingersDown = 0;
    bool isPinching = false;
    float _previousDistance = 0, _delta = 0;
    float _currentZoomValue = 0, _minZoom = 0, _maxZoom = 0, _mouseWheelZoomFactor = 1, _pinchZoomFactor = 1;
    Vector2 _zoomPosition;
};

}

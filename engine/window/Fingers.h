#pragma once
#include "engine/canvas/pointer/Pointer.h"

// The window, scripts and tests report fingers here. Each touch goes to the widgets below it (see Pointer.h). Points are in pixels from the upper left
// corner of the screen.
namespace engine {

// The mouse is finger 0. Only that also moves while it isn't down.
void FingerMoved(int finger, Vector2 pixel);
void FingerDown(int finger, Vector2 pixel);
void FingerUp(int finger);
// To call when a finger has left the window, or the system has taken the touch. Its drag ends without a drop, and it clicks nothing.
void FingerLost(int finger);
void AllFingersLost();
// The position of a finger; nothing while it isn't down.
std::optional<Vector2> FingerAt(int finger);
void WheelTurned(float lines);

// How many pixels a finger has to move until that counts as a drag.
int DragThreshold();
void SetDragThreshold(int pixels);
// With false, fingers that are down are lost, and new ones are ignored. New ones that are still down when touches are switched on again can press and drag then,
// but not click.
void SetTouchesOn(bool value);
// Whether new touches count.
bool AreTouchesOn();
// Ignores new touches for so many seconds. Fingers that are already down go on.
void PauseTouches(double seconds);
// With false, only the first finger counts.
void SetMultiTouch(bool value);

}

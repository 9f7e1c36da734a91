#pragma once
#include "engine/canvas/pointer/Pointer.h"

// Where touches come in, from the window, from scripts and from tests. A finger that goes down beside all widgets is the world's until it
// is lifted: the game finds it among Touches(). Points are pixels from the upper left corner of the screen.
namespace engine {

// A mouse is finger 0; it also moves without being down.
void FingerMoved(int finger, Vector2 pixel);
void FingerDown(int finger, Vector2 pixel);
void FingerUp(int finger);
// It left the window, or the system took it: its drag ends without a drop, and nothing is clicked.
void FingerLost(int finger);
void AllFingersLost();
// Where it lies; nothing while it isn't down.
std::optional<Vector2> FingerAt(int finger);
void WheelTurned(float lines);

// How far a finger moves before it drags, in pixels.
int DragThreshold();
void SetDragThreshold(int pixels);
// Off: fingers that are down are lost, new ones do nothing. Those that are still down when touches are on again press and drag then, and click nothing.
void SetTouchesOn(bool value);
// Whether new fingers do something.
bool AreTouchesOn();
// For so long new fingers do nothing; those that are down already go on.
void PauseTouches(double seconds);
// Off: only the first finger counts.
void SetMultiTouch(bool value);

}

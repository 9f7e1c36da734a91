#pragma once
#include "engine/base/Vector.h"

namespace engine {

// Whether what runs now answers a finger that has just touched a widget.
bool IsAnsweringFinger();
// Since a finger last went down, whether on a widget or on the world.
double SecondsSinceTouch();
// Where that was, in pixels.
Vector2 LastTouch();
// Whether any finger is down.
bool IsAnyFingerDown();

}

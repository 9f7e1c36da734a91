#pragma once
#include "engine/base/Vector.h"

// Who taps fast taps twice. When the first tap has opened, closed or moved something, the second one isn't meant for what came to that place.
namespace engine {

// Something there is about to be clicked.
void WatchTap(Vector2 pixel);
// Whether what a finger meets there has come so lately that nobody can have meant it. Another row of the same list counts as the same.
bool HasJustCome(Vector2 pixel);

}

#pragma once
#include "engine/base/Vector.h"

// Protects against fast second taps: when the first tap has opened, closed or moved something, the second one isn't meant for what appeared there.
namespace engine {

// To call when something at that point is going to be clicked.
void WatchTap(Vector2 pixel);
// Whether something else has appeared at that point so recently that the player can't have meant it. Another row of the same list doesn't count as something else.
bool HasJustCome(Vector2 pixel);

}

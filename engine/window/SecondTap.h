#pragma once
#include "engine/base/Vector.h"

// Protects against fast second taps: when the first tap has opened, closed or moved something, the second one isn't meant for what appeared there.
namespace engine {

// To call when a tap at that point ends, before anybody is told of it. Only the last one is watched, so drags, such as that of a thumb on the stick, don't count.
void WatchTap(Vector2 pixel);
// Whether something else has appeared at that point so recently that the player can't have meant it. Another row of the same list doesn't count as something else.
bool HasJustCome(Vector2 pixel);
// Whether a new touch is meant for what was there before. Who taps in a rhythm, as in a fight, needs a moment to stop. To ask once for each touch.
bool IsMeantForOther(Vector2 pixel);

}

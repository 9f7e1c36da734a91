#pragma once
#include "engine/base/Vector.h"
#include <optional>

// How scripts, and the tests' player, walk: by the stick, as somebody who sees the way.
namespace debug {

using namespace engine;

// Where to push it for the way there; zero: he is there. Throws while nobody can walk.
Vector2 StickTowards(Vector3 goal);
// None: it is let go.
void HoldStick(std::optional<Vector2> way);

}

#pragma once
#include "game/Game.h"
#include <optional>

// How scripts, and the tests' player, walk: by the stick, as somebody who sees the way.
namespace debug {

// Where to push it for the way there; zero: he is there. Throws while nobody can walk.
Vector2 StickTowards(Vector3 goal);
// None: it is let go.
void HoldStick(std::optional<Vector2> way);
// All the way there, until so many metres are left. Throws when something is in the way for a minute.
Routine WalkTo(Vector3 goal, float near);

}

#pragma once
#include "game/Game.h"

namespace debug {

// Pushes the stick along the way there, as a player does who sees it, until so many metres are left.
Routine WalkTo(Vector3 goal, float near);

}

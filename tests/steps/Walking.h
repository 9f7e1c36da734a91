#pragma once
#include "game/Game.h"
#include <optional>

// How scripts move the player, with the stick only.
namespace debug {

// For this frame, pushes the stick along the way to `goal`. Returns how many metres it is away in a straight line.
float WalkTowards(Vector3 goal);
void LetGoOfStick();
// Walks until only `near` metres are left. Throws when that takes more than a minute.
Routine WalkTo(Vector3 goal, float near);
// A point just outside the warning circle in which the player stands, but still in the place. Empty when he stands in none, or it is too wide to leave in time.
std::optional<Vector3> WayOutOfCircle();

}

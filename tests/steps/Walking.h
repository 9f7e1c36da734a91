#pragma once
#include "game/Game.h"
#include <optional>

// How scripts play somebody who has eyes and a thumb.
namespace debug {

// Pushes the stick along the way there, in this frame. Gives how far it is, as the crow flies.
float WalkTowards(Vector3 goal);
void LetGoOfStick();
// All the way there, until so many metres are left. Throws when it isn't reached within a minute.
Routine WalkTo(Vector3 goal, float near);
// Where he would be out of the circle on the ground that warns him, and still in the place. None: he stands in none, or it is too wide to leave in time.
std::optional<Vector3> WayOutOfCircle();

}

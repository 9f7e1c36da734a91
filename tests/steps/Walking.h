#pragma once
#include "game/Game.h"

// How scripts play somebody who has eyes and a thumb.
namespace debug {

// Pushes the stick along the way there, in this frame. Gives how far it is, as the crow flies.
float WalkTowards(Vector3 goal);
void LetGoOfStick();
// All the way there, until so many metres are left. Throws when it isn't reached within a minute.
Routine WalkTo(Vector3 goal, float near);

}

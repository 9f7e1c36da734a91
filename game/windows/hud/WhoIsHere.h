#pragma once
#include "game/Game.h"

namespace actors { class ActorController; }

namespace windows {

// Creatures and other people who live: a touch on each of them is answered, and words over them let one see them.
std::vector<Ref<actors::ActorController>> WhoIsHere();

}

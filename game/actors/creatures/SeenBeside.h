#pragma once
#include "game/Game.h"

namespace actors {

class ActorController;

// A creature that stands behind the player, as one looks at him, is hidden by him when it is low. Where it would be seen beside him, at the same distance; none:
// it is seen, or there is no room.
std::optional<Vector3> FindSeenBeside(const ActorController& creature);

}

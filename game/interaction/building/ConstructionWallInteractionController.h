#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace interaction {

// A wall of the player's house: it can be struck down.
class ConstructionWallInteractionController : public DamageableInteractionControllerBase {};

}

#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace places {

// A wall of the player's house: it can be struck down.
class ConstructionWallInteractionController : public interaction::DamageableInteractionControllerBase {};

}

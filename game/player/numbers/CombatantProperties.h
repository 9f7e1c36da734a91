#pragma once
#include "game/player/numbers/ActorProperty.h"

namespace player {

// What everybody has who walks and fights, moving at that speed, and more that only some have.
ActorPropertyContainer CombatantProperties(float speed, std::initializer_list<PropertyRow> more = {});
// People are slower while they crouch or aim, and quieter. Noise has to be among what they have.
void AddWaysOfMoving(ActorPropertyContainer& properties, const void* source);

}

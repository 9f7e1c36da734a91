#pragma once
#include "game/player/numbers/ActorProperty.h"

namespace player {

// The properties of everybody who walks and fights. `speed`: his speed; `more`: further properties that only some have.
ActorPropertyContainer CombatantProperties(float speed, std::initializer_list<PropertyRow> more = {});
// Makes people slower and quieter while they crouch or aim. They need the property NoiseFactor for that.
void AddWaysOfMoving(ActorPropertyContainer& properties, const void* source);

}

#pragma once
#include "game/player/numbers/ActorProperty.h"

namespace player {

// What everybody has who walks and fights, moving at that speed, and more that only some have.
ActorPropertyContainer CombatantProperties(float speed, std::initializer_list<PropertyRow> more = {});

}

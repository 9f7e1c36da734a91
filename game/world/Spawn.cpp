/*
 * Registers Spawn with _alias, from which its pool identifier is made.
 */
#include "game/world/Spawn.h"

namespace world {

COMPONENT(Spawn, _alias)

}

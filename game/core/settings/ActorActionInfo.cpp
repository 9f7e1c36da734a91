/*
 * Draws an action's power at random; the + 1 makes PowerMax itself possible.
 */
#include "game/core/settings/ActorActionInfo.h"
#include "engine/base/Random.h"

namespace core {

int ActorActionInfo::GetPower() const { return SharedRandom().Range(PowerMin, PowerMax + 1); }

}

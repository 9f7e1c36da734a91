/*
 * Draws a new random power at each call, from PowerMin upwards.
 */
#include "game/actors/ActorActionInfo.h"
#include "engine/base/Random.h"

namespace actors {

int ActorActionInfo::GetPower() const { return SharedRandom().Range(PowerMin, PowerMax + 1); }

}

/*
 * At its start, takes the named thing out of the scenery pool and sets it at its object's x and z,
 * on the ground's height there, turned as the object is.
 */
#include "game/world/Planted.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/world/Grounded.h"

namespace world {

COMPONENT(Planted, _thing)
static const bool added = (AddKit("/nodes"), true);

void Planted::Started()
{
    Ref<core::EnviropmentPool> pool = The<core::PoolsManager>().GetPool<core::EnviropmentPool>();
    // A name that the pool doesn't know is logged, and nothing is placed.
    if (!pool || !pool->TestID(core::StringPoolIdentifier(_thing)))
        return LogWarning(Object().Path() + ": the pool has no \"" + _thing + "\"");
    Vector3 place = Object().Position();
    pool->Pop(core::StringPoolIdentifier(_thing), {place.x, GroundAt(place), place.z}, Object().Rotation());
}

}

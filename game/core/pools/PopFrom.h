#pragma once
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"

namespace core {

// Takes a copy out of the present pool of a class, by its template's name:
//     if (auto blast = core::PopFrom<core::EffectsPool, ExplosionController>("blast", place)) …
// None when there is no such pool now, or no such template in it.
template<class Pool, class T = PoolableObject>
Ref<T> PopFrom(std::string_view name, Vector3 position, Quaternion rotation = {}, SceneObject* parent = nullptr, bool isActive = true)
{
    Ref<Pool> pool = The<PoolsManager>().GetPool<Pool>();
    return pool ? pool->template Pop<T>(StringPoolIdentifier(name), position, rotation, isActive, parent) : nullptr;
}

}

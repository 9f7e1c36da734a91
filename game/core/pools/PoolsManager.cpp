/*
 * Keeps one entry for each class of pool, keyed by the address of its ClassInfo, so that a lookup
 * finds exactly that class.
 */
#include "game/core/pools/PoolsManager.h"

namespace core {

void PoolsManager::Register(ObjectPoolBase& pool)
{
    Entry& entry = _poolMap[&pool.Info()];
    if (entry.pool)
        return LogError("there is a " + std::string(pool.ClassName()) + " already: " + entry.pool.Object().Path());
    entry = {pool, pool.Object().Get<PoolMonitor>()};
}
void PoolsManager::Unregister(ObjectPoolBase& pool)
{
    auto found = _poolMap.find(&pool.Info());
    // A second pool that Register refused may unregister, too; comparing the pools keeps the first
    // one's entry.
    if (found != _poolMap.end() && found->second.pool.Get() == &pool)
        _poolMap.erase(found);
}
PoolsManager::Entry PoolsManager::Find(const ClassInfo& info) const
{
    auto found = _poolMap.find(&info);
    return found == _poolMap.end() ? Entry() : found->second;
}

}

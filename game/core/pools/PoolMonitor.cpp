/*
 * Follows the pool on its own object through ActiveCountChangedEvent and keeps a list of the
 * copies that are out for each key. A copy's placeInMonitor is its index there, or -1 when it
 * isn't listed. Append closes gaps and renumbers.
 */
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/ObjectPoolBase.h"

namespace core {

COMPONENT(PoolMonitor)

void PoolMonitor::Created()
{
    if (Ref<ObjectPoolBase> pool = Object().Get<ObjectPoolBase>())
        pool->ActiveCountChangedEvent.Add(this, &PoolMonitor::OnActiveCountChanged);
}
void PoolMonitor::Destroyed()
{
    if (Ref<ObjectPoolBase> pool = Object().Get<ObjectPoolBase>())
        pool->ActiveCountChangedEvent.Remove(this, &PoolMonitor::OnActiveCountChanged);
    for (const Ref<PoolableObject>& copy : GetActiveObjects().Copy())
        if (copy)
            copy->OnPoolDestroy();
}

// Each copy remembers its index in the list, so that it is removed without a search. The gap stays until the list is full.
void PoolMonitor::OnActiveCountChanged(bool isAdded, PoolableObject& copy, const IPoolIdentifier&)
{
    // Skips news that changes nothing, such as a second return of the same copy.
    if (isAdded == (copy.placeInMonitor >= 0))
        return;
    Out& out = _objects[copy.ID()];
    if (isAdded)
        return Append(out, copy);
    out[size_t(std::exchange(copy.placeInMonitor, -1))] = {};
    // Cutting gaps off the end leaves the other indexes valid.
    while (!out.empty() && !out.back())
        out.pop_back();
}
void PoolMonitor::Append(Out& to, PoolableObject& copy)
{
    if (to.size() == to.capacity())
    {
        std::erase(to, nullptr);
        for (size_t i = 0; i < to.size(); i++)
            to[i]->Get<PoolableObject>()->placeInMonitor = int(i);
        // Grows only if closing the gaps freed half or less: of 8 places, 3 left in use stay at 8,
        // while 6 lead to 17.
        if (to.size() >= to.capacity() / 2)
            to.reserve(to.capacity() * 2 + 1);
    }
    copy.placeInMonitor = int(to.size());
    to.push_back(copy.Object());
}

void PoolMonitor::ReleaseAll(const Selector& selector)
{
    // Works on a copied list, since each Release changes the real one. IsPopped is asked again
    // because one release can bring about others.
    for (const Ref<PoolableObject>& copy : GetActiveObjects(selector).Copy())
        if (copy && copy->IsPopped())
            copy->Release();
}

}

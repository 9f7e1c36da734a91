/*
 * Passes the steps of a copy's life on to the IPoolable components found at Init, and lets one
 * copy follow another's release. Release hands the copy to its pool, then raises OnReleasedEvent.
 * Copies that called ReleaseWith are subscribed to their holder's event, so they are released
 * after it.
 */
#include "game/core/pools/ObjectPoolBase.h"

namespace core {

COMPONENT(PoolableObject, _minCount, fillInPool)

void IPoolable::OnPop(PoolableObject& po) { pObject = po; }

// Calls `tell` for each component. When one throws, the others are still called.
template<class F> static void TellAll(const std::vector<Ref<IPoolable>>& components, std::string_view what, F tell)
{
    for (const Ref<IPoolable>& component : components)
        if (component)
            try { tell(*component); }
            catch (...) { LogFailure(component.Life(), what); }
}

void PoolableObject::Init(const IPoolIdentifier& newId)
{
    id = newId;
    // Collected once; components added later aren't told of anything.
    _poolInitializableArray = Object().GetAllInChildren<IPoolable>(true);
    TellAll(_poolInitializableArray, "Init", [this](IPoolable& component) { component.Init(id); });
}
void PoolableObject::OnPop()
{
    isPopped = true;
    TellAll(_poolInitializableArray, "OnPop", [this](IPoolable& component) { component.OnPop(*this); });
}
static void Leave(Ref<PoolableObject>& holder, PoolableObject& held)
{
    if (holder)
        holder->OnReleasedEvent.Remove(&held, &PoolableObject::Release);
    holder = nullptr;
}
void PoolableObject::OnPush()
{
    TellAll(_poolInitializableArray, "OnPush", [](IPoolable& component) { component.OnPush(); });
    // Without this the old holder's release would also take the copy away from its next user.
    Leave(holder, *this);
    isPopped = false;
}

void PoolableObject::Release()
{
    if (!Life().Lasts())
        return;
    if (pool)
        pool->Push(*this);
    else
        Destroy(Object()); // its pool has gone
    OnReleasedEvent.Raise();
}
void PoolableObject::ReleaseWith(const SceneObject& object)
{
    // A copy follows one holder at a time, so the earlier one is left first.
    Leave(holder, *this);
    holder = object.GetInParents<PoolableObject>();
    if (holder)
        holder->OnReleasedEvent.Add(this, &PoolableObject::Release);
}

}

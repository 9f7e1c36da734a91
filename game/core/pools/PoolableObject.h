#pragma once
#include "game/core/pools/IPoolIdentifier.h"

namespace core {

class ObjectPoolBase;
class PoolableObject;

// A component that wants to know when its object, or one above it, leaves its pool and comes back.
class IPoolable
{
public:
    virtual ~IPoolable() = default;
    const IPoolIdentifier& PoolId() const { return poolId; }
    // The object that was taken from a pool; none while it lies there, and for what was placed by hand.
    const Ref<PoolableObject>& PObject() const { return pObject; }

    // Once, when the pool has made the object.
    virtual void Init(const IPoolIdentifier& id) { poolId = id; }
    // Each time, before the object is switched on.
    virtual void OnPop(PoolableObject& po);
    // Each time, after the object was switched off.
    virtual void OnPush() { pObject = nullptr; }

private:
    IPoolIdentifier poolId;
    Ref<PoolableObject> pObject;
};

// Stands on the root of everything that comes from a pool: on the template, and on its copies.
class PoolableObject : public Component
{
public:
    // After each Release.
    Event<> OnReleasedEvent;

    // ---- of a template
    // How many copies are made in advance.
    int MinCount() const { return _minCount; }
    bool FillInPool() const { return fillInPool; }
    // What it is asked for by: its name.
    virtual IPoolIdentifier GetPrefabPoolIdentifier() const { return StringPoolIdentifier(Object().Name()); }

    // ---- of a copy
    const IPoolIdentifier& ID() const { return id; }
    const Ref<ObjectPoolBase>& Pool() const { return pool; }
    // Whether it is out of its pool.
    bool IsPopped() const { return isPopped; }
    // Then no pool takes it back.
    bool IsDestroying() const { return Object().IsLeaving(); }
    // Gives it back to its pool.
    virtual void Release();
    // It hangs on that, such as an arrow on a wolf: once that goes back to its pool, this one does, too. Otherwise they would come out together again.
    void ReleaseWith(const SceneObject& holder);

    // ---- for its pool
    virtual void Init(const IPoolIdentifier& newId);
    virtual void OnPop();
    virtual void OnPush();
    // The pool goes while this one is out.
    virtual void OnPoolDestroy() {}

private:
    friend class ObjectPoolBase;
    friend class PoolMonitor;
    int _minCount = 0;
    bool fillInPool = true;

    IPoolIdentifier id;
    Ref<ObjectPoolBase> pool;
    std::vector<Ref<IPoolable>> _poolInitializableArray;
    Ref<PoolableObject> holder;
    bool isPopped = false, isStored = false;
    int placeInMonitor = -1;
};

}

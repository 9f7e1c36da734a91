#pragma once
#include "game/core/pools/IPoolIdentifier.h"

namespace core {

class ObjectPoolBase;
class PoolableObject;

// Base of components that want to know when the pooled object that they belong to leaves its pool and returns.
class IPoolable
{
public:
    virtual ~IPoolable() = default;
    const IPoolIdentifier& PoolId() const { return poolId; }
    // The pooled object that the component belongs to; none while that lies in its pool, and for objects that never came from one.
    const Ref<PoolableObject>& PObject() const { return pObject; }

    // Called once, when the pool has made the copy.
    virtual void Init(const IPoolIdentifier& id) { poolId = id; }
    // Called each time when the copy leaves the pool, before it is switched on.
    virtual void OnPop(PoolableObject& po);
    // Called each time when the copy returns, after it was switched off.
    virtual void OnPush() { pObject = nullptr; }

private:
    IPoolIdentifier poolId;
    Ref<PoolableObject> pObject;
};

// Stands on the root of everything that comes from a pool, both of templates and of their copies.
class PoolableObject : public Component
{
public:
    // Raised after each Release.
    Event<> OnReleasedEvent;

    // ---- for templates
    // The number of copies that are made in advance.
    int MinCount() const { return _minCount; }
    bool FillInPool() const { return fillInPool; }
    // The key of the template in its pool: its name.
    virtual IPoolIdentifier GetPrefabPoolIdentifier() const { return StringPoolIdentifier(Object().Name()); }

    // ---- for copies
    const IPoolIdentifier& ID() const { return id; }
    const Ref<ObjectPoolBase>& Pool() const { return pool; }
    bool IsPopped() const { return isPopped; }
    // Whether it is being destroyed; then no pool takes it back.
    bool IsDestroying() const { return Object().IsLeaving(); }
    // Returns it to its pool.
    virtual void Release();
    // Releases this object when the one that it hangs on returns to its pool, such as an arrow with the wolf that it hit. Otherwise the next wolf would have it, too.
    void ReleaseWith(const SceneObject& holder);

    // ---- called by its pool
    virtual void Init(const IPoolIdentifier& newId);
    virtual void OnPop();
    virtual void OnPush();
    // Called when the pool is destroyed while this copy is out.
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

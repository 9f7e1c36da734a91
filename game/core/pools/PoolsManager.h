#pragma once
#include "game/core/Dependency.h"
#include "game/core/IInitializable.h"
#include "game/core/Singleton.h"
#include "game/core/pools/ObjectPoolBase.h"
#include "game/core/pools/PoolMonitor.h"

namespace core {

// Finds the present pool of each class, and its monitor:
//     The<PoolsManager>().GetPool<EffectsPool>()->Pop(…);
class PoolsManager : public Singleton<PoolsManager>, public Mortal, public IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override { onInitialize(); }

    // Only one pool of each class can be registered. A second one is logged and ignored.
    void Register(ObjectPoolBase& pool);
    void Unregister(ObjectPoolBase& pool);

    // The pool whose class is exactly T; none when there is none now.
    template<class T> Ref<T> GetPool() const { return static_cast<T*>(Find(*classOf<T>).pool.Get()); }
    template<class T> Ref<PoolMonitor> GetMonitor() const { return Find(*classOf<T>).monitor; }
    Ref<PoolMonitor> GetMonitor(const ObjectPoolBase& pool) const { return Find(pool.Info()).monitor; }

private:
    struct Entry { Ref<ObjectPoolBase> pool; Ref<PoolMonitor> monitor; };
    Entry Find(const ClassInfo& info) const;
    std::unordered_map<const ClassInfo*, Entry> _poolMap;
};

}

#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/pools/PoolableObjectList.h"

namespace core {

// A pool: owns copies of its templates, which lie below it, switched off, until somebody takes one:
//     Ref<Decal> mark = pool->Pop<Decal>(StringPoolIdentifier("ring"), place, {});
//     …
//     mark->Release();
class ObjectPoolBase : public Component
{
public:
    // Raised when a copy leaves the pool (true) or returns (false), with the key by which it was asked for, or no key when it returns.
    // When a copy leaves, OnPop follows, and the object is switched on last. When one returns, it is switched off first, then OnPush, then the event.
    Event<bool, PoolableObject&, const IPoolIdentifier&> ActiveCountChangedEvent;

    // Takes a copy, and puts it at a position in the world, below `parent` or else the pool. None for an unknown key.
    virtual Ref<PoolableObject> Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive = true, SceneObject* parent = nullptr);
    Ref<PoolableObject> Pop(const IPoolIdentifier& id, SceneObject* parent = nullptr) { return Pop(id, {}, {}, true, parent); }
    // The same, and returns the T on the copy's root. When there is no T it returns none, and the copy goes back.
    template<class T> Ref<T> Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive = true, SceneObject* parent = nullptr)
    {
        Ref<PoolableObject> copy = Pop(id, position, rotation, setActive, parent);
        Ref<T> wanted = copy ? copy.Object().Get<T>() : nullptr;
        if (copy && !wanted)
            copy->Release();
        return wanted;
    }
    template<class T> Ref<T> Pop(const IPoolIdentifier& id, SceneObject* parent = nullptr) { return Pop<T>(id, {}, {}, true, parent); }
    // Takes a copy back; false when it is destroyed instead. Users call the copy's Release, which calls this.
    bool Push(PoolableObject& poolObject);

    bool TestID(const IPoolIdentifier& id) const { return bool(FindPrefab(id)); }
    // The keys of all templates, in the order of their list.
    std::vector<std::string> Keys() const;
    // The template of that key; none when it is unknown.
    Ref<PoolableObject> FindPrefab(const IPoolIdentifier& id) const;
    // Makes one more copy in advance.
    void Reserve(const IPoolIdentifier& id) { CreatePoolObject(FindPrefab(id), true); }
    // Adopts an object that was made elsewhere as a copy that has left the pool. Stands ready: nothing in the game uses it yet.
    void Add(PoolableObject& poolObject);

protected:
    // Reads the templates, makes the first copies, and registers the pool in PoolsManager.
    void InitPool();
    void Created() override { InitPool(); }
    void Destroyed() override;

private:
    // A template and its free copies. The one that has been there longest is taken first.
    struct Shelf
    {
        Ref<PoolableObject> prefab;
        std::vector<Ref<PoolableObject>> _freeObjects;
        size_t first = 0;
        void Store(PoolableObject& copy);
        PoolableObject* Take();
    };
    PoolableObject& CreatePoolObject(const Ref<PoolableObject>& model, bool needStore);

    Ref<PoolableObjectList> _objectListAsset;
    OrderedMap<IPoolIdentifier, Shelf> shelves;
};

// A pool that is filled only when Initialize is called.
class LaterPool : public ObjectPoolBase
{
public:
    void Initialize() { InitPool(); }
private:
    void Created() override {}
};

}

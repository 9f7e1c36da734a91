#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/pools/PoolableObjectList.h"

namespace core {

// Owns the copies of its templates. They lie below it, switched off, until somebody takes one:
//     Ref<Decal> mark = pool->Pop<Decal>(StringPoolIdentifier("ring"), place, {});
//     …
//     mark->Release();
class ObjectPoolBase : public Component
{
public:
    // Whether a copy has come out or gone back, and the key as it was asked for by; no key when it goes back.
    // It comes out: this event, OnPop, switched on. It goes back: switched off, OnPush, this event.
    Event<bool, PoolableObject&, const IPoolIdentifier&> ActiveCountChangedEvent;

    // A copy at a place in the world, below the pool unless there is a parent; none for an unknown key.
    virtual Ref<PoolableObject> Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive = true, SceneObject* parent = nullptr);
    Ref<PoolableObject> Pop(const IPoolIdentifier& id, SceneObject* parent = nullptr) { return Pop(id, {}, {}, true, parent); }
    // The copy's T. None, and the copy goes back, when it has no T.
    template<class T> Ref<T> Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive = true, SceneObject* parent = nullptr)
    {
        Ref<PoolableObject> copy = Pop(id, position, rotation, setActive, parent);
        Ref<T> wanted = copy ? copy.Object().Get<T>() : nullptr;
        if (copy && !wanted)
            copy->Release();
        return wanted;
    }
    template<class T> Ref<T> Pop(const IPoolIdentifier& id, SceneObject* parent = nullptr) { return Pop<T>(id, {}, {}, true, parent); }
    // Takes a copy back; false when it couldn't. Users call its Release.
    bool Push(PoolableObject& poolObject);

    bool TestID(const IPoolIdentifier& id) const { return bool(FindPrefab(id)); }
    // Of its templates, in the order of their list.
    std::vector<std::string> Keys() const;
    // The template of that key, or none.
    Ref<PoolableObject> FindPrefab(const IPoolIdentifier& id) const;
    // Makes one more copy in advance.
    void Reserve(const IPoolIdentifier& id) { CreatePoolObject(FindPrefab(id), true); }
    // Counts a copy that was made elsewhere as its own.
    void Add(PoolableObject& poolObject);

protected:
    // Fills the pool, and makes it known to all.
    void InitPool();
    void Created() override { InitPool(); }
    void Destroyed() override;

private:
    // A template and its copies that lie here; the one that came first goes first.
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

// One that doesn't start by itself.
class LaterPool : public ObjectPoolBase
{
public:
    void Initialize() { InitPool(); }
private:
    void Created() override {}
};

}

/*
 * Keeps a shelf of free copies for each template key. InitPool reads the templates and makes the
 * first copies; Pop takes a free copy or makes a new one, and Push puts it back. The flags
 * isStored and isPopped on the copy tell both sides where it is, even when a handler releases it
 * in the middle of Pop.
 */
#include "game/core/pools/PoolsManager.h"
#include "game/core/pools/SharedTemplates.h"
#include "game/core/Dependency.h"
#include <set>

namespace core {

COMPONENT(ObjectPoolBase, _objectListAsset)
COMPONENT(SharedTemplates, _list)

void ObjectPoolBase::InitPool()
{
    // Filled apart from the member, so that a duplicate key, which throws, leaves the present
    // shelves as they were.
    OrderedMap<IPoolIdentifier, Shelf> filled;
    std::vector<Ref<PoolableObject>> models;
    if (_objectListAsset)
        models = _objectListAsset->ObjectMap();
    if (Ref<SharedTemplates> shared = Object().Get<SharedTemplates>())
        models.insert(models.end(), shared->ObjectMap().begin(), shared->ObjectMap().end());
    for (const Ref<PoolableObject>& model : models)
    {
        if (!model)
            continue; // logged already when the list was read
        if (!_objectListAsset->AssetFilter(*model))
            LogWarning(model.Object().Name() + " doesn't belong into the list of " + Object().Path());
        IPoolIdentifier id = model->GetPrefabPoolIdentifier();
        if (filled.contains(id))
            throw std::runtime_error("two templates are called \"" + id.ToString() + "\"");
        filled[id].prefab = model;
    }
    // The shelves must be in place before copies are made, since CreatePoolObject stores into
    // them. It looks up keys that exist by then, so the loop's map doesn't grow.
    shelves = std::move(filled);
    for (auto& [id, shelf] : shelves)
        for (int i = 0; i < shelf.prefab->MinCount(); i++)
            CreatePoolObject(shelf.prefab, true);
    The<PoolsManager>().Register(*this);
}
void ObjectPoolBase::Destroyed() { The<PoolsManager>().Unregister(*this); }

std::vector<std::string> ObjectPoolBase::Keys() const
{
    std::vector<std::string> keys;
    for (const auto& [id, shelf] : shelves)
        keys.push_back(id.ToString());
    return keys;
}
Ref<PoolableObject> ObjectPoolBase::FindPrefab(const IPoolIdentifier& id) const
{
    auto found = shelves.find(id);
    return found == shelves.end() ? nullptr : found->second.prefab;
}
PoolableObject& ObjectPoolBase::CreatePoolObject(const Ref<PoolableObject>& model, bool needStore)
{
    IPoolIdentifier id = model->GetPrefabPoolIdentifier();
    PoolableObject& copy = *Copy(model, &Object());
    copy.pool = this;
    copy.Init(id);
    copy.Object().SetActive(false);
    if (needStore)
        shelves[id].Store(copy);
    return copy;
}

void ObjectPoolBase::Shelf::Store(PoolableObject& copy)
{
    // A copy that is already on the shelf isn't added twice, or two users could get the same one.
    if (std::exchange(copy.isStored, true))
        return;
    // Taken places are cut off only when they are more than half of the list, which keeps the
    // moving of the rest rare. With 6 entries, 3 taken ones stay and 4 are erased.
    if (first > _freeObjects.size() / 2)
    {
        _freeObjects.erase(_freeObjects.begin(), _freeObjects.begin() + ptrdiff_t(first));
        first = 0;
    }
    _freeObjects.push_back(copy);
}
PoolableObject* ObjectPoolBase::Shelf::Take()
{
    // Copies that were destroyed while they lay here are passed over.
    while (first < _freeObjects.size())
        if (PoolableObject* copy = _freeObjects[first++].Get(); copy && !copy->IsDestroying())
        {
            copy->isStored = false;
            return copy;
        }
    return nullptr;
}

Ref<PoolableObject> ObjectPoolBase::Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive, SceneObject* parent)
{
    auto shelf = shelves.find(id);
    // Add can make a shelf without a template; its key counts as unknown here.
    if (shelf == shelves.end() || !shelf->second.prefab)
    {
        static std::set<std::string> told;
        if (const std::string missing = Object().Name() + " has no \"" + id.ToString() + "\""; told.insert(missing).second)
            LogWarning(missing);
        return nullptr;
    }
    PoolableObject* stored = shelf->second.Take();
    PoolableObject& copy = stored ? *stored : CreatePoolObject(shelf->second.prefab, false);
    SceneObject& object = copy.Object();
    // The parent comes first, because the position and rotation that follow are meant in the
    // world.
    if (parent)
        object.SetParent(parent);
    object.SetPosition(position);
    object.SetRotation(rotation);
    ActiveCountChangedEvent.Raise(true, copy, id);
    // A handler that has released the copy has put it back on its shelf; OnPop would then mark a
    // stored copy as popped.
    if (!copy.isStored)
        copy.OnPop();
    if (!copy.IsPopped())
        return nullptr; // a handler of the event or of OnPop has released it at once
    object.SetActive(setActive);
    return copy;
}

bool ObjectPoolBase::Push(PoolableObject& copy)
{
    if (copy.IsDestroying())
        return false;
    auto shelf = shelves.find(copy.ID());
    // Such a copy gets neither OnPush nor the event.
    if (shelf == shelves.end() || Object().IsLeaving())
    {
        Destroy(copy.Object());
        return false;
    }
    SceneObject& object = copy.Object();
    object.SetActive(false);
    copy.OnPush();
    ActiveCountChangedEvent.Raise(false, copy, {});
    object.SetParent(&Object());
    shelf->second.Store(copy); // at the end, so that nobody takes the copy before it is ready
    return true;
}
void ObjectPoolBase::Add(PoolableObject& copy)
{
    copy.pool = this;
    // Makes an empty shelf if there is none, because Push destroys copies whose key has no shelf.
    shelves[copy.ID()];
    ActiveCountChangedEvent.Raise(true, copy, copy.ID());
}

}

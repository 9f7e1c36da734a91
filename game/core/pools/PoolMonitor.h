#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/pools/PoolableObject.h"
#include <limits>

namespace core {

template<class T> class ActiveObjects;

// Stands beside a pool and knows what is out of it:
//     for (Spawn& wolf : monitor->GetActiveObjects<Spawn>({StringPoolIdentifier("wolf")})) …
// Such a list is a live view, kind by kind, in the order in which things went out. Who takes or gives back meanwhile copies it first.
class PoolMonitor : public Component
{
public:
    using Ids = std::vector<IPoolIdentifier>;            // of none: everything
    using Selector = std::function<bool(PoolableObject&)>;

    // What has no T on its root is left out.
    template<class T = PoolableObject> ActiveObjects<T> GetActiveObjects(Ids ids = {}) const;
    template<class T = PoolableObject> ActiveObjects<T> GetActiveObjects(Selector selector) const;
    // The nearest T that passes the test, on the things or below them; of equals the first.
    template<class T> Ref<T> GetNearestObject(Vector3 position, const std::function<bool(T&)>& testPredecate = {}, const Ids& ids = {}) const;
    // Gives back all that are selected.
    void ReleaseAll(const Selector& selector);

private:
    template<class T> friend class ActiveObjects;
    using Out = std::vector<Ref<SceneObject>>;           // none where one has gone
    using Objects = OrderedMap<IPoolIdentifier, Out>;

    void Created() override;
    void Destroyed() override;
    void OnActiveCountChanged(bool isAdded, PoolableObject& copy, const IPoolIdentifier&);
    static void Append(Out& to, PoolableObject& copy);
    static bool IsAmong(const Ids& ids, const IPoolIdentifier& id) { return ids.empty() || std::find(ids.begin(), ids.end(), id) != ids.end(); }

    Objects _objects;
};

// A view of a monitor's list.
template<class T> class ActiveObjects
{
public:
    class Iterator
    {
    public:
        explicit Iterator(const ActiveObjects& of) : of(of), kind(of.objects.begin()) { Find(); }
        T& operator*() const { return *found; }
        Iterator& operator++() { index++; Find(); return *this; }
        bool operator==(std::default_sentinel_t) const { return !found; }

    private:
        void Find()
        {
            for (found = nullptr; kind != of.objects.end(); ++kind, index = 0)
                if (PoolMonitor::IsAmong(of.ids, kind->first))
                    for (; index < kind->second.size(); index++)
                        if (SceneObject* object = kind->second[index].Get(); object && (!of.selector || of.selector(*object->Get<PoolableObject>())))
                            if ((found = object->template Get<T>().Get()))
                                return;
        }
        const ActiveObjects& of;
        PoolMonitor::Objects::const_iterator kind;
        size_t index = 0;
        T* found = nullptr;
    };
    Iterator begin() const { return Iterator(*this); }
    std::default_sentinel_t end() const { return {}; }
    // As they are now.
    std::vector<Ref<T>> Copy() const
    {
        std::vector<Ref<T>> copied;
        for (T& object : *this)
            copied.push_back(object);
        return copied;
    }

private:
    friend PoolMonitor;
    ActiveObjects(const PoolMonitor::Objects& objects, PoolMonitor::Ids ids, PoolMonitor::Selector selector)
        : objects(objects), ids(std::move(ids)), selector(std::move(selector)) {}
    const PoolMonitor::Objects& objects;
    PoolMonitor::Ids ids;
    PoolMonitor::Selector selector;
};

template<class T> ActiveObjects<T> PoolMonitor::GetActiveObjects(Ids ids) const { return {_objects, std::move(ids), {}}; }
template<class T> ActiveObjects<T> PoolMonitor::GetActiveObjects(Selector selector) const { return {_objects, {}, std::move(selector)}; }

template<class T> Ref<T> PoolMonitor::GetNearestObject(Vector3 position, const std::function<bool(T&)>& testPredecate, const Ids& ids) const
{
    Ref<T> nearest;
    float least = std::numeric_limits<float>::infinity();
    for (const auto& [id, out] : _objects)
    {
        if (out.empty() || !IsAmong(ids, id))
            continue;
        // Copies are alike. Where the T stands on their roots, only those that are nearer need a closer look.
        const SceneObject* model = out.back() ? out.back()->Template() : nullptr;
        bool isOnRoot = model && model->Get<T>();
        for (const Ref<SceneObject>& one : out)
        {
            const SceneObject* object = one.Get();
            if (!object || (isOnRoot && SquaredLength(object->Position() - position) >= least))
                continue;
            Ref<T> found = object->GetInChildren<T>(true);
            if (!found || (testPredecate && !testPredecate(*found)))
                continue;
            float distance = SquaredLength(found.Object().Position() - position);
            if (distance < least)
            {
                least = distance;
                nearest = found;
            }
        }
    }
    return nearest;
}

}

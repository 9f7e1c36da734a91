#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/pools/PoolableObject.h"
#include <limits>

namespace core {

template<class T> class ActiveObjects;

// Stands beside a pool, and lists the copies that have left it:
//     for (Spawn& wolf : monitor->GetActiveObjects<Spawn>({StringPoolIdentifier("wolf")})) …
// Such a list always shows the present state, template by template, in the order in which copies left. Copy it before you take or release copies while you go through it.
class PoolMonitor : public Component
{
public:
    using Ids = std::vector<IPoolIdentifier>;            // an empty list stands for all
    using Selector = std::function<bool(PoolableObject&)>;

    // Lists the copies that have a T on their root.
    template<class T = PoolableObject> ActiveObjects<T> GetActiveObjects(Ids ids = {}) const;
    template<class T = PoolableObject> ActiveObjects<T> GetActiveObjects(Selector selector) const;
    // Finds the T that is nearest and passes the test, on the copies or below them; of equally near ones the first.
    template<class T> Ref<T> GetNearestObject(Vector3 position, const std::function<bool(T&)>& testPredecate = {}, const Ids& ids = {}) const;
    // Releases all copies for which `selector` is true.
    void ReleaseAll(const Selector& selector);

private:
    template<class T> friend class ActiveObjects;
    using Out = std::vector<Ref<SceneObject>>;           // none at the places of copies that have returned
    using Objects = OrderedMap<IPoolIdentifier, Out>;

    void Created() override;
    void Destroyed() override;
    void OnActiveCountChanged(bool isAdded, PoolableObject& copy, const IPoolIdentifier&);
    static void Append(Out& to, PoolableObject& copy);
    static bool IsAmong(const Ids& ids, const IPoolIdentifier& id) { return ids.empty() || std::find(ids.begin(), ids.end(), id) != ids.end(); }

    Objects _objects;
};

// A view of a PoolMonitor's list, for range loops.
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
    // A list that no longer changes.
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
        // All copies of a template are alike. When it has its T on the root, the copy's position is known without a search below it.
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

#pragma once
#include "engine/base/Handler.h"
#include <cstdlib>
#include <new>

namespace engine {

// Calls all handlers that were added to it:
//     Event<int> OnChangedEvent;                    // in the class that raises it: OnChangedEvent.Raise(5);
//     chest.OnChangedEvent.Add(this, &T::OnChanged);
// Raise calls them at once, in the order in which they were added. Handlers may add and remove others, raise the event again, or destroy its owner: the
// raise goes on with the handlers that there were when it began. Nobody has to remove a handler: it isn't called any more when its object has died.
template<class... Args> class Event
{
public:
    using Handler = engine::Handler<Args...>;

    Event() = default;
    // Handlers aren't copied: a copy of an object has none, and an assignment keeps those that it had.
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }
    ~Event() { Release(list); }

    void Add(const Handler& handler)
    {
        if (!handler) return;
        Own(Count() + 1);
        new (&list->Items()[list->count++]) Handler(handler);
    }
    template<class T, class C, class... Given> void Add(T* who, void (C::*operation)(Given...)) { Add(Handler(who, operation)); }
    // Removes the handler; when it was added several times, only the newest. Does nothing when it was never added.
    void Remove(const Handler& handler)
    {
        if (!list) return;
        Own(list->count); // before the search, since it leaves out the dead and so moves the others
        Handler* items = list->Items();
        for (int i = list->count; i-- > 0;)
            if (items[i] == handler)
            {
                for (int j = i + 1; j < list->count; j++) items[j - 1] = std::move(items[j]);
                items[--list->count].~Handler();
                return;
            }
    }
    template<class T, class C, class... Given> void Remove(T* who, void (C::*operation)(Given...)) { Remove(Handler(who, operation)); }
    void RemoveAll() { Release(std::exchange(list, nullptr)); }
    // How many handlers there are. It may count some whose objects have died.
    int Count() const { return list ? list->count : 0; }

    void Raise(Args... args) const
    {
        if (!list || !list->count) return;
        struct Snapshot
        {
            List* list;
            explicit Snapshot(List* l) : list(l) { l->users++; }
            ~Snapshot() { Release(list); }
        } snapshot(list); // a handler may destroy this event, so from here on only the snapshot is used
        const Handler* now = snapshot.list->Items();
        const Handler* end = now + snapshot.list->count;
        while (now != end)
            try
            {
                while (now != end) (*now++)(args...);
            }
            catch (...) { LogFailure(now[-1].Owner(), "handler"); }
    }

private:
    struct List
    {
        int users, count, capacity;
        Handler* Items() { return reinterpret_cast<Handler*>(reinterpret_cast<char*>(this) + 16); }
    };
    static_assert(alignof(Handler) <= 16 && sizeof(List) <= 16);

    static void Release(List* l)
    {
        if (!l || --l->users) return;
        for (int i = 0; i < l->count; i++) l->Items()[i].~Handler();
        std::free(l);
    }
    // Makes sure that the list can be changed: that no raise is using it, and that it has room for so many. Otherwise this event gets
    // a new list, with the handlers whose objects live.
    void Own(int needed)
    {
        if (list && list->users == 1 && list->capacity >= needed) return;
        int living = 0;
        for (int i = 0; i < Count(); i++) living += bool(list->Items()[i]);
        const int capacity = living * 2 + 1;
        List* fresh = new (std::malloc(16 + capacity * sizeof(Handler))) List{1, 0, capacity};
        if (list)
            for (int i = 0; i < list->count; i++)
                if (const Handler& handler = list->Items()[i]) new (&fresh->Items()[fresh->count++]) Handler(handler);
        Release(list);
        list = fresh;
    }
    List* list = nullptr;
};

}

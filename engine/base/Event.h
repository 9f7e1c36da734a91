#pragma once
#include "engine/base/Handler.h"
#include <cstdlib>
#include <new>

namespace engine {

// Tells whoever wants to know. Handlers run at once, in the order added, as they were when the raise started: inside a
// raise anyone may add, remove, raise again, or destroy the raiser. A handler ends with its object; nobody has to remove it.
template<class... Args> class Event
{
public:
    using Handler = engine::Handler<Args...>;

    Event() = default;
    // Who is copied keeps its own listeners.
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
    // Takes one away, the newest. One that was never added does nothing.
    void Remove(const Handler& handler)
    {
        if (!list) return;
        Own(list->count); // first: it drops the dead, and so moves the others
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
    // How many were added and not removed; the dead may still count.
    int Count() const { return list ? list->count : 0; }

    void Raise(Args... args) const
    {
        if (!list || !list->count) return;
        struct Snapshot
        {
            List* list;
            explicit Snapshot(List* l) : list(l) { l->users++; }
            ~Snapshot() { Release(list); }
        } snapshot(list); // from here on this event itself may be gone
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
    // Makes the list ours alone, with room for so many; a raise in progress keeps the old one. Only the living move to a new list,
    // and only they make it longer.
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

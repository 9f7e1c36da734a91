#pragma once
#include "game/core/IInitializable.h"
#include "game/core/Singleton.h"

namespace core {

// Holds every service, starts them in a fixed order, and hands them out by class or interface. The<T>() is the way to one that must be there,
// Get to one that may be missing:
//     The<ITimerManager>().GetOrCreateTimer("energy_et");
class Dependency
{
public:
    // Forgets all services, and calls `bind` to add the new ones. `references` are those that stand in the first scene. Tests bind services of their own.
    static void CreateDependencies(std::vector<Ref<IInitializable>> references, void (*bind)());
    // Adds a service: the first T among `references`, or a new one. Analytics reports its start by the name.
    template<class T> static void Bind(std::string_view name);
    // Starts the services, each when the one before has called back.
    static void Initialize();

    // The first bound service that is a T; none when there is none.
    template<class T> static Ref<T> Get();
    // Puts a service in the place of the first bound one that is a T.
    template<class T> static Ref<T> Set(std::unique_ptr<T> service);
    // Whether every service that is a T has been started.
    template<class T> static bool IsInitialized();

    // Raised while the services start, with the share of those that are ready: 0…1.
    static inline Event<float> OnProgressChange;
    // Raised before a service starts, with its name; not for the first one.
    static inline Event<std::string_view> OnStart;

private:
    static void Add(std::string_view name, IInitializable& service, std::unique_ptr<IInitializable> owned = nullptr);
    static void Replace(size_t place, std::unique_ptr<IInitializable> service);
    static void StartNext();
    static void OnInitialize();
    static void ExecuteProgress();
    template<class T> static size_t PlaceOf(size_t from);

    struct System { std::string_view name; Ref<IInitializable> service; };
    static inline std::vector<Ref<IInitializable>> references;
    static inline std::vector<System> _systems;
    static inline size_t started = 0; // how many of them have been started
    static inline int changes = 0;    // counts the changes of _systems, so that Get searches only after one
};

template<class T> void Dependency::Bind(std::string_view name)
{
    static_assert(std::is_base_of_v<Mortal, T> && std::is_base_of_v<IInitializable, T>);
    for (Ref<IInitializable> reference : references)
        if (T* listed = dynamic_cast<T*>(reference.Get()))
            return Add(name, *listed);
    if constexpr (std::is_base_of_v<Singleton<T>, T>)
        Add(name, T::Instance());
    else if constexpr (requires { T::Instance()->Object(); })
        Add(name, *T::Instance());
    else if constexpr (std::is_base_of_v<Component, T>)
        Add(name, Create(std::string(TypeName<T>())).template Add<T>());
    else
    {
        auto made = std::make_unique<T>();
        T& service = *made;
        Add(name, service, std::move(made));
    }
}

template<class T> size_t Dependency::PlaceOf(size_t from)
{
    while (from < _systems.size() && !dynamic_cast<T*>(_systems[from].service.Get()))
        from++;
    return from;
}
template<class T> Ref<T> Dependency::Get()
{
    static Ref<T> found;
    static int foundAt = -1;
    if (std::exchange(foundAt, changes) != changes)
    {
        size_t place = PlaceOf<T>(0);
        found = place < _systems.size() ? dynamic_cast<T*>(_systems[place].service.Get()) : nullptr;
    }
    return found;
}
template<class T> Ref<T> Dependency::Set(std::unique_ptr<T> service)
{
    Ref<T> given = service.get();
    Replace(PlaceOf<T>(0), std::move(service));
    return given;
}
template<class T> bool Dependency::IsInitialized() { return PlaceOf<T>(started) == _systems.size(); }

// The service T, which must be there: without one this throws, as any Ref that is none does. Singletons are there even when they were not bound.
template<class T> T& The()
{
    if constexpr (std::is_base_of_v<Singleton<T>, T>)
        return T::Instance();
    else if constexpr (requires { T::Instance()->Object(); })
        return *T::Instance();
    else
        return *Dependency::Get<T>();
}

}

using core::The;

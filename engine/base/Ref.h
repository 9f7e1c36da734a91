#pragma once
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string_view>
#include <type_traits>

// Who can die, and references that know it. Nobody keeps raw pointers to mortals across frames.
namespace engine {

class Mortal;
class SceneObject;

struct LifeSlot { uint32_t generation; uint32_t nextFree; Mortal* who; };
extern constinit LifeSlot* lives;
extern constinit uint32_t freeLife;
void GrowLives();

// Names one life. Asking whether it lasts never touches the memory of who lived it.
struct LifeMark
{
    uint32_t slot = 0, generation = 0; // slot 0 is never alive
    bool Lasts() const { return lives[slot].generation == generation; }
    // Who lives it; none after death.
    Mortal* Who() const { return Lasts() ? lives[slot].who : nullptr; }
    bool operator==(const LifeMark&) const = default;
};

// Base of whatever can be referred to, listens to events, and dies. Main thread only.
class Mortal
{
public:
    Mortal()
    {
        if (!freeLife) GrowLives();
        life.slot = freeLife;
        LifeSlot& mine = lives[life.slot];
        freeLife = mine.nextFree;
        life.generation = mine.generation;
        mine.who = this;
    }
    // A copy is somebody else.
    Mortal(const Mortal&) : Mortal() {}
    Mortal& operator=(const Mortal&) { return *this; }
    virtual ~Mortal() { Die(); }

    LifeMark Life() const { return life; }
    // The object it is, or stands on; none for what is no part of a scene.
    virtual SceneObject* StandsOn() { return nullptr; }

protected:
    // From here on every reference to it is none.
    void Die()
    {
        if (!life.slot) return;
        LifeSlot& mine = lives[life.slot];
        mine.generation++;
        mine.who = nullptr;
        mine.nextFree = freeLife;
        freeLife = life.slot;
        life = {};
    }

private:
    LifeMark life;
};

// With its namespaces, as the compiler spells it.
template<class T> constexpr std::string_view FullTypeName()
{
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("T = ") + 4);
    return text.substr(0, text.find_first_of(";]"));
}
template<class T> constexpr std::string_view TypeName()
{
    std::string_view text = FullTypeName<T>();
    size_t colon = text.substr(0, text.find('<')).rfind(':');
    return colon == text.npos ? text : text.substr(colon + 1);
}

template<class T> const Mortal* AsMortal(const T* who)
{
    if constexpr (std::is_base_of_v<Mortal, T>) return who;
    else
    {
        static_assert(std::is_polymorphic_v<T>, "only a Mortal can tell when it is dead");
        return dynamic_cast<const Mortal*>(who);
    }
}
[[noreturn]] void ThrowNone(std::string_view type);
SceneObject& ObjectOf(LifeMark life, std::string_view type);

struct RefBase
{
    void* pointer = nullptr;
    LifeMark life;
};

// Refers to an object, a component, or one of its interfaces. It tests as none once its target is destroyed;
// using one that is none ends the calling handler alone, with a line in the log.
template<class T> class Ref : RefBase
{
public:
    using Target = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) { if (target) { pointer = target; life = AsMortal(target)->Life(); } }
    Ref(T& target) : Ref(&target) {}
    template<class U> requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    explicit operator bool() const { return life.Lasts(); }
    // The target; a null pointer when there is none.
    T* Get() const { return life.Lasts() ? static_cast<T*>(pointer) : nullptr; }
    T* operator->() const
    {
        if (!life.Lasts()) [[unlikely]] ThrowNone(TypeName<T>());
        return static_cast<T*>(pointer);
    }
    T& operator*() const { return *operator->(); }
    // The object that the target is, or stands on.
    SceneObject& Object() const { return ObjectOf(life, TypeName<T>()); }
    // None equals none, whatever it was.
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(std::nullptr_t) const { return !life.Lasts(); }

    LifeMark Life() const { return life; }
    RefBase& Base() { return *this; }
};

}

template<class T> struct std::hash<engine::Ref<T>>
{
    size_t operator()(const engine::Ref<T>& ref) const { return std::hash<const void*>()(ref.Get()); }
};

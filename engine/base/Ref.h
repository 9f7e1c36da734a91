#pragma once
#include <cstddef>
#include <cstdint>
#include <string_view>
#include <type_traits>

// Ref<T> refers to an object that can be destroyed at any time. From then on the reference is none, which `if` tells:
//     Ref<Chest> chest = …;
//     if (chest) chest->Open();
// The objects derive from Mortal. Whoever keeps one for longer than a frame keeps a Ref, never a pointer.
namespace engine {

class Mortal;
class SceneObject;

struct LifeSlot { uint32_t generation; uint32_t nextFree; Mortal* who; };
extern constinit LifeSlot* lives;
extern constinit uint32_t freeLife;
void GrowLives();

// Names the life of one Mortal, and can tell whether it still lives without touching its memory.
struct LifeMark
{
    uint32_t slot = 0, generation = 0; // slot 0 belongs to nobody
    bool Lasts() const { return lives[slot].generation == generation; }
    // The object; a null pointer when it has died.
    Mortal* Who() const { return Lasts() ? lives[slot].who : nullptr; }
    bool operator==(const LifeMark&) const = default;
};

// Base of all classes that a Ref can refer to, and whose methods can be handlers of events. Main thread only.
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
    // A copy has a life of its own: references to the original don't lead to it.
    Mortal(const Mortal&) : Mortal() {}
    Mortal& operator=(const Mortal&) { return *this; }
    virtual ~Mortal() { Die(); }

    LifeMark Life() const { return life; }
    // The scene object that this is, or that this component belongs to; a null pointer for anything else.
    virtual SceneObject* StandsOn() { return nullptr; }

protected:
    // Makes all references to this object none.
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

// The name of the type with its namespaces, such as "engine::Camera". TypeName leaves them out.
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

// A reference to a Mortal, such as a scene object or a component, or to an interface of one. It is none when it was never set or its target has died. To use
// it then throws std::runtime_error, which ends the handler or callback that did so with an error in the log; the game goes on.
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
    // The scene object that the target is, or that it belongs to as a component.
    SceneObject& Object() const { return ObjectOf(life, TypeName<T>()); }
    // All references that are none are equal.
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(std::nullptr_t) const { return !life.Lasts(); }

    LifeMark Life() const { return life; }
    RefBase& Base() { return *this; }
};

}

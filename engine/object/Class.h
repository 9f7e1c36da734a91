#pragma once
#include "engine/object/Reader.h"
#include <cstring>
#include <new>

// Makes classes known to content files, by a line in their .cpp:
//     COMPONENT(Chest, _lid, _capacity)                  // content writes "Chest": { "_lid": "Lid", "_capacity": 5 }
//     ASSET(NightSettings, _fog)
// The rest of this file is the engine's own: how it creates, copies and reads objects of these classes.
namespace engine {

class Component;
class View;

// ---- fields
using RefVisitor = void (*)(RefBase& ref, void* context);

template<class T> bool HoldsRefs()
{
    if constexpr (isRef<T>) return !std::is_base_of_v<Asset, typename T::Target>;
    else if constexpr (isList<T>) return HoldsRefs<typename T::value_type>();
    else if constexpr (isMap<T>) return HoldsRefs<typename T::mapped_type>();
    else if constexpr (Record<T> && !ReadByHand<T>)
    {
        bool holds = false;
        T sample{};
        ForMembers(sample, [&]<class M>(std::string_view, M&) { holds = holds || HoldsRefs<std::remove_const_t<M>>(); });
        return holds;
    }
    else return false;
}
template<class T> void VisitRefs(T& field, RefVisitor visit, void* context)
{
    if constexpr (isRef<T>) visit(field.Base(), context);
    else if constexpr (isList<T>) { if constexpr (!std::is_same_v<T, std::vector<bool>>) for (auto& item : field) VisitRefs(item, visit, context); }
    else if constexpr (isMap<T>) for (auto& [key, item] : field) VisitRefs(item, visit, context);
    else if constexpr (Record<T> && !ReadByHand<T>)
        ForMembers(field, [&](std::string_view, auto& member) { VisitRefs(member, visit, context); });
}
// Sets a view's field to the object that has its name; a list gets that object's children. False when nothing there fits the field's type.
template<class T> bool BindField(T& field, SceneObject& part);
template<class T> constexpr bool isRefList = false;
template<class T> constexpr bool isRefList<std::vector<Ref<T>>> = true;
template<class T> constexpr bool canBind = isRef<T> || isRefList<T>;

struct FieldKind
{
    uint32_t size;
    bool plain;                                          // can be copied with memcpy
    void (*read)(Reader, void* to);
    void (*copy)(void* to, const void* from);
    bool (*holdsRefs)();
    void (*refs)(void* field, RefVisitor visit, void* context);
    bool (*bind)(void* field, SceneObject& part);        // empty when the field is no reference
    std::string_view type;
};
template<class T> constexpr FieldKind kindOf{
    sizeof(T), std::is_trivially_copyable_v<T>,
    [](Reader from, void* to) { ReadValue(from, *static_cast<T*>(to)); },
    [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
    HoldsRefs<T>,
    [](void* field, RefVisitor visit, void* context) { VisitRefs(*static_cast<T*>(field), visit, context); },
    canBind<T> ? [](void* field, SceneObject& part) { if constexpr (canBind<T>) return BindField(*static_cast<T*>(field), part); else return false; }
               : static_cast<bool (*)(void*, SceneObject&)>(nullptr),
    TypeName<T>()};

struct Field { std::string_view name; int32_t offset; const FieldKind* kind; };

// ---- classes
enum class Callback { Update, LateUpdate, FixedUpdate };
struct CallList { std::vector<Component*> items; bool holes = false; };
// The callbacks that a class overrides. The others are never called.
enum Writes { WritesCreated = 1, WritesEnabled = 2, WritesStarted = 4, WritesDisabled = 8, WritesDestroyed = 16, WritesPaused = 32, WritesFocus = 64, WritesQuitting = 128, WritesParts = 256 };

struct ClassInfo
{
    std::string_view name;
    size_t size = 0;
    Mortal* (*make)(void* memory) = nullptr;             // empty for abstract classes
    bool (*list)(Mortal& sample, std::string_view names, std::vector<Field>& to) = nullptr; // adds the fields that this class lists, if `sample` belongs to it
    std::string_view fieldNames;
    bool isAsset = false, bindsByName = false, runsLast = false;
    void (*run[3])(CallList&) = {};                      // by Callback; empty when the class doesn't override it
    int writes = 0;

    int index = 0;
    int32_t start = 0;                                   // bytes from the component back to the start of its memory
    Mortal* sample = nullptr;
    std::vector<Field> fields;                           // own and inherited, as they lie in memory
    struct Bytes { int32_t offset; uint32_t size; };
    std::vector<Bytes> plain;                            // areas of neighbouring plain fields, each copied with one memcpy
    std::vector<Field> rich, withRefs;
    CallList calls[3], all;
    std::vector<void*> free;
    void* Allocate();
    void Free(Mortal* who);
};
// All classes, sorted by name once the engine has started.
std::vector<ClassInfo*>& Classes();
ClassInfo* FindClass(std::string_view name);
// Prepares all registered classes. Called once, before the first object is made.
void StartClasses();
template<class T> inline ClassInfo* classOf = nullptr;

std::string_view NextName(std::string_view& names);
template<class T, int Which> void RunCalls(CallList& calls);

// Whether T or one of its bases overrides the callback. When the name can't be used here, it is private, and so an override.
#define ENGINE_WRITES(T, Name, ...) (!requires { requires std::is_same_v<decltype(&T::Name), void (Component::*)(__VA_ARGS__)>; })

template<class T, auto... Fields> bool Register(std::string_view name, std::string_view fieldNames)
{
    static ClassInfo info;
    info.name = name;
    info.fieldNames = fieldNames;
    info.size = sizeof(T);
    if constexpr (!std::is_abstract_v<T>) info.make = [](void* memory) -> Mortal* { return new (memory) T; };
    info.list = []([[maybe_unused]] Mortal& sample, [[maybe_unused]] std::string_view names, [[maybe_unused]] std::vector<Field>& to) {
        T* t = dynamic_cast<T*>(&sample);
        if (t) (to.push_back({NextName(names), int32_t(reinterpret_cast<char*>(&(t->*Fields)) - reinterpret_cast<char*>(&sample)),
                              &kindOf<std::remove_reference_t<decltype(t->*Fields)>>}), ...);
        return t != nullptr;
    };
    if constexpr (std::is_base_of_v<Component, T>)
    {
        if constexpr (ENGINE_WRITES(T, Update)) info.run[0] = RunCalls<T, 0>;
        if constexpr (ENGINE_WRITES(T, LateUpdate)) info.run[1] = RunCalls<T, 1>;
        if constexpr (ENGINE_WRITES(T, FixedUpdate)) info.run[2] = RunCalls<T, 2>;
        info.writes = ENGINE_WRITES(T, Created) * WritesCreated | ENGINE_WRITES(T, Enabled) * WritesEnabled | ENGINE_WRITES(T, Started) * WritesStarted
                    | ENGINE_WRITES(T, Disabled) * WritesDisabled | ENGINE_WRITES(T, Destroyed) * WritesDestroyed
                    | ENGINE_WRITES(T, Paused, bool) * WritesPaused | ENGINE_WRITES(T, FocusChanged, bool) * WritesFocus | ENGINE_WRITES(T, Quitting) * WritesQuitting
                    | ENGINE_WRITES(T, PartsChanged) * WritesParts;
        info.bindsByName = std::is_base_of_v<View, T> || requires { T::BindsByName; };
        if constexpr (requires { T::UpdatesLast; }) info.runsLast = T::UpdatesLast;
    }
    else info.isAsset = true;
    classOf<T> = &info;
    Classes().push_back(&info);
    return true;
}

// Private fields can be listed, since an explicit instantiation may name private members.
#define ENGINE_CLASS(Class, ...)                                                                                          \
    namespace {                                                                                                           \
    template<auto... Fields> struct Class##Registration { static const bool done; };                                      \
    template<auto... Fields> const bool Class##Registration<Fields...>::done = engine::Register<Class, Fields...>(#Class, #__VA_ARGS__); \
    template struct Class##Registration<ENGINE_EACH(Class, __VA_ARGS__)>;                                                 \
    }
// Registers a component with the fields that content can set. Its constructor must only set values, since the engine also makes samples of each class.
#define COMPONENT(Class, ...) ENGINE_CLASS(Class __VA_OPT__(,) __VA_ARGS__)
// Registers a class of shared settings.
#define ASSET(Class, ...) ENGINE_CLASS(Class __VA_OPT__(,) __VA_ARGS__)

}

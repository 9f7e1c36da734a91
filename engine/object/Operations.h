#pragma once
#include "engine/object/Component.h"

// Methods that content can call by name. An animation, for example, calls one in the moment in which a blow lands:
//     OPERATIONS(Lumberjack, Hit, Done)                 // in the .cpp; they may be private or inherited
// They take no parameter, or a float.
namespace engine {

// Calls the component's method of that name. False when it has none, or it isn't listed in OPERATIONS.
bool CallOperation(Component& who, std::string_view name, float value = 0);
// The names of the operations of all classes.
std::vector<std::string_view> AllOperations();

// ---- how it is done
struct NamedOperation
{
    std::string_view name;
    int32_t offset;                                      // bytes from the component to its base that has the method
    void (*call)(void* who, float value);
};
struct OperationList
{
    std::string_view names;
    void (*add)(Mortal& sample, std::string_view names, std::vector<NamedOperation>& to);
};
std::vector<OperationList>& OperationLists();

template<class T, auto Method> void CallNamed(void* who, float value)
{
    T* t = static_cast<T*>(who);
    if constexpr (requires { (t->*Method)(value); }) (t->*Method)(value);
    else (t->*Method)();
}
template<class T, auto... Methods> bool RegisterOperations(std::string_view names)
{
    OperationLists().push_back({names, [](Mortal& sample, std::string_view names, std::vector<NamedOperation>& to) {
        T* t = dynamic_cast<T*>(&sample);
        if (!t) return;
        int32_t offset = int32_t(reinterpret_cast<char*>(t) - reinterpret_cast<char*>(&sample));
        (to.push_back({NextName(names), offset, CallNamed<T, Methods>}), ...);
    }});
    return true;
}
#define OPERATIONS(Class, ...)                                                                                                        \
    namespace {                                                                                                                       \
    template<auto... Methods> struct Class##Operations { static const bool done; };                                                   \
    template<auto... Methods> const bool Class##Operations<Methods...>::done = engine::RegisterOperations<Class, Methods...>(#__VA_ARGS__); \
    template struct Class##Operations<ENGINE_EACH(Class, __VA_ARGS__)>;                                                               \
    }

}

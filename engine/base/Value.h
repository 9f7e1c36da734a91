#pragma once
#include "engine/base/Guid.h"
#include "engine/base/Record.h"
#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include <optional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <variant>
#include <vector>

namespace engine {

enum class ValueKind { None, Int, Long, Float, Double, Bool, Text, Enum, Guid, Vector, Reference, List };

// A value that says what it is. Two are equal when kind and value are: an int 5 is no long 5, and no float 5.
class Value
{
public:
    using List = std::vector<Value>;

    Value() = default;
    Value(int32_t value) : data(value) {}
    Value(int64_t value) : data(value) {}
    Value(float value) : data(value) {}
    Value(double value) : data(value) {}
    Value(bool value) : data(value) {}
    Value(std::string value) : data(std::move(value)) {}
    Value(std::string_view value) : data(std::string(value)) {}
    Value(const char* value) : data(std::string(value)) {}
    template<class E> requires std::is_enum_v<E> Value(E value)
        : data(Enumerator{&typeid(E), int64_t(value), [](int64_t number) { return NameOf(E(number)); }}) {}
    Value(const Guid& value) : data(value) {}
    Value(const Vector3& value) : data(value) {}
    template<class T> Value(const Ref<T>& value) : data(Ref<Mortal>(const_cast<Mortal*>(value ? AsMortal(value.Get()) : nullptr))) {}
    Value(List items) : data(std::move(items)) {}

    ValueKind Kind() const { return ValueKind(data.index()); }
    // The value, when it is exactly a T. A reference also gives any class or interface that its target is.
    template<class T> std::optional<T> As() const
    {
        if constexpr (std::is_enum_v<T>)
        {
            const Enumerator* value = std::get_if<Enumerator>(&data);
            return value && *value->type == typeid(T) ? std::optional(T(value->number)) : std::nullopt;
        }
        else if constexpr (requires { typename T::Target; })
        {
            const Ref<Mortal>* value = std::get_if<Ref<Mortal>>(&data);
            auto* target = value ? dynamic_cast<typename T::Target*>(value->Get()) : nullptr;
            return target ? std::optional<T>(target) : std::nullopt;
        }
        else
        {
            const T* value = std::get_if<T>(&data);
            return value ? std::optional(*value) : std::nullopt;
        }
    }
    bool operator==(const Value& other) const { return data == other.data; }

    // As rules and saved data write it: "null" for none, True and False, enumerations by name. Empty for references and lists.
    std::string ToText() const;

private:
    struct Enumerator
    {
        const std::type_info* type;
        int64_t number;
        std::string_view (*name)(int64_t number);
        bool operator==(const Enumerator& other) const { return number == other.number && *type == *other.type; }
    };
    std::variant<std::monostate, int32_t, int64_t, float, double, bool, std::string, Enumerator, Guid, Vector3, Ref<Mortal>, List> data; // ordered as ValueKind
};

}

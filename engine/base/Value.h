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

// A value of one of the kinds above, which it knows. Two are equal when both kind and value are: the int 5 isn't the long 5.
// Constructors and assignments are in Value.cpp: compiled in each file that needs them, they would take a twelfth of the build's time.
class Value
{
public:
    using List = std::vector<Value>;

    Value();
    Value(const Value&);
    Value(Value&&) noexcept;
    Value& operator=(const Value&);
    Value& operator=(Value&&) noexcept;
    ~Value();
    Value(int32_t value);
    Value(int64_t value);
    Value(float value);
    Value(double value);
    Value(bool value);
    Value(std::string value);
    Value(std::string_view value) : Value(std::string(value)) {}
    Value(const char* value) : Value(std::string(value)) {}
    template<class E> requires std::is_enum_v<E> Value(E value)
        : Value(Enumerator{&typeid(E), int64_t(value), [](int64_t number) { return NameOf(E(number)); }}) {}
    Value(const Guid& value);
    Value(const Vector3& value);
    template<class T> Value(const Ref<T>& value) : Value(value ? AsMortal(value.Get()) : nullptr, {}) {}
    Value(List items);

    ValueKind Kind() const { return ValueKind(data.index()); }
    // The value if it is exactly a T, otherwise nothing. A reference can be asked for as a Ref to any class or interface that its target has.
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
    bool operator==(const Value& other) const;

    // As saved data writes it: "null" without a value, "True" and "False", enumerations by name. Empty for references and lists.
    std::string ToText() const;

private:
    struct Enumerator
    {
        const std::type_info* type;
        int64_t number;
        std::string_view (*name)(int64_t number);
        bool operator==(const Enumerator& other) const { return number == other.number && *type == *other.type; }
    };
    struct Reference {};
    Value(Enumerator value);
    Value(const Mortal* target, Reference);
    std::variant<std::monostate, int32_t, int64_t, float, double, bool, std::string, Enumerator, Guid, Vector3, Ref<Mortal>, List> data; // ordered as ValueKind
};

}

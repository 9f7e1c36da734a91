#pragma once
#include "engine/base/Record.h"
#include <initializer_list>
#include <string>
#include <variant>
#include <vector>

namespace core {

struct Parameter;

// The parameters of an event for analytics: values by name, in the order in which they were added.
//     ParameterMap{{"item_id", 20010}, {"source", "chest"}}
class ParameterMap
{
public:
    ParameterMap() = default;
    ParameterMap(std::initializer_list<Parameter> parameters);

    // Adds the parameter at the end, or changes the value of the one that has its name.
    void Set(Parameter parameter);
    const Parameter* Find(std::string_view name) const;
    std::vector<Parameter>::const_iterator begin() const { return parameters.begin(); }
    std::vector<Parameter>::const_iterator end() const { return parameters.end(); }
    bool IsEmpty() const { return parameters.empty(); }

private:
    std::vector<Parameter> parameters;
};

// A value of an enumeration, by name and number.
struct ParameterEnum
{
    std::string_view name;
    int number = 0;
};
using ParameterValue = std::variant<std::monostate, std::string, int, bool, float, ParameterEnum, ParameterMap>;

struct Parameter
{
    std::string name;
    ParameterValue value;

    // A name without a value.
    Parameter(std::string_view name) : name(name) {}
    Parameter(std::string_view name, ParameterValue value) : name(name), value(std::move(value)) {}
    Parameter(std::string_view name, const char* text) : name(name), value(std::string(text)) {}
    template<std::same_as<int> T> Parameter(std::string_view name, T number) : name(name), value(number) {} // otherwise a plain 0 would be taken for a text
    template<class E> requires std::is_enum_v<E>
    Parameter(std::string_view name, E member) : name(name), value(ParameterEnum{engine::NameOf(member), int(member)}) {}
};

}

#pragma once
#include "engine/base/Record.h"
#include <initializer_list>
#include <string>
#include <variant>
#include <vector>

namespace core {

struct Parameter;

// What an event tells about itself: values by name, in the order in which they came.
//     ParameterMap{{"item_id", 20010}, {"source", "chest"}}
class ParameterMap
{
public:
    ParameterMap() = default;
    ParameterMap(std::initializer_list<Parameter> parameters);

    // A new name comes last; a known one keeps its place.
    void Set(Parameter parameter);
    // None when there is no such name.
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

    // Nothing: known by name alone.
    Parameter(std::string_view name) : name(name) {}
    Parameter(std::string_view name, ParameterValue value) : name(name), value(std::move(value)) {}
    Parameter(std::string_view name, const char* text) : name(name), value(std::string(text)) {}
    template<class E> requires std::is_enum_v<E>
    Parameter(std::string_view name, E member) : name(name), value(ParameterEnum{engine::NameOf(member), int(member)}) {}
};

}

/*
 * Keeps an event's parameters in a vector that is searched by name, so each name stands there
 * once.
 */
#include "game/core/ParameterMap.h"
#include <algorithm>

namespace core {

ParameterMap::ParameterMap(std::initializer_list<Parameter> list)
{
    for (const Parameter& parameter : list)
        Set(parameter);
}
void ParameterMap::Set(Parameter parameter)
{
    // Setting a, b and then a again leaves a, b, with a's new value.
    auto known = std::find_if(parameters.begin(), parameters.end(), [&](const Parameter& p) { return p.name == parameter.name; });
    if (known == parameters.end())
        parameters.push_back(std::move(parameter));
    else
        known->value = std::move(parameter.value);
}
const Parameter* ParameterMap::Find(std::string_view name) const
{
    auto found = std::find_if(parameters.begin(), parameters.end(), [&](const Parameter& p) { return p.name == name; });
    // Points into the vector: a later Set may move it.
    return found == parameters.end() ? nullptr : &*found;
}

}

/*
 * Gets typed values out of a LocationData by name, and tells two failures apart: std::out_of_range
 * for a missing field, std::invalid_argument for one of the wrong kind.
 */
#pragma once
#include "game/save/tables/ILocationDataRepository.h"

// Fields of a LocationData, as the stores need them.
namespace save {

// Any kind of number; throws std::invalid_argument for anything else.
inline double NumberField(const LocationData& data, std::string_view name)
{
    auto field = data.find(name);
    if (field == data.end())
        throw std::out_of_range("no \"" + std::string(name) + "\"");
    const Value& value = field->second;
    // The kinds are tried one after another, and each becomes a double. An int64_t beyond 2^53 may
    // lose its last digits in this.
    if (auto number = value.As<int32_t>()) return *number;
    if (auto number = value.As<int64_t>()) return double(*number);
    if (auto number = value.As<float>()) return *number;
    if (auto number = value.As<double>()) return *number;
    throw std::invalid_argument("\"" + std::string(name) + "\" is no number");
}
template<class T> T Field(const LocationData& data, std::string_view name)
{
    auto field = data.find(name);
    if (field == data.end())
        throw std::out_of_range("no \"" + std::string(name) + "\"");
    std::optional<T> value = field->second.As<T>();
    return value ? *std::move(value) : throw std::invalid_argument("\"" + std::string(name) + "\" is no " + std::string(TypeName<T>()));
}
// None is an empty list.
inline Value::List ListField(const LocationData& data, std::string_view name)
{
    auto field = data.find(name);
    // Only a field that is present and None becomes an empty list. A missing one goes on to Field,
    // which throws std::out_of_range.
    return field != data.end() && field->second.Kind() == ValueKind::None ? Value::List() : Field<Value::List>(data, name);
}

}

#pragma once
#include "game/save/tables/ILocationDataRepository.h"

namespace save {

// ---- reading the fields of a LocationData

inline const Value& AnyField(const LocationData& data, std::string_view name)
{
    auto field = data.find(name);
    return field != data.end() ? field->second : throw std::out_of_range("no \"" + std::string(name) + "\"");
}
// Any kind of number; throws std::invalid_argument for anything else.
inline double NumberField(const LocationData& data, std::string_view name)
{
    const Value& value = AnyField(data, name);
    if (auto number = value.As<int32_t>())
        return *number;
    if (auto number = value.As<int64_t>())
        return double(*number);
    if (auto number = value.As<float>())
        return *number;
    if (auto number = value.As<double>())
        return *number;
    throw std::invalid_argument("\"" + std::string(name) + "\" is no number");
}
template<class T> T Field(const LocationData& data, std::string_view name)
{
    std::optional<T> value = AnyField(data, name).As<T>();
    return value ? *std::move(value) : throw std::invalid_argument("\"" + std::string(name) + "\" is no " + std::string(TypeName<T>()));
}
// A field without a value is an empty list.
inline Value::List ListField(const LocationData& data, std::string_view name)
{
    return AnyField(data, name).Kind() == ValueKind::None ? Value::List() : Field<Value::List>(data, name);
}

// Makes an ILocationDataRepository of a table's functions. The fields "rowid", "position", "rotation", "location" and "params" (a list, or none) are
// the same for all; each table adds one for the name.
template<class Db> class LocationDbWrapper : public ILocationDataRepository
{
public:
    static constexpr const char *ROWID_FIELD = "rowid", *POSITION_FIELD = "position", *ROTATION_FIELD = "rotation", *LOCATION_FIELD = "location", *PARAMS_FIELD = "params";

    void GetRecords(const CreateMethod& createMethod, int location) override { Db::GetRecords(createMethod, location); }
    void UpdateRecord(const LocationData& data) override { Db::UpdateRecord(int(NumberField(data, ROWID_FIELD)), ListField(data, PARAMS_FIELD)); }
    void DeleteRecord(const LocationData& data) override { Db::DeleteRecord(int(NumberField(data, ROWID_FIELD))); }
    void DeleteRecordsByLocation(const LocationData& data) override { Db::DeleteRecordsByLocation(int(NumberField(data, LOCATION_FIELD))); }
};

}

#pragma once
#include "engine/base/Value.h"
#include "game/Game.h"

namespace save {

// The fields of one saved thing, by the names that its repository has for them.
using LocationData = std::map<std::string, Value, std::less<>>;

// A table of things that belong to places. Its functions throw std::out_of_range when a field is missing.
struct ILocationDataRepository
{
    using CreateMethod = std::function<void(std::string name, int rowId, Vector3 position, Vector3 rotation, Value::List params)>;

    virtual ~ILocationDataRepository() = default;
    virtual void GetRecords(const CreateMethod& createMethod, int location) = 0;
    // Returns the new row's number.
    virtual int64_t AddRecord(const LocationData& data) = 0;
    virtual void UpdateRecord(const LocationData& data) = 0;
    virtual void DeleteRecord(const LocationData& data) = 0;
    virtual void DeleteRecordsByLocation(const LocationData& data) = 0;
};

}

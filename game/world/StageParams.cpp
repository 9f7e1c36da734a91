/*
 * Keeps a place's named values in a map and writes each change to the entity table at once.
 * ReadData has to come first, since it sets the location under which SetValue and DeleteAll work.
 */
#include "game/world/StageParams.h"

namespace world {

using save::EntitysDb;

COMPONENT(StageParams)

std::optional<std::string> StageParams::GetValue(const std::string& name) const
{
    auto found = _params.find(name);
    return found != _params.end() ? std::optional(found->second) : std::nullopt;
}
void StageParams::SetValue(const std::string& name, std::string value)
{
    // The map decides between updating and adding, so it must hold the same names as the table.
    if (_params.contains(name))
        EntitysDb::UpdateRecord(_location, ENTTITY_DB_TYPE, name, value);
    else
        EntitysDb::AddRecord(_location, ENTTITY_DB_TYPE, name, value);
    _params[name] = std::move(value);
}
void StageParams::DeleteAll()
{
    _params.clear();
    EntitysDb::DeleteRecords(_location, ENTTITY_DB_TYPE);
}
void StageParams::ReadData(int location)
{
    _location = location;
    _params.clear();
    EntitysDb::GetRecords([this](const std::string& name, const std::string& value) { _params[name] = value; }, location, ENTTITY_DB_TYPE);
}

}

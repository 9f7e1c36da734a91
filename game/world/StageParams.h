#pragma once
#include "game/save/tables/EntitysDb.h"
#include "game/world/StageManager.h"

namespace world {

// What a saved place remembers besides its things, by names: which doors are open, for example.
class StageParams : public StageManagerComponentBase
{
public:
    static constexpr save::EntityDbType ENTTITY_DB_TYPE = save::EntityDbType::LOC;

    // Empty for a name that was never set.
    std::optional<std::string> GetValue(const std::string& name) const;
    void SetValue(const std::string& name, std::string value);
    void DeleteAll();
    // Reads the values of that place. From now on, SetValue saves them there.
    void ReadData(int location);

private:
    int _location = 0;
    std::map<std::string, std::string> _params;
};

}

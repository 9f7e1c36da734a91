#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"
#include <variant>

namespace core {

// The game's fixed numbers by name, from the resource "Settings":
//     float speed = Game().Settings().Get<float>("PlayerMaxSpeed");
// A whole number can also be read as a float.
class Settings
{
public:
    Settings() { LoadSettings(); }
    // Throws std::out_of_range for an unknown name, and std::invalid_argument for a value of another type.
    template<class T> T Get(const std::string& key) const
    {
        auto found = _settings.find(key);
        if (found == _settings.end())
            throw std::out_of_range("Not found key: " + key);
        if (const T* value = std::get_if<T>(&found->second))
            return *value;
        if constexpr (std::is_same_v<T, float>)
            if (const int* whole = std::get_if<int>(&found->second))
                return float(*whole);
        throw std::invalid_argument("the setting \"" + key + "\" is no " + std::string(TypeName<T>()));
    }

private:
    void LoadSettings();
    std::unordered_map<std::string, std::variant<std::string, int, bool, float>> _settings;
};

}

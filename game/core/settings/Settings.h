#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"
#include <variant>

namespace core {

// The game's fixed numbers by name, from the resource "Settings":
//     float speed = Game().Settings().Get<float>("PlayerMaxSpeed");
// There 4 is a whole number and 4.0 a fraction; each is asked for as what it is.
class Settings
{
public:
    Settings() { LoadSettings(); }
    // Throws std::out_of_range for an unknown name, and std::bad_variant_access for a value of another type.
    template<class T> const T& Get(const std::string& key) const
    {
        auto found = _settings.find(key);
        return found == _settings.end() ? throw std::out_of_range("Not found key: " + key) : std::get<T>(found->second);
    }

private:
    void LoadSettings();
    std::unordered_map<std::string, std::variant<std::string, int, bool, float>> _settings;
};

}

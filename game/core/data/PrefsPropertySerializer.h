// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/base/Value.h"
#include "game/Game.h"

namespace core {

// Named properties in the device's stored preferences: whole numbers, fractions, texts, and lists of these.
class PrefsPropertySerializer
{
public:
    using Properties = std::map<std::string, Value>;

    // Writes the values of `changedProperties`, and deletes those that `data` no longer has.
    bool Serialize(const Properties& data, const std::vector<std::string>& changedProperties);
    // Reads each of `newProperties` into `data`, as the kind of its default value. Returns the names of those that weren't stored and got their defaults.
    std::vector<std::string> Deserialize(Properties& data, const std::vector<std::pair<std::string, Value>>& newProperties);
};

}

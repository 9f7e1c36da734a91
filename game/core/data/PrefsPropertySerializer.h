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

    // Writes the named ones; those that `data` no longer has are deleted.
    bool Serialize(const Properties& data, const std::vector<std::string>& changedProperties);
    // Reads each into `data`, as the kind of its default. Gives the names of those that took their defaults.
    std::vector<std::string> Deserialize(Properties& data, const std::vector<std::pair<std::string, Value>>& newProperties);
};

}

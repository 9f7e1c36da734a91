/*
 * Turns a version's text into one number, by which versions are compared.
 */
#include "game/save/DBVersion.h"
#include "engine/base/Text.h"
#include "game/core/tools/AppVersion.h"

namespace save {

DBVersion::DBVersion(const std::string& text) : _versionString(text.empty() ? "0" : text)
{
    if (text.empty())
        return;
    std::vector<std::string> parts = Split(text, '.');
    auto number = [&](size_t part) {
        std::optional<int> value = part < parts.size() ? ParseInt(parts[part]) : std::nullopt;
        return value ? *value : throw std::invalid_argument("\"" + text + "\" is no version of a save");
    };
    // "1.2.3" becomes 100203, and "1.3" becomes 100300. The second part is required: number(1)
    // throws when it is missing, just as for a text that is no number. Only the third may be left
    // out.
    _version = number(0) * 100000 + number(1) * 100 + (parts.size() > 2 ? number(2) : 0);
}
DBVersion DBVersion::Current() { return DBVersion(std::string(core::GameVersion)); }

}

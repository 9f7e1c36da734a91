/*
 * Turns a version text into one number, so that versions compare as ints.
 */
#include "game/core/tools/AppVersion.h"
#include "engine/base/Text.h"

namespace core {

AppVersion::AppVersion(std::string_view text) : versionString(text)
{
    std::vector<std::string> parts = Split(text, '.');
    // "1.22.3" becomes 1 * 10000 + 22 * 100 + 3 = 12203. The order holds while the second and
    // third parts stay below 100.
    for (size_t i = 0, worth = 10000; i < std::min<size_t>(parts.size(), 3); i++, worth /= 100)
        if (std::optional<int> part = ParseInt(parts[i]))
            versionInt += *part * int(worth);
        else
            throw std::invalid_argument("\"" + versionString + "\" is no version");
}

}

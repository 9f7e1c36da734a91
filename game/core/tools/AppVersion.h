#pragma once
#include "game/Game.h"

namespace core {

// This game's version.
inline constexpr std::string_view GameVersion = "1.0.0";

// A version such as "1.22.3". Only the first three parts count.
class AppVersion
{
public:
    // Throws std::invalid_argument when a part is no number.
    explicit AppVersion(std::string_view versionString);

    const std::string& VersionString() const { return versionString; }
    int VersionInt() const { return versionInt; }
    // Positive when `other` is newer.
    int CompareTo(const AppVersion& other) const { return other.versionInt - versionInt; }
    bool operator==(const AppVersion& other) const { return versionInt == other.versionInt; }

private:
    std::string versionString;
    int versionInt = 0;
};

}

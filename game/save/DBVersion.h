// Stands ready: nothing in the game uses it yet.
#pragma once
#include <compare>
#include <string>

namespace save {

// A version of the save's form, such as "1.2.3". Parts beyond the third don't count; "1.2.100" is the same as "1.3".
class DBVersion
{
public:
    // Throws std::invalid_argument when it has only one part, or one that is no number. An empty text is version 0.
    explicit DBVersion(const std::string& versionString);
    // The game's own version.
    static DBVersion Current();

    int CompareTo(const DBVersion& other) const { return _version - other._version; }
    bool operator==(const DBVersion& other) const { return _version == other._version; }
    auto operator<=>(const DBVersion& other) const { return _version <=> other._version; }
    int GetHashCode() const { return _version; }
    const std::string& ToString() const { return _versionString; }

private:
    std::string _versionString;
    int _version = 0;
};

}

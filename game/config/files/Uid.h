#pragma once
#include "game/Game.h"
#include <string>

// Files that come from the web and stay on the device. FileLoader is where callers begin.
namespace config {

// Names a file: an address to load it from, or the bare name of one that the game writes itself.
struct Uid
{
    std::string FullUrl;
    const std::string& getUrl() const { return FullUrl; }
    auto operator<=>(const Uid&) const = default;
};

enum class DownloadSources
{
    LocalFile,    // the kept file, as a path
    LocalWWW,     // the kept file, as an address
    StreamingWWW, // a file that was shipped with the game
    RemoteWWW,    // the uid's own address
    CachedWWW,    // the kept file if there is one, else the uid's own address
    Other,        // the uid's text as it is
};

// Where the file of a uid lies.
struct UidResolver
{
    // Throws a FileError for one that would lie outside the data folder.
    static std::string GetPath(const Uid& uid, DownloadSources sources);
    // Inside the data folder: the address without scheme and host, "db" for one that ends with a slash.
    static std::string GetLocal(const Uid& uid);
};

}

#pragma once
#include "game/Game.h"
#include <string>

// Files that are downloaded, and stored on the device. Callers use FileLoader.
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
    LocalFile,    // the stored file, as a path
    LocalWWW,     // the stored file, as an address
    StreamingWWW, // a file that was shipped with the game
    RemoteWWW,    // the uid's own address
    CachedWWW,    // the stored file if there is one, else the uid's own address
    Other,        // the uid's text as it is
};

// Finds the path or address of a uid's file.
struct UidResolver
{
    // Throws a FileError for one that would lie outside the data folder.
    static std::string GetPath(const Uid& uid, DownloadSources sources);
    // Inside the data folder: the address without scheme and host, "db" for one that ends with a slash.
    static std::string GetLocal(const Uid& uid);
};

}

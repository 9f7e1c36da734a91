/*
 * Keeps the build's text after the first good read; a failed or empty one is tried again.
 */
#include "game/core/connection/BuildVersion.h"
#include "engine/storage/Files.h"
#include "game/Game.h"

namespace core {

std::string BuildVersion::GetBuildVersion()
{
    static std::string version;
    if (version.empty())
        try { version = ReadResource("utils_version"); }
        catch (const FileError&) { return "0"; }
    return version;
}

}
